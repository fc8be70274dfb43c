/*
 * Runs the window of the paid throw and the last offer that can follow it. The window starts on
 * the offer page and requests the current info; that answer, a delivered purchase or a throw's
 * result then picks the page. What happens at closing depends on the page, on a pending order and
 * on whether the buy button was pressed.
 */
#include "SlotsSigninPaid.h"

#include "SlotsSigninView.h"
#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/core/Numbers.h"
#include "client/platform/BI.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/store/CouponSale.h"
#include "client/store/Orders.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr int PRICE = GameRules::GOLDEN_DICE_PRICE;

	enum AfterOffer { NOTHING_FOLLOWS, DICE_FOLLOW };

	// The last offer has closed, or is not needed. Tells scripts whether the golden dice open next.
	void EndLastOffer(AfterOffer next) { EventCenter::Trigger("evt_signin_remove_back", {next == DICE_FOLLOW}); }
}

void SlotsSigninPaid::OnStart()
{
	DiceWindow::OnStart();
	text_price->text = to_string(PRICE);
	// A first page until the requested info arrives; OnEvtGetPaidInfo then fills in the prizes and
	// switches to the throw if one is already bought.
	ShowPage(OFFER);
	SlotsMsgFactory::RequestSigninPaidInfo();
}

void SlotsSigninPaid::OnEvtGetPaidInfo()
{
	constexpr float COUNT_SECONDS = 1.6f;
	const SigninPaidInfo &info = SlotsSigninModel::paidInfo();
	FillPrizeList(info.leopard_reward);
	text_unit->text = "x " + Numbers::Format(info.base_chip);
	// The last entry serves as the jackpot, and back() must not be called on an empty list.
	if(!info.leopard_reward.empty())
		fnt_jackpot->Roll(info.leopard_reward.back(), COUNT_SECONDS);
	ShowPage(info.HasThrow() ? THROW : OFFER);
	// Reads the page that ShowPage has just set, so only a shown offer is reported, not a throw
	// that is already paid.
	if(shownPage == OFFER)
		BI::Report(POP_SHOW_GIFT, {{"price", PRICE}, {"proj_product_id", info.productId}, {"pop_name", "SlotsSigninPaid"}});
}

void SlotsSigninPaid::OnEvtChargeSuccess(const Text &productId)
{
	// The event also tells of other products, hence the comparison. After a result, a late
	// delivery must not bring the throw page back.
	if(productId == SlotsSigninModel::paidInfo().productId && !HasResult())
		ShowPage(THROW);
}

void SlotsSigninPaid::OnEvtGetPaidLotteryReward()
{
	const SigninReward &reward = SlotsSigninModel::paidReward();
	ShowPage(THROW);
	// ShowPage(THROW) has just switched this node on, so hiding it has to come second.
	purchased->SetActive(false);
	ShowThrow(reward, {{fnt_text_unit_chip, SlotsSigninModel::paidInfo().base_chip}, {fnt_text_total_chip, reward.total_chip}});
}

void SlotsSigninPaid::OnRefused()
{
	// The page changes only with the answer to the new request: a charge_flag of 0 leads back to
	// the offer.
	GiveUp();
	SlotsMsgFactory::RequestSigninPaidInfo();
}

void SlotsSigninPaid::OnBtnCharge()
{
	// Not reset while the window exists; OnHide needs it to tell a buyer who turned back from a
	// player who only looked.
	hasPressedBuy = true;
	CouponSale::Offer({.order = SlotsSigninModel::paidInfo().productId,
						  .count = "1",
						  .name = "string_signinpaidreward",
						  .price = PRICE,
						  .subject = {.picture = "gold-dice"}},
		"string_xiaohaodianquanduihuanpaidreward");
}

// On the throw page, or with an order pending, scripts learn that nothing follows. Otherwise a
// press on the buy button leads to the last offer, and without such a press neither event is
// raised.
void SlotsSigninPaid::OnHide()
{
	// The last offer does not open while a purchase is under way.
	if(shownPage == THROW || Orders::AwaitsAnswer(SlotsSigninModel::paidInfo().productId))
		EndLastOffer(NOTHING_FOLLOWS);
	else if(hasPressedBuy)
		EventCenter::Trigger("evt_signin_remove_paid");
}

void SlotsSigninPaid::OnShake() { SlotsMsgFactory::DoLotteryBySigninPaid(); }

void SlotsSigninPaid::ShowPage(Page page)
{
	shownPage = page;
	not_purchased->SetActive(page == OFFER);
	purchased->SetActive(page == THROW);
	if(page == THROW && !HasResult())
		UpdateButton();
}

void SlotsSigninBack::OnStart()
{
	const vector<int64_t> &rewards = SlotsSigninModel::paidInfo().leopard_reward;
	fnt_max_reward->text = Numbers::Format(rewards.empty() ? 0 : rewards.back());
}

void SlotsSigninBack::OnBtnStart()
{
	CloseWindow();
	EndLastOffer(DICE_FOLLOW);
	// Goes through the event that SlotsSigninView handles, which queues the golden dice only while
	// pay_flag is set, and the gifts otherwise.
	SlotsSigninView::OpenDiceOrGifts();
}

void SlotsSigninBack::OnBtnClose()
{
	CloseWindow();
	EndLastOffer(NOTHING_FOLLOWS);
}

REFLECT(SlotsSigninPaid, SlotsSigninThrow)
{
	FIELDS(fnt_jackpot, text_unit, text_price, not_purchased, purchased, fnt_text_unit_chip, fnt_text_total_chip);
	METHODS(OnBtnCharge);
	ON_EVENT("evt_signin_get_paid_info", OnEvtGetPaidInfo);
	ON_EVENT("evt_signin_get_paid_lottery_reward", OnEvtGetPaidLotteryReward);
	ON_EVENT("evt_on_productdelivery", OnEvtChargeSuccess);
}

REFLECT(SlotsSigninBack, WindowBase)
{
	FIELDS(fnt_max_reward);
	METHODS(OnBtnStart, OnBtnClose);
}
}
