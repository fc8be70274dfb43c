/*
 * Shows finished daily dash tasks in two windows, first a banner and then the reward with its
 * coins, its points and the next task. When the banner hides, it asks for the reward window, and
 * when that one hides, it raises "evt_daily_task_update_anim_end". If Popup::Show returns false,
 * the banner raises the event itself, so that those who wait for the end hear of it both ways.
 */
#include "SlotsDailyDashComplete.h"

#include "SlotsDailyDashInGame.h"
#include "client/View.h"
#include "client/rewards/GoldFly.h"
#include "client/sound/SlotsAudio.h"
#include "client/tables/Readable.h"
#include "client/ui/Popup.h"

namespace NS_SLOTS {
void SlotsDailyDashCompleteStart::OnStart() { SlotsAudio::PlayEffect("task_complete"); }

// The reward follows the banner, also when the player closes it early.
void SlotsDailyDashCompleteStart::OnHide()
{
	if(!Popup::Show("slots_daily_dash", "daily_dash_complete"))
		EventCenter::Trigger("evt_daily_task_update_anim_end");
}

void SlotsDailyDashComplete::OnStart()
{
	constexpr float MAX_SECONDS = 8;
	const ShownTasks shown = SlotsDailyDashInGame::shown().value_or(ShownTasks());
	const SlotsDailyDashChain &chain = SlotsDailyDashModel::Chain(shown.which);

	title->text = shown.DoneText();
	TMP_item1_count->text = Readable::MoneyFormat(CoinsOf(shown.tasks.rewards), 9);
	TMP_item2_count->text = Readable::MoneyFormat(shown.tasks.points, 9);
	Go_next->SetActive(!chain.isChainDone);
	TMP_next_task->text = Config::Str("string_daily_dash_next") + " " + chain.NextText();

	paid = shown.tasks.rewards;
	HoldFor(node, paid);
	SlotsAudio::PlayEffect("reward_banner");
	// The timer runs into the same Collect as the button, so the coins also fly and the window
	// also closes for a player who does nothing.
	CallIn(&SlotsDailyDashComplete::Collect, MAX_SECONDS);
}

void SlotsDailyDashComplete::OnHide() { EventCenter::Trigger("evt_daily_task_update_anim_end"); }

// The coins fly to the wallet while the reels already turn again.
void SlotsDailyDashComplete::Collect()
{
	constexpr float FLIGHT_SECONDS = 0.6f;
	SlotsEffectGoldFly::ToWallet(TMP_item1_count->node, paid, FLIGHT_SECONDS);
	CloseWindow();
}

REFLECT(SlotsDailyDashCompleteStart, WindowBase) { METHODS(OnShowEnd); }

REFLECT(SlotsDailyDashComplete, WindowBase)
{
	FIELDS(title, TMP_item1_count, TMP_item2_count, Go_next, TMP_next_task);
	METHODS(OnBtnContinue);
}
}
