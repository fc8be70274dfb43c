/*
 * Shows the guide's current task beside the reels and claims its reward. NoviceGameView checks in
 * each frame whether the task is complete and nothing covers the screen, and then sends the
 * request. The payment arrives as NoviceTaskPaid: the card plays the reward and moves on to the
 * next task, while without a card the view opens a window instead. As long as the card is busy,
 * the view sends no further request.
 */
#include "NoviceGameTask.h"

#include "SlotFortuneQuestModel.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/rewards/GameReward.h"
#include "client/rewards/SlotsEffectGoldFly.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/sound/SlotsAudio.h"
#include "client/ui/notices/NoticeQueue.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	SlotsNoviceModel &Guide() { return SlotsNoviceModel::Inst(); }
}

void NoviceGameView::OnFrame()
{
	constexpr double RETRY_SECONDS = 20;
	const Ref<NoviceGameTask> card = node->FindFirst<NoviceGameTask>();
	// A busy card holds the request back until its bar has visibly filled, or until the last
	// reward has been shown.
	const bool isCovered = (card && card->IsBusy()) || NoticeQueue::IsWindowOpen() || NoticeQueue::IsShowRunning();
	// Requests the reward only when nothing would cover it.
	if(!Guide().JudgeComplete() || isCovered)
		return;
	const int task = Guide().cur_novice_task()->task_id;
	// This runs in each frame, so without the check a finished task would be requested again and
	// again until the reply comes. A task with another id doesn't wait for the timer.
	if(requestedTask == task && retry.IsRunning())
		return;
	requestedTask = task;
	retry.Restart(RETRY_SECONDS);
	SlotsMsgFactory::RequestNoviceTaskRewards();
}

void NoviceGameView::OnReward(const NoviceTaskPaid &paid)
{
	// Without a card beside the reels, a window shows the reward.
	if(!node->ChildCount())
		GameReward::ShowWhenIdle(Guide().paidRewards(), NoviceTask::KeyOf(paid.taskId));
}

// Brings the card in line with the model, so several events may call it repeatedly. It removes the
// card when the quest needs the place, loads one when the place is free and a task is left, and
// otherwise changes nothing.
void NoviceGameView::ShowOrHideCard()
{
	const bool isFree = !SlotFortuneQuestModel::Inst().IsBesideReels();
	if(node->ChildCount() && !isFree)
		Destroy(node->Child(0));
	else if(!node->ChildCount() && isFree && Guide().cur_novice_task())
		Asset::LoadPrefab(node, "slots_novice", "novice_game_task");
}

void NoviceGameTask::OnStart()
{
	frame->SetActive(false);
	frame_all_complete->SetActive(false);
	// Starts at the real progress, so that a newly loaded card doesn't fill its bar from zero.
	pre_process = TaskFraction();
	// Takes the ids as counting up from 1: with task 3 current, task 2 is the last finished one.
	complete_task_id = max(Guide().cur_novice_task() ? Guide().cur_novice_task()->task_id - 1 : 0, 0);
	ShowTask();
	if(Guide().show_hand())
		Introduce();
}

void NoviceGameTask::OnFrame()
{
	// The bar stays full as long as its reward is shown.
	if(IsPaying())
		return;
	const float fraction = TaskFraction();
	// Grows by the time step but never past the target: from 0.2 towards 0.5, a step of 0.1 gives
	// 0.3. The min() lands exactly on the target, which IsBusy() needs for its comparison. A
	// smaller target is taken over at once.
	pre_process = pre_process < fraction ? min(fraction, pre_process + Time::StepTime()) : fraction;
	sp_process->fillAmount = pre_process;
}

void NoviceGameTask::OnTaskProgress()
{
	// The level tasks take five levels each: the tip comes with two of them left, however the server counts.
	constexpr int LEVELS_LEFT = 2;
	constexpr float VALID_SECONDS = 20;
	EndIntroduction();
	ShowTask();
	const optional<NoviceTask> &task = Guide().cur_novice_task();
	// With a target of 5 the tip comes at a progress of 3, and not at 4.
	if(!task || task->task_target - task->task_process != LEVELS_LEFT)
		return;

	// Tasks that aren't listed here stay silent, even when they are two short of their target.
	static const map<int, const char *> TIPS{
		{3, "string_guide_tip_bet"},
		{4, "string_guide_tip_coins"},
		{5, "string_guide_tip_next"},
	};
	if(auto tip = TIPS.find(task->task_id); tip != TIPS.end())
		NoticeQueue::AddText(NoticeQueue::HINT, VALID_SECONDS, Config::Str(tip->second));
}

