#pragma once

namespace Rivu {
// Of each item: how much the player has, and how much of it the screen shows. Only Wallet changes what is shown.
class Balances {
public:
	static void Track(int itemId) { balances.try_emplace(itemId); }
	// The bag tells at the start how to ask for the real count of an item.
	static void CountItemsWith(int64_t (*count)(int itemId)) { countInBag = count; }
	static int64_t Shown(int itemId);

private:
	friend class Wallet;

	struct Balance {
		// The amount that the player has.
		int64_t owned = 0;
		// The part of the amount that the balance on the screen shows by now.
		int64_t shown = 0;
	};

	// How the real balances have changed since the last call.
	static std::map<int, int64_t> TakeChanges();
	// Shows all but what is held back, and tells of the balances that have changed. `changedItems` are told of even if the shown balance
	// stays.
	static void Show(const std::map<int, int64_t> &heldBack, std::set<int> changedItems);
	// The real count of an item.
	static int64_t OwnedCount(int itemId);

	static inline int64_t (*countInBag)(int itemId) = nullptr;
	static inline std::map<int, Balance> balances;
};
}
