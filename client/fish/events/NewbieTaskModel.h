// What new players are led through at the table, one small task after the other.
#pragma once

#include "PerPlayer.h"
#include "Shared.h"

namespace Rivu {
struct NewbieTaskItem {
	int32_t taskId = 0;
	// The key of its name, the picture of what it is about, and that of the reward.
	Text taskName, taskIcon, rewardIcon;
	float total = 0, current = 0;
	int64_t rewardCount = 0;
	// It waits to be taken.
	bool isFinish = false;
	// The hint to freeze may be given.
	bool canProcess = false;
	// The player has seen its seal; it has been announced.
	bool isShowed = false, isShowded2 = false;
};

// The server chooses the task, counts, and pays.
struct NewbieTaskModel : Shared {
	static void SetTaskState();
	// Tells the place of the banners about its own.
	static void TellTitle(const char *event);
	// The one before has left the screen.
	static void PopCurTaskInfo();
	static void ReqGetReward();
	// The kinds of fish that the present one is about.
	static std::set<int> Targets();

	static inline PerPlayer<NewbieTaskItem> taskInfo;
	static inline PerPlayer<bool> isFirstEnter = true;
	// One is to be seen, or just being announced.
	static inline PerPlayer<bool> isShown = false;
};
}
