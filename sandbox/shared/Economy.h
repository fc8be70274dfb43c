#pragma once

#include "sandbox/Sandbox.h"

namespace Rivu {
// The values of things for the player, in coins. Gifts and purchases are counted in shots of the player's best cannon: what is much on
// the first day is still much on the thirtieth, when a shot costs a thousand times as many coins. All rewards, draws and prices are
// computed here.
struct Economy {
	// How many coins a gift has for each of its shots.
	static inline const SavedValue<int64_t> GIFT_COINS_PER_SHOT{"giftCoinsPerShot"};

	// The cost of a shot with the player's best cannon.
	static int64_t ShotCost(const Account &account);
	// The value of `count` pieces of an item. A card is worth its payout at the table, or its exchange value if that is higher.
	static double ValueOfItem(const Account &account, int itemId, double count = 1);
	// How much of a prize for the best cannon a cheaper shot earns. A shot at a tenth of the best cannon's price earns 40 % of the prize,
	// one at a quarter of it or more earns all.
	static double EarnedShare(const Account &account, int64_t shotCost);
	// The colour of crystals of which the player has fewest, as the forge needs the same number of each. `rank` 1 is the next one, and so
	// on.
	static int ScarcestCrystal(const Account &account, int rank = 0);

	// The coins of a gift that is worth `shots`, as a round number. For players with high bets at slot machines ten shots are one spin,
	// as far as the wallet allows it. The sum never decreases, so that windows pay what they have promised, also for the coming days.
	static int64_t GiftOfShots(const Account &account, double shots, int64_t minCoins = 0);
	// The current size of a gift that has `coins` in the player's first days. One of 10'000 coins is worth 22 shots later on, one of
	// 100'000 coins 40 shots.
	static int64_t ScaledGift(const Account &account, int64_t coins);

	// The current size of a purchase that has `coins` in the player's first days. One of 60'000 coins always buys 375 shots. It never
	// decreases, for packs and cards pay for weeks. It does not grow during a visit either, so that nobody buys too early. A pack with a
	// cannon pays by that cannon, `weaponId`.
	static int64_t PurchaseCoins(const Account &account, int64_t coins, int weaponId = 0);
	// How much of its goods a shelf sells for `coupons`, at the rate of the packet with the nearest price.
	static double AmountForCoupons(int shelf, double coupons);
	// The price of a pack's coins and diamonds on their shelves, at the rates of packets near `price`.
	static int64_t PriceWithoutPack(const Account &account, int64_t coins, int64_t diamonds, int price, int weaponId = 0);
	// Called when the player comes: gifts grow once a day, purchases when a new visit begins.
	static void UpdateRates(Sandbox &server);

	// Makes that cannon the best one. Cards in the bag keep their value.
	static void SetBestCannon(Account &account, int cannon);
};
}
