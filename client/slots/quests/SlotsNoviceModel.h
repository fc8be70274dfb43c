// The new player's progress in the slots' guide, and the next task.
#pragma once

#include "client/core/PerPlayer.h"
#include "client/core/Raise.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/slots/messages/SlotsDataParser.h"

namespace NS_SLOTS {
// A task of the guide.
struct NoviceTask {
	void Read(const Json &in);
	// The key of the text that names the task.
	static Text KeyOf(int task);
	Text task_name() const;

	int task_id = 0;
	int task_process = 0, task_target = 0;
	// 1 for the last task.
	int is_end = 0;
	Text task_reward;
	int64_t reward_count = 0;
};

// A task has been paid.
struct NoviceTaskPaid {
	static constexpr const char *EVENT = "slot_new_user_task_reward_info";
	int taskId = 0;
	int64_t coins = 0;
	// 1 for the last task.
	int is_end = 0;
	bool WasLast() const { return is_end == 1; }
};

// The guide as the server counts it.
struct SlotsNoviceModel : SlotsDataParser {
	// The player's next step.
	enum Progress : int { TO_CHOOSE, TO_SPIN, HAS_SPUN, OVER };
	// The steps that the server counts, by its numbers.
	enum GuideStep { CHOSE_FISH = 1, CHOSE_SLOTS, FIRST_SPIN };
	static SlotsNoviceModel &Inst() { return Service<SlotsNoviceModel>(); }

	void ParseSlotsNoviceInfo(const Json &slotNewUserInfo);
	// Raises "slot_new_user_task_update".
	void ParseNoviceTaskUpdateInfo(const Json &task);
	// The task whose reward was requested has been paid: books it, goes on with the next one, and raises "slot_new_user_task_reward_info".
	// After the last one the guide is over.
	void ParseNoviceNextTaskInfo(const Json &next);
	// The player has spun, and needs no hand to point at the button.
	void DoAfterFirstSpin() { show_hand = false; }
	// The server has taken a step of the guide.
	void FinishGuideStep(int step);
	// Whether the task is done. Then its reward can be requested.
	bool JudgeComplete() const { return cur_novice_task && cur_novice_task->task_process >= cur_novice_task->task_target; }

	// OVER also for players without a guide.
	PerPlayer<Progress, SlotsNoviceModel> guide_states = OVER;
	// A hand points at what to press, until the first spin.
	PerPlayer<bool, SlotsNoviceModel> show_hand = false;
	PerPlayer<std::optional<NoviceTask>, SlotsNoviceModel> cur_novice_task;
	// The reward of the last task.
	PerPlayer<Rewards, SlotsNoviceModel> paidRewards;

private:
	void SetProgress(Progress next);

	// The task before the current one.
	PerPlayer<std::optional<NoviceTask>> earlierTask;
};
}
