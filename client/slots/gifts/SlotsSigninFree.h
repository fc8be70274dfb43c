#pragma once

#include "SlotsSigninThrow.h"

namespace NS_SLOTS {
// The free throw of the day. Days in a row and the VIP level raise its reward.
class SlotsSigninFree : public SlotsSigninThrow {
public:
	void OnStart() override;
	void OnEvtGetFreeInfo();
	void OnEvtGetFreeLotteryReward();
	// The throw of today is used: the window closes, so that the next one can open.
	void OnRefused() override;
	void OnBtnVipReward();
	void OnBtnHideVipReward() { vip_reward->SetActive(false); }
	// Claims the reward, and goes on to the golden dice.
	void OnBtnGolden();

	// One node for each day, with a `check`.
	SharedList<Ref<Node>> days;
	// The mark of today.
	Ref<Node> continuance_head;
	SharedList<Ref<Label>> continuance_add_ratio, vip_add_ratio;
	Ref<CountUpLabel> text_base_chip, text_continuance_chip, text_vip_chip, text_total_chip;
	Ref<Node> vip_reward, btnGolden;

protected:
	void OnHide() override;
	void OnShake() override;
	const SigninReward &Reward() const override { return SlotsSigninModel::freeReward(); }

private:
	int TodayIndex() const { return std::max(std::min(SlotsSigninModel::freeInfo().continuance_idx, days.Size() - 1), 0); }
	void PlayHeadMoveEffect();
	void MoveHead();
	void AllowThrow() { UpdateButton(); }

	// The player has pressed the button of the golden dice, which open when this window closes.
	bool wantsGolden = false;
};
}
