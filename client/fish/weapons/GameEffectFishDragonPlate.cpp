#include "GameEffectFishDragonPlate.h"

#include "client/View.h"
#include "client/core/FishKind.h"
#include "client/core/Numbers.h"
#include "client/fish/effects/ScoreEffects.h"
#include "client/fish/effects/WinPresentation.h"
#include "client/fish/places/ShowEntry.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEvents.h"
#include "client/tables/Readable.h"
#include "engine/anim/Tween.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float RING_SECONDS = 6;
	// From here on it turns so slowly that amounts can be read.
	constexpr float READABLE_FRACTION = 0.82f;
	// The turns of the first ring; the second turns twice as often, the third three times.
	constexpr float FULL_TURNS = 3;

	struct PlateRing {
		// How far from the needle the winning field may stop.
		int maxStrayDegrees;
		// Half the width of a field. The gaps between the fields lead to the next ring.
		float halfFieldDegrees;
		// The needle reaches just into the ring.
		float needleLength;
	};

	// The outermost ring comes first.
	constexpr PlateRing RINGS[] = {
		{.maxStrayDegrees = 15, .halfFieldDegrees = 28, .needleLength = 60},
		{.maxStrayDegrees = 10, .halfFieldDegrees = 30, .needleLength = 88},
		{.maxStrayDegrees = 20, .halfFieldDegrees = 60, .needleLength = 118},
	};
}

void GameEffectFishDragonPlate::Init(const WeaponFish &caught, const Scores &newScores, int wonField, const HeldWin &win)
{
	Begin(caught.seatId, 0);
	if(IsOwn()) {
		// Plate, name and sum are as wide as the table: neighbours' wins stay beside them.
		ShowEntry::TakeStage(node);
		LayBehindEffects();
		ClearEarlierWins();
	}
	SetFish(caught.fishId, FishKind::DRAGON_PLATE);
	scores = newScores;
	index = clamp(wonField, 0, GRAND);
	SetWin(win);
	Run(&GameEffectFishDragonPlate::Play, caught.at);
}

// A ring that has almost stopped shows the amount below the needle; until then the player is wished luck. The gaps between the amounts lead
// to the next ring; the last amount stays while they pass.
void GameEffectFishDragonPlate::OnLateFrame()
{
	if(!plateUI || !spin)
		return;
	if(Time::GameTime() < spin->readableTime) {
		plateUI->reading->text = Config::Str("string_plate_turns");
		return;
	}
	if(Time::GameTime() < spin->leadsOnUntil)
		plateUI->reading->text = Config::Str("string_next_ring");
	const float angle = plateUI->plates.At(spin->ring)->localEuler.z;
	const float halfField = RINGS[spin->ring].halfFieldDegrees;
	for(int field = 0; field < FIELD_COUNT; ++field) {
		if(RingOf(field) == spin->ring && abs(remainder(angle - AngleOf(field), 360.f)) < halfField)
			plateUI->reading->text = Numbers::Format(scores[field]);
	}
}

void GameEffectFishDragonPlate::OnDisable()
{
	LetCannonFire();
	WeaponShow::OnDisable();
}

float GameEffectFishDragonPlate::AngleOf(int index)
{
	constexpr float FIELD_ANGLES[] = {45, 135, 225, 315, 60, 120, 240, 300, 120, 240, 360};
	return FIELD_ANGLES[clamp(index, 0, GRAND)];
}

