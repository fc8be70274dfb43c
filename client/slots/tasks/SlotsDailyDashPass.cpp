/*
 * Offers the pass for its price and closes once it is bought or the track on offer is gone. The
 * end time noted at the start stands for that track: both the tick and the purchase itself compare
 * it with the model.
 */
#include "SlotsDailyDashPass.h"

#include "SlotsDailyDashModel.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/platform/BI.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/store/CouponSale.h"

using namespace std;

namespace NS_SLOTS {
void SlotsDailyDashPass::OnStart()
{
	TMP_text_get->text = Config::Str("string_daily_dash_pass_get");
	TMP_text_fortune->text = Config::Str("string_daily_dash_fortune_privilege");
	TMP_text_pass->text = Config::Str("string_daily_dash_buy_pass_reward");
	TMP_price->text = Numbers::Format(SlotsDailyDashModel::pass().price);
	TMP_text_coin_count->text = Numbers::Format(SlotsDailyDashModel::pass().buyPassRewardCount);
	BI::Report(POP_SHOW_GIFT, {{"proj_product_id", ""}, {"price", SlotsDailyDashModel::pass().price}, {"pop_name", "DailyDashPass"}});
	endTime = SlotsDailyDashModel::track().endTime;
	CallEvery(&SlotsDailyDashPass::Tick, 1);
}

void SlotsDailyDashPass::OnBtnBuyPass()
{
	// Runs when the offer calls it, and the track may have ended or been replaced by then, so both
	// are checked again. It holds a copy of the end time and not the window, so it doesn't depend
	// on the window still being open.
	auto buy = [end = endTime] {
		if(SlotsDailyDashModel::SecondsLeft() && SlotsDailyDashModel::track().endTime == end)
			SlotsMsgFactory::DoSlotsDailyTaskSysBuyPass();
	};
	CouponSale::Offer({.order = buy, .name = "通行证", .price = SlotsDailyDashModel::pass().price, .subject = {.picture = "dash-pass"}},
		"string_spendcoupon");
}

// The pass is valid only for the track that the player sees.
void SlotsDailyDashPass::Tick()
{
	// A new track can arrive with time left, so the seconds alone don't tell that the old one is
	// gone.
	if(!SlotsDailyDashModel::SecondsLeft() || SlotsDailyDashModel::track().endTime != endTime)
		CloseWindow();
}

REFLECT(SlotsDailyDashPass, WindowBase)
{
	FIELDS(TMP_text_get, TMP_text_fortune, TMP_text_pass, TMP_text_coin_count, TMP_price);
	METHODS(OnBtnBuyPass);
	ON_EVENT("evt_daily_task_system_buy_pass", OnEvtBuyPass);
}
}
