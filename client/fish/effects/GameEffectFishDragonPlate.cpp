/*
 * Runs the show of a plate with up to three turning rings, from the token that leaves the fish to
 * the payout. Init stores a result that is already settled, and Play only leads to it: rings turn
 * one after the other until the one that holds the winning field. Meanwhile OnFrame reads the
 * angle of the turning ring and writes the amount at the needle. The gain is held back from Init
 * until the end of Play, and fire is blocked from the plate's appearance until the component is
 * disabled.
 */
#include "GameEffectFishDragonPlate.h"

#include "FishKind.h"
#include "Game.h"
#include "Numbers.h"
#include "OthersWins.h"
#include "Position.h"
#include "Random.h"
#include "Readable.h"
#include "ScoreEffects.h"
#include "Tween.h"
#include "View.h"
#include "WinPanelPlaces.h"

using namespace std;

namespace Rivu {
namespace {
	// Seconds for the turn of a ring, full rounds of the first ring, and the size of the area
	// reserved for the player's own plate.
	constexpr float TURN = 6, ROUNDS = 3, OWN = 1.3f;
	// For each ring: distance of the winning light from the middle, and degrees by which the field may miss the needle.
	constexpr float DISTANCE[] = {97, 65.8f, 25.1f};
	// Must stay below HALF_A_FIELD in OnFrame, ring by ring: 15 below 22.5, 10 below 30, 20 below
	// 60. Otherwise the needle could stop outside the winning field.
	constexpr int STRAY[] = {15, 10, 20};
}

float GameEffectFishDragonPlate::AngleOf(int index)
{
	constexpr float ANGLES[] = {45, 135, 225, 315, 60, 120, 240, 300, 120, 240, 360};
	return ANGLES[clamp(index, 0, GRAND)];
}

void GameEffectFishDragonPlate::Init(int seat, Vec2 fishPos, int id, const Scores &newScores, int choice, int64_t newGain, int newEvtId)
{
	Begin(seat, 0);
	if(seat == Game::seatId)
		ClearAway();
	fishId = id;
	fishResId = FishKind::DRAGON_PLATE;
	scores = newScores;
	// From here on the index is used unchecked for scores and rings, so a choice out of range
	// becomes the first field or GRAND.
	index = clamp(choice, 0, GRAND);
	gain = newGain;
	HoldBack(newEvtId);
	// Comes last, because Play reads the fields set above.
	Run(&GameEffectFishDragonPlate::Play, fishPos);
}

Routine GameEffectFishDragonPlate::Play(Vec2 fishPos)
{
	constexpr Vec2 FACE{300, 300};
	const bool isOwn = !OthersWins::IsOthers(seatId);
	Ref<Node> token = Load("fish_dragonplate", fishPos);
	if(seatId == Game::seatId)
		Audio::PlayEffect("boss_1410_set");
	if(isOwn && token) {
		WinPanelPlaces::Reserve(token, FACE, {Vec2{}});
		RunAction(token, MoveTo(1, Vec3{}));
	}
	// Only the player's own token grows.
	else if(token)
		token->Get<Animator>()->SetEnabled(false);
	// The token needs one second to the middle and then rests there for 0.9.
	if(isOwn)
		co_await Seconds(1.9f);
	Vec2 seatPos = WinPanelPlaces::ReserveOverSeat(node, Vec2{330, 320} * (isOwn ? OWN : OthersWins::ScaleFor(seatId)), relativeSeat,
		isOwn ? 258.f : 220.f);
	if(token)
		RunAction(token,
			isOwn ? Sequence({MoveTo(0.5f, seatPos), GAction::RemoveSelf()})
				  : Sequence({Spawn({MoveTo(1, seatPos), ScaleTo(1, 0.3f, 0.3f, 1)}), DelayTime(1.4f), GAction::RemoveSelf()}));
	// As long as the token's own actions: 0.5 for the player, 1 + 1.4 for others. The plate thus
	// appears when the token goes.
	co_await Seconds(isOwn ? 0.5f : 2.4f);

	if(Ref<Node> plate = Load("1410_plate")) {
		plateUI = plate->Get<GameEffectDragonPlate>();
		// The plate's shade lies behind other effects, which stay readable.
		if(isOwn)
			node->ToFirst();
		OthersWins::PlaceWin(plateUI->node, seatId, seatPos, 0, node);
		InitPlateUI();
		// The title that InitPlateUI starts takes 0.2 + 0.1 + 2 + 0.1 + 0.2 = 2.6 seconds, so it
		// is gone half a second before the first ring turns.
		co_await Seconds(3.1f);
		// The loop ends only at the ring of the winning field. A ring before it takes 6 + 2
		// seconds, so a win in the third comes after 8 + 8 + 6 = 22.
		for(int ring = 0, last = RingOf(index);; ++ring) {
			StartRotate(ring);
			co_await Seconds(TURN);
			if(ring == last) {
				FinishEffect(ring);
				break;
			}
			plateUI->arrowBlueEffect.At(ring)->SetActive(true);
			(ring ? plateUI->carrierFire : plateUI->plateLight)->SetActive(true);
			Replay(plateUI->stopEffect);
			if(isOwn)
				Run(&GameEffectFishDragonPlate::LeadToNextRing);
			co_await Seconds(2);
		}
		co_await Seconds(2.5f);
		InitRollingNumberText();
		constexpr float READ = 4;
		co_await Seconds(READ);
		BigWin(plateUI->node, true);
		co_await Seconds(6 - READ);
	}
	// Outside the block above, so that the gain is released and the end of the show told even if
	// the plate couldn't be loaded.
	ReleaseGain();
	EventCenter::Trigger("boss_end", {fishId, FishKind::DRAGON_PLATE});
	Destroy(node);
}

// Another player's sum stands inward of the plate, the player's own beside it.
Vec2 GameEffectFishDragonPlate::SumPlace() const
{
	constexpr float BEYOND = 214;
	constexpr Vec2 BESIDE{284, -14};
	if(OthersWins::IsOthers(seatId))
		return Position::Inward(relativeSeat) * BEYOND;
	// On the side towards the middle: a plate at x = -200 has its sum at 284, one at 200 at -284.
	return {copysign(BESIDE.x, -plateUI->node->localPos.x), BESIDE.y};
}

Routine GameEffectFishDragonPlate::LeadToNextRing()
{
	// Shorter than the 2 seconds that Play waits between rings, so the hint is gone before the
	// next ring turns.
	leadsOn = true;
	co_await Seconds(1.5f);
	leadsOn = false;
}

// Shows the amount below the needle. The gaps between the amounts lead to the next ring.
void GameEffectFishDragonPlate::OnFrame()
{
	// In the first ring, fields 90 degrees apart and 45 wide leave gaps as wide as themselves. In
	// the third, three fields of 120 degrees fill the circle, so some amount is always shown.
	constexpr float HALF_A_FIELD[] = {22.5f, 30, 60};
	// FinishEffect sets turning to -1. That must happen before InitRollingNumberText destroys the
	// label that is written here.
	if(!plateUI || turning < 0)
		return;
	// A reference to the label's own text: it starts as the hint or empty, and a field at the
	// needle replaces it. Rings turn through many rounds, so remainder takes these out: -1035 - 45
	// = -1080 gives 0, the middle of the field.
	Text &amount = plateUI->reading->text = leadsOn ? Config::Str("string_next_ring") : "";
	for(int field = 0; field < FIELDS; ++field)
		if(RingOf(field) == turning &&
			abs(remainder(plateUI->plates.At(turning)->localEuler.z - AngleOf(field), 360.f)) < HALF_A_FIELD[turning])
			amount = Readable::FormatNumber(scores[size_t(field)]);
}

void GameEffectFishDragonPlate::AllowFire(bool isAllowed)
{
	// Here isOpen means that fire is blocked. The event goes out only on a change: a second
	// AllowFire(false) finds true, which differs from false, and stays silent.
	if(exchange(isOpen, !isAllowed) == isAllowed)
		EventCenter::Trigger("fire_allow", {seatId, isAllowed});
}

void GameEffectFishDragonPlate::OnDisable()
{
	// Gives fire back even if the show is cut short. If the plate never blocked it, no event is
	// sent.
	AllowFire(true);
	WeaponShow::OnDisable();
}

void GameEffectFishDragonPlate::InitPlateUI()
{
	// The needle points away from the seat. The amount that it stops at is upright for the player.
	const float turn = relativeSeat > 2 ? 180 : 0;
	plateUI->root->localEuler.z = turn;
	// GRAND has no label on the rings. Its amount stands in the title.
	for(int i = 0; i < min(plateUI->texts.Size(), GRAND); ++i) {
		Ref<LabelBase> amount = plateUI->texts.At(i);
		amount->text = Readable::FormatNumber(scores[size_t(i)]);
		// Added to the label's own angle, so that with the root turned by 180 degrees the two
		// turns cancel out.
		amount->node->localEuler.z += turn;
	}
	plateUI->goldEffect->Parent()->localEuler.z += turn;
	// On another player's plate, the cannon is in their place.
	for(Ref<Node> above : {plateUI->nameGo, plateUI->titleGo})
		above->SetActive(!OthersWins::IsOthers(seatId));
	plateUI->titleText->text = Numbers::Format(scores[GRAND]);
	plateUI->reading->node->localPos = plateUI->won->localPos = SumPlace();
	plateUI->titleGo->localScale = {0, 0, 1};
	RunAction(plateUI->titleGo,
		Sequence({ScaleTo(0.2f, 1.2f, 1.2f, 1), ScaleTo(0.1f, 1, 1, 1), DelayTime(2), ScaleTo(0.1f, 1.2f, 1.2f, 1), ScaleTo(0.2f, 0, 0, 1),
			GAction::RemoveSelf()}));
	if(!OthersWins::IsOthers(seatId)) {
		constexpr float UP = 92;
		plateUI->node->Get<Animator>()->Play("own");
		plateUI->titleGo->localPos = SumPlace();
		plateUI->nameGo->localPos = SumPlace() + Vec2{0, UP};
	}
	AllowFire(false);
	Shake(1, 0.05f);
	SwingTable({{1.2f, 1.2f, 0}, {1, 1, 1}});
}

// A ring that leads to the next one stops near 0 degrees.
void GameEffectFishDragonPlate::StartRotate(int ring)
{
	turning = ring;
	bool holdsIt = ring == RingOf(index);
	if(!OthersWins::IsOthers(seatId))
		plateUI->root->FindFirst<Animator>()->Play("ring_" + to_string(ring + 1));
	float stray = float(Random::Range(-STRAY[ring], STRAY[ring]));
	Ref<Node> plate = plateUI->plates.At(ring);
	// For field 0 with a stray of 10, a ring that starts at 0 turns to 45 + 10 - 1080 = -1025. The
	// second ring makes six rounds and the third nine in the same time, so each looks faster than
	// the one before.
	float to = plate->localEuler.z + (holdsIt ? AngleOf(index) : 0) + stray - ROUNDS * 360 * float(ring + 1);
	Tween::Rotate(plate, {0, 0, to}, TURN)->Ease(EaseType::QuartInOut);
	if(ring)
		plateUI->needle->localScale.y += 0.6f;
	if(seatId == Game::seatId)
		Audio::PlayEffect("boss_1410_roll");
}

void GameEffectFishDragonPlate::Replay(Ref<Node> light)
{
	// Off first, so that a light still on from the ring before starts anew.
	light->SetActive(false);
	light->SetActive(true);
	if(seatId == Game::seatId)
		Audio::PlayEffect("boss_1410_roll_stop");
}

void GameEffectFishDragonPlate::FinishEffect(int ring)
{
	Replay(plateUI->stopEffect);
	plateUI->won->SetActive(!OthersWins::IsOthers(seatId));
	// The winning field shows its amount. Here the payout counts up next, from 0.
	turning = -1;
	plateUI->reading->text = OthersWins::IsOthers(seatId) ? "" : Config::Str("string_plate_won");
	RunAction(plateUI->reading->node, Sequence({ScaleTo(0.12f, 1.25f, 1.25f, 1), ScaleTo(0.3f, 1, 1, 1)}));
	// GRAND has the gold in the middle instead of a light on a field.
	if(index == GRAND)
		return FinalRewardEffect();
	Ref<Node> light = plateUI->textBlueEffect.At(ring);
	light->SetActive(true);
	// Opposite in sign to the turn that brings the field to the needle. Field 1 in the first ring
	// gives -135 degrees, with the light 97 out along the turned axis.
	light->Parent()->localEuler.z = -AngleOf(index);
	light->localPos = {0, DISTANCE[ring], 0};
}

void GameEffectFishDragonPlate::FinalRewardEffect()
{
	plateUI->goldEffect->SetActive(true);
	plateUI->arrowBlueEffect.At(2)->SetActive(true);
	Audio::PlayEffect("Effect_Goldfountain");
	Ref<Node> middle = plateUI->goldEffect->Parent();
	// Waits the same 1.5 seconds as the growing below, so both begin together.
	Tween::ShakeRotation(middle, 2, {0, 0, 50}, 10, 20)->Delay(1.5f);
	RunAction(middle, Sequence({DelayTime(1.5f), GAction::ScaleBy(0.2f, 1.5f, 1.5f, 1), GAction::ScaleBy(0.1f, 0.9f, 0.9f, 1)}));
	Load("1410_plate_jinbiyuanbao", {plateUI->node->localPos.x, plateUI->node->localPos.y});
}

void GameEffectFishDragonPlate::InitRollingNumberText()
{
	Destroy(plateUI->reading->node);
	if(Ref<GameEffectCarrierBallFloatNumber> number = Asset::LoadPrefab<GameEffectCarrierBallFloatNumber>(plateUI->node, "effect",
		   "rollingNumber")) {
		// Counts the gain given to Init, not the score written on the field.
		number->gain = gain;
		number->node->localPos = SumPlace();
		number->text->node->localScale = number->text->node->localScale * 1.5f;
	}
	if(seatId == Game::seatId)
		Audio::PlayEffect("boss_1410_countdown");
}

REFLECT(GameEffectDragonPlate, Component)
{
	FIELDS(plates, texts, arrowBlueEffect, textBlueEffect, goldEffect, carrierFire, plateLight, needle, stopEffect, titleGo, nameGo, root,
		titleText, reading, won);
}

REFLECT(GameEffectFishDragonPlate, WeaponShow) {}
}
