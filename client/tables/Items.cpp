/*
 * Translates between this code's item ids and the server's names for them, and fills item rows
 * from the two item tables. GetItemId tries the names of money first, then one special name, and
 * leaves the rest to ReadItemId, which reads a number out of the text. What none of them knows
 * ends as 0. ServerName goes the other way over the same list of money names.
 */
#include "Items.h"

#include "Config.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu::Config {
namespace {
	// Only a ParseError counts as "no number" here; an exception of another type passes through to
	// the caller.
	optional<int> TryReadNumber(string_view text)
	{
		int number = 0;
		try {
			ReadCell(text, number);
		}
		catch(const ParseError &) {
			return nullopt;
		}
		return number;
	}

	// The names of coins, diamonds and so on. The first name of each is the one that ServerName gives.
	constexpr pair<string_view, int> MONEY_NAMES[] = {
		{"chip", CurrencyId::COINS},
		{"diamond", CurrencyId::DIAMONDS},
		{"dmd", CurrencyId::DIAMONDS},
		{"coupon", CurrencyId::MEDALS},
		{"medal", CurrencyId::MEDALS},
		{"conch", CurrencyId::COUPONS},
	};

	// "item:13101" and "13101" have the server's id, "item:3101" has ours. 0 for any other name.
	int ReadItemId(string_view name)
	{
		constexpr string_view ITEM = "item:", SERVER_ITEM = "item:1";
		// Must come before the test for ITEM, which is a prefix of this one: "item:13101" loses
		// "item:1" and gives 3101, while the shorter cut would leave 13101.
		if(name.starts_with(SERVER_ITEM))
			return TryReadNumber(name.substr(SERVER_ITEM.size())).value_or(0);
		if(name.starts_with(ITEM))
			return TryReadNumber(name.substr(ITEM.size())).value_or(0);

		const optional<int> serverId = TryReadNumber(name);
		// A negative number goes on as server id 0.
		return serverId ? ItemId::FromServer(ServerItemId(max(*serverId, 0))) : 0;
	}
}

Text ItemName(int id)
{
	const Obj<Item> item = GetItem(id);
	return item ? Str(item->itemName) : "";
}

void Item::Read(const RowReader &in)
{
	Text listed;
	in.ReadKey(itemId);
	in.Read("skill_id", skillId);
	in.Read("value", value);
	in.Read("max_number", maxNumber);
	COLUMNS(in, price, icon);
	in.Read("big_icon", bigIcon);
	in.Read("item_name", itemName);
	in.Read("item_description", itemDesc);
	in.Read("actions", listed);
	COLUMNS(in, trade_limit, serve_id, light_effect);
	// Reading a column that a table lacks throws, so only ct_item is asked for this one; rows of
	// other tables keep 0.
	if(in.TableName() == "ct_item")
		COLUMNS(in, light_effect2);

	// Split returns one empty piece for an empty text, which would become an action without a
	// name.
	if(!listed.empty()) {
		for(string_view action : Split(listed, ','))
			actions.Add(Text(action));
	}
}

int GetMoneyId(string_view name)
{
	constexpr string_view PLAYER = "user:";
	if(name.starts_with(PLAYER))
		name.remove_prefix(PLAYER.size());
	const auto *money = ranges::find(MONEY_NAMES, name, &pair<string_view, int>::first);
	return money == end(MONEY_NAMES) ? 0 : money->second;
}

int GetItemId(const Text &name)
{
	if(const int money = GetMoneyId(name))
		return money;
	return name == "gangzhu" ? ItemId::GANGZHU : ReadItemId(name);
}

Text ServerName(int id)
{
	const auto *money = ranges::find(MONEY_NAMES, id, &pair<string_view, int>::second);
	return money == end(MONEY_NAMES) ? "item:" + ItemId::ServerText(id) : Text(money->first);
}

REFLECT(Item, Shared) { FIELDS(itemId, skillId, value, maxNumber, price, icon, bigIcon, itemName, itemDesc, actions, trade_limit); }
}
