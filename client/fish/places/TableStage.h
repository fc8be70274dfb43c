#pragma once

#include "LiveRefs.h"
#include "client/core/PerPlayer.h"
#include "engine/scene/Node.h"
#include "engine/scene/Time.h"

namespace Rivu {
// Knows what has the player's attention at the table: the show on the stage, others in the middle, a hunt, a scene, a race that begins.
//
// Shows and panels ask here whether they have to wait, or to be small. A show that is destroyed gives all of it back.
class TableStage {
public:
	// The stage is for the player's own show, until the player reads what it has brought. Other panels step aside, and a show that finds
	// the stage taken is as small as another player's. ShowEntry takes it.
	static void Leave(Ref<Node> show);
	static bool IsFree() { return !stage; }
	static bool IsOnStage(Ref<Node> show) { return stage && stage == show; }
	// The show on the stage, if there is one.
	static Ref<Node> CurrentShow() { return stage; }
	// Whether the show that had the stage last has come to its end, with its wheel or great sum.
	static bool IsLastShowOver() { return !lastShow; }

	// Its great sum has come, and the light comes back behind it.
	static void EndLastShow()
	{
		if(IsFree())
			lastShow = nullptr;
	}

	// The middle of the table is for one show at a time: arrivals, reels, great sums. A show keeps the middle until it is destroyed.
	static void EnterMiddle(Ref<Node> show) { middle.Add(show); }
	static bool IsMiddleEmpty() { return middle.IsEmpty(); }

	// Keeps the middle for the announcement of a treasure race: no boss is announced before.
	static void HoldMiddleForRace(float seconds) { raceHoldEndTime = Time::GameTime() + double(seconds); }
	static void EndHoldForRace() { raceHoldEndTime = Time::NEVER; }
	static bool IsMiddleHeldForRace() { return Time::GameTime() < raceHoldEndTime; }

	// The player's prizes, such as wheels and cards, come one after another, and sums beside one are small.
	static void SetOwnPrize(Ref<Node> prize) { ownPrize = prize; }
	// A prize that the balance tells. `place` keeps others away meanwhile.
	static void SetPrizeOverBalance(Ref<Node> place) { ownPrize = prizeOverBalance = place; }
	static bool IsOwnPrizeShown() { return bool(ownPrize); }
	static bool IsPrizeOnTable() { return ownPrize && ownPrize != prizeOverBalance; }
	static bool HasRoomForPrize() { return !IsOwnPrizeShown() && IsFree(); }
	// Cards also wait for a great sum in the middle, and for the end of a fight or a scene.
	static bool HasRoomForCard() { return HasRoomForPrize() && IsMiddleEmpty() && !IsFightRunning() && !IsSceneShown(); }

	// The Sea Beast's life bar, or none after the hunt. During the hunt, everything else waits or is small.
	static void SetHunt(Ref<Node> lifeBar) { huntBar = lifeBar; }
	static bool IsHuntRunning() { return bool(huntBar); }
	static Ref<Node> HuntBar() { return huntBar; }

	// The boss from whom the player wins coins. His balance alone counts what he catches meanwhile.
	static void SetFight(Ref<Node> boss) { fight = boss; }
	static bool IsFightRunning() { return bool(fight); }

	// An animation over the whole table, which hides other players' shows. A show on the stage only hides their pictures.
	static void BeginScene(Ref<Node> animation) { scenes.Add(animation); }
	static void EndScene(Ref<Node> animation) { scenes.Remove(animation); }
	static bool IsSceneShown() { return !scenes.IsEmpty(); }
	static const std::vector<Ref<Node>> &Scenes() { return scenes.All(); }
	// Whether the table belongs to the player's own show or to such an animation.
	static bool IsTaken() { return !IsFree() || IsSceneShown(); }

	// Whether prizes may rest on the table. Where a show, a scene, a hunt or a great sum has come, they go to their seats at once.
	static bool LetsPrizesRest() { return IsFree() && IsMiddleEmpty() && !IsSceneShown() && !IsHuntRunning(); }

	// The player reads a great catch beside the fish, or what a neighbour's boss has brought, for `seconds`.
	static void BeginReading(float seconds) { readingEndTime = Time::GameTime() + double(seconds); }

	// What a neighbour's boss has brought is told alone: nothing else of theirs shows meanwhile.
	static void BeginNeighboursBoss(float seconds)
	{
		BeginReading(seconds);
		neighboursBossEndTime = readingEndTime;
	}

	static bool IsNeighboursBossTold() { return Time::GameTime() < neighboursBossEndTime; }
	static float SecondsToRead() { return std::max(float(readingEndTime - Time::GameTime()), 0.f); }

private:
	friend struct ShowEntry;
	static void Enter(Ref<Node> show) { stage = lastShow = show; }

	static inline Ref<Node> stage, lastShow, ownPrize, prizeOverBalance, huntBar, fight;
	static inline LiveRefs<Node> middle, scenes;
	static inline PerPlayer<double> raceHoldEndTime = Time::NEVER, readingEndTime = Time::NEVER, neighboursBossEndTime = Time::NEVER;
};
}