Routine GameEffectFishDragonPlate::Play(Vec2 fishPos)
{
	constexpr float OWN_TOKEN_SECONDS = 1.9f;
	constexpr float OWN_FLIGHT_SECONDS = 0.5f;
	constexpr float OTHERS_FLIGHT_SECONDS = 2.4f;
	constexpr float TITLE_SECONDS = 3.1f;
	constexpr float WON_FIELD_SECONDS = 2.5f;
	constexpr float COUNT_SECONDS = 4;
	constexpr float BIG_WIN_SECONDS = 2;
	const bool isOwn = IsOwn();
	Ref<Node> token = ShowToken(fishPos);
	if(isOwn)
		co_await Seconds(OWN_TOKEN_SECONDS);
	const Vec2 seatPos = ReservePlace();
	if(token)
		SendToSeat(token, seatPos);
	co_await Seconds(isOwn ? OWN_FLIGHT_SECONDS : OTHERS_FLIGHT_SECONDS);

	if(Ref<Node> plate = Load("1410_plate")) {
		plateUI = plate->Get<GameEffectDragonPlate>();
		// The plate's shade lies behind other effects, which stay readable.
		if(isOwn)
			LayBehindEffects();
		WinPresentation::PlaceWin(plateUI->node, seatId, seatPos, node);
		InitPlateUI();
		co_await Seconds(TITLE_SECONDS);
		co_await TurnRings();
		co_await Seconds(WON_FIELD_SECONDS);
		InitRollingNumberText();
		co_await Seconds(COUNT_SECONDS);
		BigWin(plateUI->node, SumStyle::WHOLE);
		co_await Seconds(BIG_WIN_SECONDS);
	}

	ReleaseGain();
	Raise(BossShowOver{.fishId = fishId, .fishResId = FishKind::DRAGON_PLATE});
	Destroy(node);
}

Ref<Node> GameEffectFishDragonPlate::ShowToken(Vec2 fishPos)
{
	constexpr Vec2 TOKEN_SIZE{300, 300};
	Ref<Node> token = Load("fish_dragonplate", fishPos);
	WinPresentation::PlayOwnSound("boss_1410_set", seatId);
	if(!token)
		return nullptr;

	// Only the player's own token grows, in the middle of the table.
	if(IsOwn()) {
		WinPanelPlaces::Reserve(token, TOKEN_SIZE, {Vec2{}});
		RunAction(token, MoveTo(1, Vec3{}));
	}
	else
		token->Get<Animator>()->SetEnabled(false);
	return token;
}

void GameEffectFishDragonPlate::SendToSeat(Ref<Node> token, Vec2 seatPos)
{
	Obj<GAction> flight = MoveTo(0.5f, seatPos);
	if(!IsOwn())
		flight = Sequence({Spawn({MoveTo(1, seatPos), ScaleTo(1, 0.3f)}), DelayTime(1.4f)});
	RunAction(token, Sequence({flight, RemoveSelf()}));
}

Vec2 GameEffectFishDragonPlate::ReservePlace()
{
	constexpr Vec2 PLATE_SIZE{330, 320}, BUBBLE_SIZE{174, 174};
	constexpr float OWN_SCALE = 1.3f;
	constexpr float OWN_HEIGHT = 276, OTHERS_HEIGHT = 224;
	if(IsOwn()) {
		Vec2 at = Position::GetPositionOverSeatUI(RelativeSeat(), OWN_HEIGHT, PLATE_SIZE.x * OWN_SCALE);
		at.x = Position::GetSeatPositionUI(RelativeSeat()).x;
		return WinPanelPlaces::Reserve(node, PLATE_SIZE * OWN_SCALE, {at});
	}
	return WinPanelPlaces::ReserveOverSeat(node, BUBBLE_SIZE, RelativeSeat(), OTHERS_HEIGHT);
}

Routine GameEffectFishDragonPlate::TurnRings()
{
	constexpr float PAUSE_SECONDS = 2, CAPTION_SECONDS = 1.5f;
	const int last = RingOf(index);

	for(int ring = 0; ring < last; ++ring) {
		StartRotate(ring);
		co_await Seconds(RING_SECONDS);
		plateUI->arrowBlueEffect.At(ring)->SetActive(true);
		ShowRingStopped();
		if(IsOwn()) {
			(ring ? plateUI->carrierFire : plateUI->plateLight)->SetActive(true);
			spin->leadsOnUntil = Time::GameTime() + CAPTION_SECONDS;
		}
		co_await Seconds(PAUSE_SECONDS);
	}

	StartRotate(last);
	co_await Seconds(RING_SECONDS);
	FinishEffect(last);
}

