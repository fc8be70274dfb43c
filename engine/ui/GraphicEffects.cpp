/*
 * Two effects that work through the graphics of a node. The shadow draws its node's graphic once
 * more under a changed painter state. The dissolve gives one burning material to the graphics it
 * finds, advances it in each frame, then takes it away and hides the node.
 */
#include "GraphicEffects.h"

#include "Graphic.h"
#include "Touch.h"
#include "engine/render/Painter.h"

using namespace std;

namespace Engine {
void Shadow::OnDrawBelow(Painter &painter)
{
	Ref<Graphic> graphic = node->Get<Graphic>();
	if(!graphic || !graphic->IsEnabled())
		return;
	const Painter::SavedState saved(painter);
	Painter::State &state = painter.Current();
	state.shadow = &color;
	state.alpha *= color.a;
	// The offset passes through the node's transform, so it is in the node's units and turns and
	// scales with it.
	state.place.at = state.place * Vec3{offset.x, offset.y, 0};
	graphic->OnDraw(painter);
}

void Dissolve::Play()
{
	node->SetActive(true);
	// The graphics share this one material, so setting a value through the ground's graphic
	// reaches them all.
	const Obj<Material> burning = Material::ForShader("UI/Dissolve");
	burning->SetFloat("_Grain", grain);
	for(Ref<Graphic> graphic : node->FindAll<Graphic>())
		graphic->material = burning;
	// With a delay of 0.5 and a duration of 1, the amount stays 0 for half a second and reaches 1
	// after 1.5 seconds.
	playedSeconds = -delay;
}

void Dissolve::OnFrame()
{
	Ref<Graphic> ground = node->Get<Graphic>();
	if(!playedSeconds || !ground || !ground->material)
		return;
	*playedSeconds += Time::StepTime();
	ground->material->SetFloat("_Amount", clamp(*playedSeconds / max(duration, 0.01f), 0.f, 1.f));

	// Tells the shader which place on the node belongs to a pixel, so that all that lies there burns together.
	const Rect box = Rect::AroundPivot(node->WholeSize(), node->pivot);
	auto onNode = [&](Vec2 pixel) {
		const Vec2 at = Touch::ToLocal(*node, pixel);
		return Vec2{(at.x - box.left) / box.Width(), (box.top - at.y) / box.Height()};
	};
	// The mapping is linear, so three pixels describe it: a place is origin + right * x + up * y.
	const Vec2 origin = onNode({0, 0});
	const Vec2 right = onNode({1, 0}) - origin;
	const Vec2 up = onNode({0, 1}) - origin;
	ground->material->SetVector("_PlaceX", {right.x, up.x, origin.x, 0});
	ground->material->SetVector("_PlaceY", {right.y, up.y, origin.y, 0});

	if(*playedSeconds < duration)
		return;
	// Hides the node, which is whole again when it is next active.
	playedSeconds.reset();
	for(Ref<Graphic> graphic : node->FindAll<Graphic>())
		graphic->material = nullptr;
	node->SetActive(false);
}

REFLECT(Dissolve, Component)
{
	FIELDS(duration, delay, grain);
	METHODS(Play);
}

REFLECT(Shadow, Component) { FIELDS(color, offset); }
}
