#include "FortuneQuestTaskList.h"

#include "NoticeQueue.h"
#include "Numbers.h"
#include "Popup.h"
#include "Readable.h"
#include "SlotsActionMgr.h"
#include "SlotsModel.h"
#include "Tween.h"
#include "View.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr float HEAD_HEIGHT = 58, ROW_HEIGHT = 56;
	constexpr float FOLD_SECONDS = 0.2f;
	// Seconds without a spin after which the tasks are introduced.
	constexpr float INTRODUCTION_DELAY = 10;
}

void FortuneQuestTaskRow::Show(const FQTask &task)
{
	explanation = Texts::Format(Config::Str("string_quide_content_key_task_" + task.taskType + "_desc"),
		{Numbers::Format(task.allProgress)});
	ShowTask(explanation, task.progress, task.allProgress);
	// The tick replaces the numbers on the full bar.
	const bool isDone = task.progress >= task.allProgress;
	done->SetActive(isDone);
	progress->node->SetActive(!isDone);
	for(Ref<Node> child : icons->Children())
		child->SetActive(child->name == task.taskType);
}

void FortuneQuestTaskRow::Fill(const List<Ref<FortuneQuestTaskRow>> &rows, const QuestStage *stage, bool isOpen)
{
	for(int i = 0; i < rows.Size(); ++i) {
		const bool hasTask = stage && i < int(stage->tasks.size());
		rows.At(i)->node->SetActive(hasTask && isOpen);
		if(hasTask)
			rows.At(i)->Show(stage->tasks[size_t(i)]);
	}
}

void FortuneQuestTaskList::OnStart()
{
	CallNowAndEvery(&FortuneQuestTaskList::SetTime, 1);
	UpdateItemViews();
	const QuestStage *stage = Quest::Inst().TaskListModel();
	if(!stage)
		return;

	if(stage->stage == QuestStage::DONE)
		QueueTurn();
	else if(stage->firstShow())
		CallIn(&FortuneQuestTaskList::QueueIntroduction, INTRODUCTION_DELAY);
}

void FortuneQuestTaskList::OnTurn(Args)
{
	const QuestStage *stage = Quest::Inst().TaskListModel();
	UpdateItemViews();
	if(stage && stage->IsForThisMachine() && stage->stage == QuestStage::DONE && !Popup::IsOpen("main"))
		QueueDoneNotice();
	SlotsActionMgr::Inst().refreshActionArray();
}

void FortuneQuestTaskList::MainUIButtonClick()
{
	if(SlotsModel::Inst().GetGameStatus() != READY || SlotsModel::Inst().IsSpecialGame())
		return;
	Quest::OpenMap();
}

void FortuneQuestTaskList::ArrowButtonClick()
{
	constexpr float TURN_SECONDS = 0.15f;
	listStage = !listStage;
	Tween::Rotate(arrowObj, {0, 0, listStage ? 0.f : 180.f}, TURN_SECONDS);
	for(Ref<FortuneQuestTaskRow> row : taskObj)
		row->tips->Hide();
	UpdateItemViews();
}

// The list disappears with the quest.
void FortuneQuestTaskList::SetTime()
{
	leftTimeLabel->text = Readable::FormatCountdown2(Quest::Inst().MainModel.LeftTime());
	if(!Quest::Inst().MainModel.leftTime)
		EventCenter::Trigger("EVT_FORTUNE_QUEST_SHOW");
}

void FortuneQuestTaskList::OnEventHideStartPop(Args)
{
	for(Ref<FortuneQuestTaskRow> row : taskObj) {
		if(row->node->IsActive())
			row->ShowOrHideTips();
	}
}

void FortuneQuestTaskList::QueueTurn() { Quest::QueueAfterSpin("evt_fortune_quest_turn"); }

void FortuneQuestTaskList::UpdateItemViews()
{
	FortuneQuestTaskRow::Fill(taskObj, Quest::Inst().TaskListModel(), listStage);
	UpdateHeight();
}

void FortuneQuestTaskList::UpdateHeight()
{
	const QuestStage *stage = Quest::Inst().TaskListModel();
	float rows = stage && listStage ? float(stage->tasks.size()) : 0;
	Tween::Size(listBg, {listBg->size.x, HEAD_HEIGHT + ROW_HEIGHT * rows}, FOLD_SECONDS);
}

// During the next spins the words suffice; the window comes when the player pauses.
void FortuneQuestTaskList::QueueDoneNotice() const
{
	NoticeQueue::AddText(NoticeQueue::RESULT, NoticeQueue::ALWAYS, Config::Str("string_quest_done"));
	NoticeQueue::Add(NoticePlace::WINDOW, NoticeQueue::ARRIVAL, NoticeQueue::ALWAYS, [](Ref<Node>) {
		const QuestStage *stage = Quest::Inst().TaskListModel();
		return stage && stage->stage == QuestStage::DONE ? Popup::Show("ui_fortune_quest", "fortune_quest_task_complete") : nullptr;
	});
}

// Players who spin at once need no introduction.
void FortuneQuestTaskList::QueueIntroduction()
{
	auto introduce = [list = Ref<FortuneQuestTaskList>(this)](Ref<Node>) -> Ref<Node> {
		const QuestStage *stage = Quest::Inst().TaskListModel();
		if(!list || list->hasSpun || !stage || !stage->IsAhead() || !stage->firstShow())
			return nullptr;

		stage->SetIntroduced();
		return Popup::Show("ui_fortune_quest", "fortune_quest_task_start");
	};
	NoticeQueue::Add(NoticePlace::WINDOW, NoticeQueue::OFFER, NoticeQueue::ALWAYS, introduce);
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
	ON_EVENT("EVT_SLOTS_GUIDE_TASK_LIST_UPDATE", OnListUpdate);
	ON_EVENT("EVT_SLOTS_GUIDE_TASK_HIDE_START", OnEventHideStartPop);
	ON_EVENT("evt_fortune_quest_turn", OnTurn);
	ON_EVENT("evt_start_spin", OnStartSpin);
}
}
