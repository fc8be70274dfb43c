#include "FreeCoinMain.h"

#include "ActivityFreeCoin.h"
#include "ActivitySender.h"
#include "FreeCoinBonus.h"
#include "GameReward.h"
#include "Numbers.h"
#include "View.h"

namespace Rivu {
using Coin = ActivityFreeCoin;

void FreeCoinMain::OnStart() { NetSender::FreeCoinInfo(); }

void FreeCoinMain::OnReward(Args)
{
	if(!FreeCoinGain{
		   Coin::baseChip, Coin::vipReward, Coin::gain + Coin::artifactChip, Coin::factor, Coin::rewards, Coin::msgArtifactAddition}
			.Show(Coin::type))
		GameReward::ShowReward(Coin::rewards, Coin::msgArtifactAddition);
	NetSender::FreeCoinInfo();
}

void FreeCoinSource::OnClickGetReawrd()
{
	for(Ref<Button> other : others)
		other->interactable = false;
	CallIn(&FreeCoinSource::Release, 1);
	NetSender::FreeCoinGet(Type());
}

void FreeCoinSource::Release()
{
	for(Ref<Button> other : others)
		other->interactable = true;
}

int FreeCoinMoney::Type() const { return FreeCoinGain::COIN; }
void FreeCoinMoney::SendRequest() { NetSender::FreeCoinInfo(); }

// Amount and countdown stay empty until the server has sent them.
void FreeCoinMoney::Show()
{
	bool isRegistered = Coin::coinGain > 0;
	seconds->Start(isRegistered ? int(Coin::coinSeconds) : 0, {this, &FreeCoinMoney::SendRequest});
	btnGo->SetActive(Coin::coinSeconds <= 0);
	gainText->text = isRegistered ? Numbers::Format(Coin::coinGain) : "";
}

void FreeCoinBonusSource::Show()
{
	bool isReady = Done() >= countersGo.Size();
	btnGo->SetActive(isReady);
	counterGo->SetActive(!isReady);
	FreeCoinGain::ShowMissing(counterGo, countersGo.Size() - Done());
	for(int i = 0; i < countersGo.Size(); ++i)
		countersGo.At(i)->SetActive(i < Done());
}

int FreeCoinDice::Type() const { return FreeCoinGain::DICE; }
int FreeCoinDice::Done() const { return Coin::diceCounter; }
int FreeCoinRoulette::Type() const { return FreeCoinGain::WHEEL; }
int FreeCoinRoulette::Done() const { return Coin::rouletteCounter; }

REFLECT(FreeCoinMain, Component) { ON_EVENT("free_coin_reward", OnReward); }

REFLECT(FreeCoinSource, Component)
{
	FIELDS(btnGo, counterGo, others);
	METHODS(OnClickGetReawrd);
	ON_EVENT("free_coin_info", OnInfo);
}

REFLECT(FreeCoinMoney, FreeCoinSource) { FIELDS(seconds, gainText); }
REFLECT(FreeCoinBonusSource, FreeCoinSource) { FIELDS(countersGo); }
REFLECT(FreeCoinDice, FreeCoinBonusSource) {}
REFLECT(FreeCoinRoulette, FreeCoinBonusSource) {}
REFLECT(WarcraftFreeCoinRoulette, FreeCoinRoulette) {}
}
