/*
 * Runs image effects on a camera's picture. For each picture OnPicture has CheckResources test the
 * device and find the material, then calls the effect's Draw, or copies the picture unchanged if
 * either is lacking. Bloom and blur filter or shrink the source into smaller pooled targets, work
 * on those in several passes and write to the target last. Settings reach the shader through the
 * shared _material, so they must be set before the copy that uses them.
 */
#include "PostEffects.h"

#include "client/View.h"
#include "engine/render/GraphicsCard.h"
#include "engine/render/Sprites.h"

using namespace std;

namespace PostEffect {
namespace {
	// A blur has a pass for each direction.
	array<const char *, 2> BlurPassNames(bool isShort)
	{
		if(isShort)
			return {"blur shortly down", "blur shortly across"};
		return {"blur down", "blur across"};
	}
}

bool CameraEffect::CheckResources()
{
	if(!*shader) {
		Log::Warning("CheckResources () for " + DisplayName() + " should be overwritten.");
		return isSupported;
	}
	// Sets isSupported to true again before testing, so it has to run before the flag is read. A
	// failure shows in the flag, which is why the result is not used.
	CheckSupport(false);
	_material = CheckShaderAndCreateMaterial(FindShader(shader), _material);
	if(!isSupported)
		ReportAutoDisable();
	return isSupported;
}

bool CameraEffect::CheckSupport(bool needDepth)
{
	isSupported = true;
	supportHDRTextures = GraphicsCard::HAS_HALF_FLOAT;
	if(!GraphicsCard::HasEffects()) {
		NotSupported();
		return false;
	}
	if(Ref<Camera> camera = node->Get<Camera>(); needDepth && camera)
		camera->wantsDepth = true;
	return true;
}

bool CameraEffect::CheckSupport(bool needDepth, bool needHdr)
{
	// Goes first because it also works out supportHDRTextures, which the next test reads.
	if(!CheckSupport(needDepth))
		return false;
	if(needHdr && !supportHDRTextures) {
		NotSupported();
		return false;
	}
	return true;
}

Obj<Material> CameraEffect::CheckShaderAndCreateMaterial(const Shader *wanted, Obj<Material> m2Create)
{
	if(!wanted) {
		Log::Info("Missing shader in " + DisplayName());
		SetEnabled(false);
		return nullptr;
	}
	return CreateMaterial(wanted, m2Create);
}

Obj<Material> CameraEffect::CreateMaterial(const Shader *wanted, Obj<Material> m2Create)
{
	if(!wanted) {
		Log::Info("Missing shader in " + DisplayName());
		return nullptr;
	}
	if(m2Create && &m2Create->GetShader() == wanted)
		return m2Create;
	// OnDisable drops _material but not this list, so an effect that is enabled again finds its
	// old material here instead of making a second one.
	for(const Obj<Material> &made : createdMaterials) {
		if(&made->GetShader() == wanted)
			return made;
	}
	createdMaterials.Add(New<Material>(*wanted));
	return createdMaterials.At(createdMaterials.Size() - 1);
}

void CameraEffect::NotSupported()
{
	SetEnabled(false);
	isSupported = false;
}

void CameraEffect::ReportAutoDisable() const
{
	Log::Warning("The image effect " + DisplayName() + " has been disabled as it's not supported on the current platform.");
}

bool CameraEffect::CheckShader(const Shader &outdated)
{
	Log::Info("The shader " + outdated.name + " on effect " + DisplayName() +
		" belongs to an outdated collection of effects. Please use a current one.");
	return false;
}

void CameraEffect::DrawBorder(Obj<RenderTarget> target, Obj<Material> material)
{
	if(!target || !material)
		return;
	// One pixel as a share of the target: 200 by 100 pixels give 0.005 and 0.01. The rectangles
	// name two opposite corners, so the right edge runs from 0.995 to 1.
	const float x = 1 / float(target->Width());
	const float y = 1 / float(target->Height());
	constexpr const char *ALL_PASSES = "";
	for(Rect line : {Rect{0, 0, x, 1}, Rect{1 - x, 0, 1, 1}, Rect{0, 0, 1, y}, Rect{0, 1 - y, 1, 1}})
		Draw::Copy(Sprites::AsTexture("white"), target, material, ALL_PASSES, line);
}

void CameraEffect::OnPicture(Obj<Texture> source, Obj<RenderTarget> target)
{
	// A missing shader leaves isSupported as it was but gives no material, hence the second test.
	if(!CheckResources() || !_material)
		return Draw::Copy(source, target);
	Draw(source, target);
}

void CameraEffect::Draw(Obj<Texture> source, Obj<RenderTarget> target) { Draw::Copy(source, target); }
Text CameraEffect::DisplayName() const { return node->name + " (" + Class::Of(*this).Name() + ")"; }

int CameraBloom::SetParameters(int height)
{
	// With blurSize 4.5 a height of 512 gives 9 + 4.5 - 8 = 5.5: the whole part makes five levels,
	// and the rest goes into _SampleScale, here 0.5 + 0.5 = 1. Doubling the height adds one level.
	// A height of 0 counts as 1 to keep the logarithm finite.
	const float logHeight = log2(float(max(height, 1))) + blurSize - 8;
	// The small addend keeps knee above 0 when threshold or softKnee is 0, because _Curve divides
	// by it. The defaults 0.7 and 0.5 give about 0.35.
	const float knee = threshold * softKnee + 0.00001f;
	_material->SetFloat("_SampleScale", 0.5f + logHeight - float(int(logHeight)));
	_material->SetFloat("_Threshold", threshold);
	_material->SetVector("_Curve", {threshold - knee, 2 * knee, 0.25f / knee, 0});
	_material->SetFloat("_PrefilterOffs", !highQuality && antiFlicker ? -0.5f : 0);
	_material->SetFloat("_Intensity", intensity);
	// The upper limit is the length of the buffer arrays, which Draw indexes by level.
	return clamp(int(logHeight), 1, MaxIterations);
}

void CameraBloom::Draw(Obj<Texture> source, Obj<RenderTarget> target)
{
	auto format = supportHDRTextures ? RenderTarget::HDR : RenderTarget::DEFAULT;
	const int divider = highQuality ? 1 : 2;
	const int w = source->Width() / divider;
	const int h = source->Height() / divider;
	const int iterations = SetParameters(h);

	Obj<RenderTarget> first = RenderTargetPool::Acquire(w, h, 0, format);
	Obj<RenderTarget> last = first;
	Draw::Copy(source, first, _material, antiFlicker ? "filter calmly" : "filter");

	const char *firstShrink = antiFlicker ? "shrink first calmly" : "shrink first";
	// Each level halves the one before. Without highQuality, 1920 by 1080 starts at 960 by 540 and
	// with the default blurSize takes five levels, down to 30 by 16.
	for(int level = 0; level < iterations; ++level) {
		Obj<RenderTarget> &down = _blurBuffers1[level];
		down = RenderTargetPool::Acquire(last->Width() / 2, last->Height() / 2, 0, format);
		Draw::Copy(last, down, _material, level > 0 ? "shrink" : firstShrink);
		last = down;
	}

	// Climbs back from the smallest level, which is already in last: five levels give 3, 2, 1, 0,
	// and a single level skips the loop. The results go into _blurBuffers2, because the shrunken
	// pictures are still read as _BloomTex.
	for(int level = iterations - 2; level >= 0; --level) {
		Obj<RenderTarget> base = _blurBuffers1[level], &up = _blurBuffers2[level];
		_material->SetTexture("_BloomTex", base);
		up = RenderTargetPool::Acquire(base->Width(), base->Height(), 0, format);
		Draw::Copy(last, up, _material, highQuality ? "enlarge finely" : "enlarge");
		last = up;
	}

	_material->SetTexture("_BloomTex", source);
	Draw::Copy(last, target, _material, highQuality ? "add finely" : "add");
	_material->SetTexture("_BloomTex", nullptr);

	for(auto *buffers : {&_blurBuffers1, &_blurBuffers2}) {
		for(Obj<RenderTarget> &buffer : *buffers)
			RenderTargetPool::Release(buffer);
	}
	RenderTargetPool::Release(first);
}

void CameraBloom1::Draw(Obj<Texture> source, Obj<RenderTarget> target)
{
	const float widthMod = resolution == Low ? 0.5f : 1;
	const int divider = resolution == Low ? 2 : 1;
	const int w = source->Width() / divider;
	const int h = source->Height() / divider;
	_material->SetVector("_Parameter", {blurSize * widthMod, 0, threshold, intensity});

	Obj<RenderTarget> reduced = RenderTargetPool::Acquire(w, h);
	Obj<RenderTarget> bloom = RenderTargetPool::Acquire(w >> downsample, h >> downsample);
	Draw::Copy(source, reduced, _material, antiFlicker ? "filter calmly" : "filter");
	Draw::Copy(reduced, bloom, _material, antiFlicker ? "shrink calmly" : "shrink");
	RenderTargetPool::Release(reduced);

	for(int i = 0; i < blurIterations; ++i) {
		// The width grows by 1 each round: blurSize 1 with Low and downsample 0 gives 0.5, then
		// 1.5. Threshold and intensity are repeated because the whole vector is replaced.
		_material->SetVector("_Parameter", {widthMod / float(1 << downsample) * blurSize + float(i), 0, threshold, intensity});
		for(const char *pass : BlurPassNames(blurType == Sgx)) {
			// A pass must not write to the target it reads, so each gets another one and then
			// returns the old one. The loop holds two at most, however many iterations there are.
			Obj<RenderTarget> next = RenderTargetPool::Acquire(w >> downsample, h >> downsample);
			Draw::Copy(bloom, next, _material, pass);
			RenderTargetPool::Release(bloom);
			bloom = next;
		}
	}

	_material->SetTexture("_Bloom", bloom);
	Draw::Copy(source, target, _material, "add");
	_material->SetTexture("_Bloom", nullptr);
	RenderTargetPool::Release(bloom);
}

Obj<Texture> CameraBlur::ReuseResult(int w, int h)
{
	constexpr int FRAMES_PER_BLUR = 6;
	// After frames without blur, the last result may be outdated.
	const int64_t lastFrame = exchange(frame, Time::FrameCount());
	const bool isNextFrame = lastFrame + 1 == frame;
	const bool isSameBlur = last.width == w && last.height == h && last.blurSize == blurSize;
	if(!last.picture || !isNextFrame || !isSameBlur)
		return nullptr;
	// Draw starts the count at 0, so five calls return the picture and the sixth returns null.
	return ++last.repeatCount < FRAMES_PER_BLUR ? last.picture : nullptr;
}

void CameraBlur::OnDisable()
{
	RenderTargetPool::Release(last.picture);
	CameraEffect::OnDisable();
}

void CameraBlur::Draw(Obj<Texture> source, Obj<RenderTarget> target)
{
	const float widthMod = 1 / float(1 << downsample);
	int w = source->Width() >> downsample, h = source->Height() >> downsample;
	_material->SetVector("_Parameter", {blurSize * widthMod, -blurSize * widthMod, 0, 0});
	Obj<RenderTarget> blurred = RenderTargetPool::Acquire(w, h);
	Draw::Copy(source, blurred, _material, "shrink");

	for(int i = 0; i < blurIterations; ++i) {
		_material->SetVector("_Parameter", {blurSize * widthMod + float(i), -blurSize * widthMod - float(i), 0, 0});
		for(const char *pass : BlurPassNames(blurType == SgxGauss)) {
			Obj<RenderTarget> next = RenderTargetPool::Acquire(w, h);
			Draw::Copy(blurred, next, _material, pass);
			RenderTargetPool::Release(blurred);
			blurred = next;
		}
	}

	Draw::Copy(blurred, target);
	// The new picture is kept in last instead of being released. The size noted is that of the
	// source, not the shrunken one, because ReuseResult compares it with the full size;
	// repeatCount starts at 0 again.
	RenderTargetPool::Release(last.picture);
	last = {.picture = blurred, .width = source->Width(), .height = source->Height(), .blurSize = blurSize};
}

REFLECT(CameraEffect, Component) { FIELDS(upTo, order); }
REFLECT(CameraBloom, CameraEffect) { FIELDS(intensity, threshold, blurSize, softKnee, highQuality, antiFlicker); }

REFLECT(CameraBloom1, CameraEffect)
{
	FIELDS(intensity, threshold, blurSize, downsample, resolution, blurIterations, antiFlicker, blurType);
}

REFLECT(CameraBlur, CameraEffect) { FIELDS(blurSize, downsample, blurIterations, blurType); }
}

namespace Rivu {
REFLECT(UIPostProcess, Component) { FIELDS(PostMaterial); }
}
