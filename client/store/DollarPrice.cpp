#include "DollarPrice.h"

#include "GameRules.h"
#include "Maths.h"
#include "Products.h"
#include "View.h"

using namespace std;

namespace Rivu {
// Stays empty when the price is a word, or in money already.
void DollarPrice::OnFrame()
{
	Text digits = node->Parent()->Child(node->SiblingIndex() - 1)->Get<LabelBase>()->text;
	erase(digits, ',');
	Obj<Config::ConfigShop> coupons = Config::GetStoreConfig(GameRules::SMALLEST_PACK);
	bool isNumber = !digits.empty() && ranges::all_of(digits, [](char c) { return c >= '0' && c <= '9'; });
	node->Get<LabelBase>()->text = isNumber && coupons
		? "($" + to_string(stoll(digits) * ToInt64(coupons->price) / coupons->number) + ")"
		: "";
}

REFLECT(DollarPrice, Component) {}
}
