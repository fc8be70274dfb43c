// The task banners at the top of a table, one at a time.
#pragma once

#include "Component.h"
#include "GameTaskConst.h"

namespace Rivu {
// The base of all banners. An event with the banner's name closes it.
class GameTaskBaseTitle : public Component {
public:
	void OnCloseTaskTitle(Args args);
};

// Knows all running tasks, shows the banner that matters most, and lets the player switch to the others. During a visit of the Sea
// Beast or a treasure race, a beginner's task stays, and the others make way.
class GameTaskController : public Component {
public:
	void OnEnable() override { RefreshBtn(); }
	void OnDisable() override { list.clear(); }
	void OnFrame() override;
	void OnBtnRight();
	void PushTaskInfo(Args args);
	void PopTask(Args args);
	void OnFinish(Args args);
	void OnAllHide(Args) { MakeWay(); }
	void OnAllReset(Args) { ReturnBanners(); }
	void OnRewardGeted(Args);
	void OnPigHideTitle(Args);

	Ref<Animator> anim;
	Ref<Button> btnRight;
	Ref<Node> tipImg, baseObj;
	// The banner of a beginner's task, while it is shown.
	static inline Ref<Node> beginnerBanner;

private:
	struct TaskItemInfo {
		Text bunldeName, templateName;
		// Whether the banner has been shown.
		bool isShowed = false;
		// Whether the reward has been taken: then the banner is about to close.
		bool isRemoveing = false;
	};

	const TaskItemInfo *Find(const Text &name) const;
	bool isTaskFinish(const Text &name) const;
	bool isTaskShowed(const Text &name) const;
	Text GetSuitTask() const;
	Text BeginnerTaskName() const;
	void ShowTaskInfo();
	void ChangeTaskTitle(Text to);
	void RefreshBtn();
	void ShowNext();
	// Hides all banners but that of a beginner's task.
	void MakeWay();
	void ReturnBanners();

	std::vector<TaskItemInfo> list;
	// The template of the shown banner, or empty.
	Text curTask;
	bool wasRaceOn = false;
};

// Moves the events of the whole table, and the news, below the banner of a beginner's task.
class BelowBeginnerTask : public Component {
public:
	void OnStart() override { home = node->localPos.y; }
	void OnFrame() override;

	float down = 80, scale = 0.8f;
	// Whether these are the news, which only move when there is an event, too.
	bool isNews = false;

private:
	float home = 0;
};

// Brings the banners to the table, and announces a new task in large letters.
class GameTaskManagerView : public Component {
public:
	void OnStart() override;
	void OnShowMidTips(Args);
};
}
