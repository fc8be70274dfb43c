/*
 * Lets the player choose the fish to aim at while the lock or fury skill runs. The events
 * set_lock_stat and set_fury_stat for the own seat switch the touch listener through Begin and
 * End, with a timer for an end that doesn't come. touchFishId holds the target: taps, automatic
 * locks and Begin hand a fish to Take, which marks it and sends it to the server, and OnFishGone
 * clears it.
 */
#include "SkillLock.h"

#include "Game.h"
#include "GameView.h"
#include "Logic.h"
#include "NetCenter.h"
#include "Position.h"
#include "SkillFire.h"
#include "TableSender.h"
#include "Wing.h"

namespace Rivu {
void SkillLock::OnEnable()
{
	listener = New<TouchListener>();
	// Stays off until a skill begins. Begin and End only switch the listener, so they need it to
	// exist, between OnEnable and OnDisable.
	listener->enable = false;
	listener->swallow = true;
	listener->onClick = {this, &SkillLock::OnClick};
	TouchEngine::Add(listener);
}

void SkillLock::OnDisable()
{
	touchFishId = 0;
	TouchEngine::Remove(std::exchange(listener, nullptr));
}

void SkillLock::Take(int fishId, bool isAnim)
{
	touchFishId = fishId;
	GameView::inst->SetFishLockMark(fishId, isAnim);
	NetSender::LockFish(fishId);
}

void SkillLock::OnClick(Vec2 ptUI)
{
	const Play &play = Game::play;
	if(!GameView::inst || !Logic::CanFire() || play.isSkillLaser || play.isSkillDrill || !SkillFire::allowFire)
		return;
	int fishId = GameView::inst->GetFishAtPosition(Position::UI2View(ptUI));
	if(!fishId || fishId == touchFishId)
		return;
	GameView::inst->ClearFishLockMark();
	// touchFishId still holds the former target here, so the mark is animated only when there was
	// none.
	Take(fishId, !touchFishId);
}

void SkillLock::Begin()
{
	listener->enable = true;
	if(!GameView::inst)
		return;
	// End keeps touchFishId, so a target from the last time is marked and sent again.
	if(touchFishId)
		Take(touchFishId, true);
	else
		GameView::inst->SetFishLockMark(0, false);
}

void SkillLock::End()
{
	listener->enable = false;
	if(GameView::inst)
		GameView::inst->ClearFishLockMark();
}

// The server's word that it is over may be lost; then nobody could fire any more.
void SkillLock::EndLate(bool isOn, void (SkillLock::*release)())
{
	constexpr float LONGEST = 30;
	// Each start gets the full 30 seconds, and an end in time leaves no release waiting.
	Cancel(release);
	if(isOn)
		CallIn(release, LONGEST);
}

// Both releases hand over a message for the own seat instead of calling End.
void SkillLock::ReleaseLock() { NetCenter::Deliver({{"cmd", "focus_release"}, {"result", {{"seatId", Game::seatId}}}}); }
void SkillLock::ReleaseFury() { NetCenter::Deliver({{"cmd", "storm_release"}, {"result", {{"seatId", Game::seatId}}}}); }

void SkillLock::OnSetLockStat(Args args)
{
	if(args.At(0).As<int>() != Game::seatId)
		return;
	EndLate(args.At(1).As<bool>(), &SkillLock::ReleaseLock);
	// When the lock ends during fury, End is left out, because fury uses the same listener and
	// mark.
	if(args.At(1).As<bool>()) {
		Begin();
		if(Wing::autoLock())
			WingTip::Show(WingTip::autoLock);
	}
	else if(!Game::play.isSkillFury)
		End();
}

void SkillLock::OnSetFuryStat(Args args)
{
	if(args.At(0).As<int>() != Game::seatId)
		return;
	EndLate(args.At(1).As<bool>(), &SkillLock::ReleaseFury);
	args.At(1).As<bool>() ? Begin() : End();
}

void SkillLock::OnFishGone(Args args)
{
	int fishId = args.At(0).As<int>();
	// 0 stands for no target, so it must not count as a match.
	if(!fishId || fishId != touchFishId)
		return;
	touchFishId = 0;
	PlayerInfo *me = Game::players.Me();
	if(!me)
		return;
	Game::bulletManager.Seat(me->seatId).RemoveCache(fishId);
	me->lockFishId = 0;
	// The skill goes on without a target, and the listener stays on for the next tap.
	if((Game::play.isSkillLock || Game::play.isSkillFury) && GameView::inst)
		GameView::inst->SetFishLockMark(0, false, fishId);
}

void SkillLock::OnAutoLockFish(Args args)
{
	int fishId = args.At(0).As<int>();
	if(!GameView::inst || !(Game::play.isSkillLock || Game::play.isSkillFury))
		return;
	GameView::inst->ClearFishLockMark();
	touchFishId = fishId;
	// With an id of 0 the old mark is gone, and nothing is sent.
	if(fishId > 0)
		Take(fishId, false);
}

REFLECT(SkillLock, Component)
{
	HEARS("set_lock_stat", OnSetLockStat);
	HEARS("set_fury_stat", OnSetFuryStat);
	HEARS("fish_die", OnFishGone);
	HEARS("inner_fish_out_screen", OnFishGone);
	HEARS("auto_lock_fish", OnAutoLockFish);
}
}
