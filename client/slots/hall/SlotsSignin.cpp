/*
 * Runs the sign-in dice: a free throw, a golden throw that has to be bought, and a last offer. The
 * free and the paid window request their info on start, fill in the prizes when it arrives, and
 * send a lottery request when the player shakes. The reply brings the dice and the sums, which
 * ShowThrow passes on to the dice window. HasResult guards the handlers, so that late or repeated
 * replies do not disturb a result on show.
 */
#include "SlotsSignin.h"

#include "SlotsSigninView.h"
#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/core/Numbers.h"
#include "client/platform/BI.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/sound/SlotsAudio.h"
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

void SlotsSigninThrow::FillPrizeList(const vector<int64_t> &rewards)
{
	for(int i = 0; i < leopard_reward_text.Size(); ++i) {
		// Fills the labels from the end of the list: rewards of 10, 20 and 30 in four labels read
		// 30, 20, 10 and blank. The size is cast first, as an unsigned subtraction would wrap
		// around instead of going below zero.
		const int reward = int(rewards.size()) - 1 - i;
		leopard_reward_text.At(i)->text = reward >= 0 ? Numbers::Format(rewards[reward]) : "";
	}
}

void SlotsSigninThrow::OnCountUp()
{
	const SigninReward &reward = Reward();
	text_dice_result->text = to_string(reward.dice_point());
	prizeList->SetActive(false);
	threeOfAKindSign->SetActive(reward.is_leopard);
	// Other throws keep the plain result; three of a kind swaps it for the celebration.
	if(!reward.is_leopard)
		return;
	go_result->SetActive(false);
	threeOfAKind->SetActive(true);
	celebration->SetActive(true);
	main_anim->Play("three");
}

void SlotsSigninThrow::ShowThrow(const SigninReward &reward, const vector<Line> &lines)
{
	// A second reply must not restart the throw.
	if(HasResult())
		return;
	relic = reward.relic;
	// Three of a kind shows its total as a single line, in place of the breakdown.
	ShowResult(reward.dice_result, reward.rewards, reward.is_leopard ? vector<Line>{{threeOfAKindSum, reward.total_chip}} : lines);
	diceRetImgScript->SetDiceImgRet(cup->Faces());
}

void SlotsSigninFree::OnStart()
{
	DiceWindow::OnStart();
	continuance_head->SetActive(false);
	vip_reward->SetActive(false);
	btnGolden->SetActive(SlotsSigninModel::pay_flag);
	SlotsMsgFactory::RequestSigninFreeInfo();
}

void SlotsSigninFree::OnHide()
{
	// The golden button leads straight on to the dice; closing in another way leads to the offer
	// first.
	if(wantsGolden)
		SlotsSigninView::OpenDiceOrGifts();
	else
		SlotsSigninView::OfferGoldenDice();
}

void SlotsSigninFree::OnEvtGetFreeInfo(Args)
{
	constexpr float THROW_DELAY_SECONDS = 0.9f;
	const SigninFreeInfo &info = SlotsSigninModel::freeInfo();
	auto fill = [](const List<Ref<Label>> &labels, const vector<Text> &texts) {
		// Labels beyond the last text are cleared, so nothing of an earlier reply remains.
		for(int i = 0; i < labels.Size(); ++i)
			labels.At(i)->text = i < ssize(texts) ? "+" + texts[i] : "";
	};

	fill(continuance_add_ratio, info.continuance_addition_ratio);
	fill(vip_add_ratio, info.vip_addition_ratio);
	FillPrizeList(info.leopard_reward);
	// With a continuance_idx of 3, the days 0, 1 and 2 are checked.
	for(int i = 0; i < days.Size(); ++i)
		days.At(i)->Find("check")->SetActive(i < info.continuance_idx);

	// Info that arrives after the throw still updates the lists, but must not allow another throw.
	if(HasResult())
		return;

	PlayHeadMoveEffect();
	// Matches the head's way to today: 0.4 seconds of waiting and 0.5 of moving make 0.9. A change
	// to either should be made here too.
	CallIn(&SlotsSigninFree::AllowThrow, THROW_DELAY_SECONDS);
}

