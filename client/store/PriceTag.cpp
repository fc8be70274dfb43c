#include "PriceTag.h"

#include "Contests.h"
#include "Maths.h"
#include "Numbers.h"
#include "Products.h"
#include "View.h"

using namespace std;

namespace Rivu {
void PriceTag::OnEnable() { node->Get<LabelBase>()->text = Numbers::Format(Price()); }

int64_t PriceTag::Price() const
{
	if(Obj<Config::ProductConf> product = Config::GetProduct(id))
		return ToInt64(product->price);
	const optional<int32_t> expressionId = Texts::ParseInt32(id);
	return expressionId ? Config::experssion.Get(*expressionId, &Config::ConfigExperssion::expression_cost) : 0;
}

REFLECT(PriceTag, Component) { FIELDS(id); }
}
