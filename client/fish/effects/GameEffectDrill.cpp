/*
 * Runs the show of one drill at a seat, from the caught crab to the payout. The crab brings the
 * drill to the cannon, a touch or a timer fires it, and the drill_fire event starts a flight that
 * rebounds from the edges and hits fish. The drill_over event takes its energy; it then slows
 * down, bursts in the middle of the table or when its time is up, and waits for drill_explode with
 * the gain. Several drills can belong to one seat, so events are matched by the drill's fish
 * number as well as by the seat.
 */
#include "GameEffectDrill.h"

#include "EndTimeout.h"
#include "FishTables.h"
#include "Game.h"
#include "GameEffect.h"
#include "GameView.h"
#include "Input.h"
#include "Position.h"
#include "Random.h"
#include "RobotModel.h"
#include "Screen.h"
#include "TableEvents.h"
#include "View.h"
#include "Wing.h"

using namespace std;

namespace Rivu {
namespace {
	// Speed with energy and without, in design units per second.
	constexpr float FAST = 1750, SLOW = 850;
	// Seconds of flight without energy, then the longest wait until the drill crosses the middle of the table and bursts.
	constexpr float FLIES_ON = 3.5f, LATEST = 8;
	// Share of the table's size on each side of the centre: on a table of 1280 by 720 the drill
	// may burst within 256 and 144 units of it.
	constexpr float MIDDLE = 0.2f;
	// Room for the word "Fire!" beyond the title.
	constexpr float WORD = 46;
}

void GameEffectDrill::Init(int seat, Vec2 fishPos, int id, int resId)
{
	Begin(seat, Config::fishes.Get(resId, &Config::Fish::weapon));
	fishId = id;
	fishResId = resId;
	speed = FAST;
	Aim();
	// The drill sticks far out of the barrel.
	ShowTitle("drill_panel", 231, WORD);
	if(Ref<Node> crab = Load("crab_ztp", fishPos)) {
		crab->localEuler.z = relativeSeat > 2 ? 180 : 0;
		RunAction(crab,
			Sequence({DelayTime(1.5f),
				Spawn({MoveTo(1.6f, Position::GetFirePositionUI(relativeSeat)),
					Sequence({ScaleTo(0.8f, 3, 3, 1), ScaleTo(0.8f, 1, 1, 1)})}),
				ScaleTo(0.3f, 0, 0, 1), GAction::RemoveSelf()}));
	}
	// The crab waits 1.5 seconds and travels 1.6, so the aiming begins just as it arrives and
	// starts to shrink.
	CallIn(&GameEffectDrill::BeginAiming, 3.1f);
}

// Opens the aiming in one of three ways. At the player's seat a hint asks for a touch. At another
// seat for which IsOwn holds, this client asks for the shot after 2 to 6 seconds. At the remaining
// seats the drill just waits for the drill_fire event.
void GameEffectDrill::BeginAiming()
{
	readyFire = true;
	AimAtCannon();
	if(seatId == Game::seatId)
		ShowFireHint();
	else if(IsOwn())
		CallIn(&GameEffectDrill::DelayFire, Random::Range(2.f, 6.f));
}

void GameEffectDrill::ShowFireHint()
{
	constexpr float ABOVE = 63;
	word = titlePanel ? WingTip::Show("fish_text_launch") : nullptr;
	if(word)
		word->localPos = titlePanel->localPos + Position::Inward(relativeSeat) * ABOVE;
}

// The drill at the cannon takes the next touch before drills that still approach.
void GameEffectDrill::AimAtCannon()
{
	Aim();
	// The player may have left the seat in the meantime.
	if(PlayerInfo *player = Game::players.Get(seatId))
		player->isDrill = true;
	EventCenter::Trigger("drill_set", {seatId});
	if(seatId != Game::seatId)
		return;
	// Turns the cannon inward, so that the drill can be seen.
	OnTouchMove(Position::GetFirePositionUI(relativeSeat) + Position::Inward(relativeSeat));
	// The first try comes after 2 to 6 seconds, which leaves the player time to aim by hand.
	CallIn(&GameEffectDrill::FireByItself, Random::Range(2.f, 6.f));
}

// Searches the effect layer for a drill of the seat, apart from the given one. Drills with isTold
// set do not count.
bool GameEffectDrill::IsAnyLeft(int seat, int otherThan)
{
	Ref<Node> layer = GameEffect::inst ? GameEffect::inst->node : nullptr;
	for(int i = 0; layer && i < layer->ChildCount(); ++i)
		if(Ref<GameEffectDrill> drill = layer->Child(i)->Get<GameEffectDrill>();
			drill && drill->seatId == seat && drill->fishId != otherThan && !drill->isTold)
			return true;
	return false;
}

// Only asks the server. The flight begins with the answer.
void GameEffectDrill::DelayFire()
{
	NetSender::DrillFire(Position::Value2PercentUI(RobotModel::GetRandomFirePos()), fishId, skillId, seatId);
}

// With auto-fire on, the drill needs no touch, either.
void GameEffectDrill::FireByItself()
{
	// The timer may still run out after the drill has been fired; then the chain of tries ends
	// here.
	if(!readyFire)
		return;
	// A held touch, a hidden screen or something that covers the table only puts the shot off: the
	// next try follows a second later.
	if(Game::play.isSkillAuto && !Input::IsHeld() && Screen::IsSeen() && !TouchEngine::IsCovered())
		OnTouchEnd(RobotModel::GetRandomFirePos());
	else
		CallIn(&GameEffectDrill::FireByItself, 1);
}

void GameEffectDrill::OnTouchEnd(Vec2 pt)
{
	EndAim();
	if(word)
		Destroy(exchange(word, nullptr));
	// The handler of this event is in this class too, so the player's own drill takes off at once,
	// without waiting for the server.
	EventCenter::Trigger("drill_fire", {seatId, pt, fishId});
	NetSender::DrillFire(Position::Value2PercentUI(pt), fishId, skillId, seatId);
}

void GameEffectDrill::OnEventDrillFire(Args args)
{
	// Another drill has left the cannon, and this one takes its place.
	if(readyFire && args.At(0).As<int>() == seatId && args.At(2).As<int>() != fishId)
		CallIn(&GameEffectDrill::AimAtCannon, 0.5f);
	// A drill that already flies ignores a further event, for instance the server's answer to a
	// shot that began with the player's touch.
	if(!IsMine(args, 2) || transDrill)
		return;
	readyFire = false;
	// The shot can come before the crab has arrived. A late BeginAiming would set readyFire again
	// during the flight.
	Cancel(&GameEffectDrill::BeginAiming);
	Cancel(&GameEffectDrill::AimAtCannon);
	Vec2 fire = Position::GetFirePositionUI(relativeSeat), aim = args.At(1).As<Vec2>();
	// A target exactly on the muzzle gives no direction, so the drill flies inward.
	way.Start(fire, aim == fire ? Position::Inward(relativeSeat) : aim - fire);
	way.MoveToEdgePoint(speed);
	LoadDrill("drill_bullet_1");
	CallEvery(&GameEffectDrill::PlayTrailSound, 0, 1.373f);
	CallEvery(&GameEffectDrill::ForgetFishes, 0.5f, 0.5f);
	constexpr float TIMEOUT = 15;
	// Without drill_over the drill would keep its energy and rebound on and on, so the message is
	// expected within 15 seconds.
	EndTimeout::ExpectMessage(node, TIMEOUT, {{"cmd", "drill_over"}, {"result", {{"seatId", seatId}, {"drill_fishId", fishId}}}});
}

void GameEffectDrill::PlayTrailSound() { PlaySound("boss_1401_trail"); }

// Swaps the body of the drill. A body that exists is also the sign that the drill is in flight,
// which other methods test.
void GameEffectDrill::LoadDrill(const char *name)
{
	if(transDrill)
		Destroy(transDrill);
	transDrill = Asset::LoadPrefab(node, "ui_fire", name);
	RaiseTitle();
}

// Moves the drill along its way and hits what lies between its last place and the new one. A slow
// frame can reach more than one edge, so each stretch up to an edge is checked by itself, and the
// line of hits bends where the drill does.
void GameEffectDrill::OnFrame()
{
	if(!transDrill)
		return;
	Vec2 last{transDrill->localPos.x, transDrill->localPos.y};
	while(way.HasArrived()) {
		CheckCollision(last, way.nextPoint);
		last = way.nextPoint;
		OnReachEdgePoint();
	}
	transDrill->localPos = way.GetPosition();
	transDrill->localEuler.z = way.Angle();
	CheckCollision(last, way.GetPosition());
	Vec2 middle = Position::SizeUI() * MIDDLE;
	if(readyExplode && abs(way.GetPosition().x) <= middle.x && abs(way.GetPosition().y) <= middle.y)
		DrillExplodeEffect();
}

void GameEffectDrill::OnReachEdgePoint()
{
	// Losing the energy shows only at the next edge. showTrail lets this happen once.
	if(showTrail && !hasEnergy) {
		showTrail = false;
		ReviseDrillAngle();
		LoadDrill("drill_bullet_2");
		Cancel(&GameEffectDrill::PlayTrailSound);
		CallIn(&GameEffectDrill::ReadyToExplode, FLIES_ON);
		// A burst in the middle is possible after 3.5 seconds. After 11.5 the drill bursts
		// wherever it is.
		CallIn(&GameEffectDrill::DrillExplodeEffect, FLIES_ON + LATEST);
	}
	// The rebound comes first: both the shake and the next stretch use the new direction.
	way.Rebound();
	DrillScreenShake();
	way.MoveToEdgePoint(speed);
}

// Neither flat nor steep, to cross the middle of the table soon.
void GameEffectDrill::ReviseDrillAngle()
{
	// Parts below 0.5 are replaced by the given least value, larger ones are capped at 0.865, and
	// the sign stays. A flat (0.98, -0.2) becomes (0.865, -0.7).
	auto revised = [](float v, float least) { return copysign(clamp(abs(v) < 0.5f ? least : abs(v), 0.5f, 0.865f), v); };
	way.moveDir = {revised(way.moveDir.x, 0.5f), revised(way.moveDir.y, 0.7f)};
}

void GameEffectDrill::DrillScreenShake()
{
	PlaySound("boss_1401_edge");
	if(Ref<Node> table = FindByName("Root3D")) {
		Vec2 push = way.moveDir.Unit() * 0.05f;
		// The direction already points away from the edge, so the table first gives way towards
		// the edge and then returns by the same distance.
		RunAction(table,
			Sequence({GAction::MoveBy(0.06f, -push)->Ease(EaseType::ExpoOut), GAction::MoveBy(0.06f, push)->Ease(EaseType::ExpoOut)}));
	}
}

// Hits all fish on the way since the last frame. Without energy the drill only shakes them.
void GameEffectDrill::CheckCollision(Vec2 from, Vec2 to)
{
	if(!GameView::inst)
		return;
	for(int fish : GameView::inst->GetFishAtLine(Position::UI2View(from), Position::UI2View(to), 0.2f)) {
		// A fish that is already in the set is passed over, so touching it in several frames in a
		// row counts as one hit.
		if(!collideFishes.insert(fish).second)
			continue;
		if(optional<Vec2> at = GameView::inst->GetFishPosUI(fish))
			Load("drill_bullet_2_explode", *at, 1.5f);
		if(!hasEnergy)
			GameView::inst->GetFish(fish)->view->OnBulletHit();
		else if(IsOwn())
			NetSender::DrillHit(fish, fishId, skillId, seatId);
	}
}

void GameEffectDrill::DrillExplodeEffect()
{
	readyExplode = false;
	// The burst is started either by crossing the middle or by the timer, and whichever comes
	// first must call off the other.
	Cancel(&GameEffectDrill::DrillExplodeEffect);
	if(!transDrill)
		return;
	// Kept for CollectHitFish, which looks for fish around this point half a second later.
	explodedAt = way.GetPosition();
	Destroy(exchange(transDrill, nullptr));
	Burst(explodedAt);
	CallIn(&GameEffectDrill::CollectHitFish, 0.5f);
	// If no drill_explode arrives, the show still ends after 20 seconds.
	Destroy(node, 20);
}

void GameEffectDrill::CollectHitFish()
{
	// The server's answer may be late, or lost.
	constexpr float PATIENCE = 3;
	CallIn(&GameEffectDrill::FreeCannon, PATIENCE);
	if(IsOwn())
		NetSender::DrillExplode(FishesAround(explodedAt, 6, 1.5f), Position::Value2PercentUI(explodedAt), fishId, skillId, seatId);
}

void GameEffectDrill::OnCatch(Args args)
{
	auto caught = ReadArgs<FishCaught>(args);
	// Only catches marked as made by a special weapon count, and only while this drill is in
	// flight.
	if(caught.seatId == seatId && caught.bulletId == MARK && transDrill)
		AddToSum(caught.items.At(0)->itemCount);
}

void GameEffectDrill::OnEventDrillOver(Args args)
{
	if(IsMine(args, 1) && transDrill)
		SlowDown();
}

void GameEffectDrill::SlowDown()
{
	// The way is given the speed at each edge, so the drill slows down from the next edge on.
	speed = SLOW;
	hasEnergy = false;
}

// The cannon fires again, however the show has ended.
void GameEffectDrill::OnDestroy() { FreeCannon(); }

void GameEffectDrill::FreeCannon()
{
	// The cannon stays in drill mode while another drill of the seat is left. The value is worked
	// out anew each time, so it does no harm that the timer and OnDestroy both call this.
	if(seatId == Game::seatId)
		Game::play.isSkillDrill = IsAnyLeft(seatId, fishId);
}

void GameEffectDrill::OnEventDrillExplode(Args args)
{
	auto burst = ReadArgs<DrillBurst>(args);
	if(burst.seatId != seatId || burst.drillFishId != fishId)
		return;
	// The total stands for 1.5 seconds before the wheel appears and the gain is released. The node
	// goes after 8.
	ShowTotal(burst.gain, burst.evtId);
	CallIn(&GameEffectDrill::Result, 1.5f);
	Destroy(node, 8);
}

void GameEffectDrill::Result()
{
	ShowWheel("gold_drill_turntable");
	ReleaseGain();
}

void GameEffectDrill::OnRefused(Args args)
{
	// Removing the node also frees the cannon, through OnDestroy.
	if(IsMine(args, 1))
		Destroy(node);
}

void GameEffectDrill::OnPlayerLeave(Args args)
{
	if(args.At(1).As<int>() == seatId)
		Destroy(node);
}

REFLECT(GameEffectDrill, WeaponShow)
{
	ON_EVENT("drill_fire", OnEventDrillFire);
	ON_EVENT("inner_laser_hit_fish", OnCatch);
	ON_EVENT("drill_over", OnEventDrillOver);
	ON_EVENT("drill_explode", OnEventDrillExplode);
	ON_EVENT("drill_refused", OnRefused);
}
}
