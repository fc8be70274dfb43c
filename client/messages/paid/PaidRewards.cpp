/*
 * Turns payments into holds on the wallet and remembers each list of rewards until TakeUnshown
 * collects it. BookRewards, BookReward and GetRewardDict get their holds through BookForOwnShow
 * and pass the list through Record; a direct call of BookForOwnShow records nothing. The id of the
 * hold links a reward to its show: HandTo, PartHeldBy and TakeUnshown all go by it.
 */
#include "PaidRewards.h"

#include "client/core/ItemId.h"
#include "client/core/PerPlayer.h"
#include "client/wallet/Wallet.h"

using namespace std;

namespace Rivu {
namespace {
	// The rewards of each message since the last TakeUnshown.
	PerPlayer<vector<Rewards>> recorded;

	// A window shows the recorded rewards if nothing else does.
	Rewards Record(Rewards rewards)
	{
		recorded.push_back(rewards);
		return rewards;
	}

	template <class F> Rewards Filtered(const Rewards &rewards, F fits)
	{
		Rewards kept;
		for(const MsgGiftItem &item : rewards) {
			if(fits(item))
				kept.Add(item);
		}
		return kept;
	}
}

Rewards BookRewards(const Rewards &paid)
{
	Rewards booked;
	for(const MsgGiftItem &item : paid) {
		if(item._count > 0)
			booked.Add(BookForOwnShow(item._id, item._count));
	}
	return Record(booked);
}

Rewards BookReward(int id, int64_t count) { return Record({BookForOwnShow(id, count)}); }

// The welcome gift for new players is shown elsewhere.
Rewards GetRewardDict(const Json &content, initializer_list<int> credited)
{
	Rewards rewards;
	if(content.IsObject()) {
		for(const auto &[name, count] : content.Members()) {
			int id = GetItemIdInClient(name);
			int64_t amount = 0;
			ReadValue(count, amount);
			// Skips names without an id and amounts below 1: with a count of 0 the entry is
			// neither booked nor listed.
			if(!id || id == ItemId::WELCOME_GIFT || amount <= 0)
				continue;
			if(ranges::find(credited, id) == credited.end())
				rewards.Add(BookForOwnShow(id, amount));
			else
				rewards.Add({id, amount, WalletChange::NONE});
		}
	}

	return Record(rewards);
}

MsgGiftItem BookForOwnShow(int id, int64_t count)
{
	constexpr float MAX_SHOW_SECONDS = 40;
	return {id, count, WalletChange(Wallet::HoldBack(id, count, MAX_SHOW_SECONDS))};
}

void HandTo(Ref<Node> show, const Rewards &paid)
{
	for(const MsgGiftItem &item : paid)
		Wallet::HandTo(show, item._evtId.HoldId());
}

int BookUnlessHeld(const MsgGiftItem &item)
{
	constexpr float MAX_SHOW_SECONDS = 6;
	// The item is const and keeps its mark, so a second call with an item that was only listed
	// would hold it back twice.
	if(item._evtId.IsBookedWhenShown())
		return Wallet::HoldBack(item._id, item._count, MAX_SHOW_SECONDS);
	return item._evtId.HoldId();
}

Rewards PartHeldBy(Ref<Node> show, const Rewards &paid)
{
	return Filtered(paid, [show](const MsgGiftItem &item) { return Wallet::IsHeldBy(show, item._evtId.HoldId()); });
}

vector<Rewards> TakeUnshown()
{
	vector<Rewards> all;
	auto isUnshown = [](const MsgGiftItem &item) { return Wallet::IsUnshown(item._evtId.HoldId()); };
	// Everything recorded is dropped here, taken or not, so a later call cannot return it again.
	// If a show has taken two of three rewards, a list with the third comes back; lists that end
	// up empty are left out.
	const vector<Rewards> earlier = recorded;
	recorded = {};
	for(const Rewards &rewards : earlier) {
		const Rewards unshown = Filtered(rewards, isUnshown);
		if(unshown.Size())
			all.push_back(unshown);
	}
	return all;
}
}
