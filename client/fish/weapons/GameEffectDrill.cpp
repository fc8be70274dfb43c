#include "GameEffectDrill.h"

#include "client/View.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/effects/WinPresentation.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/fishes/SpecialFishViews.h"
#include "client/fish/places/ShowEntry.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/seats/RobotModel.h"
#include "client/fish/table/EndTimeout.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/WingTip.h"
#include "engine/core/Random.h"
#include "engine/system/Input.h"
#include "engine/system/Screen.h"

using namespace std;

namespace Rivu {
namespace {
	// The speed of a drill that still hits fish, in design units per second.
	constexpr float FULL_SPEED = 1750;
	// The speed of a drill that has hit enough.
	constexpr float SPENT_SPEED = 850;
	// A drill without energy flies on for this time.
	constexpr float SPENT_SECONDS = 3.5f;
	// After that it bursts when it crosses the middle of the table, or after this time.
	constexpr float MAX_WAIT_SECONDS = 8;
	// Half the size of that middle, relative to the table's.
	constexpr float MIDDLE_RATIO = 0.2f;
	// From its middle to its tip: it turns back before it leaves the screen.
	constexpr float REACH = 110;

	// Seconds until a drill fires by itself.
	float RandomAimSeconds() { return Random::Range(2.f, 6.f); }
}

void GameEffectDrill::Init(const WeaponFish &crab)
{
	BeginFor(crab);
	CaptureNextTouch();
	Run(&GameEffectDrill::Come, crab.at);
}

Routine GameEffectDrill::Come(Vec2 from)
{
	constexpr float ARRIVAL_SECONDS = 3.1f, MAX_WAIT_SECONDS = 4, DRIFT_SECONDS = 0.6f;
	constexpr Vec2 HELD_AT{0, 84};
	// It leaves the crab's claws, and its face stays free.
	const Vec2 caughtAt = GameView::GetCatchPosUI(fishId(), seatId()).value_or(from);
	Ref<Node> carried = Load("crab_ztp", from + HELD_AT);
	if(carried)
		RunAction(carried, MoveTo(DRIFT_SECONDS, caughtAt + HELD_AT)->Ease(EaseType::SineOut));
	const Ref<FishView> crab = GameView::GetFishByFishId(fishId());
	if(auto *armed = dynamic_cast<FishView1401 *>(crab.Get()); armed && armed->weaponSmr)
		armed->weaponSmr->SetActive(false);
	// One prize at a time: the player reads his last one first, and the next one comes after the drill's.
	if(IsOwn()) {
		co_await Until([] { return !GameEffect::IsWheelDue(); }, MAX_WAIT_SECONDS);
		ShowEntry::TakeStage(node);
	}
	ShowTitle("drill_panel");
	if(carried) {
		carried->localEuler.z = Position::IsAtTop(RelativeSeat()) ? 180 : 0;
		Obj<GAction> flight = MoveTo(1.6f, Position::GetFirePositionUI(RelativeSeat()));
		Obj<GAction> leap = Sequence({ScaleTo(0.8f, 3), ScaleTo(0.8f, 1)});
		RunAction(carried, Sequence({DelayTime(1.5f), Spawn({flight, leap}), ScaleTo(0.3f, 0), RemoveSelf()}));
		RaiseTitle();
	}
	CallIn(&GameEffectDrill::MountOnCannon, ARRIVAL_SECONDS);
}

void GameEffectDrill::OnFrame()
{
	if(!transDrill)
		return;

	Vec2 last = transDrill->localPos.Flat();
	while(path.HasArrived()) {
		CheckCollision(last, path.To());
		last = path.To();
		OnReachEdgePoint();
	}

	transDrill->localPos = path.Pos();
	transDrill->localEuler.z = path.Angle();
	CheckCollision(last, path.Pos());
	const Vec2 middle = Position::SizeUI() * MIDDLE_RATIO;
	if(readyExplode() && abs(path.Pos().x) <= middle.x && abs(path.Pos().y) <= middle.y)
		Explode();
}

// The cannon fires again, however the show has ended.
void GameEffectDrill::OnDestroy() { FreeCannon(); }

void GameEffectDrill::OnEventDrillFire(const DrillFired &fired)
{
	constexpr float CHANGE_SECONDS = 0.5f, TRAIL_SOUND_SECONDS = 1.373f;
	// How soon the drill may hit the same fish again.
	constexpr float HIT_INTERVAL_SECONDS = 0.5f;
	constexpr float TIMEOUT_SECONDS = 15;
	constexpr float OTHERS_TITLE_DISTANCE = 165;

	// Another drill has left the cannon, and this one takes its place.
	if(readyFire() && fired.seatId == seatId() && fired.drillFishId != fishId())
		CallIn(&GameEffectDrill::PrepareToFire, CHANGE_SECONDS);
	if(!IsThisDrill(fired.seatId, fired.drillFishId) || transDrill)
		return;

	phase = Phase::HITS_FISH;
	if(IsOwn())
		ShowEntry::TakeStage(node);
	Cancel(&GameEffectDrill::MountOnCannon);
	Cancel(&GameEffectDrill::PrepareToFire);
	Cancel(&GameEffectDrill::FireByItself);

	if(titlePanel && TableStage::IsOnStage(node))
		LayTitleAtFoot();
	else if(titlePanel && !IsOwn()) {
		titlePanel->localPos = WinPanelPlaces::ReserveOverSeat(node, TITLE_SIZE * WinPresentation::OTHERS_SCALE, RelativeSeat(),
			OTHERS_TITLE_DISTANCE);
	}

	const Vec2 muzzle = Position::GetFirePositionUI(RelativeSeat());
	path.Start(muzzle, fired.aim == muzzle ? Position::Inward(RelativeSeat()) : fired.aim - muzzle, speed(), REACH);
	LoadDrill("drill_bullet_1");
	CallNowAndEvery(&GameEffectDrill::PlayTrailSound, TRAIL_SOUND_SECONDS);
	CallEvery(&GameEffectDrill::ForgetFishes, HIT_INTERVAL_SECONDS);

	EndTimeout::ExpectMessage(node, TIMEOUT_SECONDS,
		{{"cmd", "drill_over"}, {"result", {{"seatId", seatId()}, {"drill_fishId", fishId()}}}});
}

void GameEffectDrill::OnCatch(const CaughtByDrill &caught)
{
	if(caught.seatId == seatId() && caught.bulletId == BULLET_ID && transDrill)
		AddToSum(caught.items.At(0)->itemCount);
}

void GameEffectDrill::OnEventDrillOver(const DrillEnded &drill)
{
	if(IsThisDrill(drill.seatId, drill.drillFishId) && transDrill)
		SlowDown();
}

void GameEffectDrill::OnEventDrillExplode(const DrillBurst &burst)
{
	constexpr float WIN_AFTER_SECONDS = 1.5f;
	if(!IsThisDrill(burst.seatId, burst.drillFishId))
		return;
	ShowTotal({.coins = burst.gain, .holdId = burst.holdId});
	CallIn(&GameEffectDrill::ShowWin, WIN_AFTER_SECONDS);
}

void GameEffectDrill::OnRefused(const DrillRefused &drill)
{
	if(IsThisDrill(drill.seatId, drill.drillFishId))
		Destroy(node);
}

void GameEffectDrill::OnPlayerLeave(const PlayerLeft &player)
{
	if(player.seatId == seatId())
		Destroy(node);
}

void GameEffectDrill::OnAim()
{
	RemoveFireHint();
	AimedWeapon::OnAim();
}

float GameEffectDrill::speed() const { return hasEnergy() ? FULL_SPEED : SPENT_SPEED; }

void GameEffectDrill::FireAt(Vec2 aim)
{
	ReleaseTouch();
	RemoveFireHint();
	Raise(DrillFired{.seatId = seatId(), .aim = aim, .drillFishId = fishId()});
	NetSender::DrillFire(Position::Value2PercentUI(aim), fishId(), skillId, seatId());
}

void GameEffectDrill::FreeCannon()
{
	if(PlayerInfo *player = Game::players.Get(seatId()))
		player->LoseDrill(fishId());
}

void GameEffectDrill::MountOnCannon()
{
	phase = Phase::WAITS_ON_CANNON;
	PrepareToFire();
	if(IsOwn()) {
		// The name would lie over the drill when it is aimed.
		HideTitle();
		ShowFireHint();
	}
	else if(ReportsHits())
		CallIn(&GameEffectDrill::DelayFire, RandomAimSeconds());
}

void GameEffectDrill::ShowFireHint()
{
	// Not over the hero of another show.
	const bool hasRoom = TableStage::IsFree() || TableStage::IsOnStage(node);
	fireHint = titlePanel && hasRoom ? WingTip::Create("fish_text_launch") : nullptr;
	// The drill sticks far out of the barrel.
	constexpr float OVER_SEAT = 256;
	if(fireHint)
		fireHint->localPos = Position::GetSeatPositionUI(RelativeSeat()) + Position::Inward(RelativeSeat()) * OVER_SEAT;
}

void GameEffectDrill::RemoveFireHint()
{
	if(fireHint)
		Destroy(exchange(fireHint, nullptr));
}

void GameEffectDrill::PrepareToFire()
{
	// Before drills that still approach.
	CaptureNextTouch();
	EventCenter::Trigger("drill_set", {seatId()});
	if(!IsOwn())
		return;
	// Turns the cannon inward, so that the drill can be seen.
	TurnCannon(Position::GetFirePositionUI(RelativeSeat()) + Position::Inward(RelativeSeat()));
	CallOnceIn(&GameEffectDrill::FireByItself, RandomAimSeconds());
}

// Asks the server to fire. The flight begins with the answer.
void GameEffectDrill::DelayFire()
{
	NetSender::DrillFire(Position::Value2PercentUI(RobotModel::GetRandomFirePos()), fishId(), skillId, seatId());
}

void GameEffectDrill::FireByItself()
{
	constexpr float RETRY_SECONDS = 1;
	// With auto-fire on, the drill needs no touch, either.
	const bool isTableOpen = Screen::IsVisible() && !TouchEngine::IsCovered();
	if(Game::play.isSkillAuto() && !Input::IsHeld() && isTableOpen)
		FireAt(RobotModel::GetRandomFirePos());
	else
		CallIn(&GameEffectDrill::FireByItself, RETRY_SECONDS);
}

void GameEffectDrill::LoadDrill(const char *name)
{
	if(transDrill)
		Destroy(transDrill);
	transDrill = Asset::LoadPrefab(node, "ui_fire", name);
	transDrill->localScale = transDrill->localScale * WinPresentation::ScaleFor(seatId());
	LayInWater(transDrill);
	RaiseTitle();
}

void GameEffectDrill::OnReachEdgePoint()
{
	if(showTrail() && !hasEnergy()) {
		phase = Phase::LOOKS_SPENT;
		path.LimitSlope();
		LoadDrill("drill_bullet_2");
		Cancel(&GameEffectDrill::PlayTrailSound);
		CallIn(&GameEffectDrill::AllowExplosion, SPENT_SECONDS);
		CallIn(&GameEffectDrill::Explode, SPENT_SECONDS + MAX_WAIT_SECONDS);
	}
	path.Rebound(speed());
	ShakeTable();
}

void GameEffectDrill::ShakeTable()
{
	PlaySound("boss_1401_edge");
	TableShake::Jolt(path.Direction() * -0.05f);
}

// Hits all fish on the way since the last frame. Without energy the drill only shakes them.
void GameEffectDrill::CheckCollision(Vec2 from, Vec2 to)
{
	constexpr float BEAM_WIDTH = 0.2f;
	constexpr float EXPLOSION_SECONDS = 1.5f;
	// Whoever swims so near is thrown about, too.
	constexpr float WAKE_RADIUS = 1.3f;
	GameView::StrikeFishes(Position::UI2View(to), WAKE_RADIUS);
	for(int fish : GameView::GetFishAtLine(Position::UI2View(from), Position::UI2View(to), BEAM_WIDTH)) {
		if(!collideFishes.insert(fish).second)
			continue;
		// The flash stays behind the drill.
		if(optional<Vec2> at = GameView::GetFishPosUI(fish)) {
			if(Ref<Node> flash = Load("drill_bullet_2_explode", *at, EXPLOSION_SECONDS))
				flash->ToFirst();
		}
		if(Ref<FishView> struck = GameView::GetFishByFishId(fish))
			struck->OnStruck();
		if(hasEnergy() && ReportsHits())
			NetSender::DrillHit(fish, fishId(), skillId, seatId());
	}
}

void GameEffectDrill::PlayTrailSound() { PlaySound("boss_1401_trail"); }

void GameEffectDrill::SlowDown()
{
	if(hasEnergy())
		phase = Phase::SPENT;
}

void GameEffectDrill::Explode()
{
	constexpr float HIT_SECONDS = 0.5f, MAX_ANSWER_SECONDS = 20;
	Cancel(&GameEffectDrill::Explode);
	if(!transDrill)
		return;
	const Vec2 at = path.Pos();
	Destroy(exchange(transDrill, nullptr));
	Burst(at);
	CallIn([this, at] { ReportExplosion(at); }, HIT_SECONDS);
	AwaitTotal(MAX_ANSWER_SECONDS);
}

void GameEffectDrill::ReportExplosion(Vec2 at)
{
	// The server's answer may be late, or lost.
	constexpr float ANSWER_SECONDS = 3;
	CallIn(&GameEffectDrill::FreeCannon, ANSWER_SECONDS);
	if(ReportsHits()) {
		NetSender::DrillExplode(FishesIn({.middle = at, .radius = 6, .interval = 1.5f}), Position::Value2PercentUI(at), fishId(), skillId,
			seatId());
	}
}

void GameEffectDrill::ShowWin()
{
	LeaveStage();
	ShowWheel("gold_drill_turntable");
	ReleaseGain();
}

REFLECT(GameEffectDrill, AimedWeapon)
{
	HEARS(DrillFired, OnEventDrillFire);
	HEARS(CaughtByDrill, OnCatch);
	HEARS(DrillEnded, OnEventDrillOver);
	HEARS(DrillBurst, OnEventDrillExplode);
	HEARS(DrillRefused, OnRefused);
}
}
