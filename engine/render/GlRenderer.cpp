/*
 * Draws lists of steps and calls with OpenGL ES, and redraws as little as it can. Show brings the
 * textures up to date, asks dirtyTiles what has changed, and then returns early, repaints parts in
 * the back buffer, or draws the whole frame, where a still background may be kept in that same
 * buffer. FadeOut renders the old scene into a texture that Show lays over the next frames. The
 * methods share OpenGL's state: they count on the frame's vertex array, the usual blending and
 * texture unit 0 being set, and put them back after a change.
 */
#include "GlRenderer.h"

#include "Atlas.h"
#include "SpriteRasterizer.h"
#include "Sprites.h"
#include "Texture.h"
#include "engine/scene/Time.h"
#include "engine/system/Screen.h"

#include <epoxy/gl.h>

using namespace std;

namespace Engine {
namespace {
	// In pixels.
	Vec2 TargetSize(const DrawStep &step)
	{
		return step.target ? Vec2{float(step.target->Width()), float(step.target->Height())} : Screen::Pixels();
	}
}

GlRenderer::GlRenderer()
{
	MakeBuffers();
	glEnable(GL_BLEND);
	// Colours are already multiplied by their alpha, so the source is added as it is.
	glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
	// The function holds this object, which is why the destructor takes it away again.
	RenderTarget::readFromCard = [this](const RenderTarget &target) { return Read(target); };
}

bool GlRenderer::Show(const DrawList &list)
{
	textures.OpenPages(Sprites::Pages());
	if(programs.empty())
		UseProgram(nullptr, 0, GlProgram::PLAIN);

	const bool isWhole = SpriteRasterizer::Receive();
	// With new textures even an unchanged list can give other pixels, so neither memory holds any
	// longer.
	if(textures.Update(Sprites::Pages())) {
		dirtyTiles.Forget();
		staticBackground.Forget();
	}

	// The fade changes the window while the list may stay the same; without this it could stop
	// halfway.
	if(fading)
		dirtyTiles.Forget();
	// No value means that the whole frame is to be drawn, an empty list that nothing has changed.
	const optional<vector<Rect>> parts = dirtyTiles.NextFrame(list, int(Screen::Pixels().x), int(Screen::Pixels().y));
	if(parts && parts->empty())
		return false;

	UploadGeometry(list);
	if(parts)
		DrawParts(list, *parts);
	else
		DrawWhole(list);

	// The last step may have left another target bound, and the fading picture belongs on top of
	// the window.
	glBindFramebuffer(GL_FRAMEBUFFER, 0);
	if(fading)
		DrawFading(isWhole);
	return true;
}

// Draws the last picture of the scene once more, into a texture. The graphics card still has everything that it needs for this.
void GlRenderer::FadeOut(const DrawList &last, float delaySeconds)
{
	// The earlier picture has not begun to fade, so the player has seen none of the scenes since then.
	const bool isWhole = fading && fading->secondsToFade > 0;
	if(fading)
		fading->secondsToFade = delaySeconds;
	// A picture that is kept gets the new delay, but its waiting time runs on. A list without
	// steps would give an empty picture.
	if(isWhole || last.Steps().empty())
		return;

	const Obj<RenderTarget> picture = New<RenderTarget>(int(Screen::Pixels().x), int(Screen::Pixels().y));
	fading = FadingScene{.picture = picture, .secondsToFade = delaySeconds};
	uint32_t frameBuffer = textures.SurfaceOf(*picture).frameBuffer;
	UploadGeometry(last);
	// Steps for the window go into the picture instead; the others are drawn again into their own
	// targets.
	for(const DrawStep &step : last.Steps())
		Draw(last, step, step.target ? textures.SurfaceOf(*step.target).frameBuffer : frameBuffer);
	glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

// Reads whatever frame buffer is bound: after a Show that has drawn, the window's.
Pixels GlRenderer::Picture() const { return ReadPixels(int(Screen::Pixels().x), int(Screen::Pixels().y)); }

uint32_t GlRenderer::MiddlePixel() const
{
	uint32_t pixel;
	glReadPixels(int(Screen::Pixels().x / 2), int(Screen::Pixels().y / 2), 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
	return pixel;
}

void GlRenderer::MakeBuffers()
{
	auto attribute = [](GLuint slot, int size, GLenum type, bool isScaled, size_t offset) {
		glEnableVertexAttribArray(slot);
		glVertexAttribPointer(slot, size, type, isScaled, sizeof(Vertex), reinterpret_cast<void *>(offset));
	};

	constexpr auto corner = [](float x, float y, uint32_t inPicture) {
		Vertex vertex{};
		vertex.x = x;
		vertex.y = y;
		vertex.light = inPicture;
		return vertex;
	};
	// The light holds the place in the picture as two 16-bit numbers, x in the lower half. The
	// corner (0, 0) has the bytes 0, 0, 255, 255, which the vertex shader turns into (0, (1 + 256)
	// * 255 / 65535) = (0, 1). So y runs downwards in the picture while it runs upwards in the
	// target.
	constexpr Vertex QUAD[] = {corner(0, 0, 0xFFFF0000), corner(0, 1, 0), corner(1, 1, 0x0000FFFF), corner(1, 0, 0xFFFFFFFF)};
	constexpr uint32_t QUAD_INDICES[] = {0, 1, 2, 0, 2, 3};

	for(Geometry *geometry : {&frame, &quad}) {
		glGenVertexArrays(1, &geometry->array);
		glGenBuffers(1, &geometry->vertices);
		glGenBuffers(1, &geometry->indices);
		glBindVertexArray(geometry->array);
		glBindBuffer(GL_ARRAY_BUFFER, geometry->vertices);
		// The vertex array remembers this binding and, through the attributes below, the vertex
		// buffer. Both must therefore be bound after it.
		glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, geometry->indices);

		attribute(0, 2, GL_FLOAT, false, offsetof(Vertex, x));
		attribute(1, 2, GL_UNSIGNED_SHORT, true, offsetof(Vertex, u));
		// The page is a layer's number and must arrive as it is, unlike u and v, which are scaled
		// to the range from 0 to 1.
		attribute(2, 1, GL_UNSIGNED_SHORT, false, offsetof(Vertex, page));
		attribute(3, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, color));
		attribute(4, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, light));
	}

