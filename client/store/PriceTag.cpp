/*
 * Writes a price from the tables onto a label whenever its component is enabled; each subclass
 * looks up Price() in its own table, by a product or expression that is set as a reflected field.
 */
#include "PriceTag.h"

#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/tables/Expressions.h"
#include "client/tables/Products.h"
#include "engine/core/Maths.h"

namespace Rivu {
void PriceLabel::OnEnable() { node->Get<LabelBase>()->text = Numbers::Format(Price()); }

int64_t PriceTag::Price() const
{
	const Obj<Config::ProductConf> row = Config::GetProduct(product);
	// An unknown product shows 0.
	return row ? ToInt64(row->price) : 0;
}

int64_t ExpressionPriceTag::Price() const { return Config::experssion.Get(expression, &Config::ConfigExperssion::expression_cost); }

REFLECT(PriceLabel, Component) {}
REFLECT(PriceTag, PriceLabel) { FIELDS(product); }
REFLECT(ExpressionPriceTag, PriceLabel) { FIELDS(expression); }
}
