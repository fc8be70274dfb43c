#pragma once

#include "client/core/CannonLevel.h"
#include "sandbox/account/Account.h"

namespace Rivu {
// The cards in the player's bag: lasers and bombs, which pay as many shots of a cannon. Cards that were won go by the cannon of that time,
// so that saving them brings no gain; bought ones grow with the cannon until they are fired.
struct WeaponCards {
	// Cards fire with this cannon at least.
	static constexpr int MIN_CANNON = CannonLevel::X100;

	static bool IsCard(int itemId);
	// The payment of a card with this cannon.
	static double ValueOf(int card, int weaponId);
	// The value of a card that is won now: its payment, or its exchange value if that is higher.
	static double ValueNow(const Account &account, int card);
	// The payment of a card that is bought now.
	static double ValueWhenBought(const Account &account, int card);

	// The laser that fits the player's cannon: each card has a highest payout, so a strong cannon needs a better one. Some gifts are
	// `least` or better.
	static int LaserForGift(const Account &account, int least = ItemId::LASER1);
	// The laser that the shop offers, by the cannon that counts for purchases.
	static int LaserForSale(const Account &account);

	// Takes the oldest cards out of the bag, and returns what they pay: nothing for other items.
	static int64_t Spend(Account &account, int card, int count = 1);
	// Marks the cards among the items of a purchase.
	static void MarkBought(Account &account, const Account::Counts &itemCounts);
	// Saves what a card pays that was made out of others: as much as they would have paid.
	static void KeepValue(Account &account, int card, int64_t coins);
	// Saves what all won cards pay with the present cannon, before the player gets a better one.
	static void KeepAllValues(Account &account);
};
}
