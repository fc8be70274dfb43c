#include "TableGains.h"

#include "Game.h"
#include "client/core/ItemId.h"
#include "client/wallet/Wallet.h"

namespace Rivu {
int TableGains::HoldCoins(int seatId, int64_t coins, float seconds)
{
	return Game::IsOwnSeat(seatId) && coins ? Wallet::HoldBack(CurrencyId::COINS, coins, seconds) : 0;
}

void TableGains::HoldItems(int seatId, const SharedList<Obj<MsgCommonItem>> &items)
{
	constexpr float MAX_SECONDS = 5;
	if(!Game::IsOwnSeat(seatId))
		return;
	for(const Obj<MsgCommonItem> &item : items) {
		// A card for a game at the table is played there, and no belonging.
		if(!ItemId::IsOnlyInCatch(item->itemId))
			item->evtId = Wallet::HoldBack(item->itemId, item->itemCount, MAX_SECONDS);
	}
}
}
