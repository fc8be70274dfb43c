/*
 * Leads the player from one game to the next and shows what was won. The curtain falls, then opens
 * by itself or brings up the choice of games; when that window hides, it sends an event that opens
 * the curtain. Both ways end in OpenCurtain, which starts the next action. The win windows split a
 * win into the purses' part and the reels' part.
 */
#include "ViroWindows.h"

#include "ViroModel.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/slots/framework/MachineSounds.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace NS_SLOTS {
void ViroMubu::OnStart()
{
	constexpr float FALL_SECONDS = 0.75f;
	SlotsActionWindow::OnStart();
	CallIn(SlotsModel::Inst().state().hasOpenChoice ? &ViroMubu::ShowFreeGameSlector : &ViroMubu::OpenCurtain, FALL_SECONDS);
}

void ViroMubu::ShowFreeGameSlector()
{
	// If the choice can't be shown, no window will ever hide and send the event, so the curtain
	// opens right here to keep the queue going.
	if(!Popup::Show(Slots::Bundle("prefab"), "FreeGameSlector"))
		OpenCurtain();
}

void ViroMubu::OpenCurtain()
{
	MachineSounds::Play("EFFECT_CURTAIN_OPENS");
	StartNextAction();
	Hide();
}

Routine ViroFreeGameSlector::ShowChoice(int)
{
	constexpr float CHOICE_SECONDS = 1.1f;
	MachineSounds::Play("EFFECT_CHOICE");
	MeltOthers();
	// The move takes half of the 1.1 seconds. For the other 0.55 the chosen game rests in the
	// middle.
	MoveToMiddle(CHOICE_SECONDS / 2);
	co_await Seconds(CHOICE_SECONDS);
	MachineSounds::Play("EFFECT_CHOICE_GOES");
	Hide();
}

// The choice is made, so the curtain opens. It starts the next action.
void ViroFreeGameSlector::OnHide()
{
	LeaveQueue();
	EventCenter::Trigger(VIRO_EVENT_TYPE::EVT_PLAY_MUBU_OPEN_EFFECT);
}

void ViroBonusGameWin::OnStart()
{
	SlotsActionWindow::OnStart();
	// PurseSum is virtual: in the window of the free games this same line shows the sum collected
	// there.
	scatter_multiple->text = Numbers::Format(PurseSum());
	single_multiple->text = "x " + Numbers::Format(ViroModel::CoinsFor(1));
}

int ViroFreeGameWin::PurseSum() const { return ViroModel::Inst().fg_total_score(); }

void ViroFreeGameWin::OnStart()
{
	ViroBonusGameWin::OnStart();
	// What the purses paid is taken off the whole win. CoinsFor gets the sum in one piece, so its
	// division rounds down once and not for each number.
	win_chip->text = Numbers::Format(SlotsModel::Inst().lastResult().win_chip - ViroModel::CoinsFor(PurseSum()));
}

optional<WonJackpot> ViroFortuneGameWin::FindJackpot() const
{
	// An item that stands for no jackpot gives an empty result. Otherwise the amount comes from
	// the last result, not from the jackpot itself.
	const optional<Jackpot> jackpot = FortuneSymbol::JackpotOf(SlotsModel::Inst().GetFortuneGame().fortuneItem);
	return jackpot ? optional(WonJackpot{*jackpot, SlotsModel::Inst().lastResult().once_win_chip}) : nullopt;
}

REFLECT(ViroMubu, SlotsActionWindow) { ON_EVENT(VIRO_EVENT_TYPE::EVT_PLAY_MUBU_OPEN_EFFECT, PlayOpenEffect); }
REFLECT(ViroFreeGameSlector, FreeChooser) {}
REFLECT(ViroBonusGameWin, SlotsActionWindow) { FIELDS(scatter_multiple, single_multiple); }
REFLECT(ViroFreeGameWin, ViroBonusGameWin) { FIELDS(win_chip); }
REFLECT(ViroFortuneGame, FortuneGame) {}
REFLECT(ViroFortuneGameSymbol, FortuneSymbol) {}
REFLECT(ViroFortuneGameWin, JackpotWindow) {}
REFLECT(ViroRule, GameRule) {}
}