void GameEffectFishDragonPlate::InitPlateUI()
{
	FillFields();
	ShowGrandPrize();
	if(!IsOwn())
		ShowInBubble();
	plateUI->reading->node->localPos = SumPoint();
	plateUI->won->localPos = SumPoint();

	// The player's cannon waits while the plate hides the table.
	Raise(FireAllowed{.seatId = seatId, .isAllowed = false});
	Shake({.seconds = 1, .strength = 0.05f});
	SwingTable({{.x = 1.2f, .y = 1.2f, .seconds = 0}, {.x = 1, .y = 1, .seconds = 1}});
}

// The needle points away from the seat. The amount that it stops at is upright for the player.
void GameEffectFishDragonPlate::FillFields()
{
	const float seatAngle = Position::IsAtTop(RelativeSeat()) ? 180 : 0;
	plateUI->root->localEuler.z = seatAngle;
	for(int i = 0; i < min(plateUI->texts.Size(), GRAND); ++i) {
		Ref<LabelBase> amount = plateUI->texts.At(i);
		amount->text = Readable::FormatNumber(scores[i]);
		amount->node->localEuler.z += seatAngle;
		// Too small to be read on another player's plate.
		amount->node->SetActive(IsOwn());
	}
	plateUI->goldEffect->Parent()->localEuler.z += seatAngle;
}

// Shows the grand prize beside the plate, below its name. On another player's plate, the cannon is in their place.
void GameEffectFishDragonPlate::ShowGrandPrize()
{
	constexpr float NAME_HEIGHT = 92;
	for(Ref<Node> caption : {plateUI->nameGo, plateUI->titleGo})
		caption->SetActive(IsOwn());
	if(!IsOwn())
		return;

	plateUI->node->Get<Animator>()->Play("own");
	plateUI->nameGo->localPos = SumPoint() + Vec2{0, NAME_HEIGHT};
	plateUI->titleGo->localPos = SumPoint();
	plateUI->titleText->text = Numbers::Format(scores[GRAND]);
	plateUI->titleGo->localScale = {0, 0, 1};
	Obj<GAction> appear = Sequence({ScaleTo(0.2f, 1.2f), ScaleTo(0.1f, 1)});
	Obj<GAction> disappear = Sequence({ScaleTo(0.1f, 1.2f), ScaleTo(0.2f, 0)});
	RunAction(plateUI->titleGo, Sequence({appear, DelayTime(2), disappear, RemoveSelf()}));
}

void GameEffectFishDragonPlate::ShowInBubble()
{
	constexpr float BUBBLE_DISTANCE = 38, READING_SCALE = 0.6f;
	const Vec2 at = Position::Inward(RelativeSeat()) * BUBBLE_DISTANCE;
	plateUI->root->localScale = {0, 0, 1};
	plateUI->bubble->SetActive(true);
	plateUI->bubble->localPos = at;
	plateUI->bubble->Find("sum")->localPos = SumPoint() - at;
	plateUI->reading->node->localScale = {READING_SCALE, READING_SCALE, 1};
}

void GameEffectFishDragonPlate::StartRotate(int ring)
{
	spin = {.ring = ring, .readableTime = Time::GameTime() + RING_SECONDS * READABLE_FRACTION};
	const bool isLast = ring == RingOf(index);
	if(IsOwn())
		plateUI->root->FindFirst<Animator>()->Play("ring_" + to_string(ring + 1));

	const float stray = float(Random::Range(-RINGS[ring].maxStrayDegrees, RINGS[ring].maxStrayDegrees));
	Ref<Node> plate = plateUI->plates.At(ring);
	const float turns = FULL_TURNS * float(ring + 1);
	// A ring that leads to the next one stops near 0 degrees.
	const float angle = plate->localEuler.z + (isLast ? AngleOf(index) : 0) + stray - turns * 360;

	Tween::Rotate(plate, {0, 0, angle}, RING_SECONDS)->Ease(EaseType::QuartInOut);
	if(!IsOwn())
		Tween::Rotate(plateUI->bubble->Find("wheel"), {0, 0, -turns * 360}, RING_SECONDS)->Ease(EaseType::QuartInOut);
	plateUI->needle->size.y = RINGS[ring].needleLength;
	WinPresentation::PlayOwnSound("boss_1410_roll", seatId);
}

