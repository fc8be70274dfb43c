/*
 * Runs the list of the current stage's tasks at a machine: rows, folding, countdown and notices.
 * Updates of the stages do not redraw it at once but queue a turn between spins, in which
 * OnSpinShown refills the rows and gives the turn back. On arrival a finished stage takes the same
 * path, while a new one is introduced after a delay. Windows wait in PopUpQueue and look the stage
 * up again when their turn comes, as it may have changed by then.
 */
#include "FortuneQuestTaskList.h"

#include "FortuneQuestMain.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/slots/framework/SlotsActionMgr.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/tables/Readable.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/windows/Popup.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace NS_SLOTS {
void FortuneQuestTaskRow::Show(const FQTask &task)
{
	// taskType is part of this text's key and also the name of the icon's node below, so a new
	// type needs both.
	explanation = Texts::Format(Config::Str("string_quide_content_key_task_" + task.taskType + "_desc"),
		{Numbers::Format(task.allProgress)});
	ShowTask(explanation, task.progress, task.allProgress);
	// The tick replaces the numbers on the full bar.
	done->SetActive(task.IsReached());
	progress->node->SetActive(!task.IsReached());
	for(Ref<Node> child : icons->Children())
		child->SetActive(child->name == task.taskType);
}

// Rows without a task are hidden, and without a stage that is all of them. Rows of a folded list
// are filled as well, so their contents are current when it opens.
void FortuneQuestTaskRow::Fill(const SharedList<Ref<FortuneQuestTaskRow>> &rows, const FQTaskListModel *stage, bool isOpen)
{
	for(int i = 0; i < rows.Size(); ++i) {
		const bool hasTask = stage && i < ssize(stage->tasks);
		rows.At(i)->node->SetActive(hasTask && isOpen);
		if(hasTask)
			rows.At(i)->Show(stage->tasks[i]);
	}
}

void FortuneQuestTaskList::OnStart()
{
	constexpr float INTRODUCTION_DELAY_SECONDS = 10;
	CallNowAndEvery(&FortuneQuestTaskList::SetTime, 1);
	UpdateItemViews();
	const FQTaskListModel *stage = SlotFortuneQuestModel::Inst().TaskListModel();
	if(!stage)
		return;

	// A stage that was finished earlier may send no further update, so its turn is queued here to
	// bring the notice.
	if(stage->stage == FQTaskListModel::READY)
		QueueTurn();
	else if(stage->firstShow())
		CallIn(&FortuneQuestTaskList::QueueIntroduction, INTRODUCTION_DELAY_SECONDS);
}

void FortuneQuestTaskList::OnSpinShown()
{
	const FQTaskListModel *stage = SlotFortuneQuestModel::Inst().TaskListModel();
	UpdateItemViews();
	// The notice belongs to the machine where the tasks were done. It is needless while the map,
	// the window "main", is open, since the chest can be seen there.
	const bool isDone = stage && stage->IsForThisMachine() && stage->stage == FQTaskListModel::READY;
	if(isDone && !Popup::IsOpen("main"))
		QueueDoneNotice();
	// Reached on every path, even without a stage, because the turn must be given back.
	SlotsActionMgr::Inst().refreshActionArray();
}

void FortuneQuestTaskList::MainUIButtonClick()
{
	// This READY is a status of the slot machine, not the state of a stage. The map stays closed
	// at any other status and during a special game.
	if(SlotsModel::Inst().GetGameStatus() != READY || SlotsModel::Inst().IsSpecialGame())
		return;
	FortuneQuestMain::Open();
}

void FortuneQuestTaskList::ArrowButtonClick()
{
	constexpr float TURN_SECONDS = 0.15f;
	listStage = !listStage;
	Tween::Rotate(arrowObj, {0, 0, listStage ? 0.f : 180.f}, TURN_SECONDS);
	// The next call may hide the rows, so their tips go first.
	for(Ref<FortuneQuestTaskRow> row : taskObj)
		row->tips->Hide();
	UpdateItemViews();
}