void NoviceGameTask::OnReward(const NoviceTaskPaid &paid)
{
	constexpr float REWARD_DELAY_SECONDS = 0.7f, REWARD_SECONDS = 3;
	GameReward::ShowAfter(node, Guide().paidRewards());
	complete_task_id = paid.taskId;
	text_reward_count->text = Numbers::Format(paid.coins);
	effect_complete->SetActive(true);
	SlotsAudio::PlayEffect("levelup");
	CallIn(&NoviceGameTask::PlayReward, REWARD_DELAY_SECONDS);
	// Scheduled here and not in PlayReward(), because IsPaying() looks for this pending call. For
	// the next 3.7 seconds it keeps the bar still and the next request back.
	CallIn(&NoviceGameTask::ShowNext, REWARD_DELAY_SECONDS + REWARD_SECONDS);
}

float NoviceGameTask::TaskFraction()
{
	const optional<NoviceTask> &task = Guide().cur_novice_task();
	// A target of 0 counts as no progress, which avoids a division by zero. 3 of 5 gives 0.6, and
	// 7 of 5 is held at 1.
	return task && task->task_target > 0 ? clamp(float(task->task_process) / float(task->task_target), 0.f, 1.f) : 0;
}

void NoviceGameTask::Introduce()
{
	constexpr float VALID_SECONDS = 30;
	task_anim->Play("introduce");
	if(Ref<Node> place = FindByTag("Guide"))
		guide_hand = Asset::LoadPrefab(place, "slots_novice", "novice_spin_guide");
	NoticeQueue::AddText(NoticeQueue::RESULT, VALID_SECONDS, Config::Str("string_guide_begin"));
}

void NoviceGameTask::EndIntroduction()
{
	// The hand marks a running introduction. Both a spin and new progress end it, and whichever
	// comes second finds no hand and leaves the animation alone.
	if(!guide_hand)
		return;
	Destroy(exchange(guide_hand, nullptr));
	task_anim->Play("begun");
}

void NoviceGameTask::ShowTask()
{
	const optional<NoviceTask> &task = Guide().cur_novice_task();
	if(!task)
		return;
	text_task_info->text = task->task_name();
	// Progress beyond the target is cut: 7 of 5 reads "5/5".
	text_process->text = to_string(min(task->task_process, task->task_target)) + "/" + to_string(task->task_target);
	for(int i = 0; i < stats_list.Size(); ++i)
		stats_list.At(i)->SetActive(i < complete_task_id);
	// The whole row stays hidden until a task is finished. It is reached through its first node,
	// so the list can't be empty.
	stats_list.At(0)->Parent()->SetActive(complete_task_id > 0);
	sp_process->fillAmount = pre_process;
}

void NoviceGameTask::PlayReward()
{
	constexpr float FLIGHT_SECONDS = 0.6f;
	effect_complete->SetActive(false);
	frame->SetActive(true);
	SlotsEffectGoldFly::ToWallet(frame, Guide().paidRewards(), FLIGHT_SECONDS);
}

void NoviceGameTask::ShowNext()
{
	constexpr float HIDE_SECONDS = 3;
	frame->SetActive(false);
	// Emptied before ShowTask(), which draws the bar from it, so that the next task fills from
	// zero.
	pre_process = 0;
	ShowTask();
	if(Guide().cur_novice_task())
		return;
	frame_all_complete->SetActive(true);
	task_anim->Play("novice_game_task_hide");
	// The delay leaves time for the animation.
	Destroy(node, HIDE_SECONDS);
}

// With no task left, TaskFraction() is 0. Counting that as paying keeps the bar from dropping
// while the card says goodbye.
bool NoviceGameTask::IsPaying() const { return IsPending(&NoviceGameTask::ShowNext) || !Guide().cur_novice_task(); }

REFLECT(NoviceGameView, Component)
{
	ON_EVENT("slot_new_user_task_update", ShowOrHideCard);
	ON_EVENT("EVT_FORTUNE_QUEST_SHOW", ShowOrHideCard);
	ON_EVENT("EVT_SLOTS_GUIDE_TASK_UPDATE", ShowOrHideCard);
	ON_EVENT("EVT_SLOTS_GUIDE_TASK_LIST_UPDATE", ShowOrHideCard);
	ON_EVENT("evt_fortune_quest_guide_end", ShowOrHideCard);
	HEARS(NoviceTaskPaid, OnReward);
}

REFLECT(NoviceGameTask, Component)
{
	FIELDS(sp_process, text_process, text_task_info, text_reward_count, stats_list, guide_hand, effect_complete, frame, frame_all_complete,
		task_anim);
	ON_EVENT("slot_new_user_task_update", OnTaskProgress);
	ON_EVENT("evt_start_spin", EndIntroduction);
	HEARS(NoviceTaskPaid, OnReward);
}
}
