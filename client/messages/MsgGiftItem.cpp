/*
 * Turns rewards from the server's messages into items for the views, and books them in the wallet.
 * ReadRewards merely reads, while BookRewards, BookItem and GetRewardDict hold gains back through
 * HeldGains and record the list. HoldFor then hands the holds to a show, and TakeUnshown returns
 * recorded items that are without one. A show therefore has to take its items before TakeUnshown
 * is called.
 */
#include "MsgGiftItem.h"

#include "client/core/ItemId.h"
#include "client/tables/Items.h"
#include "client/wallet/HeldGains.h"

using namespace std;

namespace Rivu {
namespace {
	// The rewards of each message since the last TakeUnshown.
	vector<Rewards> recorded;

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

	// Fish drop coins and diamonds under ids of their own.
	int32_t IdAsCaught(int32_t id)
	{
		if(id == Money::COINS)
			return ItemId::COIN;
		return id == Money::DIAMONDS ? ItemId::DIAMOND : id;
	}

	// Skips a reward that cannot be read, and goes on with the next one. Without a count the amount is 1.
	template <class F> void EachReward(const Json &from, F take)
	{
		auto read = [&](const Text &name, const Json &count) {
			int64_t amount = 1;
			if(count)
				ReadValue(count, amount);
			take(Config::GetItemId(name), amount);
		};

		if(from.IsObject()) {
			for(const auto &[name, count] : from.Members())
				RunGuarded("a reward", [&] { read(name, count); });
		}
		else if(from) {
			for(const Json &item : from.Items())
				RunGuarded("a reward", [&] { read(item.At(item.Has("name") ? "name" : "itemId").ToText(), item.At("count")); });
		}
	}
}

// The number of the hold becomes the item's _evtId, by which HoldFor, HeldBy and TakeUnshown ask
// for the hold again.
MsgGiftItem MsgGiftItem::Book(int id, int64_t count) { return {id, count, HeldGains::HoldBack(id, count, MAX_SHOW_SECONDS)}; }

// The first item speaks for the whole list, so a list mixed from several messages gives one cause.
// A missing or empty list gives an empty text.
Text CauseOf(const Rewards &paid) { return paid && paid.Size() ? paid.At(0)._cause : Text(); }

int64_t CoinsOf(const Rewards &rewards)
{
	// 1000 coins, 5 diamonds and 200 coins give 1200.
	int64_t sum = 0;
	for(const MsgGiftItem &item : rewards)
		sum += item._id == Money::COINS ? item._count : 0;
	return sum;
}

void HoldFor(Ref<Node> show, const Rewards &paid)
{
	for(const MsgGiftItem &item : paid)
		HeldGains::HandTo(show, item._evtId);
}

Rewards HeldBy(Ref<Node> show, const Rewards &paid)
{
	return Filtered(paid, [show](const MsgGiftItem &item) { return HeldGains::IsHeldBy(show, item._evtId); });
}

vector<Rewards> TakeUnshown()
{
	vector<Rewards> all;
	auto isUnshown = [](const MsgGiftItem &item) { return HeldGains::IsWithoutShow(item._evtId); };
	// The record is emptied before the loop, so a list is examined in one call and not again in
	// the next. The rewards of one message stay together in a list of their own.
	for(const Rewards &rewards : exchange(recorded, {})) {
		const Rewards unshown = Filtered(rewards, isUnshown);
		if(unshown.Size())
			all.push_back(unshown);
	}
	return all;
}

Rewards ReadRewards(const Json &from)
{
	Rewards rewards;
	// Nothing is booked yet: the mark leaves that to the view, unless BookRewards replaces it with
	// a hold.
	EachReward(from, [&](int id, int64_t count) { rewards.Add({id, count, WalletChange::WHEN_SHOWN}); });
	return rewards;
}

Rewards BookRewards(const Rewards &paid)
{
	Rewards booked;
	// The items are built anew, so each gets its own hold and the cause of the message being
	// handled now. Passing a list that is already booked would book it a second time.
	for(const MsgGiftItem &item : paid) {
		if(item._count > 0)
			booked.Add(MsgGiftItem::Book(item._id, item._count));
	}
	return Record(booked);
}

Rewards BookItem(int id, int64_t count) { return Record({MsgGiftItem::Book(id, count)}); }

int32_t GetItemIdInClient(const Text &itemName)
{
	return itemName.starts_with("item:") ? Config::GetItemId(itemName) : Config::GetMoneyId(itemName);
}

// The welcome gift for new players is shown elsewhere.
Rewards GetRewardDict(const Json &content, initializer_list<int> credited)
{
	Rewards rewards;
	if(content.IsObject()) {
		for(const auto &[name, count] : content.Members()) {
			int32_t id = GetItemIdInClient(name);
			int64_t amount = 0;
			ReadValue(count, amount);
			if(!id || id == ItemId::WELCOME_GIFT || amount <= 0)
				continue;
			// A credited item stays in the list, so that it can be shown, but its mark keeps the
			// amount from being booked twice.
			if(ranges::find(credited, id) == credited.end())
				rewards.Add(MsgGiftItem::Book(id, amount));
			else
				rewards.Add({id, amount, WalletChange::NONE});
		}
	}

	return Record(rewards);
}

List<Obj<MsgCommonItem>> CaughtItems(const Json &from)
{
	List<Obj<MsgCommonItem>> items;
	EachReward(from, [&](int id, int64_t count) {
		Obj<MsgCommonItem> item = New<MsgCommonItem>();
		item->itemId = IdAsCaught(id);
		item->itemCount = count;
		items.Add(item);
	});
	return items;
}

optional<MsgArtifactAddition> MsgArtifactAddition::FromJson(const Json &result)
{
	Json from = result.At("artifact_addition");
	if(!from || !from.At("itemId"))
		return nullopt;
	MsgArtifactAddition addition;
	ReadMember(from, "ratio", addition.ratio);
	addition.itemId = Config::GetItemId(from.At("itemId").ToText());
	return addition;
}

MsgGiftItem MsgGrowUpRewardItemData::ToItem() const
{
	// A "card_book" with the count 13101 is one piece of item 13101, not 13101 pieces.
	if(name == "card_book")
		return {int32_t(count), 1, WalletChange::WHEN_SHOWN};
	return {Config::GetItemId(name), count, WalletChange::WHEN_SHOWN};
}
}
