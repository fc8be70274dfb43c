// At the top of a table: one banner at a time tells of a task that runs there.
#pragma once

#include "Component.h"
#include "GameTaskConst.h"

namespace Rivu {
// What banners share: each goes when its name is called.
class GameTaskBaseTitle : public Component {
public:
	void OnCloseTaskTitle(Args args);
};

// Knows all tasks that run here, shows the banner that matters most, and lets the player turn to the others. While the Sea
// Beast or a treasure is about, a beginner's quest stays, and the others make way.
class GameTaskController : public Component {
public:
	void OnEnable() override { RefreshBtn(); }
	void OnDisable() override { list.clear(); }
	void OnFrame() override;
	void OnBtnRight();
	void PushTaskInfo(Args args);
	void PopTask(Args args);
	void OnFinish(Args args);
	void OnAllHide(Args);
	void OnAllReset(Args);
	void OnRewardGeted(Args);
	void OnPigHideTitle(Args);

	Ref<Animator> anim;
	Ref<Button> btnRight;
	Ref<Node> tipImg, baseObj;
	// The banner of a beginner's quest, while it hangs there.
	static inline Ref<Node> quest;

private:
	struct TaskItemInfo {
		Text bunldeName, templateName;
		// At least once; and its reward has been taken, so it is about to go.
		bool isShowed = false, isRemoveing = false;
	};

	const TaskItemInfo *Find(const Text &name) const;
	bool isTaskFinish(const Text &name) const;
	bool isTaskShowed(const Text &name) const;
	Text GetSuitTask() const;
	Text Quest() const;
	void ShowTaskInfo();
	void ChangeTaskTitle(Text to);
	void RefreshBtn();
	void ShowNext();

	std::vector<TaskItemInfo> list;
	// Empty while none is shown.
	Text curTask;
	bool isTreasureHere = false;
};

// What the whole table is after, and the news, hang lower while a beginner's quest has the place.
class BelowQuest : public Component {
public:
	void OnStart() override { home = node->localPos.y; }
	void OnFrame() override;

	float down = 80, scale = 0.8f;
	// They make way for both.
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
