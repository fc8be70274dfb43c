/*
 * Turns the server's JSON for the store into the structs of the header, and the codes of refusals
 * into texts for the player. StoreConfigFishUpdate::Read walks through the tabs, picks a shelf by
 * each tab's `subStore` and appends the goods to it, while every kind of goods has a Read for its
 * own fields. Deliveries and extras are read from the `result` of their messages.
 */
#include "ShopMessages.h"

#include "client/core/ItemId.h"
#include "client/tables/Config.h"

using namespace std;

namespace Rivu {
void StoreConfigFishUpdate::MedalShopItem::Read(const Json &in)
{
	READ(in, id, innerId, displayName, pic);
	// Only the first item counts. Without one, `itemId` stays empty and `count` stays 0.
	if(Json items = in.At("items"); items.IsArray() && items.Size()) {
		const Json item = items.At(0);
		READ(item, itemId, count);
	}
}

void StoreConfigFishUpdate::StoreChip::Read(const Json &in)
{
	READ(in, id, innerId, buyTimes, prstTimes, pt);
	ReadMember(in, "final_num", finalNum);
}

void StoreConfigFishUpdate::StoreConch::Read(const Json &in)
{
	READ(in, id, innerId);
	ReadMember(in, "vip_point", vipPoint);
	// Only one of the two event items is read: when both keys are there, "hydt_item_nums" wins and
	// `dbsNum` stays 0.
	if(in.Has("hydt_item_nums"))
		ReadMember(in, "hydt_item_nums", hydtNum);
	else
		ReadMember(in, "dbs_item_nums", dbsNum);
}

void StoreConfigFishUpdate::StoreGift::Read(const Json &in)
{
	READ(in, id);
	ReadMember(in, "vip_point", vipPoint);
	items = ReadRewards(in.At("items"));
}

void GoldGift::Read(const Json &in)
{
	ReadMember(in, "chip_nums", num);
	ReadMember(in, "has_got", isHave);
	ReadMember(in, "ttl", time);
}

// Appends to the shelves and never clears them, so it is meant for a fresh object. A tab with an
// unknown `subStore` is skipped.
void StoreConfigFishUpdate::Read(const Json &in)
{
	vector<Json> tabs;
	READ_REQUIRED(in, tabs);
	for(const Json &tab : tabs) {
		Text subStore;
		READ(tab, subStore);

		// Works for every shelf, whatever its goods: `items` gets the shelf's own vector type, and
		// for that the reference has to be stripped from the parameter's type.
		auto add = [&](auto &shelf) {
			remove_reference_t<decltype(shelf)> items;
			READ_REQUIRED(tab, items);
			// The server may split a shelf into several parts.
			shelf.insert(shelf.end(), items.begin(), items.end());
		};

		if(subStore == "conch_chip") {
			// The ratio belongs to the tab and not to its goods, so only the goods that this tab
			// adds may get it. If an earlier part brought 4 and this one brings 2, the loop sets
			// entries 4 and 5 and leaves the bonus of the first four alone.
			size_t before = chipShopLists.size();
			add(chipShopLists);
			for(size_t i = before; i < chipShopLists.size(); ++i)
				ReadMember(tab, "privilege_add_ratio", chipShopLists[i].addition);
		}
		else if(subStore == "conch_diamond")
			add(diamondShopLists);
		else if(subStore == "conch")
			add(couchShopLists);
		else if(subStore == "gift_store")
			add(giftShopList);
		else if(subStore == "is_new_medal")
			add(medalShopList);
	}

	// Without this object `goldGift` stays empty, which differs from a gift of 0 coins.
	if(Json free = in.At("free_chip"); free.IsObject())
		ReadValue(free, goldGift.emplace());
}

// For refusals only: code 0 has no case here and would get the general text for other errors.
Text StoreFishOrderTransaction::errorInfo() const
{
	switch(code) {
		case UNKNOWN_GOODS: return Config::Str("string_shangpinbucunzai");
		case BOUGHT_BEFORE: return Config::Str("string_yijinghuanquguogaidaojule");
		case NOT_ALLOWED: return Config::Str("string_bumanzugoumaitiaojian");
		default: return Config::Str("string_qitacuowu");
	}
}

// Unlike the text for an order, this one covers success as well. The codes have a gap: 4 has no
// name and gets the general text, like any code above 8.
Text StoreFishBuy::errorInfo() const
{
	switch(code) {
		case 0: return Config::Str("string_chenggonghuanqudaoju");
		case UNKNOWN_GOODS: return Config::Str("string_shangpinbucunzai");
		case NOT_FOR_EXCHANGE: return Config::Str("string_shangpinbuzhichihuanqu");
		case TOO_LITTLE_MONEY: return Config::Str("string_nindexunzhangbuzu");
		case BOUGHT_BEFORE: return Config::Str("string_yijinghuanquguogaidaojule");
		case NOT_ALLOWED: return Config::Str("string_bumanzuhuanqutiaojian");
		case SOLD_OUT_TODAY: return Config::Str("string_daojubeiqiangguang");
		case SOLD_OUT: return Config::Str("string_daojubeiqiangguang2");
		default: return Config::Str("string_qitacuowu");
	}
}

void StoreFishBuy::Read(const Json &in)
{
	// The code and the delivered goods stand side by side in the same object, so both are read
	// from `in`.
	READ(in, code);
	Delivery::Read(in);
}

void MsgProductDelivery::Read(const Json &msg)
{
	// After an error the delivery keeps its default values, so look at `isError` before using it.
	isError = msg.Has("error");
	Json result;
	if(!isError) {
		READ_REQUIRED(msg, result);
		Delivery::Read(result);
	}
}

void MsgShopThemeAddition::Read(const Json &msg)
{
	Json result = msg.At("result");
	addition = result.At("privilege_add_ratio").As<int>();
	// Goods without extras are normal: `items` then stays empty.
	if(Json goods = result.At("theme_addition"); goods.IsObject()) {
		for(const auto &[product, extra] : goods.Members()) {
			ServerItemId itemId{};
			Text itemCount;
			READ(extra, itemId, itemCount);
			// The server numbers items in its own way, so the id is converted before it is stored.
			// The count stays a text.
			items.Set(product, {ItemId::FromServer(itemId), itemCount});
		}
	}
}
}
