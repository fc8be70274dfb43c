#include "FreeCoinMain.h"

#include "ActivityFreeCoin.h"
#include "FreeCoinBonus.h"
#include "GameReward.h"
#include "NetSender.h"
#include "Numbers.h"
#include "View.h"

namespace Rivu {
using Coin = ActivityFreeCoin;

void FreeCoinMain::OnStart()
{

	OnInfo({});
	Ask();
}

void FreeCoinMain::Ask() { NetSender::FreeCoinInfo(); }

void FreeCoinMain::OnInfo(Args)
{
	money->Start(Coin::coinSeconds, {this, &FreeCoinMain::Ask});
	btnMoney->SetActive(Coin::coinSeconds <= 0);
	gain->text = Numbers::Grouped(Coin::coinGain);
	btnDice->SetActive(Coin::diceCounter >= diceMarks.Size());
	btnWheel->SetActive(Coin::rouletteCounter >= wheelMarks.Size());
	for(int i = 0; i < diceMarks.Size(); ++i)
		diceMarks.At(i)->SetActive(i < Coin::diceCounter);
	for(int i = 0; i < wheelMarks.Size(); ++i)
		wheelMarks.At(i)->SetActive(i < Coin::rouletteCounter);
}

void FreeCoinMain::OnClickGetReward(int type)
{
	if(std::exchange(isAsking, true))
		return;
	CallIn(&FreeCoinMain::Release, 1);
	NetSender::FreeCoinGet(type);
}

void FreeCoinMain::OnReward(Args)
{
	if(!FreeCoinGain{Coin::baseChip, Coin::vipReward, Coin::gain + Coin::artifactChip, Coin::factor, Coin::rewards}.Show(Coin::type))
		GameReward::ShowReward(Coin::rewards, Coin::msgArtifactAddition);
	Ask();
}

REFLECT(FreeCoinMain, Component)
{
	FIELDS(money, gain, btnMoney, btnDice, btnWheel, diceMarks, wheelMarks);
	METHODS(OnClickGetReward);
	HEARS("free_coin_info", OnInfo);
	HEARS("free_coin_reward", OnReward);
}
}