// Another player's sum stands between the bubble and the cannon, the player's own beside the plate.
Vec2 GameEffectFishDragonPlate::SumPoint() const
{
	constexpr float OTHERS_DISTANCE = -83;
	constexpr Vec2 OWN_OFFSET{324, -14};
	if(IsOwn())
		return {copysign(OWN_OFFSET.x, -plateUI->node->localPos.x), OWN_OFFSET.y};
	return Position::Inward(RelativeSeat()) * OTHERS_DISTANCE;
}

void GameEffectFishDragonPlate::ShowRingStopped()
{
	Restart(plateUI->stopEffect);
	WinPresentation::PlayOwnSound("boss_1410_roll_stop", seatId);
}

void GameEffectFishDragonPlate::FinishEffect(int ring)
{
	ShowRingStopped();
	plateUI->won->SetActive(IsOwn());
	// The winning field shows its amount. Here the win counts up next, from 0.
	spin.reset();
	if(IsOwn()) {
		plateUI->reading->text = Config::Str("string_plate_won");
		RunAction(plateUI->reading->node, Sequence({ScaleTo(0.12f, 1.25f), ScaleTo(0.3f, 1)}));
		plateUI->root->FindFirst<Animator>()->Play("won");
	}
	Ref<Node> frame = plateUI->textBlueEffect.At(ring);
	frame->SetActive(true);
	frame->localEuler.z = plateUI->plates.At(ring)->localEuler.z - AngleOf(index);
	if(index == GRAND)
		FinalRewardEffect();
}

void GameEffectFishDragonPlate::FinalRewardEffect()
{
	plateUI->goldEffect->SetActive(true);
	plateUI->arrowBlueEffect.At(RingOf(GRAND))->SetActive(true);
	Audio::PlayEffect("Effect_Goldfountain");
	Ref<Node> middle = plateUI->goldEffect->Parent();
	Tween::ShakeRotation(middle, {.seconds = 2, .strength = {0, 0, 50}, .perSecond = 10, .stray = 20})->Delay(1.5f);
	RunAction(middle, Sequence({DelayTime(1.5f), ScaleBy(0.2f, 1.5f), ScaleBy(0.1f, 0.9f)}));
	// The coins spring up behind the rings, name and sum.
	if(Ref<Node> fountain = Load("1410_plate_jinbiyuanbao")) {
		fountain->AttachTo(plateUI->node);
		fountain->SetSiblingIndex(plateUI->root->SiblingIndex());
	}
}

void GameEffectFishDragonPlate::InitRollingNumberText()
{
	Destroy(plateUI->reading->node);
	using Number = GameEffectCarrierBallFloatNumber;
	if(Ref<Number> number = Asset::LoadPrefab<Number>(plateUI->node, "effect", "rollingNumber")) {
		number->Play(gain);
		number->node->localPos = SumPoint();
		number->text->node->localScale = number->text->node->localScale * (IsOwn() ? 1.1f : 0.72f);
	}
	WinPresentation::PlayOwnSound("boss_1410_countdown", seatId);
}

// The seat may have a second plate, which still hides the table.
void GameEffectFishDragonPlate::LetCannonFire()
{
	using Plate = Ref<GameEffectFishDragonPlate>;
	auto isOpen = [this](Plate other) { return other != Plate(this) && other->seatId == seatId && other->plateUI; };
	if(!node->Parent()->FindAll<GameEffectFishDragonPlate>().HasAny(isOpen))
		Raise(FireAllowed{.seatId = seatId});
}

REFLECT(GameEffectDragonPlate, Component)
{
	FIELDS(plates, texts, arrowBlueEffect, textBlueEffect, goldEffect, carrierFire, plateLight, needle, stopEffect, titleGo, nameGo, root,
		titleText, reading, won, bubble);
}

REFLECT(GameEffectFishDragonPlate, WeaponShow) {}
}
