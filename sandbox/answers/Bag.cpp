// What the player owns beside his money.
#include "Answer.h"

namespace Rivu {
ANSWER("item_list")
{
	Json items = Json::Array();
	for(const auto &[thing, count] : books.Things())
		if(thing.starts_with("item:") && count > 0)
			items.Append({{"id", items.Size() + 1}, {"kindId", stoi(thing.substr(5))}, {"count", count}, {"actions", Json::Array()}});
	Reply({{"gameId", 9999}, {"userId", USER}, {"tabs", Json::Array({Json{{"name", "all"}, {"items", items}}})}});
}
}