	// The quad is still bound.
	glBufferData(GL_ARRAY_BUFFER, sizeof QUAD, QUAD, GL_STATIC_DRAW);
	glBufferData(GL_ELEMENT_ARRAY_BUFFER, sizeof QUAD_INDICES, QUAD_INDICES, GL_STATIC_DRAW);
}

void GlRenderer::Draw(const DrawList &list, const DrawStep &step, uint32_t frameBuffer, const Rect *part, const IndexRange &range)
{
	const Vec2 size = TargetSize(step);
	if(size.x == 0)
		return;

	glBindFramebuffer(GL_FRAMEBUFFER, frameBuffer);
	glViewport(0, 0, int(size.x), int(size.y));
	if(part) {
		// The scissor also limits glClear, so the rest of the buffer keeps its picture.
		glEnable(GL_SCISSOR_TEST);
		glScissor(int(part->left), int(part->bottom), int(part->Width()), int(part->Height()));
	}
	if(step.clearColor) {
		glClearColor(step.clearColor->r, step.clearColor->g, step.clearColor->b, step.clearColor->a);
		glClear(GL_COLOR_BUFFER_BIT);
	}
	if(step.copy)
		Copy(*step.copy, size, frameBuffer);

	for(uint32_t i = step.firstCall; i < step.firstCall + step.callCount; ++i) {
		const DrawCall &call = list.Calls()[i];
		// Cuts the call down to the range: with indices 300 to 899 and a range from 600 on, 300
		// indices from 600 are drawn. A call outside the range is left out.
		const uint32_t first = max(call.first, range.first);
		const uint32_t last = min(call.first + call.count, range.end);
		if(first >= last)
			continue;

		// Light makes drawing twice as expensive, and is rare.
		const bool isLit = call.isLit && (!call.material || call.material->shader->isLit);
		const GlProgram &program = UseProgram(call.material, 0, isLit ? GlProgram::LIT : GlProgram::PLAIN);
		// Takes pixels to the range from 0 to 2, from which the shader subtracts 1: in a width of
		// 1920, x = 960 lands at 0, the middle.
		glUniform2f(program.size, 2 / size.x, 2 / size.y);
		glUniform4f(program.view, step.view.x.x, step.view.y.y, step.view.at.x, step.view.at.y);
		textures.Bind(call.texture);
		// The offset is in bytes, 4 for each index.
		glDrawElements(GL_TRIANGLES, GLsizei(last - first), GL_UNSIGNED_INT, reinterpret_cast<void *>(size_t(first) * 4));
	}

	if(part)
		glDisable(GL_SCISSOR_TEST);
}

void GlRenderer::DrawParts(const DrawList &list, const vector<Rect> &parts)
{
	const uint32_t frameBuffer = BackBuffer().frameBuffer;
	// The kept background lies in the back buffer, which is painted over here.
	staticBackground.Forget();

	// Targets are drawn once and whole, before the window's steps, which may show them. Below,
	// those steps run again for each part, so many parts cost more.
	for(const DrawStep &step : list.Steps()) {
		if(step.target)
			Draw(list, step, textures.SurfaceOf(*step.target).frameBuffer);
	}
	for(const Rect &part : parts) {
		for(const DrawStep &step : list.Steps()) {
			if(!step.target)
				Draw(list, step, frameBuffer, &part);
		}
	}

	ShowBackBuffer();
}

