/*
 * Shows the artifacts as a ring of turning models, with place 0 in front. Begin must come first,
 * since it records the places that moving, dragging and tapping rely on. A drag only shifts the
 * models between places; Move settles them, picks the new currItem, starts its spin and reports it
 * through onSelect. ArtifactModelsCenter lets a finger turn the front model by hand.
 */
#include "ArtifactModels.h"

#include "Screen.h"
#include "Tween.h"
#include "View.h"

using namespace std;

namespace Rivu {
void ArtifactItem::Init(int32_t artifact)
{
	// The exchange stores the new id and yields the old one, so the same artifact again keeps its
	// model and effect.
	if(exchange(itemId, artifact) == artifact)
		return;
	Destroy(model);
	Destroy(effect);
	model = Asset::LoadPrefab(node, "ui_artifact", "artifact_" + to_string(artifact));
	effect = Asset::LoadPrefab(node, "ui_artifact", "effect_" + to_string(artifact));
	if(effect)
		effect->ToFirst();
	// A freshly loaded effect has to match a spin that may already be running.
	Light(spin);
}

void ArtifactItem::Light(bool on)
{
	if(effect)
		effect->SetActive(on);
}

// Reorders the layers so that the far side is drawn first.
void ArtifactItem::Turn()
{
	if(!model)
		return;
	// The cosine is negative between 90 and 270 degrees. At 180 the "back" layer goes last and is
	// drawn on top, and "front" goes first.
	bool isAway = cos(angle * numbers::pi_v<float> / 180) < 0;
	model->localEuler.y = angle;
	model->Find(isAway ? "back" : "front")->ToLast();
	model->Find(isAway ? "front" : "back")->ToFirst();
}

void ArtifactItem::OnFrame()
{
	// Turns faster edge-on, to show its face for longer.
	constexpr float EDGE_SPEEDUP = 6;
	// Edge is 0 when facing and 1 or -1 edge-on; squared, it takes the speed from its plain value
	// at 0 degrees to seven times that at 90.
	float edge = sin(angle * numbers::pi_v<float> / 180);
	if(spin)
		ManualSpin(speed * (1 + EDGE_SPEEDUP * edge * edge) * Time::FrameTime());
}

void ArtifactItem::ManualSpin(float x)
{
	// Keeps the angle within one turn, with its sign: 350 plus 20 gives 10, while turning back
	// from 0 by 10 gives -10.
	angle = fmod(angle + x, 360.f);
	Turn();
}

void ArtifactItem::AutoSpin()
{
	spin = true;
	ShowEffect();
}

void ArtifactItem::StopSpin(bool hide)
{
	spin = false;
	// Without hiding, the angle and the light stay, so a finger can take the model up as it
	// stands.
	if(!hide)
		return;
	// An artifact in the background shows its front.
	angle = 0;
	Turn();
	HideEffect();
}

void ArtifactModels::Begin(const Text &asked)
{
	for(Ref<ArtifactItem> item : items)
		places.push_back({item->node->localPos, item->node->localScale.x});
	auto ready = ranges::find_if(ArtifactData::items, &GetArtifactInfo::Item::CanRise);
	currItem = asked == "jubaopen" ? 1
		: asked == "fantianyin"    ? items.Size() - 1
		: ready == ArtifactData::items.end()
		? 0
		: int(ready - ArtifactData::items.begin());
	// The server may list more artifacts than there are models here.
	currItem = min(currItem, items.Size() - 1);
	// A move by 0 leaves each model at its own place, but sets the front one, its spin and the
	// first onSelect.
	Move(0);
}

void ArtifactModels::AutoSpin()
{
	for(int i = 0; i < items.Size(); ++i)
		i == currItem ? items.At(i)->AutoSpin() : items.At(i)->StopSpin(true);
}

void ArtifactModels::StopSpin(bool hide)
{
	Cancel(&ArtifactModels::AutoSpin);
	items.At(currItem)->StopSpin(hide);
}

void ArtifactModels::ManualSpin(float x) { items.At(currItem)->ManualSpin(x); }

ArtifactModels::Way ArtifactModels::WayOf(int item, float delta) const
{
	// Rounds away from zero, so that a started step already names its target; back leads from
	// there to the place before. With three models, currItem 0 and delta 0.4, model 2 goes from
	// place 2 to place 0 and has done 0.4 of the way.
	int count = items.Size(), steps = int(delta < 0 ? floor(delta) : ceil(delta)), back = delta < 0 ? 1 : count - 1;
	// In C++ the remainder of a negative number is negative or zero: -1 % 3 is -1, and adding 3
	// makes it place 2.
	auto place = [&](int at) { return size_t((at % count + count) % count); };
	int to = item - currItem + steps;
	float part = abs(delta) - floor(abs(delta));
	// A whole delta has no fraction left, yet its last step is complete, hence 1 and not 0.
	return {place(steps ? to + back : to), place(to), steps && !part ? 1 : part};
}

void ArtifactModels::Move(float delta)
{
	constexpr float MOVE_SECONDS = 0.2f;
	int front = currItem;
	for(int i = 0; i < items.Size(); ++i) {
		Way way = WayOf(i, delta);
		// Past half of the step a model goes on, otherwise it returns: 0.6 advances, 0.5 falls
		// back.
		size_t to = way.part > 0.5f ? way.to : way.from;
		Ref<Node> item = items.At(i)->node;
		Tween::Move(item, places[to].pos, MOVE_SECONDS);
		Tween::Scale(item, places[to].scale, MOVE_SECONDS);
		Tween::Alpha(item, to ? 0.6f : 1, MOVE_SECONDS);
		if(!to)
			front = i;
	}
	// Changed only after the loop, because WayOf counts from currItem for each model.
	currItem = front;
	items.At(currItem)->node->ToLast();
	AutoSpin();
	onSelect.Call(currItem);
}

void ArtifactModels::HandleDrag(float delta)
{
	// Positions are worked out from the recorded places and not from where the models are now, so
	// repeated calls during one drag do not add up.
	for(int i = 0; i < items.Size(); ++i) {
		Way way = WayOf(i, delta);
		const Place &from = places[way.from], &to = places[way.to];
		float scale = from.scale + (to.scale - from.scale) * way.part;
		items.At(i)->node->localPos = from.pos + (to.pos - from.pos) * way.part;
		items.At(i)->node->localScale = {scale, scale, scale};
	}
}

void ArtifactModels::OnDrag(const Pointer &pointer)
{
	StopSpin(true);
	// Measured from where the press began; half the screen's width is one step.
	HandleDrag((pointer.pos.x - pointer.pressPos.x) / (Screen::Pixels().x / 2));
}

// Takes the same measure as OnDrag, so the models settle from where the finger left them.
void ArtifactModels::OnEndDrag(const Pointer &pointer) { Move((pointer.pos.x - pointer.pressPos.x) / (Screen::Pixels().x / 2)); }

// A tap on a background artifact brings it to the front.
void ArtifactModels::OnPointerUp(const Pointer &pointer)
{
	constexpr float TAP_RADIUS = 100;
	// The end of a drag belongs to OnEndDrag; handled here as well, it could move the ring twice.
	if(pointer.isDragging)
		return;
	Vec2 at = Touch::ToLocal(*node, pointer.pos);
	auto isAt = [&](size_t place) { return abs(at.x - places[place].pos.x) < TAP_RADIUS && abs(at.y - places[place].pos.y) < TAP_RADIUS; };
	// The last place is one step before the front and place 1 one step behind it. A delta of 0.9
	// is past the half that Move asks for, so it counts as a full step either way.
	if(isAt(places.size() - 1))
		Move(0.9f);
	else if(isAt(1))
		Move(-0.9f);
}

void ArtifactModelsCenter::OnPointerDown(const Pointer &pointer)
{
	prevX = pointer.pos.x;
	models->StopSpin(false);
}

void ArtifactModelsCenter::OnDrag(const Pointer &pointer)
{
	constexpr float DEGREES_PER_PIXEL = 0.5f;
	// The exchange yields the previous position and stores the new one, so each call turns only by
	// the latest stretch: 20 pixels make 10 degrees.
	models->ManualSpin((pointer.pos.x - exchange(prevX, pointer.pos.x)) * DEGREES_PER_PIXEL);
}

REFLECT(ArtifactItem, Component) { FIELDS(spin, angle, speed); }
REFLECT(ArtifactModels, Component) { FIELDS(onSelect, items, currItem); }
REFLECT(ArtifactModelsCenter, Component) { FIELDS(models); }
}
