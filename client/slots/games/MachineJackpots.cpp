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

void WinJackpot::OnStart()
{
	const WonJackpot &won = MachineModel::Current().wonJackpot();
	for(const List<Ref<Node>> &parts : {plates, lights}) {
		for(Ref<Node> part : parts)
			part->SetActive(won.wheelJackpotType && Jackpots::Find(part->name) == won.wheelJackpotType);
	}
	CountUpSum(won.wheelJackpotWins);
	SlotsActionWindow::OnStart();
}

REFLECT(WinJackpot, SlotsActionWindow) { FIELDS(plates, lights); }

REFLECT(JackpotPlates, Component)
{
	ON_EVENT("evt_bet_power_changed", RefreshJackpotText);
	ON_EVENT("evt_change_bet_ok", RefreshJackpotText);
}
}
