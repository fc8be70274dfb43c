#pragma once

#include "Sandbox.h"

namespace Rivu {
// The worth of things to the player, in coins. It grows with the player's cannon, so that a gift of the first day is still one on the
// thirtieth. All rewards, draws and prices are computed here.
struct Worth {
	// The cost of a shot with the player's best cannon.
	static int64_t ShotCost(const Account &account);
	// Of an item in the tables. A card is worth its payout at the table, or its exchange value if that is higher.
	static double ValueOfItem(const Account &account, int itemId, double count = 1);
	// The part of a prize for the best cannon that a shot at that price has earned: all of it from a quarter of the best one's price on.
	static double EarnedShare(const Account &account, int64_t cost);
	// The coins that a purchase brings, which was worth `coins` in the player's first days: as many shots as then. It never decreases, for
	// packs and cards pay for weeks. It does not grow during a visit either, so that nobody buys too early. A purchase with a cannon
	// follows that cannon.
	static int64_t PurchaseCoins(const Account &account, int64_t coins, int weaponId = 0);
	// The goods on that shelf for so many coupons, at the rate of the packet with the nearest price.
	static double AmountForCoupons(int shelf, double coupons);
	// The price of coins and diamonds without a pack, at the rates of packets near `price`.
	static int64_t PriceWithoutPack(const Account &account, int64_t coins, int64_t diamonds, int price, int weaponId = 0);
	// A gift of so many shots, but not below `least`, as a round number. For a player of slot machines with higher stakes ten shots are one
	// spin, as far as the purse allows it. The sum never decreases during a day, so that windows pay what they have promised.
	static int64_t GiftOfShots(const Account &account, double shots, int64_t least = 0);
	// The present sum for a gift that was worth `coins` in the player's first days: twenty shots or more.
	static int64_t ScaledGift(const Account &account, int64_t coins);
	// Called when the player comes. The measure for gifts changes each day, the one for purchases after a night.
	static void UpdateMeasure(Sandbox &server);

	// Cards fire with this cannon at least.
	static constexpr int CARDS_CANNON = 2110;
	// Purchases are computed for this cannon at least.
	static constexpr int BUYERS_CANNON = 2121;
	static double ValueOfCard(int itemId, int weaponId);
	// The laser card for a gift. Each card has a highest payout, so a player with a strong cannon needs a better one. Some
	// prizes are `least` or better.
	static int LaserCardFor(const Account &account, int least = ItemId::LASER1);
	static int BoughtLaserCard(const Account &account);
	// The payout of a card that is bought now.
	static double ValueOfBoughtCard(const Account &account, int itemId);
	// The forge needs the same number of each colour. `rank` 0 is the colour of which the player has fewest.
	static int ScarcestCrystal(const Account &account, int rank = 0);
	// Makes that cannon the best one. Cards in the bag keep their worth, so that keeping them brings no gain; bought ones grow with the
	// cannon.
	static void SetBestCannon(Account &account, int weaponId);
	// Takes the oldest cards out of the bag, and returns their worth.
	static int64_t SpendCards(Account &account, int itemId, int count = 1);
	// Marks cards of a purchase, {"item:13106": 2}: they pay by the cannon at that time, or a stronger one.
	static void MarkBoughtCards(Account &account, const Json &content);
	// A card that was made out of others keeps their worth.
	static void KeepCardValue(Account &account, int itemId, int64_t coins);
};
}
