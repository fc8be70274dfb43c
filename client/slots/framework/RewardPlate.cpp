/*
 * Shows what rewards are worth at the current bet: a plate chosen by its multiple, and the numbers
 * of the jackpots.
 */
#include "RewardPlate.h"

#include "MachineModel.h"
#include "Numbers.h"
#include "SlotsUtils.h"
#include "View.h"

using namespace std;

namespace NS_SLOTS {
void RewardPlate::Refresh(int newMultiple)
{
	multiple = newMultiple;
	Ref<Node> shown;
	// The last match wins, so the plates must be listed in ascending order: of 0, 10 and 50, a
	// multiple of 20 shows 10. A negative plate needs its exact number.
	for(Ref<Node> plate : plates) {
		int from = atoi(plate->name.c_str());
		if(from == multiple || (from >= 0 && multiple >= from))
			shown = plate;
	}
	// Without a match all plates are hidden.
	for(Ref<Node> plate : plates)
		plate->SetActive(plate == shown);
	number->text = multiple > 0 ? SlotsUtils::FormatNum(SlotsModel::Inst().GetBetPower() * multiple) : "";
}

void JackpotPlates::ShowJackpots()
{
	for(Ref<Node> child : node->Children()) {
		const optional<Jackpot> jackpot = Jackpots::Find(child->name);
		Ref<Node> number = child->Find("number");
		if(jackpot && number)
			number->Get<LabelBase>()->text = Numbers::Format(MachineModel::Current().JackpotCoins(*jackpot));
	}
}

REFLECT(RewardPlate, Component) { FIELDS(plates, number, anim, multiple); }

REFLECT(JackpotPlates, Component)
{
	// Jackpot coins are a multiple of the bet power, so a new bet makes the numbers stale.
	ON_EVENT("evt_bet_power_changed", RefreshJackpotText);
	ON_EVENT("evt_change_bet_ok", RefreshJackpotText);
}
}
