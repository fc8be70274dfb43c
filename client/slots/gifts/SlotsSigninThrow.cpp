/*
 * Holds what the dice windows share: filling the prize list, starting the show of a result and
 * switching to the scene for three of a kind.
 */
#include "SlotsSigninThrow.h"

#include "client/View.h"
#include "client/core/Numbers.h"

using namespace std;

namespace NS_SLOTS {
void SlotsSigninThrow::FillPrizeList(const vector<int64_t> &rewards)
{
	for(int i = 0; i < leopard_reward_text.Size(); ++i) {
		// Reverses the order: with six rewards, the first label gets index 5 and a seventh gets
		// -1, so it stays empty. The cast to int is needed, as an unsigned size would wrap instead
		// of going below zero.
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
	if(!reward.is_leopard)
		return;
	go_result->SetActive(false);
	threeOfAKind->SetActive(true);
	celebration->SetActive(true);
	main_anim->Play("three");
}

void SlotsSigninThrow::ShowThrow(const SigninReward &reward, const vector<Line> &lines)
{
	// A second result for the same window is ignored.
	if(HasResult())
		return;
	relic = reward.relic;
	// Three of a kind replaces the caller's lines with a single one, the total.
	ShowResult(reward.dice_result, reward.rewards, reward.is_leopard ? vector<Line>{{threeOfAKindSum, reward.total_chip}} : lines);
	diceRetImgScript->SetDiceImgRet(cup->Faces());
}

REFLECT(SlotsSigninThrow, DiceWindow)
{
	FIELDS(leopard_reward_text, text_dice_result, diceRetImgScript, prizeList, threeOfAKindSign, threeOfAKindSum, threeOfAKind,
		celebration);
	ON_EVENT("evt_signin_refused", OnRefused);
}
}
