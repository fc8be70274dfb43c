/*
 * Computes what weapon cards pay, from the cost of a shot and a fixed number of shots per card.
 * Cards in the bag fall into three groups: those with a kept value, bought ones, and the rest,
 * which follow the best cannon. Spend uses them up in that order and returns the coins, but does
 * not take the cards out of the bag.
 */
#include "WeaponCards.h"

#include "ConfigTables.h"
#include "PurchaseCannon.h"
#include "client/tables/Items.h"

#include <ranges>

using namespace std;

namespace Rivu {
namespace {
	// The power of each card, in shots of the player's best cannon.
	const map<int, double> CARD_SHOTS{
		{ItemId::LASER1, 150},
		{ItemId::LASER2, 200},
		{ItemId::LASER3, 300},
		{ItemId::LASER4, 450},
		{ItemId::NBOMB, 120},
		{ItemId::SUPER_NBOMB, 1200},
	};

	// The payments of the cards that were in the bag when the cannon grew, the oldest first.
	SavedValue<vector<int64_t>> KeptCardValues(int card) { return {"keptCardValues" + to_string(card)}; }
	// The number of bought cards in the bag.
	SavedValue<int> BoughtCards(int card) { return {"boughtCards" + to_string(card)}; }

	// The weakest laser that can bring at least as much as the usual one does with this cannon.
	int WeakestFittingLaser(int weaponId)
	{
		const double minValue = CARD_SHOTS.at(ItemId::LASER1) * ConfigTables::WeaponCost(weaponId);
		int laser = ItemId::LASER1;
		// ValueOf has a cap and `minValue` has none, so a strong cannon needs a higher laser. The
		// search ends at LASER4 even if that falls short, and it relies on consecutive laser ids.
		while(laser < ItemId::LASER4 && WeaponCards::ValueOf(laser, weaponId) < minValue)
			++laser;
		return laser;
	}
}

bool WeaponCards::IsCard(int itemId) { return CARD_SHOTS.contains(itemId); }

// The item's text promises a highest payout.
double WeaponCards::ValueOf(int card, int weaponId)
{
	constexpr int PROMISED_FACTOR = 100;
	const double highest = Config::items.At(card).value * PROMISED_FACTOR;
	// With shots of 1000, LASER1 is worth 150000, but an item value of 1000 would cap it at
	// 100000.
	return min(CARD_SHOTS.at(card) * ConfigTables::WeaponCost(max(weaponId, MIN_CANNON)), highest);
}

double WeaponCards::ValueNow(const Account &account, int card)
{
	return max(double(Config::items.At(card).value), ValueOf(card, account.Read(Saved::BEST_CANNON)));
}

double WeaponCards::ValueWhenBought(const Account &account, int card)
{
	// A cannon that grew during the visit counts, too.
	return ValueOf(card, max(account.Read(Saved::BEST_CANNON), PurchaseCannon::Of(account)));
}

int WeaponCards::LaserForGift(const Account &account, int least)
{
	return max(WeakestFittingLaser(account.Read(Saved::BEST_CANNON)), least);
}

int WeaponCards::LaserForSale(const Account &account) { return WeakestFittingLaser(PurchaseCannon::Of(account)); }

int64_t WeaponCards::Spend(Account &account, int card, int count)
{
	if(!IsCard(card))
		return 0;

	vector<int64_t> values = account.Read(KeptCardValues(card));
	const int old = min(int(values.size()), count);
	// Spending 5 cards with 2 kept values and 1 bought card leaves 2 at the present value.
	const int bought = min(account.Read(BoughtCards(card)), count - old);
	int64_t sum = accumulate(values.begin(), values.begin() + old, int64_t());
	sum += llround(ValueNow(account, card) * (count - old - bought));

	if(bought) {
		sum += bought * llround(ValueWhenBought(account, card));
		account.Increase(BoughtCards(card), -bought);
	}
	if(old) {
		values.erase(values.begin(), values.begin() + old);
		account.Write(KeptCardValues(card), values);
	}

	return sum;
}

void WeaponCards::MarkBought(Account &account, const Account::Counts &itemCounts)
{
	for(auto [itemId, count] : itemCounts) {
		if(IsCard(itemId))
			account.Increase(BoughtCards(itemId), int(count));
	}
}

void WeaponCards::KeepValue(Account &account, int card, int64_t coins)
{
	vector<int64_t> values = account.Read(KeptCardValues(card));
	values.push_back(coins);
	account.Write(KeptCardValues(card), values);
}

void WeaponCards::KeepAllValues(Account &account)
{
	for(int card : views::keys(CARD_SHOTS)) {
		if(int64_t count = account.Count(card)) {
			// Bought cards get no kept value, since ValueWhenBought prices them when they are
			// spent.
			const int64_t won = max<int64_t>(count - account.Read(BoughtCards(card)), 0);
			vector<int64_t> values = account.Read(KeptCardValues(card));
			// Earlier values stay and only new places get today's value: 4 won cards with 2 values
			// gain two more. ValueNow reads the saved best cannon, so this has to run before a
			// better one is saved.
			values.resize(size_t(won), llround(ValueNow(account, card)));
			account.Write(KeptCardValues(card), values);
		}
	}
}
}
