// The task banners at the top of a table, one at a time.
#pragma once

#include "GameTaskConst.h"
#include "engine/scene/Component.h"

namespace Rivu {
// The base of all banners. An event closes the one that it names, or all whose names contain that name.
class GameTaskBaseTitle : public Component {
public:
	void OnCloseTaskTitle(const Text &name);
};

// Knows all running tasks, shows the banner that matters most, and lets the player switch to the others. During a visit of the Sea
// Beast or a treasure race, a newcomer's task stays, and the others make way.
class GameTaskController : public Component {
public:
	void OnEnable() override;
	void OnDisable() override { list.clear(); }
	void OnFrame() override;
	void OnBtnRight();
	// A task has begun: its banner joins the others.
	void PushTaskInfo(const GameTaskConst::TaskBegun &begun);
	// A task has gone, and its banner with it.
	void PopTask(const GameTaskConst::TaskGone &gone);
	void OnFinish(const GameTaskConst::TaskDone &done);
	// Hides all banners but that of a newcomer's task.
	void MakeWay();
	void ReturnBanners();
	void OnRewardGeted();
	void OnPigHideTitle();

	Ref<Animator> anim;
	// The arrow to the next task, and the light behind it.
	Ref<Button> btnRight;
	Ref<Node> tipImg;
	// The parent of the banners.
	Ref<Node> baseObj;
	// Whether the Sea Beast or a treasure race has the banners' place.
	static bool IsPlaceTaken();
	// Whether the shown banner is that of a newcomer's task.
	static bool ShowsNewbieTask() { return inst && !inst->curTask.empty() && inst->curTask == inst->NewbieTaskName(); }
	// How much of the table's upper edge the banners take, with those of events.
	static float BannerHeight();

private:
	// How much a task's banner matters now.
	enum Rank {
		KNOWN,
		NEW_REWARD,
		// A newcomer's task that is new, or comes back after the pig.
		NEWBIE_TASK,
		// The reward waits already, while the banner of the last one closes.
		NEXT_REWARD,
		NEW_PIG,
		WAITING_REWARD,
	};

	struct TaskItemInfo {
		bool isShowed() const { return stage != NEW; }
		bool isRemoveing() const { return stage == CLOSING; }

		Text bunldeName, templateName;
		// The banner of a new task has yet to be shown. It closes once the reward has been claimed.
		enum { NEW, SHOWN, CLOSING } stage = NEW;
	};

	const TaskItemInfo *Find(const Text &name) const;
	// Whether the reward of that task waits. Only newcomers' tasks have one: false for all others.
	bool isTaskFinish(const Text &name) const;
	// Whether nothing of that name is still to be shown: also true if there is no such task.
	bool isTaskShowed(const Text &name) const;
	Rank RankOf(const TaskItemInfo &task) const;
	// The task whose banner matters most now; empty without tasks.
	Text GetSuitTask() const;
	// The newcomer's task, or its reward; empty if there is neither.
	Text NewbieTaskName() const;
	// Shows the banner that matters most now.
	void ShowTaskInfo();
	// Replaces the shown banner by that of this task.
	void ChangeTaskTitle(Text name);
	// Shows the arrow to the next task while there are several.
	void RefreshBtn();
	void ShowNext();

	static inline Ref<GameTaskController> inst;
	// The tasks that have a banner, in the order in which they have begun.
	std::vector<TaskItemInfo> list;
	// The template of the shown banner, or empty.
	Text curTask;
	// Whether a treasure race took the place in the last frame.
	bool wasRaceOn = false;
};

// Brings the banners to the table, and announces a new task in large letters.
class GameTaskManagerView : public Component {
public:
	void OnStart() override;
	void OnShowMidTips();
};
}
