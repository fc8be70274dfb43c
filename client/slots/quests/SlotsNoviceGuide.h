// Leads a new player: first a choice between fish and slots, then from task to task at the machines.
#pragma once

#include "Cooldown.h"
#include "RollingNumber.h"
#include "SlotsGameCell.h"
#include "SlotsNoviceModel.h"
#include "WindowBase.h"

namespace NS_SLOTS {
using namespace Rivu;

// The way to the fish, and the first machine.
class NoviceHallGuide : public WindowBase {
public:
	void OnStart() override;
	void OnBtnEnterSlotMachine();
	void OnBtnEnterFish();

	Ref<Node> Tf_slot;

protected:
	void OnHide() override;

private:
	void Choose(int choice);

	bool hasChosen = false;
	Ref<SlotsGameCell> cell;
};

// Asks him when he comes to the hall and has not chosen yet.
class SceneGuideUI : public Component {
public:
	void OnGameData(Args);

private:
	bool wasAsked = false;
};

// Beside the reels, while there is something to do and the quest does not stand there.
class NoviceGameView : public Component {
public:
	void OnStart() override { OnTask({}); }
	void OnTask(Args);
};

class NoviceGameTask : public Component {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnUpdate(Args);
	void OnReward(Args args);

	Ref<Image> sp_process;
	Ref<Label> text_process, text_task_info, text_reward_count;
	// One for each task that is done.
	List<Ref<Node>> stats_list;
	Ref<Node> guide_hand, effect_complete, frame, frame_all_complete;
	Ref<Animator> task_anim;

private:
	static float Part();
	void Show();
	void Pay();
	void GoOn();
	void End();

	float pre_process = 0;
	int32_t complete_task_id = 0, task_is_end = 0;
	// The reward is being shown.
	bool isPaying = false;
	// Whose reward was asked for; a server that refuses is asked again after a while.
	int32_t askedFor = -1;
	Cooldown retry;
};
}
