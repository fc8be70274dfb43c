#include "PriceTag.h"

#include "Contests.h"
#include "Maths.h"
#include "Numbers.h"
#include "Products.h"
#include "View.h"

namespace Rivu {
void PriceTag::OnEnable() { node->Get<LabelBase>()->text = Numbers::Format(Price()); }

int64_t PriceTag::Price() const
{
	if(Obj<Config::ProductConf> product = Config::GetProduct(id))
		return ToInt64(product->price);
	int32_t expressionId = 0;
	return Texts::TryInt32(id, expressionId) ? Config::experssion.Get(expressionId, &Config::ConfigExperssion::expression_cost) : 0;
}

REFLECT(PriceTag, Component) { FIELDS(id); }
}
