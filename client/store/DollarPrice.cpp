/*
 * Shows a coupon price in dollars behind it, converted when enabled and again whenever the source
 * label's text differs from the last one converted.
 */
#include "DollarPrice.h"

#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/tables/Products.h"

using namespace std;

namespace Rivu {
void DollarPrice::OnFrame()
{
	if(price->text != shownPrice)
		ShowDollars();
}

// Stays empty when the price is a word, or in money already.
void DollarPrice::ShowDollars()
{
	shownPrice = price->text;
	Text coupons = shownPrice;
	// Grouping commas would keep the number from parsing: "1,200" becomes "1200".
	erase(coupons, ',');
	Obj<Config::ConfigShop> pack = Config::GetStoreConfig(GameRules::SMALLEST_PACK_ID);
	const optional<int64_t> count = Texts::ParseInt64(coupons);
	node->Get<LabelBase>()->text = count && pack
		? "($" + Texts::Number(double(*count) * pack->price / double(pack->number), "0.##") + ")"
		: "";
}

REFLECT(DollarPrice, Component) { FIELDS(price); }
}
