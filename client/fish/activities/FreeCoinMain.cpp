/*
 * Shows the sources of free coins and claims from them. Each source redraws itself from the state
 * in ActivityFreeCoin when "free_coin_info" arrives. A claim goes out through FreeCoinSource, and
 * what it won reaches FreeCoinMain with "free_coin_reward".
 */
#include "FreeCoinMain.h"

#include "ActivityFreeCoin.h"
#include "ActivitySender.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/rewards/GameReward.h"

namespace Rivu {
void FreeCoinMain::OnStart() { NetSender::FreeCoinInfo(); }

void FreeCoinMain::OnReward()
{
	const FreeCoinBonus &bonus = ActivityFreeCoin::bonus();
	// A bonus that has no window to open here is shown as a plain reward.
	if(!OpenFreeCoinBonus(bonus))
		GameReward::ShowReward(bonus.rewards, bonus.relic);
}

Routine FreeCoinSource::Claim()
{
	// If nothing was sent, the routine ends before it touches the other buttons.
	if(!request.Send([this] { NetSender::FreeCoinGet(Type()); }))
		co_return;
	SetOthersInteractable(false);
	// Waits for the request to end, not for a success, so the others come back after a refusal
	// too.
	co_await Until([this] { return !request.IsPending(); });
	SetOthersInteractable(true);
}

void FreeCoinSource::SetOthersInteractable(bool on)
{
	for(Ref<Button> other : others)
		other->interactable = on;
}

void FreeCoinMoney::Show()
{
	// Amount and countdown stay empty until the server has sent them.
	const int64_t coins = ActivityFreeCoin::state().coinGain;
	// The callback asks for the state again, and the answer leads back to Show.
	seconds->Start(ActivityFreeCoin::SecondsToCoins(), {this, &FreeCoinMoney::SendRequest});
	btnGo->SetActive(ActivityFreeCoin::AreCoinsDue());
	gainText->text = coins ? Numbers::Format(coins) : "";
}

FreeCoinBonus::Type FreeCoinMoney::Type() const { return FreeCoinBonus::COIN; }
void FreeCoinMoney::SendRequest() { NetSender::FreeCoinInfo(); }

void FreeCoinBonusSource::Show()
{
	// With 3 marks and 2 claims, two marks are lit, one is missing and the button stays hidden;
	// the third claim swaps the counter for the button.
	const bool isReady = ClaimCount() >= countersGo.Size();
	btnGo->SetActive(isReady);
	counterGo->SetActive(!isReady);
	ShowMissingMarks(counterGo, countersGo.Size() - ClaimCount());
	for(int i = 0; i < countersGo.Size(); ++i)
		countersGo.At(i)->SetActive(i < ClaimCount());
}

FreeCoinBonus::Type FreeCoinDice::Type() const { return FreeCoinBonus::DICE; }
int FreeCoinDice::ClaimCount() const { return ActivityFreeCoin::state().diceCounter; }

FreeCoinBonus::Type FreeCoinRoulette::Type() const { return FreeCoinBonus::WHEEL; }
int FreeCoinRoulette::ClaimCount() const { return ActivityFreeCoin::state().rouletteCounter; }

REFLECT(FreeCoinMain, Component) { ON_EVENT("free_coin_reward", OnReward); }

REFLECT(FreeCoinSource, Component)
{
	FIELDS(btnGo, counterGo, others);
	METHODS(OnClickGetReward);
	ON_EVENT("free_coin_info", Show);
}

REFLECT(FreeCoinMoney, FreeCoinSource) { FIELDS(seconds, gainText); }
REFLECT(FreeCoinBonusSource, FreeCoinSource) { FIELDS(countersGo); }
REFLECT(FreeCoinDice, FreeCoinBonusSource) {}
REFLECT(FreeCoinRoulette, FreeCoinBonusSource) {}
REFLECT(WarcraftFreeCoinRoulette, FreeCoinRoulette) {}
}
