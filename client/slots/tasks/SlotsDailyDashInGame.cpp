/*
 * Shows the progress of both chains at a machine and plays the end of finished tasks. The start
 * event either moves the bars or leads to ShowFinishedTasks. That ends in EndShow, at once when a
 * notice is queued, or later through the end event of the windows. EndShow starts over while
 * finished tasks wait, then asks for new data and calls refreshActionArray. In between, `shown`
 * keeps messages from changing the bars.
 */
#include "SlotsDailyDashInGame.h"

#include "SlotsDailyDashComplete.h"
#include "SlotsTaskSender.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/rewards/GameReward.h"
#include "client/slots/framework/SlotsActionMgr.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/Popup.h"
#include "client/wallet/Wallet.h"

using namespace std;

namespace NS_SLOTS {
void SlotsDailyDashInGame::OnStart()
{
	text_daily_spin->text = Config::Str("string_dailydash_daily");
	text_super_spin->text = Config::Str("string_dailydash_super");
	SetProgressType();
	SlotsTaskSender::RequestDash();
	// A new day brings new tasks.
	CallEvery(&SlotsDailyDashInGame::Tick, 1);
}

// A disabled component does not hear the end of the animation.
void SlotsDailyDashInGame::OnDisable() { shown = nullopt; }

void SlotsDailyDashInGame::OnBtnDailyDash() { Popup::Show("slots_daily_dash", "daily_dash_main"); }

void SlotsDailyDashInGame::OnEvtGetTaskInfo()
{
	// The model may already hold the next task while the bar still has to show the end of the last
	// one. Setting the bars now would make them jump ahead of the animation.
	if(shown || SlotsDailyDashModel::IsRefreshProgress())
		return;
	SetProgressType();
	Img_daily_progress->Set(SlotsDailyDashModel::daily().TaskFraction());
	Img_super_progress->Set(SlotsDailyDashModel::super().TaskFraction());
}

void SlotsDailyDashInGame::OnEvtGetPassInfo()
{
	// The counts are kept as numbers, since the track itself holds only the newest points and
	// couldn't tell what was reached before.
	const Steps now{.freePassNum = SlotsDailyDashModel::track().ReachedFree(), .payPassNum = SlotsDailyDashModel::track().ReachedPaid()};
	// Steps count as new only after the first message.
	if(reachedSteps)
		QueueNewSteps(*reachedSteps, now);
	reachedSteps = now;
}

void SlotsDailyDashInGame::OnPaid(const Rewards &rewards) { GameReward::ShowAfter(node, rewards); }

void SlotsDailyDashInGame::OnAnimStart()
{
	// Finished tasks go first. That path doesn't reach the refresh below, but EndShow makes the
	// same call when the show is over.
	if(SlotsDailyDashModel::IsPlayCompleteAnim())
		return ShowFinishedTasks();
	for(DashTasks which : {DashTasks::DAILY, DashTasks::SUPER}) {
		if(SlotsDailyDashModel::TakeMovement(which))
			Gauge(which)->MoveTo(SlotsDailyDashModel::Chain(which).TaskFraction());
	}
	SlotsActionMgr::Inst().refreshActionArray();
}

void SlotsDailyDashInGame::EndShow()
{
	// Clears `shown` before anything else, so that the answer to the request below is not ignored.
	// The end event may also come when nothing is shown, for instance after OnDisable; then the
	// chain of the day is taken.
	const DashTasks which = exchange(shown, nullopt).value_or(DashTasks::DAILY);
	const SlotsDailyDashChain &chain = SlotsDailyDashModel::Chain(which);
	main_anim->Play("rest");
	if(!chain.IsDone()) {
		constexpr float VALID_SECONDS = 30;
		// The bar was moved to full for the finished task, and the next one starts from empty.
		Gauge(which)->Set(0);
		const Text title = Config::Str(which == DashTasks::DAILY ? "string_dailydash_daily_task" : "string_dailydash_super_task");
		NoticeQueue::AddText(NoticeQueue::RESULT, VALID_SECONDS, title + "\n" + chain.NextText());
	}

	SetProgressType();
	// One spin may have finished tasks in both chains. The second show ends here too, so the
	// request and the refresh follow only after the last one.
	if(SlotsDailyDashModel::IsPlayCompleteAnim())
		return ShowFinishedTasks();
	SlotsTaskSender::RequestDash();
	SlotsActionMgr::Inst().refreshActionArray();
}

void SlotsDailyDashInGame::SetProgressType()
{
	// The bar of the day is visible until its chain is done, then that of the super tasks. When
	// both are done, no bar is left and the icon changes.
	const bool isDailyDone = SlotsDailyDashModel::daily().IsDone();
	const bool areBothDone = isDailyDone && SlotsDailyDashModel::super().IsDone();
	Img_daily_progress->node->SetActive(!isDailyDone);
	Img_super_progress->node->SetActive(isDailyDone && !areBothDone);
	Img_icon_gift->SetActive(!areBothDone);
	Img_icon_complete->SetActive(areBothDone);
}

void SlotsDailyDashInGame::ShowFinishedTasks()
{
	// If one spin has finished both tasks, the one of the day comes first.
	const DashTasks which = SlotsDailyDashModel::daily().HasDoneTaskToShow() ? DashTasks::DAILY : DashTasks::SUPER;
	// The tasks are copied out of the model, because the notice and the windows need them later,
	// when the model may have moved on.
	const ShownTasks done{.which = which, .tasks = SlotsDailyDashModel::TakeFinished(which)};
	// Must be set before a window opens or EndShow runs, since EndShow learns from it which chain
	// was shown.
	shown = which;

	// Sets the bars by the chain that is shown, not by SetProgressType: after its last task a
	// chain counts as done, and its bar would be hidden before it could fill up.
	Img_daily_progress->node->SetActive(which == DashTasks::DAILY);
	Img_super_progress->node->SetActive(which == DashTasks::SUPER);
	Gauge(which)->MoveTo(1);
	main_anim->Play("dailytask_claim");

	// Only the last task opens a window, and not during automatic spins.
	if(SlotsModel::Inst().IsAutoSpin() || !SlotsDailyDashModel::Chain(which).IsDone()) {
		// A reference is enough here, but the notice below captures a copy, since it may open
		// after this method has returned.
		const Rewards &paid = done.tasks.rewards;
		const Text gain = Texts::Format(Config::Str("string_daily_dash_gain"), {Numbers::Format(CoinsOf(paid)), done.tasks.points});
		// Until it is shown the reward waits, see OnPaid: who leaves first reads of it in the next scene.
		NoticeQueue::AddText(NoticeQueue::REWARD, NoticeQueue::ALWAYS, done.DoneText() + "\n" + gain, nullptr, [paid](Ref<Node> box) {
			HandTo(box, paid);
			Wallet::ReleaseFrom(box);
		});
		EndShow();
	}
	else if(!SlotsDailyDashCompleteStart::Open(done))
		EndShow();
}

void SlotsDailyDashInGame::QueueNewSteps(const Steps &before, const Steps &now)
{
	constexpr float VALID_SECONDS = 30;
	vector<Text> icons;
	// Only the furthest new step is shown. From 2 to 4 reached steps, it is steps[3], and the
	// third gets no notice. This relies on steps that are listed by rising points, as the number
	// reached serves as a position.
	if(now.freePassNum > before.freePassNum)
		icons.push_back(SlotsDailyDashModel::track().freePassRewards.steps[now.freePassNum - 1].Icon());
	// Steps of the paid row are told only to owners of the pass.
	if(now.payPassNum > before.payPassNum && SlotsDailyDashModel::pass().isOwned)
		icons.push_back(SlotsDailyDashModel::track().paysPassRewards.steps[now.payPassNum - 1].Icon());
	if(icons.empty())
		return;

	auto showStep = [icons](Ref<Node> parent) {
		Ref<SlotsDailyDashStep> step = Asset::LoadPrefab<SlotsDailyDashStep>(parent, "slots_daily_dash", "step_reached");
		// Returns no node if the prefab can't be loaded.
		return step ? step->Show(icons) : nullptr;
	};
	NoticeQueue::Add(NoticePlace::TEXT, NoticeQueue::RESULT, VALID_SECONDS, showStep);
}

void SlotsDailyDashInGame::Tick() { SlotsTaskSender::RenewDash(); }

Ref<Node> SlotsDailyDashStep::Show(const vector<Text> &icons)
{
	const Ref<Image> rewards[]{rewardItemFree, rewardItemPaid};
	// Icons fill the images from the first on, and images without an icon are hidden. A single
	// icon takes the first image, whichever row it comes from.
	for(size_t i = 0; i < size(rewards); ++i) {
		rewards[i]->node->SetActive(i < icons.size());
		if(i < icons.size())
			rewards[i]->sprite = icons[i];
	}
	seconds = 5;
	return node;
}

REFLECT(SlotsDailyDashInGame, Component)
{
	FIELDS(Img_daily_progress, Img_super_progress, text_daily_spin, text_super_spin, Img_icon_gift, Img_icon_complete, main_anim);
	METHODS(OnBtnDailyDash);
	ON_EVENT("evt_daily_task_system_get_task_info", OnEvtGetTaskInfo);
	ON_EVENT("evt_daily_task_system_get_pass_info", OnEvtGetPassInfo);
	ON_EVENT("evt_daily_dash_task_paid", OnPaid);
	ON_EVENT("evt_daily_task_update_anim_start", OnAnimStart);
	ON_EVENT("evt_daily_task_update_anim_end", EndShow);
}

REFLECT(SlotsDailyDashStep, TimedNotice) { FIELDS(rewardItemFree, rewardItemPaid); }
}
