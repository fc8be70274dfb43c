#pragma once

#include "Balances.h"
#include "Wallet.h"
#include "client/core/ItemId.h"
#include "client/player/PlayerEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
// The wallet as the player sees it: the real balance (Me, the bag) less what Wallet holds back until it has been seen.
// Ask Me whether the player can pay: gains that are held back count.
class HandlerPlayerProperty : public Component {
public:
	// Compares the real balance with the last known one. Runs once a frame, after all messages; call it in between to keep two
	// changes apart.
	static void Update() { Wallet::ApplyChanges(); }
	// Shows the real balance, except for what a show still holds.
	static void SyncUserData();
	// Ends all holds that no show has taken.
	static void ClearEvtList();
	// The shown count of an item.
	static int64_t GetItemCount(int itemId) { return Balances::Shown(itemId); }

	// The shown balance.
	static int64_t gold() { return GetItemCount(CurrencyId::COINS); }
	static int64_t diamond() { return GetItemCount(CurrencyId::DIAMONDS); }
	static int64_t medal() { return GetItemCount(CurrencyId::MEDALS); }
	static int64_t conch() { return GetItemCount(CurrencyId::COUPONS); }

	// Scripts change the shown balance with these before the server does.
	static int RegisterPropertyEvent(float seconds, int64_t count, int itemId) { return Wallet::HoldBack(itemId, count, seconds); }
	static void AddItem(int itemId, int64_t count) { Wallet::HoldBack(itemId, count, SCRIPT_SECONDS); }
	static void AddGold(int64_t count) { AddItem(CurrencyId::COINS, count); }
	static void AddDiamond(int64_t count) { AddItem(CurrencyId::DIAMONDS, count); }
	static void AddMedal(int count) { AddItem(CurrencyId::MEDALS, count); }
	static void AddConch(int count) { AddItem(CurrencyId::COUPONS, count); }
	static void SubtractItem(int itemId, int64_t count) { AddItem(itemId, -count); }
	static void SubtractGold(int64_t count) { AddGold(-count); }
	static void SubtractDiamond(int64_t count) { AddDiamond(-count); }
	static void SubStractMedal(int count) { SubtractItem(CurrencyId::MEDALS, count); }
	static void SubStractConch(int count) { SubtractItem(CurrencyId::COUPONS, count); }

	void OnFrame() override;
	void OnAddProperty(int64_t id);
	void OnPlayerLeave(const PlayerLeft &player);

private:
	// How long the change of a script waits for the server's.
	static constexpr float SCRIPT_SECONDS = 1;
};
}
