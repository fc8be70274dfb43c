#pragma once

#include "SlotsSigninDice.h"
#include "SlotsSigninModel.h"
#include "client/luck/DiceWindow.h"

namespace NS_SLOTS {
// The common base of both dice windows: the rewards for three of a kind, and the sum of the coins.
class SlotsSigninThrow : public DiceWindow {
public:
	virtual void OnRefused() { GiveUp(); }

	// The rewards for three of a kind, the highest first.
	SharedList<Ref<Label>> leopard_reward_text;
	Ref<Label> text_dice_result;
	Ref<SlotsSigninDiceRetImg> diceRetImgScript;
	// The list of the rewards, which the sum replaces.
	Ref<Node> prizeList;
	Ref<Node> threeOfAKindSign;
	// Three of a kind has its sum in the middle of the screen, with coins around it.
	Ref<CountUpLabel> threeOfAKindSum;
	Ref<Node> threeOfAKind, celebration;

protected:
	void FillPrizeList(const std::vector<int64_t> &rewards);
	void OnCountUp() override;
	void ShowThrow(const SigninReward &reward, const std::vector<Line> &lines);
	virtual const SigninReward &Reward() const = 0;
};
}
