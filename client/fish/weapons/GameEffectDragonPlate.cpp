#include "GameEffectDragonPlate.h"

#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/fish/effects/ScoreEffects.h"
#include "client/fish/effects/WinPresentation.h"
#include "client/fish/table/Game.h"
#include "client/tables/Readable.h"
#include "engine/anim/Tween.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float RING_SECONDS = 6, PAUSE_SECONDS = 2;
	// The turns of the first ring; the second turns twice as often, the third three times.
	constexpr float FULL_TURNS = 3;

	struct PlateRing {
		// How far from the needle the winning field may stop.
		int maxStrayDegrees;
		// The needle reaches just into the ring.
		float needleLength;
	};

	// The outermost ring comes first.
	constexpr PlateRing RINGS[] = {
		{.maxStrayDegrees = 15, .needleLength = 60},
		{.maxStrayDegrees = 10, .needleLength = 88},
		{.maxStrayDegrees = 20, .needleLength = 118},
	};
}

void GameEffectDragonPlate::Init(int newSeatId, const Scores &newScores, int wonField)
{
	seatId = newSeatId;
	scores = newScores;
	index = clamp(wonField, 0, GRAND);
	FillFields();
	if(IsOwn())
		root->localScale = {OwnScale(), OwnScale(), 1};
	ShowGrandPrize();
	if(!IsOwn())
		ShowInBubble();
	reading->node->localPos = SumPoint();
}

float GameEffectDragonPlate::OwnScale()
{
	constexpr float OWN_SCALE = 1.16f, DESIGN_HEIGHT = 640, MAX_SCALE = 1.2f;
	return OWN_SCALE * clamp(Position::SizeUI().y / DESIGN_HEIGHT, 1.f, MAX_SCALE);
}

Vec2 GameEffectDragonPlate::OwnFoot()
{
	constexpr float FOOT = -178;
	return {0, FOOT * OwnScale()};
}

Routine GameEffectDragonPlate::TurnRings()
{
	constexpr float CAPTION_SECONDS = 1.5f;
	const int last = RingOf(index);

	for(int ring = IsOwn() ? 0 : last; ring < last; ++ring) {
		StartRotate(ring);
		co_await Seconds(RING_SECONDS);
		arrowBlueEffect.At(ring)->SetActive(true);
		ShowRingStopped();
		(ring ? carrierFire : plateLight)->SetActive(true);
		leadsOnUntil = Time::GameTime() + CAPTION_SECONDS;
		co_await Seconds(PAUSE_SECONDS);
	}

	StartRotate(last);
	co_await Seconds(RING_SECONDS);
	FinishEffect();
}

float GameEffectDragonPlate::SecondsToLastRing(int wonField)
{
	return float(RingOf(clamp(wonField, 0, GRAND))) * (RING_SECONDS + PAUSE_SECONDS);
}

void GameEffectDragonPlate::InitRollingNumberText(int64_t gain)
{
	number = Asset::LoadPrefab<GameEffectCarrierBallFloatNumber>(node, "effect", "rollingNumber");
	if(number) {
		number->Play(gain);
		number->node->localPos = SumPoint();
		number->text->node->localScale = number->text->node->localScale * (IsOwn() ? 0.82f : 0.72f);
		WinPresentation::MakeOthersSilver(number->node, seatId);
	}
	WinPresentation::PlayOwnSound("boss_1410_countdown", seatId);
}

void GameEffectDragonPlate::WriteAmounts(Ref<Node> rings, const Scores &scores)
{
	int field = 0;
	for(Ref<LabelBase> amount : rings->FindAll<LabelBase>()) {
		amount->text = Readable::FormatNumber(scores.at(field++));
		TurnUpright(amount->node, 0);
	}
}

// The amounts stand on their rings, and none upside down.
void GameEffectDragonPlate::TurnUpright(Ref<Node> amount, float ringAngle)
{
	const float onRing = amount->localPos.Flat().Angle() - 90;
	amount->localEuler.z = abs(remainder(onRing + ringAngle, 360.f)) > 90 ? onRing + 180 : onRing;
}

// Below the rings the player is wished luck: his win is told there once, when it counts up.
void GameEffectDragonPlate::OnLateFrame()
{
	for(Ref<LabelBase> amount : texts)
		TurnUpright(amount->node, amount->node->Parent()->localEuler.z + root->localEuler.z);
	// The wishes stay until it counts: their place is never empty.
	if(number && !number->text->text.empty())
		reading->node->SetActive(false);
	if(leadsOnUntil)
		reading->text = Config::Str(Time::GameTime() < *leadsOnUntil ? "string_next_ring" : "string_plate_turns");
}

float GameEffectDragonPlate::AngleOf(int field)
{
	constexpr float FIELD_ANGLES[FIELD_COUNT] = {45, 135, 225, 315, 60, 120, 240, 300, 120, 240, 360};
	return FIELD_ANGLES[field];
}

bool GameEffectDragonPlate::IsOwn() const { return Game::IsOwnSeat(seatId); }

// Another player's sum stands between the bubble and the cannon, the player's own at the foot of the wheel.
Vec2 GameEffectDragonPlate::SumPoint() const
{
	constexpr float OTHERS_DISTANCE = -83;
	if(IsOwn())
		return OwnFoot();
	return Position::Inward(RelativeSeat()) * OTHERS_DISTANCE;
}

