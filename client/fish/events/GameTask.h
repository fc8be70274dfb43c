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

// Knows all tasks that run here, shows the banner that matters most, and lets the player turn to the others. While the big
// monster or a treasure is about, the place is theirs.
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
	void ShowTaskInfo();
	void ChangeTaskTitle(Text to);
	void RefreshBtn();
	void ShowNext();

	std::vector<TaskItemInfo> list;
	// Empty while none is shown.
	Text curTask;
	bool isTreasureHere = false;
};

// Brings the banners to the table, and announces a new task in large letters.
class GameTaskManagerView : public Component {
public:
	void OnStart() override;
	void OnShowMidTips(Args);
};
}
