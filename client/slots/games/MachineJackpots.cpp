/*
 * Writes the jackpot sums on their plates and picks what a jackpot window shows. Both match nodes
 * to jackpots by looking up the node's name with Jackpots::Find, so renaming a node in a template
 * changes what it stands for.
 */
#include "MachineJackpots.h"

#include "client/View.h"
#include "client/core/DesignSize.h"
#include "client/core/Numbers.h"
#include "client/ui/windows/Popup.h"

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

void JackpotPlates::OnRectChange()
{
	// On tablets the plates stand above the machine, on long phones beside it.
	constexpr float TABLET_HEIGHT = 800;
	const Vec2 screen = node->WholeSize();
	const bool hasRoom = screen.y >= TABLET_HEIGHT || screen.x >= Const::DESIGN_WIDTH + widening * 2;
	// The exchange stores the new state and gives back the old one, so sizes change only when the
	// room appears or goes. With a widening of 40, two calls in a row on a wide screen add 40
	// once.
	if(hasRoom == exchange(isWide, hasRoom))
		return;
	for(Ref<Node> plate : node->Children())
		plate->size.x += hasRoom ? widening : -widening;
}

Ref<Node> JackpotWindow::Open(const Text &window, WonJackpot jackpot)
{
	Ref<Node> opened = Popup::Show(Slots::Bundle("prefab"), window);
	// OnStart reads this through Shown, so it must be set before that runs; otherwise the window
	// falls back to FindJackpot.
	if(opened)
		opened->Get<JackpotWindow>()->named = jackpot;
	return opened;
}

void JackpotWindow::OnStart()
{
	const optional<WonJackpot> won = Shown();
	for(const SharedList<Ref<Node>> &parts : {plates, lights}) {
		// Without a won jackpot every part is hidden.
		for(Ref<Node> part : parts)
			part->SetActive(won && Jackpots::Find(part->name) == won->wheelJackpotType);
	}
	SlotsActionWindow::OnStart();
}

optional<int64_t> JackpotWindow::Sum() const
{
	const optional<WonJackpot> won = Shown();
	return won ? optional(won->wheelJackpotWins) : nullopt;
}

REFLECT(JackpotWindow, SlotsActionWindow) { FIELDS(plates, lights); }

REFLECT(JackpotPlates, Component)
{
	FIELDS(widening);
	ON_EVENT("evt_bet_power_changed", ShowJackpots);
	ON_EVENT("evt_change_bet_ok", ShowJackpots);
}
}
