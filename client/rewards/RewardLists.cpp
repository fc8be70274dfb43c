/*
 * Merges, filters and joins lists of gains. SumUp also unites the wallet holds of the entries it
 * merges, while Without and Join pass entries on as they are.
 */
#include "RewardLists.h"

#include "client/core/AddSaturated.h"
#include "client/core/ItemId.h"
#include "client/wallet/Wallet.h"

using namespace std;

namespace Rivu {
Rewards RewardLists::SumUp(const Rewards &rewards)
{
	// What the wallet books only when it is shown stays apart from what it has already.
	vector<MsgGiftItem> sums;
	for(const MsgGiftItem &item : rewards) {
		auto sum = ranges::find_if(sums, [&](const MsgGiftItem &other) {
			return other._id == item._id && other._evtId.IsBookedWhenShown() == item._evtId.IsBookedWhenShown();
		});
		if(sum == sums.end()) {
			sums.push_back(item);
			continue;
		}
		AddSaturated(sum->_count, item._count);
		// One entry now stands for both amounts, so it needs one hold for both. When the merge
		// gives 0, it takes the id of the later entry.
		const int hold = Wallet::MergeHolds(sum->_evtId.HoldId(), item._evtId.HoldId());
		sum->_evtId = hold ? WalletChange(hold) : item._evtId;
	}

	// Stable, so the other items keep the order of their first appearance: A 5, coins 10, A 3
	// becomes coins 10, A 8.
	ranges::stable_partition(sums, [](const MsgGiftItem &item) { return item._id == CurrencyId::COINS; });
	return Rewards(sums);
}

Rewards RewardLists::Without(const Rewards &rewards, const function<bool(const MsgGiftItem &)> &isDropped)
{
	Rewards kept;
	for(const MsgGiftItem &item : rewards) {
		if(!isDropped(item))
			kept.Add(item);
	}
	return kept;
}

Rewards RewardLists::Join(const Rewards &rewards, const Rewards &more)
{
	Rewards all = rewards.Clone();
	for(const MsgGiftItem &item : more)
		all.Add(item);
	return all;
}
}
