/*
 * Fills the heading of a shelf part with its name, the icon of its type and the number of coupons
 * that a price in dollars buys.
 */
#include "SlotsStoreCuttingLine.h"

#include "client/View.h"
#include "client/core/GameRules.h"
#include "engine/core/Maths.h"

using namespace std;

namespace NS_SLOTS {
void SlotsStoreCuttingLine::SetName(StoreType type)
{
	name->text = Config::Str(ShelfPart::Of(type).name);
	for(int i = 0; i < icons.Size(); ++i)
		icons.At(i)->SetActive(StoreType(i) == type);
	diamondsHint->SetActive(type == StoreType::Diamond);
	// Without this table row the label keeps its former text.
	if(Obj<Config::ConfigShop> coupons = Config::GetStoreConfig(GameRules::SMALLEST_PACK_ID))
		rate->text = to_string(coupons->number) + " = $" + to_string(ToInt64(coupons->price));
}

REFLECT(SlotsStoreCuttingLine, Component) { FIELDS(name, rate, icons, diamondsHint); }
}
