/*
 * Shows the end of finished tasks in two windows, first the banner and then the reward. The banner
 * carries the tasks and hands them on when it hides. The chain of windows ends with the event
 * "evt_daily_task_update_anim_end", for which the machine waits before it goes on.
 */
#include "SlotsDailyDashComplete.h"

#include "client/View.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/rewards/SlotsEffectGoldFly.h"
#include "client/sound/SlotsAudio.h"
#include "client/tables/Readable.h"
#include "client/ui/windows/Popup.h"

namespace NS_SLOTS {
// The result matters to the caller: if no banner opens, no window will send the end event, and the
// caller has to end the show itself.
bool SlotsDailyDashCompleteStart::Open(const ShownTasks &done)
{
	auto banner = Popup::Show<SlotsDailyDashCompleteStart>("slots_daily_dash", "daily_dash_complete_start");
	if(banner)
		banner->done = done;
	return bool(banner);
}

void SlotsDailyDashCompleteStart::OnStart() { SlotsAudio::PlayEffect("task_complete"); }

// The reward follows the banner, also when the player closes it early.
void SlotsDailyDashCompleteStart::OnHide()
{
	// If the reward window doesn't open, its OnHide can't send the end event, so it is sent here.
	// Otherwise the machine would keep ignoring new task data.
	if(Ref<SlotsDailyDashComplete> window = Popup::Show<SlotsDailyDashComplete>("slots_daily_dash", "daily_dash_complete"))
		window->ShowTasks(done);
	else
		EventCenter::Trigger("evt_daily_task_update_anim_end");
}

void SlotsDailyDashComplete::ShowTasks(const ShownTasks &done)
{
	constexpr float MAX_SECONDS = 8;
	constexpr int MAX_DIGITS = 9;
	const SlotsDailyDashChain &chain = SlotsDailyDashModel::Chain(done.which);

	title->text = done.DoneText();
	TMP_item1_count->text = Readable::MoneyFormat(CoinsOf(done.tasks.rewards), MAX_DIGITS);
	TMP_item2_count->text = Readable::MoneyFormat(done.tasks.points, MAX_DIGITS);
	// The part about the next task is hidden at the end of the chain, where there is none to
	// announce.
	Go_next->SetActive(!chain.IsDone());
	TMP_next_task->text = Config::Str("string_daily_dash_next") + " " + chain.NextText();

	paid = done.tasks.rewards;
	HandTo(node, paid);
	SlotsAudio::PlayEffect("reward_banner");
	// Without a tap the window collects by itself after this time, through the same method as the
	// button.
	CallIn(&SlotsDailyDashComplete::Collect, MAX_SECONDS);
}

void SlotsDailyDashComplete::OnHide() { EventCenter::Trigger("evt_daily_task_update_anim_end"); }

// The coins fly to the wallet while the reels already turn again.
void SlotsDailyDashComplete::Collect()
{
	constexpr float FLIGHT_SECONDS = 0.6f;
	// The flight starts at a label of this window, so it is begun before the window closes.
	SlotsEffectGoldFly::ToWallet(TMP_item1_count->node, paid, FLIGHT_SECONDS);
	CloseWindow();
}

REFLECT(SlotsDailyDashCompleteStart, WindowBase) {}

REFLECT(SlotsDailyDashComplete, WindowBase)
{
	FIELDS(title, TMP_item1_count, TMP_item2_count, Go_next, TMP_next_task);
	METHODS(OnBtnContinue);
}
}
