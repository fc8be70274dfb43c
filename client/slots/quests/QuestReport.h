#pragma once

namespace NS_SLOTS {
// How far new players get, as the analytics number it.
enum class QuestStep {
	WHEEL_SHOWN = 0,
	WHEEL_PAID = 1,
	GAME_CHOSEN = 3,
	// Two tasks of the guide, counted from 1.
	GUIDE_TASK = 4,
	QUEST_SHOWN = 6,
	MAP_SHOWN = 7,
	// Each machine of the quest has six steps.
	MACHINE_SHOWN = 8,
	MACHINE_DONE = 11,
	MACHINE_PAID = 13,
	LAST_CHEST = 26
};

// Tells the analytics of a step, and of those that come several times.
struct QuestReport {
	static void Send(QuestStep step, int64_t index = 0);
	static void SendForMachine(QuestStep step, int taskId);
};
}
