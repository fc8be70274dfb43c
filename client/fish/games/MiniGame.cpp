#include "MiniGame.h"

#include "GameEffect.h"
#include "GameReward.h"
#include "HandlerPlayerProperty.h"
#include "ItemId.h"
#include "View.h"

namespace Rivu {
void MiniGame::OnCreate()
{
	WindowBase::OnCreate();
	DelBackKey();
	btnClose->SetActive(false);
}

void MiniGame::OnRequestSent()
{
	constexpr float PATIENCE = 15;
	if(!IsPending(&MiniGame::OfferWayOut))
		CallIn(&MiniGame::OfferWayOut, PATIENCE);
}

void MiniGame::OnAnswer()
{
	Cancel(&MiniGame::OfferWayOut);
	btnClose->SetActive(false);
}

void MiniGame::HoldCoins(int64_t coins)
{
	if(coins > 0)
		HandlerPlayerProperty::HoldFor(node, coins, Money::COINS);
}

void MiniGame::NotePendingWin(int64_t coins)
{
	promised = PaidRewards({{"user:chip", coins}});
	GameReward::ShowAfter(node, promised);
}

// Releases the coins when the big win has counted up.
void MiniGame::ShowTotalWin(int64_t total)
{
	constexpr float COUNT = 2;
	for(int i = 0; i < node->ChildCount(); ++i)
		node->Child(i)->SetActive(false);
	if(total > 0 && GameEffect::inst)
		GameEffect::inst->BigWin(total, 0);
	CallIn(&MiniGame::End, total > 0 ? COUNT : 0);
}

void MiniGame::End()
{
	if(promised)
		HoldFor(node, promised);
	HandlerPlayerProperty::Release(node);
	EventCenter::Trigger("great_moment");
	Destroy(node);
}

REFLECT(MiniGame, WindowBase)
{
	FIELDS(btnClose, rules);
	ON_EVENT("table_info", OnTableInfo);
}
}
