/*
 * Finds items that the player can no longer use and prices them in diamonds. UsefulCount sets the
 * limit for an item, SpareCount takes what exceeds it, and UsefulRewards swaps such prizes before
 * they are listed.
 */
#include "SpareItems.h"

#include "Relics.h"
#include "WeaponCards.h"
#include "Wings.h"
#include "client/core/SkinId.h"
#include "client/tables/Weapons.h"

using namespace std;

namespace Rivu {
namespace {
	// How many more of this item the player can use.
	int64_t UsefulCount(const Account &account, int itemId)
	{
		if(int skin = Config::GetPaotaiId(itemId))
			return ranges::count(account.Read(Saved::SKINS), skin) ? 0 : 1;
		if(itemId == ItemId::GUARDIAN_CORE)
			return account.Read(Saved::GROWN_CANNONS).Has(to_string(SkinId::GUARDIAN)) ? 0 : SpareItems::CORES_TO_GROW;
		if(const optional<int> wings = Wings::WingsInBox(itemId))
			return !Wings::ArePermanent(account, *wings);
		// INT64_MAX means no limit, so other items never become spare.
		return ItemId::IsRelic(itemId) ? Relics::PiecesMissing(account, itemId) : INT64_MAX;
	}
}

int64_t SpareItems::SpareCount(const Account &account, int itemId, int64_t count)
{
	// With 4 relic pieces missing, 6 pieces leave 2 spare; fewer than 4 leave 0, not a negative
	// number.
	return max<int64_t>(count - UsefulCount(account, itemId), 0);
}

int64_t SpareItems::DiamondValue(int itemId, int64_t count)
{
	constexpr int64_t CANNON_OR_WINGS_DIAMONDS = 100;
	constexpr int64_t RELIC_DIAMONDS = 30;
	constexpr int64_t CORE_DIAMONDS = 10;
	if(itemId == ItemId::GUARDIAN_CORE)
		return count * CORE_DIAMONDS;
	return count * (ItemId::IsRelic(itemId) ? RELIC_DIAMONDS : CANNON_OR_WINGS_DIAMONDS);
}

bool SpareItems::WouldBeSpare(const Account &account, int itemId, int64_t more)
{
	return SpareCount(account, itemId, account.Count(itemId) + more);
}

int SpareItems::RelicOrLaser(const Account &account, int relic)
{
	return WouldBeSpare(account, relic) ? WeaponCards::LaserForGift(account) : relic;
}

Json SpareItems::UsefulRewards(const Account &account, initializer_list<Account::Reward> rewards)
{
	vector<Account::Reward> prizes;
	for(auto [itemId, count] : rewards) {
		// One spare piece exchanges the whole reward: with 3 of 4 needed pieces in the bag, a
		// prize of 2 becomes 60 diamonds.
		if(WouldBeSpare(account, itemId, count)) {
			count = DiamondValue(itemId, count);
			itemId = CurrencyId::DIAMONDS;
		}

		// Equal items are merged, so two exchanged prizes of 30 and 100 diamonds are listed as
		// 130.
		auto known = ranges::find(prizes, itemId, &Account::Reward::itemId);
		if(known == prizes.end())
			prizes.push_back({itemId, count});
		else
			known->count += count;
	}
	return Account::Rewards(prizes);
}
}
