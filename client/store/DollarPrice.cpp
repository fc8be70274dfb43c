#include "DollarPrice.h"

#include "GameRules.h"
#include "Maths.h"
#include "Products.h"
#include "View.h"

using namespace std;

namespace Rivu {
// Stays empty when the price is a word, or in money already.
void DollarPrice::ShowDollars()
{
	Text price = node->Parent()->Child(node->SiblingIndex() - 1)->Get<LabelBase>()->text;
	erase(price, ',');
	Obj<Config::ConfigShop> pack = Config::GetStoreConfig(GameRules::SMALLEST_PACK_ID);
	const bool isNumber = !price.empty() && ranges::all_of(price, [](char c) { return c >= '0' && c <= '9'; });
	Text dollars = isNumber && pack ? to_string(stoll(price) * ToInt64(pack->price) / pack->number) : "";
	node->Get<LabelBase>()->text = dollars.empty() ? "" : "($" + dollars + ")";
}

REFLECT(DollarPrice, Component) {}
}
