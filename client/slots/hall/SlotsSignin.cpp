#include "SlotsSignin.h"

#include "BI.h"
#include "CouponSale.h"
#include "GameRules.h"
#include "Me.h"
#include "Numbers.h"
#include "Orders.h"
#include "PopUpQueue.h"
#include "Popup.h"
#include "Random.h"
#include "SlotsAudio.h"
#include "SlotsExposureGiftsModel.h"
#include "SlotsMsgFactory.h"
#include "View.h"

using namespace std;

namespace NS_SLOTS {
using SignIn = SlotsSigninModel;

namespace {
	constexpr const char *UI_SIGN_IN = "slots_sign_in";
	constexpr int PRICE = GameRules::GOLDEN_DICE_PRICE;

	// The golden dice open unasked only if the player has the coupons, or has bought a throw: the server tells that.
	void OpenPaid(bool isWanted)
	{
		if(isWanted || !SignIn::pay_flag || Me::conch >= PRICE)
			EventCenter::Trigger("evt_signin_show_paid");
		else
			SlotsMsgFactory::RequestSigninPaidInfo();
	}
}

void SlotsDiceAnimCallBack::OnWealthGodAnimFinishCallBack() { EventCenter::Trigger("evt_signin_wealth_god_anim_finish"); }
void SlotsDiceAnimCallBack::OnDiceAnimCallBack() { EventCenter::Trigger("evt_signin_dice_anim_finish"); }

void SlotsSigninDiceRetImg::SetDiceImgRet(const vector<int32_t> &faces)
{
	diceRet = faces;
	diceRet.resize(size_t(diceImg.Size()), 1);
	standing = 0;
	node->SetActive(true);
	SlotsAudio::PlayEffect("signin_dice_roll");
	CallEvery(&SlotsSigninDiceRetImg::Roll, 0, delay);
}

void SlotsSigninDiceRetImg::Roll()
{
	for(int i = 0; i < diceImg.Size(); ++i)
		diceImg.At(i)->sprite = "die-" + to_string(i < standing ? diceRet[size_t(i)] : Random::Range(1, 7));
}

void SlotsSigninDiceRetImg::StopTwoRollEffectOfNormal(Args)
{
	if(diceRet.size() > 1 && diceRet[0] == diceRet[1])
		standing = 2;
}

void SlotsSigninDiceRetImg::StopImgRollEffectOfNormal(Args)
{
	Cancel(&SlotsSigninDiceRetImg::Roll);
	standing = diceImg.Size();
	Roll();
}

void SlotsSigninThrow::ShowLeopards(const vector<int64_t> &rewards)
{
	for(int i = 0; i < leopard_reward_text.Size(); ++i)
		leopard_reward_text.At(i)->text = size_t(i) < rewards.size() ? Numbers::Format(rewards[rewards.size() - 1 - size_t(i)]) : "";
}

void SlotsSigninThrow::ShowThrow(const SigninReward &reward, const vector<Line> &lines)
{
	if(HasResult())
		return;
	relic = reward.relic;
	ShowResult(reward.dice_result, reward.rewards, lines);
	diceRetImgScript->SetDiceImgRet(cup->Faces());
}

void SlotsSigninThrow::OnCountUp()
{
	const SigninReward &reward = Reward();
	text_dice_result->text = to_string(reward.dice_point);
	leopards->SetActive(false);
	isLeopard->SetActive(reward.is_leopard);
}

void SlotsSigninFree::OnStart()
{
	DiceWindow::OnStart();
	continuance_head->SetActive(false);
	vip_reward->SetActive(false);
	btnGolden->SetActive(SignIn::pay_flag);
	SlotsMsgFactory::RequestSigninFreeInfo();
}

void SlotsSigninFree::OnEvtGetFreeInfo(Args)
{
	const SigninFreeInfo &info = SignIn::freeInfo;
	auto fill = [](const List<Ref<Label>> &labels, const vector<Text> &texts) {
		for(int i = 0; i < labels.Size(); ++i)
			labels.At(i)->text = size_t(i) < texts.size() ? "+" + texts[size_t(i)] : "";
	};
	fill(continuance_add_ratio, info.continuance_addition_ratio);
	fill(vip_add_ratio, info.vip_addition_ratio);
	ShowLeopards(info.leopard_reward);
	for(int i = 0; i < days.Size(); ++i)
		days.At(i)->Find("check")->SetActive(i < info.continuance_idx);
	if(HasResult())
		return;
	PlayHeadMoveEffect();
	CallIn(&SlotsSigninFree::Begin, 0.9f);
}

void SlotsSigninFree::PlayHeadMoveEffect()
{
	int today = clamp(SignIn::freeInfo.continuance_idx, 0, days.Size() - 1);
	continuance_head->localPos = days.At(max(today - 1, 0))->localPos;
	CallIn(&SlotsSigninFree::MoveHead, 0.4f);
}

void SlotsSigninFree::MoveHead()
{
	int today = clamp(SignIn::freeInfo.continuance_idx, 0, days.Size() - 1);
	continuance_head->SetActive(true);
	SlotsAudio::PlayEffect("signin_add_price");
	if(today)
		RunAction(continuance_head, MoveTo(0.5f, days.At(today)->localPos)->Ease(EaseType::QuadOut));
	else
		RunAction(continuance_head, Sequence({ScaleTo(0.2f, 1.25f, 1.25f, 1), ScaleTo(0.2f, 1, 1, 1)}));
}

void SlotsSigninFree::SendRequest() { SlotsMsgFactory::DoLotteryBySigninFree(); }

void SlotsSigninFree::OnRefused(Args)
{
	constexpr float READ_SECONDS = 1.6f;
	GiveUp();
	if(HasResult())
		return;
	btn_yaoshai->SetActive(false);
	CallIn(&SlotsSigninFree::CloseWindow, READ_SECONDS);
}

void SlotsSigninFree::OnEvtGetFreeLotteryReward(Args)
{
	const SigninReward &won = SignIn::freeReward;
	Cancel(&SlotsSigninFree::CloseWindow);
	ShowThrow(won,
		{{text_base_chip, won.base_dice_chip}, {text_continuance_chip, won.continuance_chip}, {text_vip_chip, won.vip_chip},
			{text_total_chip, won.total_chip}});
}

void SlotsSigninFree::OnBtnVipReward() { vip_reward->SetActive(!vip_reward->IsActive()); }

void SlotsSigninFree::OnDestroy()
{
	SlotsSigninThrow::OnDestroy();
	OpenPaid(wantsGolden);
}

void SlotsSigninFree::OnBtnGolden()
{
	wantsGolden = true;
	OnBtnCollect();
}

void SlotsSigninPaid::OnStart()
{
	DiceWindow::OnStart();
	text_price->text = to_string(PRICE);
	ShowPage(false);
	SlotsMsgFactory::RequestSigninPaidInfo();
}

void SlotsSigninPaid::ShowPage(bool bought)
{
	isBought = bought;
	not_purchased->SetActive(!isBought);
	purchased->SetActive(isBought);
	if(isBought && !HasResult())
		UpdateButton();
}

void SlotsSigninPaid::OnEvtGetPaidInfo(Args)
{
	const SigninPaidInfo &info = SignIn::paidInfo;
	ShowLeopards(info.leopard_reward);
	text_unit->text = "x " + Numbers::Format(info.base_chip);
	if(!info.leopard_reward.empty())
		fnt_jackpot->Roll(info.leopard_reward.back(), 1.6f);
	ShowPage(info.charge_flag > 0);
	if(!isBought)
		BI::ReportBi(POP_SHOW_GIFT, {"price", PRICE, "proj_product_id", info.productId, "pop_name", "SlotsSigninPaid"});
}

void SlotsSigninPaid::OnBtnCharge()
{
	isWanted = true;
	CouponSale::Offer(SignIn::paidInfo.productId, "1", "string_signinpaidreward", PRICE, "string_xiaohaodianquanduihuanpaidreward");
}

void SlotsSigninPaid::OnEvtChargeSuccess(Args args)
{
	if(args.At(0).ToText() != SignIn::paidInfo.productId || HasResult())
		return;
	ShowPage(true);
}

void SlotsSigninPaid::SendRequest() { SlotsMsgFactory::DoLotteryBySigninPaid(); }

void SlotsSigninPaid::OnEvtGetPaidLotteryReward(Args)
{
	const SigninReward &won = SignIn::paidReward;
	ShowPage(true);
	purchased->SetActive(false);
	fnt_text_unit_chip->node->Parent()->SetActive(!won.is_leopard);
	if(won.is_leopard)
		ShowThrow(won, {{fnt_text_total_chip, won.total_chip}});
	else
		ShowThrow(won, {{fnt_text_unit_chip, SignIn::paidInfo.base_chip}, {fnt_text_total_chip, won.total_chip}});
}

void SlotsSigninPaid::OnDestroy()
{
	SlotsSigninThrow::OnDestroy();
	// The last offer does not open while a purchase is under way.
	if(isBought || Orders::IsPending(SignIn::paidInfo.productId))
		EventCenter::Trigger("evt_signin_remove_back", {false});
	else if(isWanted)
		EventCenter::Trigger("evt_signin_remove_paid");
}

void SlotsSigninBack::OnStart()
{
	const vector<int64_t> &rewards = SignIn::paidInfo.leopard_reward;
	fnt_max_reward->text = Numbers::Format(rewards.empty() ? 0 : rewards.back());
}

void SlotsSigninBack::Leave(bool isBack)
{
	CloseWindow();
	EventCenter::Trigger("evt_signin_remove_back", {isBack});
	if(isBack)
		EventCenter::Trigger("evt_signin_show_paid");
}

void SlotsSigninPaidParticle::OnStart()
{
	for(int i = 0; i < min(source_particle.Size(), dest_pos.Size()); ++i) {
		Ref<Node> spark = source_particle.At(i), row = dest_pos.At(i);
		float wait = delayTime * float(i);
		spark->SetActive(false);
		row->SetActive(false);
		spark->localPos = source->localPos;
		RunAction(spark,
			Sequence({DelayTime(wait), GAction::Show(), MoveTo(flyTime, spark->Parent()->ToLocal(row->WorldPos()))->Ease(EaseType::QuadIn),
				GAction::Hide()}));
		RunAction(row, Sequence({DelayTime(wait + flyTime), GAction::Show(), DelayTime(disappearTime), GAction::Hide()}));
	}
}

// The delay lets all models read the message first, which says what dice there are today.
void SlotsSigninView::OnGameData(Args)
{
	if(!exchange(hasBegun, true))
		CallIn(&SlotsSigninView::Begin, 0.1f);
}

void SlotsSigninView::Begin()
{
	if(SignIn::free_flag)
		PopUpQueue::Add(PopUpQueue::SIGN_IN, [] { Popup::Show(UI_SIGN_IN, "slots_sign_in_free"); });
	else
		OpenPaid(false);
}

void SlotsSigninView::ShowSigninPaid(Args)
{
	if(SignIn::pay_flag)
		PopUpQueue::Add(PopUpQueue::SIGN_IN, [] { Popup::Show(UI_SIGN_IN, "slots_sign_in_paid"); });
	else
		ShowGifts();
}

// The window was closed before the purchase was complete.
void SlotsSigninView::OnBought(Args)
{
	if(!Popup::IsOpen("slots_sign_in_paid"))
		PopUpQueue::Add(PopUpQueue::SIGN_IN, [] { Popup::Show(UI_SIGN_IN, "slots_sign_in_paid"); });
}

void SlotsSigninView::OnPaidInfo(Args args)
{
	if(SignIn::paidInfo.charge_flag > 0)
		OnBought(args);
}

void SlotsSigninView::RemoveSigninPaid(Args)
{
	PopUpQueue::Add(PopUpQueue::SIGN_IN, [] { Popup::Show(UI_SIGN_IN, "slots_sign_in_back"); });
}

void SlotsSigninView::ShowGifts()
{
	PopUpQueue::Add(PopUpQueue::OFFER, [] { SlotsExposureGiftsModel::CheckAndShowGift("login"); });
}

REFLECT(SlotsSigninDiceController, Die) {}
REFLECT(SlotsDiceAnimMgr, DiceCup) {}
REFLECT(SlotsDiceAnimCallBack, Component) { METHODS(OnWealthGodAnimFinishCallBack, OnDiceAnimCallBack); }

REFLECT(SlotsSigninDiceRetImg, Component)
{
	FIELDS(diceImg, delay);
	ON_EVENT("evt_signin_wealth_god_anim_finish", StopTwoRollEffectOfNormal);
	ON_EVENT("evt_signin_dice_anim_finish", StopImgRollEffectOfNormal);
}

REFLECT(SlotsSigninThrow, DiceWindow)
{
	FIELDS(leopard_reward_text, text_dice_result, diceRetImgScript, leopards, isLeopard);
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

REFLECT(SlotsSigninPaidParticle, Component) { FIELDS(source, source_particle, dest_pos, delayTime, flyTime, disappearTime); }

REFLECT(SlotsSigninView, Component)
{
	ON_EVENT("evt_get_hall_gamedata_sucess", OnGameData);
	ON_EVENT("evt_signin_show_paid", ShowSigninPaid);
	ON_EVENT("evt_on_productdelivery", OnBought);
	ON_EVENT("evt_signin_get_paid_info", OnPaidInfo);
	ON_EVENT("evt_signin_remove_paid", RemoveSigninPaid);
}
}
