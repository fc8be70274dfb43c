#pragma once

#include "sandbox/Sandbox.h"

namespace Rivu {
namespace Saved {
	// The number of the newcomer's current task, from 0 on.
	inline const SavedValue<int> NEWCOMER_TASK_INDEX{"newcomerTaskIndex"};
	// How much of the current task is done. The value exists from the first shot on.
	inline const SavedValue<int> NEWCOMER_TASK_PROGRESS{"newcomerTaskProgress"};
}

// The small tasks of a new player, one after the other: told at the table, counted, and paid on request.
// Their goals and rewards stand in "ct_newbie_task".
class NewcomerTasks : public ServerFeature {
public:
	enum Goal { SHOOT, CATCH, CANNON, LOCK, FREEZE, CATCH_GOLDEN, CATCH_BOMB_CRAB };

	using ServerFeature::ServerFeature;

	// Before the first shot no task is told.
	void OnSitDown();
	// Counts a step towards the current task. In the task for a better cannon, its strength is the progress.
	void CountGoal(Goal goal);
	// Pays the current task; none when it is not done.
	Json ClaimReward();
	// Sends the current task and its progress.
	void SendTask();
	// Whether the current task asks for that and is not done.
	bool IsAskedFor(Goal goal) const;
	void Update() override;
	// Chooses the track of a fish that the current task needs, now and then; empty while none has to come.
	Text ChooseWantedTrack();
	// Counts the player's hit on a fish of this kind.
	void CountHit(int kind);
	// Whether the last hit has to catch that fish: after some hits on those that the task asks for, and soon for the very first fish.
	bool HasToCatch(int kind) const;

private:
	// Whether the current task still asks for a fish of this kind.
	bool IsWanted(int kind) const;
	// Whether the player has fired the first shot.
	bool HasBegun() const { return server.account.Has(Saved::NEWCOMER_TASK_PROGRESS); }
	int GetProgress() const;

	// When the wanted fish comes again.
	double nextFishTime = 0;
	// None while no other task has to be told.
	std::optional<double> nextTaskTime;
};
}
