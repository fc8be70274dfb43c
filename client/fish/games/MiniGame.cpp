#include "MiniGame.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/fish/effects/GameEffect.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/rewards/GameReward.h"
#include "client/wallet/Wallet.h"

namespace Rivu {
void MiniGame::OnOpened()
{
	DelBackKey();
	btnClose->SetActive(false);
}

void MiniGame::OnRequestSent()
{
	constexpr float MAX_WAIT_SECONDS = 15;
	if(!IsPending(&MiniGame::ShowCloseButton))
		CallIn(&MiniGame::ShowCloseButton, MAX_WAIT_SECONDS);
}

void MiniGame::OnAnswer()
{
	Cancel(&MiniGame::ShowCloseButton);
	btnClose->SetActive(false);
}

void MiniGame::HoldUntilEnd(int64_t coins)
{
	if(coins > 0)
		Wallet::HoldFor(node, CurrencyId::COINS, coins);
}

void MiniGame::BookUnshownWin(int64_t coins)
{
	unshownWin = ReadAndBookRewards({{"user:chip", coins}});
	GameReward::ShowAfter(node, unshownWin);
}

// Releases the coins when the big win has counted up.
void MiniGame::ShowTotalWin(int64_t total)
{
	constexpr float COUNT_SECONDS = 2;
	for(Ref<Node> child : node->Children())
		child->SetActive(false);
	if(total > 0)
		GameEffect::BigWin(total, 0);
	CallIn(&MiniGame::End, total > 0 ? COUNT_SECONDS : 0);
}

void MiniGame::End()
{
	// Whoever takes a win shows it: no reward window follows this one, which the player has seen.
	if(unshownWin)
		HandTo(node, unshownWin);
	Wallet::ReleaseFrom(node);
	EventCenter::Trigger("evt_great_moment");
	Destroy(node);
}

REFLECT(MiniGame, WindowBase)
{
	FIELDS(btnClose, rules);
	// After a change of tables or a reconnect, the server has forgotten the game.
	ON_EVENT("table_info", CloseWindow);
}
}