// The needle points away from the seat.
void GameEffectDragonPlate::FillFields()
{
	const float seatAngle = Position::IsAtTop(RelativeSeat()) ? 180 : 0;
	root->localEuler.z = seatAngle;
	for(int i = 0; i < min(texts.Size(), GRAND); ++i) {
		Ref<LabelBase> amount = texts.At(i);
		amount->text = Readable::FormatNumber(scores[i]);
		// The amounts are too small to be read on another player's plate.
		amount->node->SetActive(IsOwn());
	}
	goldEffect->Parent()->localEuler.z += seatAngle;
}

// Shows the grand prize at the foot of the wheel, then the name. On another player's plate, the cannon is in their place.
void GameEffectDragonPlate::ShowGrandPrize()
{
	for(Ref<Node> caption : {nameGo, titleGo})
		caption->SetActive(IsOwn());
	if(!IsOwn())
		return;

	node->Get<Animator>()->Play("own");
	nameGo->localPos = titleGo->localPos = SumPoint();
	titleText->text = Numbers::Format(scores[GRAND]);
	titleGo->localScale = {0, 0, 1};
	Obj<GAction> appear = Sequence({ScaleTo(0.2f, 1.2f), ScaleTo(0.1f, 1)});
	// The rings turn when it goes: its place is never empty.
	RunAction(titleGo, Sequence({appear, DelayTime(2.7f), ScaleTo(0.1f, 0), RemoveSelf()}));
}

void GameEffectDragonPlate::ShowInBubble()
{
	constexpr float BUBBLE_DISTANCE = 38, READING_SCALE = 0.85f;
	const Vec2 at = Position::Inward(RelativeSeat()) * BUBBLE_DISTANCE;
	root->localScale = {0, 0, 1};
	bubble->SetActive(true);
	bubble->localPos = at;
	bubble->Find("sum")->localPos = SumPoint() - at;
	reading->node->localScale = {READING_SCALE, READING_SCALE, 1};
	reading->text = Config::Str("string_plate_turns");
}

void GameEffectDragonPlate::StartRotate(int ring)
{
	leadsOnUntil = Time::NEVER;
	const bool isLast = ring == RingOf(index);
	if(IsOwn())
		root->Find("scaled")->Get<Animator>()->Play("ring_" + to_string(ring + 1));

	const float stray = float(Random::Range(-RINGS[ring].maxStrayDegrees, RINGS[ring].maxStrayDegrees));
	Ref<Node> plate = plates.At(ring);
	const float turns = FULL_TURNS * float(ring + 1);
	// A ring that leads to the next one stops near 0 degrees.
	const float angle = plate->localEuler.z + (isLast ? AngleOf(index) : 0) + stray - turns * 360;

	Tween::Rotate(plate, {0, 0, angle}, RING_SECONDS)->Ease(EaseType::QuartInOut);
	if(!IsOwn())
		Tween::Rotate(bubble->Find("wheel"), {0, 0, -turns * 360}, RING_SECONDS)->Ease(EaseType::QuartInOut);
	needle->size.y = RINGS[ring].needleLength;
	WinPresentation::PlayOwnSound("boss_1410_roll", seatId);
}

void GameEffectDragonPlate::ShowRingStopped()
{
	Restart(stopEffect);
	WinPresentation::PlayOwnSound("boss_1410_roll_stop", seatId);
}

void GameEffectDragonPlate::FinishEffect()
{
	ShowRingStopped();
	won->SetActive(IsOwn());
	// The winning field shows its amount, which counts up below next.
	leadsOnUntil.reset();
	if(IsOwn()) {
		reading->text = Config::Str("string_plate_won");
		RunAction(reading->node, Sequence({ScaleTo(0.12f, 1.25f), ScaleTo(0.3f, 1)}));
		root->Find("scaled")->Get<Animator>()->Play("won");
	}
	const int ring = RingOf(index);
	Ref<Node> frame = textBlueEffect.At(ring);
	frame->SetActive(true);
	frame->localEuler.z = plates.At(ring)->localEuler.z - AngleOf(index);
	if(index == GRAND)
		FinalRewardEffect();
}

void GameEffectDragonPlate::FinalRewardEffect()
{
	goldEffect->SetActive(true);
	arrowBlueEffect.At(RingOf(GRAND))->SetActive(true);
	Audio::PlayEffect("Effect_Goldfountain");
	Ref<Node> middle = goldEffect->Parent();
	Tween::ShakeRotation(middle, {.seconds = 2, .strength = {0, 0, 50}, .perSecond = 10, .stray = 20})->Delay(1.5f);
	RunAction(middle, Sequence({DelayTime(1.5f), ScaleBy(0.2f, 1.5f), ScaleBy(0.1f, 0.9f)}));
	// The coins spring up behind the rings, name and sum.
	if(Ref<Node> fountain = Asset::LoadPrefab(node, "effect", "1410_plate_jinbiyuanbao"))
		fountain->SetSiblingIndex(root->SiblingIndex());
}

REFLECT(GameEffectDragonPlate, Component)
{
	FIELDS(plates, texts, arrowBlueEffect, textBlueEffect, goldEffect, carrierFire, plateLight, needle, stopEffect, titleGo, nameGo, root,
		titleText, reading, won, bubble);
}
}
