#pragma once

#include "FortuneQuestData.h"
#include "client/models/QuestGoal.h"

namespace NS_SLOTS {
// The quest that leads new players from machine to machine, with the remaining tasks of the guide before it.
class SlotFortuneQuestModel : public SlotsDataParser {
public:
	static SlotFortuneQuestModel &Inst() { return Service<SlotFortuneQuestModel>(); }

	// The quest's stages. Raises "EVT_SLOTS_GUIDE_TASK_LIST_UPDATE".
	void ParseMainTask(const Json &info);
	// The current stage; null without one.
	const FQTaskListModel *TaskListModel() const { return MainModel.RunningStage(); }
	// The server has paid for that stage: raises "evt_fortune_quest_stage_paid" with its rewards, after the last "evt_fortune_quest_won".
	void CollectMainRewards(int taskId);

	// How far the guide before the quest is.
	void ParseData(const Json &info);
	// The tasks of the guide. Raises "EVT_SLOTS_GUIDE_TASK_UPDATE".
	void ParseTaskData(const Json &task_list);
	// The guide's wheel has paid its prize: books it.
	void BookWheelPrize(const Json &result);
	// Returns the payment of the wheel or of the last guide task, and forgets it.
	Rewards TakePaidRewards() { return std::exchange(guide.paidRewards, Rewards()); }
	// New players turn the wheel before the quest. It closes until it is offered again.
	bool IsWheelDue() const { return !guide.isEnd && guide.step == NOTHING_DONE && guide.rewards.Size() && !guide.CanShowMini; }
	void OfferWheel() { guide.CanShowMini = true; }
	void PutOffWheel() { guide.CanShowMini = false; }
	// The server has paid for that task of the guide.
	void CompleteTask(int taskId);

	// The first open task of the guide, which has two; null when both are done.
	const FQQuideTask *CurrentTask() const;
	bool CanShowGuideTask() const { return CurrentTask(); }
	// Whether the guide's task or the machine's list is visible.
	bool IsBesideReels() const { return isShowingReward || CanShowGuideTask() || (TaskListModel() && TaskListModel()->show()); }
	static bool FirstShowGuidTask();
	static void SetGuideTaskShown();

	// While there is one, the reward of a guide task is shown beside the reels, in place of what comes next. As a variable of a routine it
	// also ends when the player leaves.
	struct RewardShow {
		RewardShow() { Inst().isShowingReward = true; }
		RewardShow(const RewardShow &) = delete;
		~RewardShow() { Inst().isShowingReward = false; }
	};

	bool IsShowingReward() const { return isShowingReward; }

	// Notes the player's choice at the end of the quest: a QuestGoal.
	void ChooseGoal(const Text &goal) { NextTrigger = goal; }
	bool HasGoal() const { return !NextTrigger.empty(); }
	Text TakeGoal() { return std::exchange(NextTrigger, QuestGoal::NONE); }
	// The goal, for scripts.
	static Text NextTriggerType() { return Inst().NextTrigger; }
	static void ClearTriggerType() { Inst().TakeGoal(); }

	PerPlayer<FQMainModel, SlotFortuneQuestModel> MainModel;
	PerPlayer<FQGuide, SlotFortuneQuestModel> guide;

private:
	// The player's choice at the end of the quest, until it is followed.
	PerPlayer<Text> NextTrigger;
	PerPlayer<bool> isShowingReward = false;
};
}
