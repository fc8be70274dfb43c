#include "Items.h"

#include "ItemId.h"
#include "Reflect.h"

using namespace std;

namespace Rivu::Config {
namespace {
	// The item's id in "item:1<id>" or in a server's plain number; none for any other name.
	optional<int32_t> ReadItemId(const Text &name)
	{
		bool isItem = name.starts_with("item:1");
		int32_t id = 0;
		try {
			ReadCell(isItem ? string_view(name).substr(6) : name, id);
		}
		catch(const ParseError &) {
			return nullopt;
		}
		return isItem ? id : ItemId::FromServer(max(id, 0));
	}
}

void Item::Read(const RowReader &in)
{
	Text listed;
	in.Key(itemId);
	in.Read("skill_id", skillId);
	in.Read("value", value);
	in.Read("max_number", maxNumber);
	COLUMNS(in, price, icon);
	in.Read("big_icon", bigIcon);
	in.Read("item_name", itemName);
	in.Read("item_description", itemDesc);
	in.Read("actions", listed);
	COLUMNS(in, trade_limit, serve_id, light_effect);
	if(in.table == "ct_item")
		COLUMNS(in, light_effect2);

	if(!listed.empty())
		for(string_view action : Split(listed, ','))
			actions.Add(Text(action));
}

int32_t GetItemId(const Text &name)
{
	if(name == "user:chip")
		return Money::COINS;
	if(name == "user:diamond")
		return Money::DIAMONDS;
	if(name == "user:medal" || name == "user:coupon")
		return Money::MEDALS;
	if(name == "user:conch")
		return Money::COUPONS;
	return name == "gangzhu" ? ItemId::GANGZHU : ReadItemId(name).value_or(0);
}

Text GetItemIcon(const Text &name)
{
	if(name == "user:chip")
		return "icon_gold";
	if(name == "user:diamond")
		return "icon_diamond";
	if(name == "user:medal" || name == "user:coupon")
		return "icon_medal";
	if(name == "user:conch")
		return "icon_conch";
	return GetItemIcon(GetItemId(name));
}

REFLECT(Item, Shared) { FIELDS(itemId, skillId, value, maxNumber, price, icon, bigIcon, itemName, itemDesc, actions, trade_limit); }
}
