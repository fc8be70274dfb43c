// The daily dice, and what their window has in common with that of the golden dice. SlotsSigninView opens both.
#pragma once

#include "SlotsSigninDice.h"
#include "SlotsSigninModel.h"
#include "client/luck/DiceWindow.h"

namespace NS_SLOTS {
// The common base of both dice windows: the rewards for three of a kind, and the sum of the coins.
class SlotsSigninThrow : public DiceWindow {
public:
	virtual void OnRefused(Args) { GiveUp(); }

	// The rewards for three of a kind, the highest first.
	List<Ref<Label>> leopard_reward_text;
	Ref<Label> text_dice_result;
	Ref<SlotsSigninDiceRetImg> diceRetImgScript;
	// The list of these rewards, which the sum replaces.
	Ref<Node> prizeList;
	Ref<Node> threeOfAKindSign;
	// Three of a kind has its sum in the middle of the screen, with coins around it.
	Ref<RollingNumber> threeOfAKindSum;
	Ref<Node> threeOfAKind, celebration;

protected:
	void FillPrizeList(const std::vector<int64_t> &rewards);
	void OnCountUp() override;
	void ShowThrow(const SigninReward &reward, const std::vector<Line> &lines);
	virtual const SigninReward &Reward() const = 0;
};

// The free throw of the day. Days in a row and the VIP level raise its reward.
class SlotsSigninFree : public SlotsSigninThrow {
public:
	void OnStart() override;
	void OnHide() override;
	void OnEvtGetFreeInfo(Args);
	void OnEvtGetFreeLotteryReward(Args);
	// The throw of today is used: the window closes, so that the next one can open.
	void OnRefused(Args) override;
	void OnBtnVipReward();
	void OnBtnHideVipReward() { vip_reward->SetActive(false); }
	// Collects the reward, and goes on to the golden dice.
	void OnBtnGolden();

	// One node for each day, with a `check`.
	List<Ref<Node>> days;
	// The mark of today.
	Ref<Node> continuance_head;
	List<Ref<Label>> continuance_add_ratio, vip_add_ratio;
	Ref<RollingNumber> text_base_chip, text_continuance_chip, text_vip_chip, text_total_chip;
	Ref<Node> vip_reward, btnGolden;

protected:
	void OnShake() override;
	const SigninReward &Reward() const override { return SlotsSigninModel::freeReward(); }

private:
	int TodayIndex() const { return std::clamp(SlotsSigninModel::freeInfo().continuance_idx, 0, days.Size() - 1); }
	void PlayHeadMoveEffect();
	void MoveHead();
	void AllowThrow() { UpdateButton(); }

	// The player has pressed the button of the golden dice, which open when this window closes.
	bool wantsGolden = false;
};
}