void SlotsSigninFree::OnEvtGetFreeLotteryReward(Args)
{
	const SigninReward &reward = SlotsSigninModel::freeReward();
	// A reward that comes after a refusal stops the closing which OnRefused has scheduled.
	Cancel(&SlotsSigninFree::CloseWindow);
	const vector<Line> lines{
		{text_base_chip, reward.base_dice_chip},
		{text_continuance_chip, reward.continuance_chip},
		{text_vip_chip, reward.vip_chip},
		{text_total_chip, reward.total_chip},
	};
	ShowThrow(reward, lines);
}

void SlotsSigninFree::OnRefused(Args)
{
	constexpr float REFUSAL_SECONDS = 1.6f;
	GiveUp();
	// With a result on show the window stays, so the player can still collect.
	if(HasResult())
		return;
	btn_yaoshai->SetActive(false);
	CallIn(&SlotsSigninFree::CloseWindow, REFUSAL_SECONDS);
}

void SlotsSigninFree::OnBtnVipReward() { vip_reward->SetActive(!vip_reward->IsActive()); }

void SlotsSigninFree::OnBtnGolden()
{
	// Set before Collect, because OnHide reads it when the window goes.
	wantsGolden = true;
	Collect();
}

void SlotsSigninFree::OnShake() { SlotsMsgFactory::DoLotteryBySigninFree(); }

void SlotsSigninFree::PlayHeadMoveEffect()
{
	constexpr float MOVE_DELAY_SECONDS = 0.4f;
	// The head starts at the day before: for index 3 at day 2. Index 0 has no day before it, so
	// the head starts at its own place.
	continuance_head->localPos = days.At(max(TodayIndex() - 1, 0))->localPos;
	CallIn(&SlotsSigninFree::MoveHead, MOVE_DELAY_SECONDS);
}

void SlotsSigninFree::MoveHead()
{
	constexpr float MOVE_SECONDS = 0.5f, PULSE_SECONDS = 0.2f;
	constexpr float PULSE_SCALE = 1.25f;
	continuance_head->SetActive(true);
	SlotsAudio::PlayEffect("signin_add_price");
	// On the first day there is no way to go, so the head swells to 1.25 and back instead.
	if(int today = TodayIndex())
		RunAction(continuance_head, MoveTo(MOVE_SECONDS, days.At(today)->localPos)->Ease(EaseType::QuadOut));
	else
		RunAction(continuance_head, Sequence({ScaleTo(PULSE_SECONDS, PULSE_SCALE), ScaleTo(PULSE_SECONDS, 1)}));
}

void SlotsSigninPaid::OnStart()
{
	DiceWindow::OnStart();
	text_price->text = to_string(PRICE);
	// The offer shows until the reply tells whether a throw is already paid for.
	ShowPage(OFFER);
	SlotsMsgFactory::RequestSigninPaidInfo();
}

void SlotsSigninPaid::OnHide()
{
	// The last offer does not open while a purchase is under way.
	if(shownPage == THROW || Orders::AwaitsAnswer(SlotsSigninModel::paidInfo().productId))
		EndLastOffer(NOTHING_FOLLOWS);
	else if(hasPressedBuy)
		EventCenter::Trigger("evt_signin_remove_paid");
}

