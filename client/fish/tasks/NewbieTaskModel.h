// The tasks that lead new players through the game at the table, one at a time.
#pragma once

#include "NewbieTaskMessages.h"
#include "client/core/PerPlayer.h"
#include "client/core/SkillId.h"
#include "engine/core/Shared.h"

namespace Rivu {
// A task, as the server has set it.
struct NewbieTaskItem {
	int taskId = 0;
	// The key of the task's name.
	Text taskName;
	// The names of the pictures.
	Text taskIcon, rewardIcon;
	// The skill that the task asks for.
	std::optional<SkillId::Id> neededSkill;
	// The kinds of fish that count for the task.
	std::set<int> targets;
	float total = 0, current = 0;
	int64_t rewardCount = 0;
	// The reward waits to be claimed.
	bool isFinish = false;
	// Whether the hint to freeze may be shown.
	bool canProcess = false;
};

// What the player has seen of the current task at this table.
enum class NewbieTaskSeen : int {
	NOTHING,
	ANNOUNCEMENT,
	// The seal of the finished task has come down.
	SEAL
};

// The server chooses the task, counts, and pays.
struct NewbieTaskModel : Shared {
	static void Apply(const NewUserTask &msg);

	// Each table announces the task anew.
	static void BeginTable()
	{
		seen = NewbieTaskSeen::NOTHING;
		isShown = false;
	}

	// The task's banner is on the screen.
	static void MarkShown() { isShown = true; }
	// The player has seen the seal of the finished task.
	static void MarkSealShown() { seen = NewbieTaskSeen::SEAL; }
	// The server has paid the reward.
	static void MarkPaid() { taskInfo.isFinish = false; }
	// Announces the next task, when the last one has left the screen.
	static void PopCurTaskInfo();
	static void ReqGetReward();

	// The current task.
	static inline PerPlayer<NewbieTaskItem, NewbieTaskModel> taskInfo;
	static inline PerPlayer<NewbieTaskSeen, NewbieTaskModel> seen = NewbieTaskSeen::NOTHING;
	// Whether a task is on the screen, or is being announced.
	static inline PerPlayer<bool, NewbieTaskModel> isShown = false;

private:
	// Announces the task unless that has been done, and tells its banner what has changed.
	static void SetTaskState();
};
}
