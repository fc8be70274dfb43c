#pragma once

#include "sandbox/account/Account.h"
#include "sandbox/shared/SpinReport.h"

namespace Rivu {
// How far a new player is in the fortune quest, and the prizes that the client shows: these are paid.
struct FortuneQuestProgress {
	enum Phase : int { WHEEL, TUTORIAL, MACHINES, OVER };
	static constexpr int64_t WHEEL_COINS = 50'000;

	// One of the small tasks that show how to play.
	struct TutorialTask {
		int64_t done = 0;
		bool isPaid = false;
		int64_t coins = 0;
		SAVED(done, isPaid, coins);
	};

	Phase phase = WHEEL;
	// When the machines close: set with the first of them.
	int64_t endTime = 0;
	std::vector<TutorialTask> tutorial{};
	// The index of the current stage. Each has a machine with some tasks.
	int stage = 0;
	// How much of each of its tasks is done. Stages before it are over, those behind it have not begun.
	std::vector<int64_t> done{};
	int64_t wheelCoins = WHEEL_COINS;
	// By stage.
	std::vector<int64_t> chestCoins{};

	SAVED(phase, endTime, tutorial, stage, done, wheelCoins, chestCoins);

	// A new quest has no tasks yet, and an older release may have saved one with fewer or more of them.
	void FitToTasks();
	// Prizes grow with the player.
	void UpdatePrizes(const Account &account);
	// False for a spin that the quest does not ask for.
	bool CountSpin(const SpinReport &spin);

	// Marks a task of the tutorial as paid, and returns its coins; none when it is not done. The last one opens the machines.
	std::optional<int64_t> ClaimTutorialTask(int index, int64_t now);
	// The number of the current stage in messages.
	int StageId() const;
	bool IsStageDone() const;
	Json ChestOf(int stageIndex) const;
	// Goes on to the next machine; after the last one the quest is over.
	void EndStage();

	Json TutorialToJson() const;
	Json StagesToJson(int64_t now) const;

private:
	void BeginStage(int next);
	// A stage's state, by the numbers that clients know.
	int StateOf(int stageIndex) const;
	Json TasksToJson(int stageIndex) const;
};
}
