#include "DollarPrice.h"

#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/tables/Products.h"
#include "engine/core/Maths.h"

using namespace std;

namespace Rivu {
// Stays empty when the price is a word, or in money already.
void DollarPrice::ShowDollars()
{
	Text coupons = price ? price->text : "";
	erase(coupons, ',');
	Obj<Config::ConfigShop> pack = Config::GetStoreConfig(GameRules::SMALLEST_PACK_ID);
	const bool isNumber = !coupons.empty() && ranges::all_of(coupons, [](char c) { return c >= '0' && c <= '9'; });
	Text dollars = isNumber && pack ? to_string(stoll(coupons) * ToInt64(pack->price) / pack->number) : "";
	node->Get<LabelBase>()->text = dollars.empty() ? "" : "($" + dollars + ")";
}

REFLECT(DollarPrice, Component) { FIELDS(price); }
}