void FortuneQuestTaskList::OnEventHideStartPop()
{
	for(Ref<FortuneQuestTaskRow> row : taskObj) {
		// Spare rows and those of a folded list are inactive and get no tip.
		if(row->node->IsActive())
			row->ShowOrHideTips();
	}
}

// The list disappears with the quest.
void FortuneQuestTaskList::SetTime()
{
	leftTimeLabel->text = Readable::FormatCountdown2(SlotFortuneQuestModel::Inst().MainModel().LeftTime());
	if(!SlotFortuneQuestModel::Inst().MainModel().leftTime)
		EventCenter::Trigger("EVT_FORTUNE_QUEST_SHOW");
}

void FortuneQuestTaskList::QueueTurn() { SlotsActionMgr::Inst().AddBetweenSpins("evt_fortune_quest_turn", SlotsActionMgr::QUEST); }

void FortuneQuestTaskList::UpdateItemViews()
{
	FortuneQuestTaskRow::Fill(taskObj, SlotFortuneQuestModel::Inst().TaskListModel(), listStage);
	UpdateHeight();
}

void FortuneQuestTaskList::UpdateHeight()
{
	constexpr float HEAD_HEIGHT = 58, ROW_HEIGHT = 56;
	constexpr float FOLD_SECONDS = 0.2f;
	const FQTaskListModel *stage = SlotFortuneQuestModel::Inst().TaskListModel();
	// Three tasks in an open list give 58 + 3 * 56 = 226. A folded list, or one without a stage,
	// keeps only the head's 58.
	const float rows = stage && listStage ? float(stage->tasks.size()) : 0;
	Tween::Size(listBg, {listBg->size.x, HEAD_HEIGHT + ROW_HEIGHT * rows}, FOLD_SECONDS);
}

// During the next spins the words suffice; the window comes when the player pauses.
void FortuneQuestTaskList::QueueDoneNotice()
{
	NoticeQueue::AddText(NoticeQueue::RESULT, NoticeQueue::ALWAYS, Config::Str("string_quest_done"));
	PopUpQueue::Add(PopUpQueue::ARRIVAL, [] {
		const FQTaskListModel *stage = SlotFortuneQuestModel::Inst().TaskListModel();
		if(stage && stage->stage == FQTaskListModel::READY)
			Popup::Show("ui_fortune_quest", "fortune_quest_task_complete");
	});
}

// Players who spin at once need no introduction.
void FortuneQuestTaskList::QueueIntroduction()
{
	// The queue may run this after the list has gone, so the captured Ref is tested before hasSpun
	// is read.
	PopUpQueue::Add(PopUpQueue::OFFER, [list = Ref<FortuneQuestTaskList>(this)] {
		const FQTaskListModel *stage = SlotFortuneQuestModel::Inst().TaskListModel();
		const bool isNew = stage && stage->IsAhead() && stage->firstShow();
		if(!isNew || !list || list->hasSpun)
			return;
		// Marked only when the window really opens. The returns above leave the stage new, so a
		// later arrival can still introduce it.
		stage->SetIntroduced();
		Popup::Show("ui_fortune_quest", "fortune_quest_task_start");
	});
}

REFLECT(FortuneQuestTaskRow, TaskCard)
{
	FIELDS(icons, done, tips);
	METHODS(ShowOrHideTips);
}

REFLECT(FortuneQuestTaskList, Component)
{
	FIELDS(taskObj, listBg, arrowObj, leftTimeLabel);
	METHODS(MainUIButtonClick, ArrowButtonClick);
	ON_EVENT("EVT_SLOTS_GUIDE_TASK_LIST_UPDATE", QueueTurn);
	ON_EVENT("EVT_SLOTS_GUIDE_TASK_HIDE_START", OnEventHideStartPop);
	ON_EVENT("evt_fortune_quest_turn", OnSpinShown);
	ON_EVENT("evt_start_spin", OnStartSpin);
}
}
