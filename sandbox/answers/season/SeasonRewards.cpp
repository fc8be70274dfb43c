/*
 * Works out what a rank in the season earns, and turns such rewards into plain item counts. OfRank
 * builds the form that clients show, with coins, diamonds and a chest; ItemCounts opens the chest,
 * so that its content can be added to an account or sent by mail.
 */
#include "SeasonRewards.h"

#include "client/tables/Items.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/SpareItems.h"

using namespace std;

namespace Rivu {
namespace {
	// A chest with locks and a cannon. For a player who has the cannon, with cores that make it stronger.
	Json ChestOf(const Account &account, int cards)
	{
		// Depends on the account at the time of the call, so the same rank can give other rewards
		// once the player owns the cannon.
		const Account::Reward cannon = account.Count(ItemId::GUARDIAN)
			? Account::Reward{ItemId::GUARDIAN_CORE, SpareItems::CORES_TO_GROW}
			: Account::Reward{ItemId::GUARDIAN, 1};
		return {{"name", "custom_box"}, {"count", 1}, {"content", SpareItems::UsefulRewards(account, {{ItemId::LOCK, cards}, cannon})}};
	}
}

Json SeasonRewards::OfRank(const Account &account, int rank)
{
	struct Tier {
		int lastRank;
		int64_t coins, diamonds;
		int cards;
	};
	static constexpr Tier TIERS[] = {
		{.lastRank = 1, .coins = 500'000, .diamonds = 100, .cards = 5},
		{.lastRank = 3, .coins = 300'000, .diamonds = 60, .cards = 5},
		{.lastRank = 7, .coins = 100'000, .diamonds = 30, .cards = 3},
		{.lastRank = numeric_limits<int>::max(), .coins = 30'000, .diamonds = 10, .cards = 1},
	};

	// Tiers are sorted by their last rank and the first match counts: rank 5 passes 1 and 3 and
	// gets the tier up to 7. The last tier takes any rank, so the search always finds one.
	const Tier &tier = *ranges::find_if(TIERS, [&](const Tier &other) { return rank <= other.lastRank; });
	const int64_t coins = Economy::ScaledGift(account, tier.coins);
	Json rewards = Account::Rewards({{CurrencyId::COINS, coins}, {CurrencyId::DIAMONDS, tier.diamonds}});
	rewards.Append(ChestOf(account, tier.cards));
	return rewards;
}

Account::Counts SeasonRewards::ItemCounts(const Json &rewards)
{
	Account::Counts itemCounts;
	for(const Json &reward : rewards.Items()) {
		// A chest is replaced by its content, and its own count is not multiplied in.
		const Json items = reward.Has("content") ? reward.At("content") : Json::Array({reward});
		for(const Json &item : items.Items())
			itemCounts[Config::GetItemId(item.At("name").ToText())] += item.At("count").As<int64_t>();
	}
	return itemCounts;
}
}
