#pragma once

#include "HeldGains.h"
#include "client/core/ItemId.h"
#include "client/player/PlayerEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
// The wallet as the player sees it: the real balance (Me, the bag) less what HeldGains and SpinHold hold back until it has been seen.
// Ask Me whether the player can pay: gains that are held back count.
class HandlerPlayerProperty : public Component {
public:
	// Compares the real balance with the last known one. Runs once a frame, after all messages; call it in between to keep two
	// changes apart.
	static void Update();
	// Shows the real balance, except for what a show still holds.
	static void SyncUserData();
	// Ends all holds that no show has taken.
	static void ClearEvtList();
	// Shows the balances anew, and tells of those that have changed. `changedItems` are told of even if the shown balance stays.
	static void ShowBalances(std::set<int> changedItems = {});
	// The shown count of an item.
	static int64_t GetItemCount(int itemId);
	// Tracks an item of the bag.
	static void TrackItem(int itemId) { balances.try_emplace(itemId); }
	// The bag tells at the start how to ask for the real count of an item.
	static void CountItemsWith(int64_t (*count)(int32_t itemId)) { countInBag = count; }

	// The shown balance.
	static int64_t gold() { return GetItemCount(CurrencyId::COINS); }
	static int64_t diamond() { return GetItemCount(CurrencyId::DIAMONDS); }
	static int64_t medal() { return GetItemCount(CurrencyId::MEDALS); }
	static int64_t conch() { return GetItemCount(CurrencyId::COUPONS); }

	// Scripts change the shown balance with these before the server does.
	static int RegisterPropertyEvent(float seconds, int64_t count, int itemId) { return HeldGains::HoldBack(itemId, count, seconds); }
	static void AddItem(int itemId, int64_t count) { HeldGains::HoldBack(itemId, count, SCRIPT_SECONDS); }
	static void AddGold(int64_t count) { AddItem(CurrencyId::COINS, count); }
	static void AddDiamond(int64_t count) { AddItem(CurrencyId::DIAMONDS, count); }
	static void AddMedal(int32_t count) { AddItem(CurrencyId::MEDALS, count); }
	static void AddConch(int32_t count) { AddItem(CurrencyId::COUPONS, count); }
	static void SubtractItem(int itemId, int64_t count) { AddItem(itemId, -count); }
	static void SubtractGold(int64_t count) { AddGold(-count); }
	static void SubtractDiamond(int64_t count) { AddDiamond(-count); }
	static void SubStractMedal(int32_t count) { SubtractItem(CurrencyId::MEDALS, count); }
	static void SubStractConch(int32_t count) { SubtractItem(CurrencyId::COUPONS, count); }

	void OnFrame() override;
	void OnAddProperty(int64_t id);
	void OnPlayerLeave(const PlayerLeft &player);

private:
	// How long the change of a script waits for the server's.
	static constexpr float SCRIPT_SECONDS = 1;

	struct Balance {
		// The amount that the player has.
		int64_t owned = 0;
		// The part of the amount that the balance on the screen shows by now.
		int64_t shown = 0;
	};

	// The real count of an item.
	static int64_t OwnedCount(int itemId);

	static inline int64_t (*countInBag)(int32_t itemId) = nullptr;
	static std::map<int, Balance> balances;
};
}
