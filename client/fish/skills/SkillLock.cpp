/*
 * Turns taps and table events into the target of the player's own lock or fury. The switch events
 * enable and disable the touch listener, and a tap or a TargetChosen event leads to SetTarget,
 * which remembers the fish, marks it and requests it from the server. OnFrame compares this wish
 * with the confirmed target and repeats the request while they differ.
 */
#include "SkillLock.h"

#include "client/fish/fishes/GameView.h"
#include "client/fish/play/Logic.h"
#include "client/fish/table/EndTimeout.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableSender.h"
#include "client/fish/table/Wing.h"
#include "client/fish/table/WingTip.h"

using namespace std;

namespace Rivu {
namespace {
	// If no fish is exactly at the point, takes the closest one: a finger is wide, and the fish has swum on meanwhile.
	int FishBelowFinger(Vec2 point)
	{
		// Tried from narrow to wide, so a fish within 0.3 is taken before one that only 0.9
		// reaches. Within one width the first of the list wins.
		constexpr float FINGER_WIDTHS[] = {0.3f, 0.6f, 0.9f};
		if(int fishId = GameView::GetFishAtPosition(point))
			return fishId;
		for(float width : FINGER_WIDTHS) {
			if(vector<int> near = GameView::GetFishAtLine(point, point, width); !near.empty())
				return near.front();
		}
		return 0;
	}
}

void SkillLock::OnEnable()
{
	listener = New<TouchListener>();
	// The listener stays added while the component is enabled, but is switched on only between
	// BeginLock and EndLock.
	listener->enable = false;
	listener->swallow = true;
	listener->onClick = {this, &SkillLock::OnClick};
	TouchEngine::Add(listener);
}

void SkillLock::OnDisable()
{
	touchFishId = 0;
	TouchEngine::Remove(exchange(listener, nullptr));
}

// Repeats the request, since the cannon does not fire without a target.
void SkillLock::OnFrame()
{
	const PlayerInfo *me = Game::players.Me();
	// With 7 chosen and 0 confirmed, fish 7 is requested again each time `retry` has run out,
	// until the server confirms it.
	const bool hasTarget = Game::play.IsLocking() && touchFishId;
	if(hasTarget && me && me->lockFishId() != touchFishId && !retry.IsRunning())
		RequestTarget();
}

void SkillLock::OnLockSwitched(const LockSwitched &lock)
{
	if(!Game::IsOwnSeat(lock.seatId))
		return;
	if(lock.isOn) {
		ExpectEnd("focus_release");
		BeginLock();
		if(Wing::autoLock())
			WingTip::Show(WingTip::autoLock);
	}
	else if(!Game::play.isSkillFury())
		EndLock();
}

void SkillLock::OnFurySwitched(const FurySwitched &fury)
{
	if(!Game::IsOwnSeat(fury.seatId))
		return;
	if(fury.isOn)
		ExpectEnd("storm_release");
	// A lock that is still running continues with its target.
	if(fury.isOn || Game::play.isSkillLock())
		BeginLock();
	else
		EndLock();
}

// Serves FishGone and FishLeft, so it may use only what both have, the fishId.
void SkillLock::OnFishGone(const auto &fish)
{
	const int fishId = fish.fishId;
	// Without the test for 0, an event without a fish would match an empty choice.
	if(!fishId || fishId != touchFishId)
		return;
	touchFishId = 0;
	PlayerInfo *me = Game::players.Me();
	if(!me)
		return;
	Game::bulletManager.Seat(me->seatId).RemoveCache(fishId);
	me->LoseTarget();
	if(Game::play.IsLocking())
		GameView::MarkChoices(fishId);
}

void SkillLock::OnAutoLockFish(const TargetChosen &chosen)
{
	if(!Game::play.IsLocking())
		return;
	const int fishId = chosen.fishId;
	GameView::ClearFishLockMark();
	if(fishId)
		SetTarget(fishId);
	else
		touchFishId = 0;
}

void SkillLock::OnTableInfo()
{
	// EndLock keeps the choice, so it has to be cleared here.
	touchFishId = 0;
	EndLock();
}

void SkillLock::ExpectEnd(const char *message)
{
	constexpr float TIMEOUT_SECONDS = 30;
	// Built like the server's own release, so that the usual handler can end the skill if this
	// copy has to be delivered.
	EndTimeout::ExpectMessage(node, TIMEOUT_SECONDS, {{"cmd", message}, {"result", {{"seatId", Game::seatId()}}}});
}

void SkillLock::OnClick(Vec2 point)
{
	if(!Logic::PrepareShot())
		return;
	if(Game::play.IsAiming() || !Game::play.allowFire())
		return;
	int fishId = FishBelowFinger(Position::UI2View(point));
	// A tap on the fish already chosen sends nothing; repeats are left to OnFrame.
	if(!fishId || fishId == touchFishId)
		return;
	GameView::ClearFishLockMark();
	SetTarget(fishId);
}

void SkillLock::BeginLock()
{
	listener->enable = true;
	if(touchFishId)
		SetTarget(touchFishId);
	else
		GameView::MarkChoices();
}

void SkillLock::EndLock()
{
	listener->enable = false;
	GameView::ClearFishLockMark();
}

void SkillLock::SetTarget(int fishId)
{
	touchFishId = fishId;
	GameView::SetFishLockMark(fishId);
	RequestTarget();
}

void SkillLock::RequestTarget()
{
	constexpr double RETRY_SECONDS = 2;
	// Restarted with each request, so a new target gets its full two seconds before OnFrame asks
	// again.
	retry.Restart(RETRY_SECONDS);
	NetSender::LockFish(touchFishId);
}

REFLECT(SkillLock, Component)
{
	HEARS(LockSwitched, OnLockSwitched);
	HEARS(FurySwitched, OnFurySwitched);
	HEARS(FishGone, OnFishGone);
	HEARS(FishLeft, OnFishGone);
	HEARS(TargetChosen, OnAutoLockFish);
	ON_EVENT("table_info", OnTableInfo);
}
}
