// What leads a new player to the quest: a wheel in the hall, then two small tasks at the first machine.
#pragma once

#include "Dock.h"
#include "SlotFortuneQuestModel.h"
#include "TaskProgress.h"
#include "WindowBase.h"

namespace NS_SLOTS {
class SlotsRotateController;

// The wheel. It stops on what the server has told before.
class FortuneQuestMiniGame : public WindowBase {
public:
	void OnStart() override;
	void SpinButtonClick();
	void OnAnswer(Args args);
	void SendRewards();

	Ref<SlotsRotateController> wheel;
	// Its fields, from the top with the clock. The third one is the prize.
	List<Ref<Lettering>> fields;
	Ref<Node> handObj;
	Ref<Button> spineButton;
	Ref<Node> coinLiziObj;

private:
	Routine Spin();
	void PlayCoinAni();
	// It is offered again.
	void GiveUp();
};

// Around it: the wheel turns only for whom the quest allows it.
class FortuneQuestGuideMiniGame : public Component {
public:
	void OnStart() override;
};

// What there is to do, beside the reels. It takes all of its side: what else stands there goes to the other one.
class FortuneQuestDock : public Rivu::Dock {
public:
	using Dock::Dock;

protected:
	void SetShown(bool on);
};

// Beside the reels while there is something left of the guide. The first time the machine is shaded until the first spin.
class FortuneQuestGuide : public FortuneQuestDock {
public:
	FortuneQuestGuide() : FortuneQuestDock("ui_fortune_quest", "fortune_quest_guide_task", Right, 999) {}
	void OnStart() override { OnChange({}); }
	void OnChange(Args);
	void OnQuest(Args);
	void OnEnd(Args) { Hide(); }
	void OnStartSpin(Args);

private:
	Ref<Node> PanelObject;
};

// The task itself: a ring that fills after each spin, and coins when it is full.
class FortuneQuestQuideTask : public Component {
public:
	void OnStart() override;
	void OnDestroy() override { SlotFortuneQuestModel::Inst().isTelling = false; }
	void OnUpdate(Args);
	void OnTurn(Args);
	void OnPaid(Args);

	Ref<TaskProgress> gauge;
	Ref<Lettering> content1, content2, content3;
	Ref<Node> coinLizi;
	// What a task has paid, in words beside the ring.
	Ref<Node> tipsGo;
	Ref<Lettering> tips1, tips2;

private:
	void SetContent(const FQQuideTask &task);
	static void ShowTips(const Text &first, const Text &second);
	Routine UpdateTaskProgress(FQQuideTask task);

	bool isRunning = false;
};
}
