#include "PriceTag.h"

#include "Maths.h"
#include "Numbers.h"
#include "PlayerTables.h"
#include "Products.h"
#include "View.h"

namespace Rivu {
void PriceTag::OnEnable() { node->Get<LabelBase>()->text = Numbers::Format(Price()); }

int64_t PriceTag::Price() const
{
	if(expression)
		return Config::experssion.Get(expression, &Config::ConfigExperssion::expression_cost);
	const Obj<Config::ProductConf> row = Config::GetProduct(product);
	return row ? ToInt64(row->price) : 0;
}

REFLECT(PriceTag, Component) { FIELDS(product, expression); }
}
