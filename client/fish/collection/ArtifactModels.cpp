/*
 * Moves the relics among the places they had at creation, and turns the one in front. Both halves
 * depend on currItem: ShiftOf measures a drag or tap from it, HandleDrag follows the finger
 * without changing it, and Move settles the relics and then replaces it. The sway runs frame by
 * frame while an item's spin flag is set. Touching the relic stops it, and Move or the delayed
 * AutoSpin starts it again.
 */
#include "ArtifactModels.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "engine/anim/Tween.h"
#include "engine/system/Screen.h"

using namespace std;

namespace Rivu {
void ArtifactItem::Init(int relicId)
{
	if(itemId == relicId)
		return;

	itemId = relicId;
	Destroy(model);
	Destroy(effect);
	model = Asset::LoadPrefab(node, "ui_artifact", "artifact_" + to_string(relicId));
	effect = Asset::LoadPrefab(node, "ui_artifact", "effect_" + to_string(relicId));
	if(effect)
		effect->ToFirst();
	// AutoSpin may have run before the relic was known, so a newly loaded effect takes over the
	// present state.
	SetEffectActive(spin);
}

void ArtifactItem::OnFrame()
{
	// The relic sways and does not spin: it is flat, and would be a mere line when seen from its edge. If the player has turned it
	// further, it comes back gently.
	constexpr float SWAY_DEGREES = 35;
	// At the default speed of 25 the phase advances 100 degrees a second, so a whole sway takes
	// 3.6 seconds.
	constexpr float PHASE_SPEEDUP = 4;
	constexpr float RETURN_PER_SECOND = 4;
	if(!spin)
		return;
	phase = fmod(phase + speed * PHASE_SPEEDUP * Time::StepTime(), 360.f);
	const float swayed = SWAY_DEGREES * sin(phase * numbers::pi_v<float> / 180);
	// The remainder lies between -180 and 180, so the relic returns the shorter way: 350 degrees
	// count as -10. With a target of 0 and a step of 0.02 seconds it turns by 10 * 0.08 = 0.8
	// degrees. The limit of 1 keeps a long frame from overshooting.
	ManualSpin((swayed - remainder(angle, 360.f)) * min(1.f, RETURN_PER_SECOND * Time::StepTime()));
}

void ArtifactItem::AutoSpin()
{
	spin = true;
	SetEffectActive(true);
}

void ArtifactItem::Rest()
{
	StopSpin();
	// With the phase at 0 too, the next sway starts from the front view.
	angle = phase = 0;
	Turn();
	SetEffectActive(false);
}

void ArtifactItem::ManualSpin(float x)
{
	angle = fmod(angle + x, 360.f);
	Turn();
}

void ArtifactItem::SetEffectActive(bool on)
{
	if(effect)
		effect->SetActive(on);
}

// Reorders the layers so that the far side is drawn first.
void ArtifactItem::Turn()
{
	if(!model)
		return;
	// Negative beyond a quarter turn to either side: at 120 degrees the cosine is -0.5, and "back"
	// is drawn on top.
	const bool isAway = cos(angle * numbers::pi_v<float> / 180) < 0;
	model->localEuler.y = angle;
	model->Find(isAway ? "back" : "front")->ToLast();
	model->Find(isAway ? "front" : "back")->ToFirst();
}

void ArtifactModels::OnCreate()
{
	// Has to happen before anything moves. Item i starts at place i, which fits currItem being 0.
	for(Ref<ArtifactItem> item : items)
		places.push_back({item->node->localPos, item->node->localScale.x});
}

void ArtifactModels::BringToFront(const Text &relicName)
{
	auto ready = ranges::find_if(ArtifactData::items(), &RelicList::Item::CanUpgrade);
	// If no relic can be upgraded, the first one is taken.
	currItem = ready == ArtifactData::items().end() ? 0 : int(ready - ArtifactData::items().begin());
	// The relics stand in the order of their ids.
	if(relicName == "jubaopen")
		currItem = ItemId::RELIC_BASIN - ItemId::RELIC_BELL;
	else if(relicName == "fantianyin")
		currItem = ItemId::RELIC_WING - ItemId::RELIC_BELL;
	currItem = min(currItem, items.Size() - 1);
	// currItem is already set, so Move finds no change and does not call onSelect. The caller has
	// to refresh its own display.
	Move(0);
}

// A tap on a background relic brings it to the front.
void ArtifactModels::OnPointerUp(const Pointer &pointer)
{
	constexpr float TAP_RADIUS = 100;
	// Anything above half a place settles on the next one, so 0.9 moves by exactly one.
	constexpr float ONE_PLACE = 0.9f;
	if(pointer.isDragging)
		return;
	const Vec2 tap = Touch::ToLocal(*node, pointer.pos);
	auto isOn = [&](const Place &place) { return abs(tap.x - place.pos.x) < TAP_RADIUS && abs(tap.y - place.pos.y) < TAP_RADIUS; };
	if(isOn(places.back()))
		Move(ONE_PLACE);
	else if(isOn(places[1]))
		Move(-ONE_PLACE);
}

void ArtifactModels::OnDrag(const Pointer &pointer)
{
	StopSpin();
	items.At(currItem)->Rest();
	// Half the screen's width is one place. On a screen 1920 pixels wide, a swipe of 576 pixels is
	// 0.6 and moves on at release, while 384 pixels is 0.4 and snaps back.
	HandleDrag((pointer.pos.x - pointer.pressPos.x) / (Screen::Pixels().x / 2));
}

void ArtifactModels::OnEndDrag(const Pointer &pointer) { Move((pointer.pos.x - pointer.pressPos.x) / (Screen::Pixels().x / 2)); }

void ArtifactModels::StopSpin()
{
	// A call still pending from ReadySpin would make the relic sway under the player's finger.
	Cancel(&ArtifactModels::AutoSpin);
	items.At(currItem)->StopSpin();
}

void ArtifactModels::ManualSpin(float x) { items.At(currItem)->ManualSpin(x); }

void ArtifactModels::AutoSpin()
{
	for(int i = 0; i < items.Size(); ++i) {
		if(i == currItem)
			items.At(i)->AutoSpin();
		else
			items.At(i)->Rest();
	}
}

void ArtifactModels::Move(float delta)
{
	constexpr float MOVE_SECONDS = 0.2f;
	constexpr size_t FRONT_PLACE = 0;

	// Kept apart from currItem until the loop ends, because ShiftOf measures every item from
	// currItem.
	int front = currItem;
	for(int i = 0; i < items.Size(); ++i) {
		const Shift shift = ShiftOf(i, delta);
		const size_t place = shift.fraction > 0.5f ? shift.to : shift.from;
		Ref<Node> item = items.At(i)->node;
		Tween::Move(item, places[place].pos, MOVE_SECONDS);
		Tween::Scale(item, places[place].scale, MOVE_SECONDS);
		if(place == FRONT_PLACE)
			front = i;
	}

	const bool isNew = exchange(currItem, front) != front;
	items.At(currItem)->node->ToLast();
	AutoSpin();
	if(isNew)
		onSelect.Call();
}

// Tells between which two places an item is. With three items, currItem 0 and delta 0.4, item 2
// gets steps 1 and goes from place 2 to place 0 with fraction 0.4. With delta -0.4, item 1 goes
// from place 1 to place 0.
ArtifactModels::Shift ArtifactModels::ShiftOf(int item, float delta) const
{
	const int count = items.Size();
	// The % operator keeps the sign, so count is added: -1 of 3 becomes 2.
	auto wrap = [count](int index) { return size_t((index % count + count) % count); };
	const int steps = int(delta < 0 ? floor(delta) : ceil(delta));
	const int to = item - currItem + steps;
	if(!steps)
		return {wrap(to), wrap(to), 0};
	const int from = delta < 0 ? to + 1 : to - 1;
	const float fraction = abs(delta) - floor(abs(delta));
	// A whole delta leaves no remainder but means that the item has arrived, hence 1.
	return {wrap(from), wrap(to), fraction ? fraction : 1};
}

void ArtifactModels::HandleDrag(float delta)
{
	for(int i = 0; i < items.Size(); ++i) {
		const Shift shift = ShiftOf(i, delta);
		const Place &from = places[shift.from], &to = places[shift.to];
		const float scale = from.scale + (to.scale - from.scale) * shift.fraction;
		// Computed from the fixed places and the whole drag, so errors do not add up from call to
		// call.
		items.At(i)->node->localPos = from.pos + (to.pos - from.pos) * shift.fraction;
		items.At(i)->node->localScale = {scale, scale, scale};
	}
}

void ArtifactModelsCenter::OnPointerDown(const Pointer &pointer)
{
	// Without this the first drag would turn the relic by the distance from an earlier touch.
	prevX = pointer.pos.x;
	models->StopSpin();
}

void ArtifactModelsCenter::OnDrag(const Pointer &pointer)
{
	constexpr float DEGREES_PER_PIXEL = 0.5f;
	// exchange hands back the previous position while storing the new one. A move of 100 pixels
	// turns the relic by 50 degrees.
	models->ManualSpin((pointer.pos.x - exchange(prevX, pointer.pos.x)) * DEGREES_PER_PIXEL);
}

REFLECT(ArtifactItem, Component) { FIELDS(speed); }
REFLECT(ArtifactModels, Component) { FIELDS(onSelect, items); }
REFLECT(ArtifactModelsCenter, Component) { FIELDS(models); }
}
