#include "GameEffectFishDragonPlate.h"

#include "client/View.h"
#include "client/core/FishKind.h"
#include "client/core/SkillId.h"
#include "client/fish/effects/TableDimmer.h"
#include "client/fish/effects/WinPresentation.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/ShowEntry.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/TableEvents.h"

using namespace std;

namespace Rivu {
namespace {
	// The player's plate stands in the middle, with the sum at its foot.
	constexpr Vec2 OWN_PLACE{0, 32};
	// Of a neighbour's plate.
	constexpr Vec2 BUBBLE_SIZE{174, 174};
}

void GameEffectFishDragonPlate::Init(const WeaponFish &caught, const Scores &scores, int wonField, const HeldWin &win)
{
	Begin(caught.seatId, SkillId::NONE);
	SetFish(caught.fishId, FishKind::DRAGON_PLATE);
	SetWin(win);
	Run(&GameEffectFishDragonPlate::Play, caught.at, scores, wonField);
}

void GameEffectFishDragonPlate::OnDisable()
{
	LetCannonFire();
	WeaponShow::OnDisable();
}

Routine GameEffectFishDragonPlate::Play(Vec2 fishPos, Scores scores, int wonField)
{
	constexpr float MAX_WAIT_SECONDS = 150;
	constexpr float OWN_TOKEN_SECONDS = 1.9f;
	constexpr float OWN_FLIGHT_SECONDS = 0.5f;
	constexpr float OTHERS_FLIGHT_SECONDS = 2.4f;
	constexpr float TITLE_SECONDS = 3.1f;
	constexpr float WON_FIELD_SECONDS = 2.5f;
	constexpr float COUNT_SECONDS = 4;
	constexpr float BIG_WIN_SECONDS = 2;
	const bool isOwn = IsOwn();
	if(isOwn) {
		// The wheel is as high as the table: it fits into no bubble.
		co_await AwaitTurn(fishId(), MAX_WAIT_SECONDS);
		ShowEntry::TakeStage(node);
		LayBehindEffects();
		ClearEarlierWins();
		hall = Darken("plate_hall");
		hall->Add<TableBlackout>();
		title = Load("plate_title", OWN_PLACE);
		title->Find("name")->localPos = GameEffectDragonPlate::OwnFoot();
	}
	Ref<Node> token = ShowToken(fishPos, scores);
	if(title)
		title->ToLast();
	if(isOwn)
		co_await Seconds(OWN_TOKEN_SECONDS);
	const Vec2 seatPos = ReservePlace();
	if(token)
		SendToSeat(token, seatPos);
	co_await Seconds(isOwn ? OWN_FLIGHT_SECONDS : OTHERS_FLIGHT_SECONDS);
	// A neighbour's has no title, and opens when the ring turns that tells his win.
	if(!isOwn)
		co_await Seconds(TITLE_SECONDS + GameEffectDragonPlate::SecondsToLastRing(wonField));

	if(title)
		Destroy(title);
	if(Ref<Node> plate = Load("1410_plate")) {
		LayInWater(plate);
		plateUI = plate->Get<GameEffectDragonPlate>();
		InitPlateUI(seatPos);
		plateUI->Init(seatId(), scores, wonField);
		if(isOwn)
			co_await Seconds(TITLE_SECONDS);
		co_await plateUI->TurnRings();
		co_await Seconds(WON_FIELD_SECONDS);
		plateUI->InitRollingNumberText(gain);
		co_await Seconds(COUNT_SECONDS);
		if(hall)
			FadeAndRemove(exchange(hall, nullptr), {.seconds = 0.3f});
		BigWin(plateUI->node);
		co_await Seconds(BIG_WIN_SECONDS);
	}

	ReleaseGain();
	Raise(BossShowOver{.fishId = fishId(), .fishResId = FishKind::DRAGON_PLATE});
	Destroy(node);
}

Ref<Node> GameEffectFishDragonPlate::ShowToken(Vec2 fishPos, const Scores &scores)
{
	constexpr Vec2 TOKEN_SIZE{300, 300};
	// On a boss, a neighbour's would look like a part of him.
	if(!IsOwn() && FocusAreas::IsBossHere())
		return nullptr;
	Ref<Node> token = Load("fish_dragonplate", fishPos);
	WinPresentation::PlayOwnSound("boss_1410_set", seatId());
	if(!token)
		return nullptr;

	// Only the player's own token grows, in the middle of the table.
	if(IsOwn()) {
		WinPanelPlaces::Reserve(token, TOKEN_SIZE, {Vec2{}});
		const float scale = GameEffectDragonPlate::OwnScale();
		token->localScale = {scale, scale, 1};
		RunAction(token, MoveTo(1, OWN_PLACE));
		GameEffectDragonPlate::WriteAmounts(token->Find("wheel"), scores);
	}
	else {
		LayInWater(token);
		token->Get<Animator>()->SetEnabled(false);
	}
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
	constexpr Vec2 OWN_SIZE{480, 600};
	constexpr float OTHERS_HEIGHT = 224;
	if(IsOwn())
		return WinPanelPlaces::Reserve(node, OWN_SIZE, {OWN_PLACE});
	return WinPanelPlaces::ReserveOverSeat(node, BUBBLE_SIZE, RelativeSeat(), OTHERS_HEIGHT);
}

void GameEffectFishDragonPlate::InitPlateUI(Vec2 seatPos)
{
	constexpr float NAME_DISTANCE = 118;
	// Neighbours' cannons would reach into the player's plate.
	if(IsOwn())
		TableStage::BeginScene(plateUI->node);
	WinPresentation::PlaceWin(plateUI->node, seatId(), seatPos, node);
	WinPresentation::ShowWinnersName(plateUI->node, seatId(), NAME_DISTANCE);

	// The player's cannon waits while the plate hides the table.
	Raise(FireAllowed{.seatId = seatId(), .isAllowed = false});
	Shake({.seconds = 1, .strength = 0.05f});
	SwingTable({{.x = 1.2f, .y = 1.2f, .seconds = 0}, {.x = 1, .y = 1, .seconds = 1}});
}

// The seat may have a second plate, which still hides the table.
void GameEffectFishDragonPlate::LetCannonFire()
{
	using Plate = Ref<GameEffectFishDragonPlate>;
	auto isOpen = [this](Plate other) { return other != Plate(this) && other->seatId() == seatId() && other->plateUI; };
	if(!node->Parent()->FindAll<GameEffectFishDragonPlate>().HasAny(isOpen))
		Raise(FireAllowed{.seatId = seatId()});
}

REFLECT(GameEffectFishDragonPlate, WeaponShow) {}
}
