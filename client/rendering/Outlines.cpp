/*
 * RecordOutlines writes the drawing of all marked models into a command buffer, and OnPicture runs
 * that buffer for each picture to fill renderTexture with their mask. The mask is then blurred at
 * a reduced size, freed of gaps, cut out along the models and added to the picture. The light's
 * values come from the OutlineBreath marks at the time of recording, so a change of them shows
 * only after addOutLightFish. The mask's target has to exist before anything is recorded.
 */
#include "Outlines.h"

#include "client/View.h"
#include "client/assets/Asset.h"
#include "engine/render/Draw.h"
#include "engine/system/Screen.h"

using namespace std;

namespace Rivu {
namespace {
	// A figure has one light, whatever it holds or stands on.
	Ref<OutlineBreath> LightOf(Ref<OutlineBreath> part)
	{
		// The search climbs from mark to mark until none stands above, so the topmost one decides.
		Ref<Node> above = part->node->Parent();
		Ref<OutlineBreath> whole = above ? above->FindAbove<OutlineBreath>() : nullptr;
		return whole ? LightOf(whole) : part;
	}
}

void OutlineBreath::Beat(const Color &beatColor, float speed)
{
	color = beatColor;
	outlightBreathSpeed = speed;
	// Lets others notice that the recorded commands hold an older colour or speed.
	++changeCount;
}

void OutlineBreath::BeginAlarm(const Color &alarmColor, float speed)
{
	// Only the first alarm saves the pulse. If a second one began before EndAlarm and saved too,
	// the first alarm's colour would stay for good.
	if(!calm)
		calm = Pulse{color, outlightBreathSpeed};
	Beat(alarmColor, speed);
}

void OutlineBreath::EndAlarm()
{
	// Emptying the memory makes a second EndAlarm do nothing, and lets the next alarm save afresh.
	// A Beat during the alarm is lost here, as the pulse from before the alarm returns.
	if(const optional<Pulse> before = exchange(calm, nullopt))
		Beat(before->color, before->speed);
}

Obj<Material> PostEffectBase::GenerateMaterial(const Text &name)
{
	const Shader *found = FindShader(name);
	return found ? New<Material>(*found) : nullptr;
}

Obj<Material> PostEffectBase::_Material()
{
	// Once made, the material stays, even if the shader's name changes later. Without a shader the
	// search is repeated at each call.
	if(!_material)
		_material = GenerateMaterial(shader);
	return _material;
}

Obj<RenderTarget> PostEffectBase::AcquireScreenSized()
{
	const Vec2 size = Screen::Pixels();
	// The caller has to release the target to the pool.
	return RenderTargetPool::Acquire(int(size.x), int(size.y));
}

void PostEffectBase::RecordOutlines(CommandBuffer &buffer, const Obj<RenderTarget> &target, Ref<Node> root, const Obj<Material> &outline,
	Surfaces surfaces)
{
	// Clearing comes before the check of the root, so that without a root the mask is empty and
	// shows no former glow.
	buffer.SetTarget(target);
	buffer.ClearTarget({0, 0, 0, 0});
	if(!root)
		return;

	for(Ref<OutlineBreath> part : root->FindAll<OutlineBreath>()) {
		// The part gives the model to draw, the breath gives its light.
		Ref<OutlineBreath> breath = LightOf(part);
		auto record = [&](Ref<Component> model, int surface, Obj<Texture> map, const Color &outlineColor) {
			buffer.SetGlobalTexture("_OUTLIGHT_TEXTURE", map);
			buffer.SetGlobalFloat("_OUTLIGHT_STRENGTH", breath->outLightStrengh);
			buffer.SetGlobalFloat("_OUTLIGHT_SPEED", breath->outlightBreathSpeed);
			buffer.SetGlobalColor("_OUTLIGHT_COLOR", outlineColor);
			buffer.SetGlobalVector("OUT_LIGHT_BREATH", {breath->breathMinLight, breath->breathMaxLight, 0, 0});
			buffer.Draw(model, surface, outline);
		};

		Ref<Renderer> renderer = part->node->Get<Renderer>();
		// Without a Renderer, every other component that draws is recorded with the figure's
		// colour and no light texture.
		if(!renderer) {
			for(Ref<Component> model : part->node->GetAll<Component>()) {
				if(model->Draws())
					record(model, 0, nullptr, breath->color);
			}
			continue;
		}

		const vector<Obj<Material>> &materials = renderer->Materials();
		const int count = surfaces == Surfaces::ALL ? int(materials.size()) : 1;
		for(int i = 0; i < count; ++i) {
			if(const Obj<Material> &material = materials.at(i)) {
				// A part of a larger figure takes the figure's colour, so that both glow alike.
				record(renderer, i, material->GetTexture("_OutlightMap"),
					breath == part ? material->GetColor("_OutlightColor") : breath->color);
			}
		}
	}
}

void OutlinePostEffectCmdBuffer::OnEnable()
{
	_inst = this;
	if(Orthographic_Camera)
		Orthographic_Camera->wantsDepth = true;
	if(!outlineMaterial)
		outlineMaterial = GenerateMaterial(outlineShader);
	if(!outlineMaterial)
		return;
	// The commands name their target, so it is acquired before the recording below.
	if(!renderTexture)
		renderTexture = AcquireScreenSized();
	commandBuffer_Orthographic = New<CommandBuffer>();
	setCommandBuffer(commandBuffer_Orthographic, targetObject_Orthographic);
}

void OutlinePostEffectCmdBuffer::OnDisable() { RenderTargetPool::Release(renderTexture); }

void OutlinePostEffectCmdBuffer::OnPicture(Obj<Texture> source, Obj<RenderTarget> target)
{
	if(outlineMaterial && commandBuffer_Orthographic)
		commandBuffer_Orthographic->Run();

	Obj<Material> material = _Material();
	if(!material || !renderTexture || !outlineMaterial)
		return Draw::Copy(source, target);
	material->SetFloat("_OutlineStrength", outLineStrength);
	// The whole picture goes over first, because the last pass writes only the area around the
	// glow.
	Draw::Copy(source, target);

	// The passes work only around the glow: each pass of the blur reads three pixels to each side, and pixels beyond must not bleed in.
	const int divisor = max(downSample, 1);
	const int width = source->Width() / divisor;
	const int height = source->Height() / divisor;
	// With the defaults this is (3 * 1 * 2 + 1) * 4 = 28 pixels: two rounds of three small pixels
	// and one to spare, each four pixels wide in full size.
	const float reach = (3 * samplerScale * float(iteration + 1) + 1) * float(divisor);
	const Rect glowArea = Draw::DrawnArea(renderTexture, reach);
	const Rect blurArea = Draw::DrawnArea(renderTexture, reach * 2);
	// No model was drawn, and the copied picture is already complete.
	if(glowArea == Rect{})
		return;

	Obj<RenderTarget> halfBlurred = RenderTargetPool::Acquire(width, height);
	Obj<RenderTarget> blurred = RenderTargetPool::Acquire(width, height);
	Obj<RenderTarget> glow = AcquireScreenSized();
	// An iteration of 1 means two rounds. The first reads the sharp mask, later ones the result of
	// the round before.
	for(int i = 0; i <= iteration; ++i) {
		material->SetVector("_offsets", {0, samplerScale, 0, 0});
		Draw::Copy(i == 0 ? renderTexture : blurred, halfBlurred, material, "blur", blurArea);
		material->SetVector("_offsets", {samplerScale, 0, 0, 0});
		Draw::Copy(halfBlurred, blurred, material, "blur", blurArea);
	}

	// Shaders count from the top.
	const Rect models = Draw::DrawnArea(renderTexture, 0);
	// A top of 0.9 and a bottom of 0.2 become 0.1 and 0.8, as "clear gaps" needs the smaller value
	// first.
	material->SetVector("_Models", {models.left, 1 - models.top, models.right, 1 - models.bottom});
	Draw::Copy(blurred, halfBlurred, material, "clear gaps", glowArea);
	material->SetTexture("_BlurTex", halfBlurred);
	Draw::Copy(renderTexture, glow, material, "cut out models", glowArea);
	material->SetTexture("_BlurTex", glow);
	Draw::Copy(source, target, material, "add glow", glowArea);

	// The material must not hold on to a target that the pool may hand to another user.
	material->SetTexture("_BlurTex", nullptr);
	for(Obj<RenderTarget> *target : {&halfBlurred, &blurred, &glow})
		RenderTargetPool::Release(*target);
}

void OutlinePostEffectCmdBuffer::addOutLightFish()
{
	if(Orthographic_Camera)
		Orthographic_Camera->commandBuffers.Clear();
	setCommandBuffer(commandBuffer_Orthographic, targetObject_Orthographic);
}

void OutlinePostEffectCmdBuffer::setCommandBuffer(Obj<CommandBuffer> buffer, Ref<Node> target)
{
	// There is no buffer until OnEnable has found the mask's shader, and calls before that do
	// nothing.
	if(!buffer)
		return;
	// Otherwise the former recording would run as well, with models that may be gone.
	buffer->Clear();
	RecordOutlines(*buffer, renderTexture, target, outlineMaterial, Surfaces::FIRST);
}

REFLECT(PostEffectBase, Component) { FIELDS(shader); }
REFLECT(OutlineBreath, Component) { FIELDS(outLightStrengh, outlightBreathSpeed, breathMinLight, breathMaxLight, color); }

REFLECT(OutlinePostEffectCmdBuffer, PostEffectBase)
{
	FIELDS(targetObject_Orthographic, upTo, order, outlineShader, samplerScale, downSample, iteration, outLineStrength,
		Orthographic_Camera);
	METHODS(addOutLightFish);
}
}
