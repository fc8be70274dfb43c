#include "PriceTag.h"

#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/tables/PlayerTables.h"
#include "client/tables/Products.h"
#include "engine/core/Maths.h"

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
