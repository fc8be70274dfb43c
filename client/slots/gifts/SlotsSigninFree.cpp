/*
 * Runs the window of the day's free throw. OnStart requests the info, whose arrival fills the
 * labels, moves the mark to today and then lets the player throw. OnShake requests the result,
 * which is shown line by line up to the total. When the window hides, wantsGolden decides what
 * follows.
 */
#include "SlotsSigninFree.h"

#include "SlotsSigninView.h"
#include "client/View.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/sound/SlotsAudio.h"

using namespace std;

namespace NS_SLOTS {
void SlotsSigninFree::OnStart()
{
	DiceWindow::OnStart();
	continuance_head->SetActive(false);
	vip_reward->SetActive(false);
	btnGolden->SetActive(SlotsSigninModel::pay_flag());
	SlotsMsgFactory::RequestSigninFreeInfo();
}

void SlotsSigninFree::OnEvtGetFreeInfo()
{
	constexpr float THROW_DELAY_SECONDS = 0.9f;
	const SigninFreeInfo &info = SlotsSigninModel::freeInfo();
	auto fill = [](const SharedList<Ref<Label>> &labels, const vector<Text> &texts) {
		// Labels without a text of their own are emptied, so the server may send fewer ratios than
		// there are labels.
		for(int i = 0; i < labels.Size(); ++i)
			labels.At(i)->text = i < ssize(texts) ? "+" + texts[i] : "";
	};

	fill(continuance_add_ratio, info.continuance_addition_ratio);
	fill(vip_add_ratio, info.vip_addition_ratio);
	FillPrizeList(info.leopard_reward);
	for(int i = 0; i < days.Size(); ++i)
		days.At(i)->Find("check")->SetActive(i < info.continuance_idx);

	// Info that comes after the throw must not move the mark again or bring the button back.
	if(HasResult())
		return;

	PlayHeadMoveEffect();
	// The mark waits 0.4 s and moves for 0.5 s, so the button follows after 0.9 s, when the mark
	// arrives.
	CallIn(&SlotsSigninFree::AllowThrow, THROW_DELAY_SECONDS);
}

void SlotsSigninFree::OnEvtGetFreeLotteryReward()
{
	const SigninReward &reward = SlotsSigninModel::freeReward();
	// A refusal may have scheduled the closing, which would cut off the result shown now.
	Cancel(&SlotsSigninFree::CloseWindow);
	const vector<Line> lines{
		{text_base_chip, reward.base_dice_chip},
		{text_continuance_chip, reward.continuance_chip},
		{text_vip_chip, reward.vip_chip},
		{text_total_chip, reward.total_chip},
	};
	ShowThrow(reward, lines);
}

void SlotsSigninFree::OnRefused()
{
	constexpr float REFUSAL_SECONDS = 1.6f;
	GiveUp();
	// With a result on screen the window stays, so that the player can still collect it.
	if(HasResult())
		return;
	btn_yaoshai->SetActive(false);
	CallIn(&SlotsSigninFree::CloseWindow, REFUSAL_SECONDS);
}

void SlotsSigninFree::OnBtnVipReward() { vip_reward->SetActive(!vip_reward->IsActive()); }

void SlotsSigninFree::OnBtnGolden()
{
	// Set before Collect, because OnHide reads it once the window closes.
	wantsGolden = true;
	Collect();
}

void SlotsSigninFree::OnHide()
{
	if(wantsGolden)
		SlotsSigninView::OpenDiceOrGifts();
	else
		SlotsSigninView::OfferGoldenDice();
}

void SlotsSigninFree::OnShake() { SlotsMsgFactory::DoLotteryBySigninFree(); }

void SlotsSigninFree::PlayHeadMoveEffect()
{
	constexpr float MOVE_DELAY_SECONDS = 0.4f;
	// Starts on the day before: with seven days and an index of 7, TodayIndex gives 6 and the mark
	// starts at 5. On the first day it starts on 0 itself.
	continuance_head->localPos = days.At(max(TodayIndex() - 1, 0))->localPos;
	CallIn(&SlotsSigninFree::MoveHead, MOVE_DELAY_SECONDS);
}

void SlotsSigninFree::MoveHead()
{
	constexpr float MOVE_SECONDS = 0.5f, PULSE_SECONDS = 0.2f;
	constexpr float PULSE_SCALE = 1.25f;
	continuance_head->SetActive(true);
	SlotsAudio::PlayEffect("signin_add_price");
	// The first day has no day before it to move from, so the mark pulses in place.
	if(int today = TodayIndex())
		RunAction(continuance_head, MoveTo(MOVE_SECONDS, days.At(today)->localPos)->Ease(EaseType::QuadOut));
	else
		RunAction(continuance_head, Sequence({ScaleTo(PULSE_SECONDS, PULSE_SCALE), ScaleTo(PULSE_SECONDS, 1)}));
}

REFLECT(SlotsSigninFree, SlotsSigninThrow)
{
	FIELDS(days, continuance_head, continuance_add_ratio, vip_add_ratio, text_base_chip, text_continuance_chip, text_vip_chip,
		text_total_chip, vip_reward, btnGolden);
	METHODS(OnBtnVipReward, OnBtnHideVipReward, OnBtnGolden);
	ON_EVENT("evt_signin_get_free_info", OnEvtGetFreeInfo);
	ON_EVENT("evt_signin_get_free_lottery_reward", OnEvtGetFreeLotteryReward);
}
}
