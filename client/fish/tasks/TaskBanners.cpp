/*
 * Chooses which task banner stands between the cannons, and opens the announcement of a newcomer's
 * task. Raised messages add tasks to the controller's list or take them out; ShowTaskInfo then
 * picks the one of highest rank, and ChangeTaskTitle closes the old banner by an event and loads
 * the new. curTask names the banner in front and is empty without one. While IsPlaceTaken holds,
 * ShowTaskInfo considers just the banners for newcomers, and the list keeps the others until
 * ReturnBanners.
 */
#include "TaskBanners.h"

#include "NewbieTaskModel.h"
#include "TreasureTaskPanel.h"
#include "client/View.h"
#include "client/fish/places/BetweenCannons.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/TableNoticePlace.h"
#include "client/fish/seabeast/NianMonster.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/LateTaps.h"

using namespace std;

namespace Rivu {
void GameTaskBaseTitle::OnCloseTaskTitle(const Text &name)
{
	// A part of the node's name is enough to match. An empty name would match every banner, so no
	// empty one may be sent.
	if(node->name.find(name) != Text::npos)
		Destroy(node);
}

void GameTaskController::OnEnable()
{
	inst = this;
	RefreshBtn();
}

void GameTaskController::OnFrame()
{
	const bool isRaceOn = TreasureTaskPanel::IsAnyOpen();
	if(wasRaceOn == isRaceOn)
		return;
	wasRaceOn = isRaceOn;
	if(isRaceOn)
		MakeWay();
	else
		ReturnBanners();
}

void GameTaskController::OnBtnRight()
{
	constexpr Vec2 PRESS_OFFSET{0, -16};
	constexpr float PRESS_SECONDS = 0.2f, NEXT_AFTER_SECONDS = 0.5f;
	Audio::PlayEffect("task_switch");
	RunAction(btnRight->node, Sequence({MoveBy(PRESS_SECONDS, PRESS_OFFSET), MoveBy(PRESS_SECONDS, -PRESS_OFFSET)}));
	// A second press would start from a button already moved. ShowNext frees it after 0.5 seconds,
	// when the two moves of 0.2 are over.
	btnRight->interactable = false;
	CallIn(&GameTaskController::ShowNext, NEXT_AFTER_SECONDS);
}

void GameTaskController::PushTaskInfo(const GameTaskConst::TaskBegun &begun)
{
	if(ranges::find(GameTaskConst::TITLES, begun.name) == end(GameTaskConst::TITLES))
		return;
	auto task = ranges::find(list, begun.name, &TaskItemInfo::templateName);
	if(task == list.end())
		list.push_back({.bunldeName = begun.bundle, .templateName = begun.name});
	// The previous task may have been paid while another banner was shown.
	else if(task->isRemoveing())
		task->stage = TaskItemInfo::SHOWN;
	ShowTaskInfo();
}

void GameTaskController::PopTask(const GameTaskConst::TaskGone &gone)
{
	// A second TaskGone for the same banner ends here.
	if(!erase_if(list, [&](const TaskItemInfo &task) { return task.templateName == gone.name; }))
		return;
	RefreshBtn();
	if(gone.name != curTask)
		return;
	// Sent here because ShowTaskInfo, when it finds no other task, merely clears curTask.
	EventCenter::Trigger(GameTaskConst::EVT_TASK_TITLE_CLOSE, {gone.name});
	ShowTaskInfo();
}

// Comes to the front, unless another reward waits there.
void GameTaskController::OnFinish(const GameTaskConst::TaskDone &done)
{
	if(!isTaskFinish(curTask))
		ChangeTaskTitle(done.name);
}

void GameTaskController::OnRewardGeted()
{
	// Works because the event comes before MarkPaid, while isFinish still holds. A closing task no
	// longer counts for the arrow.
	for(TaskItemInfo &task : list) {
		if(isTaskFinish(task.templateName))
			task.stage = TaskItemInfo::CLOSING;
	}
	RefreshBtn();
}

void GameTaskController::OnPigHideTitle() { Raise(GameTaskConst::TaskGone{GameTaskConst::PIG_BANNER}); }

bool GameTaskController::IsPlaceTaken() { return NianMonster::IsVisiting() || TreasureTaskPanel::IsAnyOpen(); }

float GameTaskController::BannerHeight()
{
	constexpr float BANNER_HEIGHT = 80;
	const bool isTaskShown = inst && !inst->curTask.empty();
	// The two truth values add up to 0, 1 or 2 banners: with both and a scale of 1 the height is
	// 160.
	return BANNER_HEIGHT * BetweenCannons::Scale() * float(isTaskShown + IsPlaceTaken());
}

// The result points into the list; do not keep it past a change there.
const GameTaskController::TaskItemInfo *GameTaskController::Find(const Text &name) const
{
	auto task = ranges::find(list, name, &TaskItemInfo::templateName);
	return task == list.end() ? nullptr : &*task;
}

bool GameTaskController::isTaskFinish(const Text &name) const
{
	return name == GameTaskConst::TITLE_NAME_NEWBIE_TASK && Find(name) && NewbieTaskModel::taskInfo().isFinish;
}

bool GameTaskController::isTaskShowed(const Text &name) const
{
	const TaskItemInfo *task = Find(name);
	return !task || task->isShowed();
}

GameTaskController::Rank GameTaskController::RankOf(const TaskItemInfo &task) const
{
	const Text &name = task.templateName;
	if(isTaskFinish(name))
		return task.isRemoveing() ? NEXT_REWARD : WAITING_REWARD;
	// After a pig, PopTask chooses while curTask still names the pig's banner, so the newcomer's
	// task gets the rank NEWBIE_TASK even if it was shown before.
	if(name == GameTaskConst::TITLE_NAME_NEWBIE_TASK)
		return !task.isShowed() || curTask == GameTaskConst::TITLE_NAME_GOLD_PIG ? NEWBIE_TASK : KNOWN;
	if(isTaskShowed(name))
		return KNOWN;
	if(name == GameTaskConst::TITLE_NAME_GOLD_PIG)
		return NEW_PIG;
	return name == GameTaskConst::TITLE_NAME_NEWBIE_REWARD ? NEW_REWARD : KNOWN;
}

// Of equals, the task that has begun first.
Text GameTaskController::GetSuitTask() const
{
	return list.empty() ? "" : ranges::max_element(list, {}, [this](const TaskItemInfo &task) { return RankOf(task); })->templateName;
}

Text GameTaskController::NewbieTaskName() const
{
	for(const char *name : {GameTaskConst::TITLE_NAME_NEWBIE_TASK, GameTaskConst::TITLE_NAME_NEWBIE_REWARD}) {
		if(Find(name))
			return name;
	}
	return "";
}

void GameTaskController::ShowTaskInfo()
{
	RefreshBtn();
	if(Text task = IsPlaceTaken() ? NewbieTaskName() : GetSuitTask(); !task.empty())
		ChangeTaskTitle(task);
	else
		curTask.clear();
}

// `name` is a copy, since ShowNext passes one out of the list itself.
void GameTaskController::ChangeTaskTitle(Text name)
{
	auto task = ranges::find(list, name, &TaskItemInfo::templateName);
	if(name == curTask || task == list.end())
		return;

	if(!task->isShowed())
		task->stage = TaskItemInfo::SHOWN;
	// A copy, as listeners of the events below may change the list.
	const Text bundle = task->bunldeName;

	// curTask changes before the events go out, so listeners already find the new name.
	const Text before = exchange(curTask, name);
	if(before.empty())
		anim->Play("game_task_title");
	else
		EventCenter::Trigger(GameTaskConst::EVT_TASK_TITLE_CLOSE, {before});

	Ref<Node> banner = Asset::LoadPrefab(baseObj, bundle, name);
	// A tap may be meant for the previous banner.
	if(banner && !before.empty())
		LateTaps::LockButtons(banner);
	EventCenter::Trigger(GameTaskConst::EVT_TASK_TITLE_OPEND, {name});
}

void GameTaskController::RefreshBtn()
{
	constexpr float ARROW_WIDTH = 36;
	// Tasks on their way out offer no choice: of three with one closing, two are left and the
	// arrow shows.
	const bool isChoice = !IsPlaceTaken() && ranges::count(list, false, &TaskItemInfo::isRemoveing) > 1;
	btnRight->node->SetActive(isChoice);
	tipImg->SetActive(isChoice);
	// The banner and its arrow share the room between the cannons.
	node->localPos.x = isChoice ? -ARROW_WIDTH / 2 : 0;
}

void GameTaskController::ShowNext()
{
	// Before the early return, or the arrow would stay dead after a race.
	btnRight->interactable = true;
	if(list.empty() || IsPlaceTaken())
		return;
	auto task = ranges::find(list, curTask, &TaskItemInfo::templateName);
	// After the last task comes the first again; so it does when curTask is no longer listed. From
	// A, B, C, the one after C is A.
	ChangeTaskTitle((task == list.end() || ++task == list.end() ? list.front() : *task).templateName);
}

void GameTaskController::MakeWay()
{
	btnRight->node->SetActive(false);
	tipImg->SetActive(false);
	if(Text newcomerTask = NewbieTaskName(); !newcomerTask.empty())
		return ChangeTaskTitle(newcomerTask);
	// The list is kept, so that ReturnBanners can open the banner again.
	if(Text closedTask = exchange(curTask, ""); !closedTask.empty())
		EventCenter::Trigger(GameTaskConst::EVT_TASK_TITLE_CLOSE, {closedTask});
}

void GameTaskController::ReturnBanners()
{
	if(!list.empty())
		ShowTaskInfo();
}

void GameTaskManagerView::OnStart() { Asset::LoadPrefab(node, "ui_game", "task_title"); }

// The announcement flies to the banner's place and opens it. While anything else is shown, a boss is here, or a great fish or win
// is below, the banner opens by itself.
void GameTaskManagerView::OnShowMidTips()
{
	if(GameTaskController::IsPlaceTaken() || !NoticeQueue::IsQuiet())
		return Raise(GameTaskConst::TaskBegun{GameTaskConst::NEWBIE_TASK_BANNER});
	// The queue may ask for this later, so the table is looked at again then; nullptr means that
	// there is nothing to show, as the banner opens at once.
	NoticeQueue::Add(NoticePlace::RIBBON, NoticeQueue::REWARD, NoticeQueue::ALWAYS, [](Ref<Node> parent) -> Ref<Node> {
		const Ref<TableNoticePlace> place = parent->Get<TableNoticePlace>();
		if(!FocusAreas::IsBossHere() && !(place && place->IsOnGreatFishOrWin()))
			return Asset::LoadPrefab(parent, "ui_effect", "eff_rwks_ziti");
		Raise(GameTaskConst::TaskBegun{GameTaskConst::NEWBIE_TASK_BANNER});
		return nullptr;
	});
	Audio::PlayEffect("mission_start");
}

REFLECT(GameTaskBaseTitle, Component) { ON_EVENT("EVT_TASK_TITLE_CLOSE", OnCloseTaskTitle); }

REFLECT(GameTaskController, Component)
{
	FIELDS(anim, btnRight, tipImg, baseObj);
	METHODS(OnBtnRight);
	HEARS(GameTaskConst::TaskBegun, PushTaskInfo);
	HEARS(GameTaskConst::TaskGone, PopTask);
	HEARS(GameTaskConst::TaskDone, OnFinish);
	ON_EVENT("EVT_TASK_TITLE_ALL_HIDE", MakeWay);
	ON_EVENT("EVT_TASK_TITLE_ALL_RESET", ReturnBanners);
	// MakeWay may run twice in a row: the second time the newcomer's banner is in front already,
	// or curTask is empty, and nothing changes.
	ON_EVENT("big_monster_ready", MakeWay);
	ON_EVENT("big_monster_start", MakeWay);
	ON_EVENT("big_monster_del_title", ReturnBanners);
	ON_EVENT("EVT_NEWBIE_TASK_REWARD_GETED", OnRewardGeted);
	ON_EVENT("pig_hide_title", OnPigHideTitle);
}

REFLECT(GameTaskManagerView, Component) { ON_EVENT("EVT_SHOW_MID_TIPS", OnShowMidTips); }
}
