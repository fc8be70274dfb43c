// The guide's tasks at the machines, one after the other.
#pragma once

#include "SlotsNoviceModel.h"
#include "client/core/Cooldown.h"
#include "engine/scene/Component.h"

namespace NS_SLOTS {
// The task beside the reels, unless the quest stands there. Its reward is claimed in both cases.
class NoviceGameView : public Component {
public:
	void OnStart() override { ShowOrHideCard(); }
	void OnFrame() override;
	void ShowOrHideCard();
	void OnReward(const NoviceTaskPaid &paid);

private:
	// The task whose reward was requested. A refused request is repeated after a while.
	std::optional<int> requestedTask;
	Cooldown retry;
};

// The card of the current task, which also shows what the last one has paid.
class NoviceGameTask : public Component {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnDestroy() override { Destroy(guide_hand); }
	void EndIntroduction();
	void OnTaskProgress();
	void OnReward(const NoviceTaskPaid &paid);
	// The bar still fills, or the last reward is being shown.
	bool IsBusy() const { return IsPaying() || pre_process != TaskFraction(); }

	Ref<Image> sp_process;
	Ref<Label> text_process, text_task_info, text_reward_count;
	// One node for each finished task.
	SharedList<Ref<Node>> stats_list;
	// The hand that points at the button for a spin, and the dark around both; only until the first spin.
	Ref<Node> guide_hand;
	Ref<Node> effect_complete, frame, frame_all_complete;
	Ref<Animator> task_anim;

private:
	// The part of the task that is done, from 0 to 1.
	static float TaskFraction();
	void Introduce();
	void ShowTask();
	void PlayReward();
	// After the last task the card says goodbye.
	void ShowNext();
	// The last reward is being shown, or the end of all tasks.
	bool IsPaying() const;

	// The progress that the bar shows, which grows towards the task's.
	float pre_process = 0;
	// The last finished task.
	int complete_task_id = 0;
};
}