void GlRenderer::DrawWhole(const DrawList &list)
{
	for(const DrawStep &step : list.Steps()) {
		// A step that clears the window starts its picture anew, so it can begin from a kept
		// background. Other steps add to what is there.
		if(step.clearColor && !step.target)
			DrawScreen(list, step);
		else
			Draw(list, step, step.target ? textures.SurfaceOf(*step.target).frameBuffer : 0);
	}
}

void GlRenderer::DrawScreen(const DrawList &list, DrawStep step)
{
	// This has to come before NextFrame, since a change of the window's size makes it forget the
	// background.
	const uint32_t frameBuffer = BackBuffer().frameBuffer;
	const StaticBackground::Part still = staticBackground.NextFrame(list, step, Screen::Pixels());
	if(still.end) {
		// What comes before the end goes into the back buffer just once, while it is new. With an
		// end of 6000, later frames draw from index 6000 on.
		if(still.isNew)
			Draw(list, step, frameBuffer, nullptr, {0, *still.end});
		ShowBackBuffer();
		// The background already contains the clearing; doing it again would wipe it away.
		step.clearColor = nullopt;
	}
	// Without a background the range starts at 0, and the whole step goes straight to the window,
	// clearing included.
	Draw(list, step, 0, nullptr, {still.end.value_or(0), UINT32_MAX});
}

void GlRenderer::Copy(const PictureCopy &copy, Vec2 size, uint32_t frameBuffer)
{
	// An unchanged picture is copied without a shader. Not to the window, which is upside down: there a driver uses
	// a shader all the same, and has to compile it first.
	const Region &region = copy.source->GetRegion();
	const bool isWhole = copy.area == Rect{0, 0, 1, 1} && size == Vec2{float(region.width), float(region.height)};
	const bool isUnchanged = isWhole && !copy.material;

	const uint32_t from = textures.FrameBufferOf(region.texture);
	if(frameBuffer && isUnchanged && from) {
		// Draw has bound the target, and this changes just the side that is read. The next binding
		// of GL_FRAMEBUFFER sets both sides again.
		glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
		glBlitFramebuffer(0, 0, region.width, region.height, 0, 0, region.width, region.height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
		return;
	}

	// A copy replaces what is there, alpha included, and is not mixed with it.
	glDisable(GL_BLEND);
	DrawCopied(copy, size);
	glEnable(GL_BLEND);
}

void GlRenderer::ShowBackBuffer()
{
	glBindFramebuffer(GL_FRAMEBUFFER, 0);
	Copy({.source = backBuffer}, Screen::Pixels(), 0);
}

const GlTextures::Surface &GlRenderer::BackBuffer()
{
	const int width = int(Screen::Pixels().x);
	const int height = int(Screen::Pixels().y);
	// A new buffer has neither the last frame nor a background in it, so the background is
	// forgotten too.
	if(!backBuffer || backBuffer->Width() != width || backBuffer->Height() != height) {
		backBuffer = New<RenderTarget>(width, height);
		backBuffer->isSmooth = false;
		staticBackground.Forget();
	}
	return textures.SurfaceOf(*backBuffer);
}

void GlRenderer::DrawCopied(const PictureCopy &copy, Vec2 size)
{
	const Region &region = copy.source->GetRegion();
	// Without a picture there is nothing to copy, and the texel size below would divide by 0.
	if(region.width == 0)
		return;

	const GlProgram &program = UseProgram(copy.material.Get(), copy.pass, GlProgram::COPIED);
	// The quad's corners run from 0 to 1, not in pixels, so a factor of 2 fills the target.
	glUniform2f(program.size, 2, 2);
	GlProgram::PassRegion(program.mainRect, region);
	glUniform1f(program.mainPage, float(region.page));
	glUniform2f(program.texel, 1 / float(region.width), 1 / float(region.height));
	textures.Bind(region.texture);

	glViewport(0, 0, int(size.x), int(size.y));
	const bool isPart = copy.area != Rect{0, 0, 1, 1};
	// The quad still covers the whole target and the scissor cuts out the area, so each pixel
	// reads the same place as in a full copy.
	if(isPart) {
		glEnable(GL_SCISSOR_TEST);
		glScissor(int(copy.area.left * size.x), int(copy.area.bottom * size.y), int(ceil(copy.area.Width() * size.x)),
			int(ceil(copy.area.Height() * size.y)));
	}

	glBindVertexArray(quad.array);
	glDrawElements(GL_TRIANGLES, 6, GL_UNSIGNED_INT, nullptr);
	// Draw does not bind a vertex array itself and would otherwise go on with the quad.
	glBindVertexArray(frame.array);
	if(isPart)
		glDisable(GL_SCISSOR_TEST);
}

void GlRenderer::DrawFading(bool isNextWhole)
{
	constexpr float FADE_SECONDS = 0.15f, MAX_WAIT_SECONDS = 0.5f;

	// The first frames of a new scene are long, and must not swallow the fade.
	const float passed = min(Time::WholeFrameTime(), 0.03f);
	// The old scene also stays until the pictures of the new one are rendered.
	const bool isWaiting = !isNextWhole && fading->secondsToFade >= 0;
	if(isWaiting)
		fading->waitedSeconds += passed;
	// While it waits the countdown stands still, but after half a second it goes on even if
	// pictures are still to come.
	if(!isWaiting || fading->waitedSeconds > MAX_WAIT_SECONDS)
		fading->secondsToFade -= passed;

	// At 0 seconds the old picture is fully there, at -0.075 half of it is left, and at -0.15
	// none. During the delay the value is above 1, hence the limit below.
	const float left = 1 + fading->secondsToFade / FADE_SECONDS;
	// The new scene is already drawn without the old picture on it, so this frame ends the fade.
	if(left <= 0)
		return fading.reset();

	glBlendColor(0, 0, 0, min(left, 1.f));
	glBlendFunc(GL_CONSTANT_ALPHA, GL_ONE_MINUS_CONSTANT_ALPHA);
	DrawCopied({.source = fading->picture}, Screen::Pixels());
	// Draw counts on the blending that the constructor has set.
	glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

void GlRenderer::UploadGeometry(const DrawList &list)
{
	const auto &vertices = list.Vertices();
	const auto &indices = list.Indices();
	// Brings its index buffer along, so just the vertex buffer is bound by itself. The array stays
	// bound for the calls of Draw that follow.
	glBindVertexArray(frame.array);
	glBindBuffer(GL_ARRAY_BUFFER, frame.vertices);
	glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size() * sizeof(Vertex)), vertices.data(), GL_STREAM_DRAW);
	glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * 4), indices.data(), GL_STREAM_DRAW);
}

