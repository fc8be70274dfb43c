/*
 * Turns the server's messages about gifts and packs into the values that the game works with.
 * Prices become coupons, countdowns become end times on the server's clock, and numbered items get
 * the game's own ids. Where an answer has a `code`, GiftReward and GrowthGiftGet read rewards only
 * if it is 0.
 */
#include "GiftMessages.h"

#include "CrystalsAsOne.h"
#include "client/core/GameRules.h"
#include "client/core/ItemId.h"
#include "client/core/ServerClock.h"
#include "client/net/MessageReading.h"
#include "client/tables/Items.h"

using namespace std;

namespace Rivu {
namespace {
	// [{"itemId": 13101, "count": 5}]: items have the server's ids, currencies do not.
	Rewards ReadNumberedRewards(const Json &from)
	{
		Rewards rewards;
		// Anything but a list gives no rewards, so callers can pass a member without checking it.
		if(!from.IsArray())
			return rewards;
		for(const Json &item : from.Items()) {
			ServerItemId itemId{};
			int64_t count = 0;
			READ(item, itemId, count);
			rewards.Add({ItemId::FromServer(itemId), count, WalletChange::WHEN_SHOWN});
		}
		return rewards;
	}

	int32_t PriceInCoupons(int64_t money)
	{
		constexpr int64_t MAX_PRICE = 100'000'000;
		// Clamping comes before the product: a negative price becomes 0, and the result fits into
		// 32 bits as long as a dollar is at most 21 coupons, since 100,000,000 * 21 is 2.1
		// billion.
		return int32_t(clamp<int64_t>(money, 0, MAX_PRICE) * GameRules::COUPONS_PER_DOLLAR);
	}

	template <class T> void ReadPair(const Json &from, array<T, 2> &pair)
	{
		// Takes at most two values; a shorter list leaves the rest of the pair as it was.
		for(int i = 0; i < min(from.Size(), 2); ++i)
			ReadValue(from.At(i), pair[i]);
	}
}

void GiftStore::Package::Read(const Json &in)
{
	int32_t all_count = 0, bought_count = 0, countdown = 0, sold = 0;
	READ(in, desc, limit_type, all_count, bought_count, chip_count, price, countdown);
	ReadMember(in, "productId", prodId);
	ReadMember(in, "pic", icon);
	ReadMember(in, "addition_chip", addition);
	ReadMember(in, "label_value", value);
	ReadMember(in, "buy_type", buyType);
	ReadMember(in, "soldOut", sold);

	// A negative count is taken as 0, so 5 in all and 2 bought leave 3.
	purchasesLeft = max(all_count, 0) - max(bought_count, 0);
	soldOut = sold == 1;
	// A fixed end does not depend on when it is looked at: a countdown of 60 at server time 1000
	// ends at 1060. 0 stands for no countdown.
	endTime = countdown > 0 ? ServerClock::NowSeconds() + countdown : 0;

	if(Json tip = in.At("tips"); tip.IsObject()) {
		ReadMember(tip, "key", tips);
		ReadMember(tip, "type", tipsType);
	}
	// Must follow the reading of `price`, which decides whether coins are left out of the items.
	ReadItems(in.At("items"));
}

void GiftStore::Package::ReadItems(const Json &in)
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

		// Diamonds are noted here and also stay in the list, unlike the coins skipped above.
		if(money == CurrencyId::DIAMONDS)
			diamonds = count;
		items.push_back({.name = itemId, .itemId = Config::GetItemId(itemId), .count = count, .worth = worth});
	}
	KeepFirstCrystals(items, [](const Item &item) { return ItemId::IsCrystal(item.itemId); });
}

void GiftReward::Read(const Json &in)
{
	READ(in, code);
	if(code)
		return;
	// "rwd" wins if both are there; "res" is only looked at without it.
	if(in.Has("rwd"))
		rewards = ReadRewards(in.At("rwd"));
	else if(Json res = in.At("res"); res.IsObject())
		rewards = ReadRewards(res.At("rewards"));
}

void PushGiftInfo::Read(const Json &in)
{
	if(Json res = in.At("res"); res.IsObject())
		ReadMember(res, "reward_desc", rewards);
}

void GrowthGiftInfo::Level::Read(const Json &in)
{
	READ(in, levelId, multiple, stat);
	items = ReadNumberedRewards(in.At("items"));
}

void GrowthGiftInfo::Read(const Json &in)
{
	// Cleared first, since the loop appends. The packages come as an object, of which only the
	// values are kept, not the names.
	packs.clear();
	for(const auto &[name, pack] : RequiredMember(in, "packages").Members())
		ReadValue(pack, packs.emplace_back());
}

void GrowthGiftGet::Read(const Json &in)
{
	READ(in, code);
	if(!code)
		items = ReadNumberedRewards(in.At("rwd"));
}

void WeaponLevelUpInfo::Info::Read(const Json &in)
{
	READ(in, rebate, endTime);
	ReadMember(in, "level", giftLevelId);
	ReadMember(in, "gun_id", gunId);
	ReadMember(in, "gun_level", gunLevel);
	ReadMember(in, "price_new", newPrice);
	ReadMember(in, "price_old", oldPrice);
	ReadMember(in, "product_id", productId);
	ReadMember(in, "unlock_gun_level", unlockGunLevel);
	rewards = ReadRewards(in.At("rewards"));
}

void MsgWeaponPrivilege::Read(const Json &in)
{
	ReadMember(in, "privilege_unlocked", privilegeUnlocked);
	ReadMember(in, "privilege_not_unlocked", privilegelocked);
	ReadMember(in, "privilege_loop_show", privilegeLoop);

	// Without a product only the privileges are read, and the members below keep their values.
	Json product = in.At("product_info");
	if(!product.IsObject())
		return;

	ReadMember(product, "product_items", items);
	ReadMember(product, "discount_display", value);
	ReadMember(product, "countdown_sec", countdown);
	ReadMember(product, "exchange_count", price);
	ReadMember(product, "product_id", prodId);
}

void DoleUpdate::Read(const Json &in)
{
	// Named like its key, because READ_REQUIRED looks it up by that name.
	Json gift_info;
	READ(in, code);
	READ_REQUIRED(in, gift_info);
	ReadMember(gift_info, "end_ts", endTime);
	ReadMember(gift_info, "show_type", showType);
	ReadMember(gift_info, "need_to_lottery", needLottery);

	int64_t prodPrice = 0, oldPrice = 0;
	READ(gift_info, prodPrice);
	ReadMember(gift_info, "prodId", gift2.prodId);
	ReadMember(gift_info, "chips", gift2.gold);
	ReadMember(gift_info, "max_multiple", gift2.maxMultiple);
	gift2.price = PriceInCoupons(prodPrice);

	// The keys with "old_" fill `gift1`, those without it `gift2`.
	ReadMember(gift_info, "old_prod_id", gift1.prodId);
	ReadMember(gift_info, "old_prod_price", oldPrice);
	ReadMember(gift_info, "old_chips", gift1.gold);
	ReadMember(gift_info, "old_max_multiple", gift1.maxMultiple);
	gift1.price = PriceInCoupons(oldPrice);

	// Without an old product both gifts are the same. The copy comes last, so that it includes the
	// price in coupons.
	if(gift1.prodId.empty())
		gift1 = gift2;
}

void DoleLottery::Read(const Json &in)
{
	ReadPair(in.At("index"), index);
	ReadPair(in.At("multiple"), multiple);
	ReadMember(in, "chip", goldTotal);
	artifactAddition = MsgArtifactAddition::FromJson(in);
}
}