void SlotsSigninPaid::OnEvtGetPaidInfo(Args)
{
	constexpr float COUNT_SECONDS = 1.6f;
	const SigninPaidInfo &info = SlotsSigninModel::paidInfo();
	FillPrizeList(info.leopard_reward);
	text_unit->text = "x " + Numbers::Format(info.base_chip);
	// Calling back on an empty list is undefined. The last entry is the one that SlotsSigninBack
	// shows as the highest reward.
	if(!info.leopard_reward.empty())
		fnt_jackpot->Roll(info.leopard_reward.back(), COUNT_SECONDS);
	ShowPage(info.HasThrow() ? THROW : OFFER);
	// Only an offer that is really on show is reported, not a throw that is waiting.
	if(shownPage == OFFER)
		BI::Report(POP_SHOW_GIFT, {{"price", PRICE}, {"proj_product_id", info.productId}, {"pop_name", "SlotsSigninPaid"}});
}

void SlotsSigninPaid::OnEvtChargeSuccess(Args args)
{
	// Deliveries of other products trigger this event as well, so the id has to match.
	if(args.At(0).ToText() != SlotsSigninModel::paidInfo().productId || HasResult())
		return;
	ShowPage(THROW);
}

void SlotsSigninPaid::OnEvtGetPaidLotteryReward(Args)
{
	const SigninReward &reward = SlotsSigninModel::paidReward();
	// Also turns purchased on, so the line that hides it has to come afterwards.
	ShowPage(THROW);
	purchased->SetActive(false);
	ShowThrow(reward, {{fnt_text_unit_chip, SlotsSigninModel::paidInfo().base_chip}, {fnt_text_total_chip, reward.total_chip}});
}

void SlotsSigninPaid::OnRefused(Args)
{
	GiveUp();
	// Asks again what the server knows, so that the page returns to the offer or to an unused
	// throw.
	SlotsMsgFactory::RequestSigninPaidInfo();
}

void SlotsSigninPaid::OnBtnCharge()
{
	hasPressedBuy = true;
	CouponSale::Offer({.order = SlotsSigninModel::paidInfo().productId,
						  .count = "1",
						  .name = "string_signinpaidreward",
						  .price = PRICE,
						  .subject = {.picture = "gold-dice"}},
		"string_xiaohaodianquanduihuanpaidreward");
}

void SlotsSigninPaid::OnShake() { SlotsMsgFactory::DoLotteryBySigninPaid(); }

void SlotsSigninPaid::ShowPage(Page page)
{
	shownPage = page;
	not_purchased->SetActive(page == OFFER);
	purchased->SetActive(page == THROW);
	// Once a result shows, the button is left as it is.
	if(page == THROW && !HasResult())
		UpdateButton();
}

void SlotsSigninBack::OnStart()
{
	const vector<int64_t> &rewards = SlotsSigninModel::paidInfo().leopard_reward;
	// Shows 0 if the paid info holds no rewards.
	fnt_max_reward->text = Numbers::Format(rewards.empty() ? 0 : rewards.back());
}

void SlotsSigninBack::OnBtnStart()
{
	CloseWindow();
	// Scripts hear that the dice follow before the dice open.
	EndLastOffer(DICE_FOLLOW);
	SlotsSigninView::OpenDiceOrGifts();
}

void SlotsSigninBack::OnBtnClose()
{
	CloseWindow();
	EndLastOffer(NOTHING_FOLLOWS);
}

REFLECT(SlotsSigninThrow, DiceWindow)
{
	FIELDS(leopard_reward_text, text_dice_result, diceRetImgScript, prizeList, threeOfAKindSign, threeOfAKindSum, threeOfAKind,
		celebration);
	ON_EVENT("evt_signin_refused", OnRefused);
}

REFLECT(SlotsSigninFree, SlotsSigninThrow)
{
	FIELDS(days, continuance_head, continuance_add_ratio, vip_add_ratio, text_base_chip, text_continuance_chip, text_vip_chip,
		text_total_chip, vip_reward, btnGolden);
	METHODS(OnBtnVipReward, OnBtnHideVipReward, OnBtnGolden);
	ON_EVENT("evt_signin_get_free_info", OnEvtGetFreeInfo);
	ON_EVENT("evt_signin_get_free_lottery_reward", OnEvtGetFreeLotteryReward);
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