Pixels GlRenderer::Read(const RenderTarget &target)
{
	glBindFramebuffer(GL_FRAMEBUFFER, textures.SurfaceOf(target).frameBuffer);
	Pixels picture = ReadPixels(target.Width(), target.Height());
	glBindFramebuffer(GL_FRAMEBUFFER, 0);
	return picture;
}

const GlProgram &GlRenderer::UseProgram(const MaterialState *material, int pass, GlProgram::Source source)
{
	// A float would lose the fractions of a longer time.
	constexpr double MAX_SHADER_SECONDS = 3600;
	const Shader *shader = material ? material->shader : nullptr;
	// Programs are compiled when first needed, one for each combination of shader, pass and
	// source.
	auto [it, isNew] = programs.try_emplace({shader, pass, source});
	if(isNew)
		it->second = make_unique<GlProgram>(shader, pass, source);

	const GlProgram &program = *it->second;
	glUseProgram(program.id);
	glUniform1f(program.time, float(fmod(Time::GameTime(), MAX_SHADER_SECONDS)));

	// Values and slots follow the order of the shader's properties. Without a material there are
	// no slots, so the null pointer is not touched.
	for(size_t i = 0; i < program.slots.size(); ++i) {
		const GlProgram::Slot &slot = program.slots[i];
		const auto &[number, texture] = material->values[i];
		glUniform4f(slot.number, number.x, number.y, number.z, number.w);
		if(slot.picture < 0)
			continue;

		const Region region = texture ? texture->GetRegion() : Region();
		GlProgram::PassRegion(slot.rect, region);
		// A page of -1 makes the property's function return transparent black.
		glUniform1f(slot.page, region.width > 0 ? float(region.page) : -1);
		// The same unit that the program's constructor gave to this sampler.
		glActiveTexture(GL_TEXTURE1 + GLenum(i));
		textures.Bind(region.texture);
	}

	// Callers bind the atlas or the source picture next, and that has to land on unit 0.
	glActiveTexture(GL_TEXTURE0);
	return program;
}

// Reads the bound frame buffer, rows from the top.
Pixels GlRenderer::ReadPixels(int width, int height)
{
	Pixels upsideDown(width, height), picture(width, height);
	glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.data.data());
	// OpenGL gives the lowest row first: of three rows, row 0 goes to row 2.
	for(int y = 0; y < height; ++y)
		copy_n(&upsideDown.data[size_t(y) * size_t(width)], width, &picture.data[size_t(height - 1 - y) * size_t(width)]);
	return picture;
}
}
