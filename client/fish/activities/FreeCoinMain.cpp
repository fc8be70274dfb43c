#include "FreeCoinMain.h"

#include "ActivityFreeCoin.h"
#include "ActivitySender.h"
#include "client/View.h"
#include "client/core/AtStart.h"
#include "client/core/Listen.h"
#include "client/core/Numbers.h"
#include "client/luck/FreeCoinBonus.h"
#include "client/net/NetCenter.h"
#include "client/rewards/GameReward.h"
#include "client/rewards/Gifts.h"
#include "client/ui/docks/ActivityName.h"
#include "client/ui/questions/MessageBox.h"

namespace Rivu {
namespace {
	// "Collect all" takes the coins alone: the player plays the die and the wheel by hand.
	void ClaimCoins() { Gifts::ClaimAfter(ActivityId::FREE_COINS, &NetSender::FreeCoinInfo); }
}

AT_START { Gifts::Register(ActivityId::FREE_COINS, &ClaimCoins, &ActivityFreeCoin::AreCoinsDue); }

void FreeCoinMain::OnStart() { NetSender::FreeCoinInfo(); }

void FreeCoinMain::OnReward(Args)
{
	const FreeCoinBonus &bonus = ActivityFreeCoin::bonus();
	if(!OpenFreeCoinBonus(bonus))
		GameReward::ShowReward(bonus.rewards, bonus.relic);
	NetSender::FreeCoinInfo();
}

Routine FreeCoinSource::Take()
{
	if(!request.Send([this] { NetSender::FreeCoinGet(Type()); }))
		co_return;
	SetOthersInteractable(false);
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
	const bool isKnown = coins > 0;
	seconds->Start(isKnown ? ActivityFreeCoin::SecondsToCoins() : 0, {this, &FreeCoinMoney::SendRequest});
	btnGo->SetActive(ActivityFreeCoin::AreCoinsDue());
	gainText->text = isKnown ? Numbers::Format(coins) : "";
}

FreeCoinBonus::Type FreeCoinMoney::Type() const { return FreeCoinBonus::COIN; }
void FreeCoinMoney::SendRequest() { NetSender::FreeCoinInfo(); }

void FreeCoinBonusSource::Show()
{
	const bool isReady = CollectedCount() >= countersGo.Size();
	btnGo->SetActive(isReady);
	counterGo->SetActive(!isReady);
	ShowMissingMarks(counterGo, countersGo.Size() - CollectedCount());
	for(int i = 0; i < countersGo.Size(); ++i)
		countersGo.At(i)->SetActive(i < CollectedCount());
}

FreeCoinBonus::Type FreeCoinDice::Type() const { return FreeCoinBonus::DICE; }
int FreeCoinDice::CollectedCount() const { return ActivityFreeCoin::state().diceCounter; }

FreeCoinBonus::Type FreeCoinRoulette::Type() const { return FreeCoinBonus::WHEEL; }
int FreeCoinRoulette::CollectedCount() const { return ActivityFreeCoin::state().rouletteCounter; }

LISTEN("free_coin_info", Args)
{
	if(Gifts::TakeClaim(ActivityId::FREE_COINS) && ActivityFreeCoin::AreCoinsDue())
		NetSender::FreeCoinGet(FreeCoinBonus::COIN);
}

HANDLE("game_get_free_coin_rewards", const MsgFreeCoinReward &msg)
{
	constexpr int ALL_TAKEN = 6;
	if(msg.code == ALL_TAKEN)
		MessageBox::ShowText("string_mianfeijinbitishi");
	if(msg.code)
		return NetSender::FreeCoinInfo();
	ActivityFreeCoin::Apply(msg);
	EventCenter::Trigger("free_coin_reward");
}

REFLECT(FreeCoinMain, Component) { ON_EVENT("free_coin_reward", OnReward); }

REFLECT(FreeCoinSource, Component)
{
	FIELDS(btnGo, counterGo, others);
	METHODS(OnClickGetReward);
	ON_EVENT("free_coin_info", OnInfo);
}

REFLECT(FreeCoinMoney, FreeCoinSource) { FIELDS(seconds, gainText); }
REFLECT(FreeCoinBonusSource, FreeCoinSource) { FIELDS(countersGo); }
REFLECT(FreeCoinDice, FreeCoinBonusSource) {}
REFLECT(FreeCoinRoulette, FreeCoinBonusSource) {}
REFLECT(WarcraftFreeCoinRoulette, FreeCoinRoulette) {}
}
