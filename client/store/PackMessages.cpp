/*
 * Turns the server's JSON for packs and their rewards into the fields that the store uses.
 * Package::Read takes the plain members first and the items last, because the price decides which
 * items are listed.
 */
#include "PackMessages.h"

#include "client/core/ItemId.h"
#include "client/core/ServerClock.h"
#include "client/messages/paid/KeepFirstCrystals.h"
#include "client/tables/Items.h"

using namespace std;

namespace Rivu {
// The offer is already over in the very second of its endTime.
bool ShopPacks::Package::IsUnavailable() const { return soldOut || (endTime != Moment::NONE && endTime <= ServerClock::NowSeconds()); }

void ShopPacks::Package::Read(const Json &in)
{
	int all_count = 0, bought_count = 0, countdown = 0, sold = 0;
	READ(in, desc, limit_type, all_count, bought_count, chip_count, price, countdown);
	ReadMember(in, "productId", prodId);
	ReadMember(in, "pic", icon);
	ReadMember(in, "addition_chip", addition);
	ReadMember(in, "label_value", value);
	ReadMember(in, "buy_type", buyType);
	ReadMember(in, "soldOut", sold);

	purchasesLeft = max(all_count, 0) - max(bought_count, 0);
	soldOut = sold == 1;
	// The countdown becomes a fixed moment: 60 seconds, read at 1000, end at 1060. Zero or less
	// means no end.
	endTime = countdown > 0 ? ServerClock::NowSeconds() + countdown : Moment::NONE;

	if(Json tip = in.At("tips"); tip.IsObject()) {
		ReadMember(tip, "key", tips);
		ReadMember(tip, "type", tipsType);
	}
	ReadItems(in.At("items"));
}

void ShopPacks::Package::ReadItems(const Json &in)
{
	items.clear();
	if(!in.IsArray())
		return;

	for(const Json &given : in.Items()) {
		Text itemId;
		int64_t count = 0, worth = 0;
		READ(given, itemId, count, worth);

		const int money = Config::GetMoneyId(itemId);
		// Coins of a pack that is sold are shown apart from its items.
		if(price > 0 && money == CurrencyId::COINS)
			continue;

		// Diamonds are noted apart and still stay in the list, unlike the coins of a sold pack.
		if(money == CurrencyId::DIAMONDS)
			diamonds = count;
		items.push_back({.name = itemId, .itemId = Config::GetItemId(itemId), .count = count, .worth = worth});
	}
	// Crystals are told by their itemId, so this runs on the finished list.
	KeepFirstCrystals(items, [](const Item &item) { return ItemId::IsCrystal(item.itemId); });
}

void GiftReward::Read(const Json &in)
{
	READ(in, code);
	if(code)
		return;
	// "rwd" wins when both forms are there; with neither, the rewards stay as they were.
	if(in.Has("rwd"))
		rewards = ReadRewards(in.At("rwd"));
	else if(Json res = in.At("res"); res.IsObject())
		rewards = ReadRewards(res.At("rewards"));
}
}
