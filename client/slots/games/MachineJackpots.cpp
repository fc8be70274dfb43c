#include "MachineJackpots.h"

#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/slots/framework/MachineModel.h"

using namespace std;

namespace NS_SLOTS {
void JackpotPlates::ShowJackpots()
{
	for(Ref<Node> child : node->Children()) {
		const optional<Jackpot> jackpot = Jackpots::Find(child->name);
		Ref<Node> number = child->Find("number");
		if(jackpot && number)
			number->Get<LabelBase>()->text = Numbers::Format(MachineModel::Current().JackpotCoins(*jackpot));
	}
}

void JackpotWindow::OnStart()
{
	const optional<Jackpot> won = MachineModel::Current().wonJackpot().wheelJackpotType;
	for(const List<Ref<Node>> &parts : {plates, lights}) {
		for(Ref<Node> part : parts)
			part->SetActive(won && Jackpots::Find(part->name) == won);
	}
	SlotsActionWindow::OnStart();
}

optional<int64_t> JackpotWindow::Sum() const { return MachineModel::Current().wonJackpot().wheelJackpotWins; }

REFLECT(JackpotWindow, SlotsActionWindow) { FIELDS(plates, lights); }

REFLECT(JackpotPlates, Component)
{
	ON_EVENT("evt_bet_power_changed", RefreshJackpotText);
	ON_EVENT("evt_change_bet_ok", RefreshJackpotText);
}
}
