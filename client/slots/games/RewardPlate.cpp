#include "RewardPlate.h"

#include "client/View.h"
#include "client/slots/framework/MachineModel.h"
#include "client/slots/framework/SlotsUtils.h"

using namespace std;

namespace NS_SLOTS {
void RewardPlate::Refresh(int newMultiple)
{
	multiple = newMultiple;
	Ref<Node> shown;
	for(Ref<Node> plate : plates) {
		int from = atoi(plate->name.c_str());
		if(from == multiple || (from >= 0 && multiple >= from))
			shown = plate;
	}
	for(Ref<Node> plate : plates)
		plate->SetActive(plate == shown);
	number->text = multiple > 0 ? SlotsUtils::FormatNum(SlotsModel::Inst().GetBetPower() * multiple) : "";
}

REFLECT(RewardPlate, Component) { FIELDS(plates, number, anim, multiple); }
}
