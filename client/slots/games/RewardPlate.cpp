/*
 * Picks the variant of a plate that stands for a multiple and writes what it pays at the current
 * bet.
 */
#include "RewardPlate.h"

#include "client/View.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/slots/framework/SlotsUtils.h"

using namespace std;

namespace NS_SLOTS {
void RewardPlate::Refresh(int newMultiple)
{
	multiple = newMultiple;
	Ref<Node> shown;
	for(Ref<Node> variant : variants) {
		// The last match wins, so variants must be listed in ascending order: with 0, 5 and 10, a
		// multiple of 7 ends on 5. A negative number needs an exact match.
		int from = atoi(variant->name.c_str());
		if(from == multiple || (from >= 0 && multiple >= from))
			shown = variant;
	}
	for(Ref<Node> variant : variants)
		variant->SetActive(variant == shown);
	payout->text = multiple > 0 ? SlotsUtils::FormatNum(SlotsModel::Inst().GetBetPower() * multiple) : "";
}

REFLECT(RewardPlate, Component) { FIELDS(variants, payout, anim, multiple); }
}
