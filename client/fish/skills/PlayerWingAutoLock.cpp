/*
 * Keeps the player's lock on a worthwhile fish while the wing's auto lock is on. A lost target
 * starts a short wait and then a new choice, and a regular check replaces a target that has left
 * the open. Both ways choose through `BestFish` and only raise TargetChosen for the player's seat.
 */
#include "PlayerWingAutoLock.h"

#include "client/fish/fishes/GameView.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/RoomMatch.h"
#include "client/fish/table/TableEvents.h"
#include "client/fish/table/Wing.h"
#include "client/tables/Contests.h"

using namespace std;

namespace Rivu {
void PlayerWingAutoLock::OnStart()
{
	// Long enough for the server to confirm the last choice.
	constexpr float LOOK_SECONDS = 0.7f;
	CallEvery(&PlayerWingAutoLock::StayInTheOpen, LOOK_SECONDS);
	// The match may have begun before this component started, and its start event would then have
	// been missed.
	if(RoomMatch::HasBegun())
		ReadMatchTargets();
}

void PlayerWingAutoLock::StayInTheOpen()
{
	const PlayerInfo *me = Game::players.Me();
	// Without a target there is nothing to replace here; `OnSetLockMark` deals with that case.
	if(!me || !me->lockFishId() || !Wing::autoLock() || !GameView::inst || GameView::IsInTheOpen(int(me->lockFishId())))
		return;
	// The old target is kept unless the new one is a different fish in the open, so the lock does
	// not hop between covered fish.
	if(const int next = BestFish(); next != me->lockFishId() && GameView::IsInTheOpen(next))
		Raise(TargetChosen{.fishId = next, .seatId = me->seatId});
}

void PlayerWingAutoLock::OnSetLockMark(int fishId)
{
	constexpr float CHOICE_SECONDS = 0.1f;
	const bool hasTarget = fishId != 0;
	// Drops a waiting choice or retry, so a new target is not overridden, and repeated losses
	// restart the wait instead of piling up.
	Cancel(&PlayerWingAutoLock::LockBestFish);
	if(!hasTarget)
		CallIn(&PlayerWingAutoLock::LockBestFish, CHOICE_SECONDS);
}

void PlayerWingAutoLock::ReadMatchTargets()
{
	// Cleared first, so that an unknown tournament leaves no kinds of an earlier one.
	matchTarget.clear();
	if(Obj<Config::ConfigRoomTournament> match = Config::GetTournament(RoomMatch::current().matchConfigId))
		matchTarget = {match->target3, match->target2, match->target1};
}

void PlayerWingAutoLock::LockBestFish()
{
	constexpr float RETRY_SECONDS = 1;
	// Checked again, because things may have changed during the wait. Leaving here also ends the
	// retries.
	if(!Wing::autoLock() || !Game::playing() || !GameView::inst)
		return;
	const int fishId = BestFish();
	// Raised even with 0, which stands for no fish; the search then goes on every second.
	Raise(TargetChosen{.fishId = fishId, .seatId = Game::seatId()});
	if(!fishId)
		CallIn(&PlayerWingAutoLock::LockBestFish, RETRY_SECONDS);
}

int PlayerWingAutoLock::BestFish() const
{
	const vector<Ref<FishNode>> fishes = GameView::GetFishesInScreen();
	// The kinds form the outer loop, so rank beats the order on screen: with targets 30, 20, 10
	// and fish of kinds 10 and 20 in view, the 20 is taken.
	for(int fishResId : matchTarget) {
		for(Ref<FishNode> fish : fishes) {
			if(fish->fishResId() == fishResId)
				return fish->fishId();
		}
	}
	for(Ref<FishNode> fish : fishes) {
		if(GameView::IsTarget(fish->fishResId()))
			return fish->fishId();
	}
	return GameView::GetBestFish();
}

REFLECT(PlayerWingAutoLock, Component)
{
	ON_EVENT("set_lock_mark", OnSetLockMark);
	ON_EVENT("evt_rmatch_start_view", ReadMatchTargets);
	ON_EVENT("evt_hide_rmatch_guide", OnMatchEnd);
}
}
