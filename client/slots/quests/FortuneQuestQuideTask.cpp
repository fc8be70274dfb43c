/*
 * Drives one guide task after another: its text, its ring and its reward. Updates queue a turn
 * between spins, and in that turn OnSpinShown moves the ring and starts PayTask if the task is
 * full. PayTask requests and shows the reward, then brings in the next task. Every turn has to be
 * given back once through refreshActionArray, because the reels wait for it.
 */
#include "FortuneQuestQuideTask.h"

#include "QuestReport.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/net/PendingRequest.h"
#include "client/rewards/GameReward.h"
#include "client/rewards/SlotsEffectGoldFly.h"
#include "client/slots/framework/SlotsActionMgr.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/sound/SlotsAudio.h"
#include "client/tables/Items.h"
#include "client/ui/notices/NoticeQueue.h"

using namespace std;

namespace NS_SLOTS {
void FortuneQuestQuideTask::OnStart()
{
	if(const FQQuideTask *task = SlotFortuneQuestModel::Inst().CurrentTask()) {
		SetContent(*task);
		// Set places the ring at once, while later turns let it move with MoveTo.
		gauge->Set(task->Fraction());
	}
	ShowTips(Config::Str("string_quide_content_key_start1"), Config::Str("string_quide_content_key_start2"));
	// A task that was already full on arrival may get no further update, so a turn is queued here
	// to pay it.
	QueueTurn();
}

void FortuneQuestQuideTask::OnSpinShown()
{
	const FQQuideTask *task = SlotFortuneQuestModel::Inst().CurrentTask();
	// The task may have gone, or a reward may have appeared, since the turn was queued. The turn
	// is then given back unused.
	if(!task || SlotFortuneQuestModel::Inst().IsShowingReward())
		return SlotsActionMgr::Inst().refreshActionArray();

	SetContent(*task);
	gauge->MoveTo(task->Fraction());
	// PayTask gets a copy, because it outlives this call and the model's task may change while it
	// waits.
	if(task->IsReached())
		Run(&FortuneQuestQuideTask::PayTask, *task);
	else
		SlotsActionMgr::Inst().refreshActionArray();
}

void FortuneQuestQuideTask::OnPaid() { GameReward::ShowAfter(node, SlotFortuneQuestModel::Inst().guide().paidRewards); }

// During a reward no turn is needed, for PayTask shows the next task itself.
void FortuneQuestQuideTask::QueueTurn()
{
	if(!SlotFortuneQuestModel::Inst().IsShowingReward())
		SlotsActionMgr::Inst().AddBetweenSpins("evt_fortune_quest_guide", SlotsActionMgr::QUEST);
}

void FortuneQuestQuideTask::SetContent(const FQQuideTask &task)
{
	if(task.IsReached()) {
		content1->text = Config::Str("string_quide_content_key1_complete");
		content2->text = "";
		content3->text = "";
		return;
	}

	// Task 1 counts down, the others name their full goal: at 3 of 10, task 1 shows 7 and another
	// task shows 10. The choice of the first text depends on what is left in both cases, so 9 of
	// 10 takes "_content_0".
	const int64_t left = task.allProgress - task.progress;
	Text key = "string_quide_content_key" + to_string(task.taskId);
	content1->text = Config::Str(key + (left == 1 ? "_content_0" : "_content_n"));
	const int64_t count = task.taskId == 1 ? left : task.allProgress;
	content2->text = Numbers::Format(count);
	content3->text = Texts::Format(Config::Str(key + "_content3"), {count});
}

void FortuneQuestQuideTask::ShowTips(const Text &first, const Text &second)
{
	constexpr float VALID_SECONDS = 30;
	NoticeQueue::AddText(NoticeQueue::RESULT, VALID_SECONDS, first + "\n" + second);
}

void FortuneQuestQuideTask::ShowNextTask(const FQQuideTask &last)
{
	const FQQuideTask *next = SlotFortuneQuestModel::Inst().CurrentTask();
	// The same id means that the task has not been paid, so its full ring stays.
	if(!next || next->taskId == last.taskId)
		return;
	gauge->Set(0);
	SetContent(*next);
}

// The reels wait for the reward for MAX_WAIT_SECONDS at most, the ring until it has come. A refused or lost reward is requested again
// after the next spin.
Routine FortuneQuestQuideTask::PayTask(FQQuideTask task)
{
	constexpr float MAX_WAIT_SECONDS = 2;
	bool isLate = false;
	{
		// Lives to the end of this block, across both waits and the showing, and is gone before
		// ShowNextTask.
		const SlotFortuneQuestModel::RewardShow show;
		PendingRequest reward;
		reward.Send([&] { SlotsMsgFactory::SendNoviceTask(task.taskId); });
		co_await Until([&] { return !reward.IsPending(); }, MAX_WAIT_SECONDS);

		// An answer after 1 second keeps the reels waiting until the reward has been shown. One
		// after 5 seconds finds them released at 2, and only this coroutine has waited on.
		isLate = reward.IsPending();
		if(isLate) {
			SlotsActionMgr::Inst().refreshActionArray();
			co_await Until([&] { return !reward.IsPending(); });
		}

		// Empty after a refusal or a lost answer, and then nothing is shown.
		if(Rewards paidRewards = SlotFortuneQuestModel::Inst().TakePaidRewards(); paidRewards.Size())
			co_await ShowReward(task.taskId, paidRewards);
	}
	ShowNextTask(task);

	// A late reward has given its turn back already, and a second call could end a turn that
	// belongs to something else.
	if(!isLate)
		SlotsActionMgr::Inst().refreshActionArray();
	// Sent last, because this event hides the dock in which the reward was shown.
	if(!SlotFortuneQuestModel::Inst().CurrentTask())
		EventCenter::Trigger("evt_fortune_quest_guide_end");
}

Routine FortuneQuestQuideTask::ShowReward(int taskId, Rewards paidRewards)
{
	// The flight is shorter than the display, so the coins land while the text still names their
	// amount.
	constexpr float FLIGHT_SECONDS = 0.6f, SHOWN_SECONDS = 2;

	QuestReport::Send(QuestStep::GUIDE_TASK, taskId);
	coinLizi->SetActive(true);
	NoticeQueue::BlockWhileShown(coinLizi);
	SlotsAudio::PlayEffect("task_complete");
	tips1->text = Config::Str("string_quide_content_key_task_comlete" + to_string(taskId));
	tips2->text = Numbers::Format(CoinsOf(paidRewards)) + " " + Config::ItemName(CurrencyId::COINS);
	tipsGo->SetActive(true);
	SlotsEffectGoldFly::ToWallet(node, paidRewards, FLIGHT_SECONDS);

	co_await Seconds(SHOWN_SECONDS);
	coinLizi->SetActive(false);
	tipsGo->SetActive(false);
}

REFLECT(FortuneQuestQuideTask, Component)
{
	FIELDS(gauge, content1, content2, content3, coinLizi, tipsGo, tips1, tips2);
	ON_EVENT("EVT_SLOTS_GUIDE_TASK_UPDATE", QueueTurn);
	ON_EVENT("evt_fortune_quest_guide", OnSpinShown);
	ON_EVENT("evt_fortune_quest_task_paid", OnPaid);
}
}
