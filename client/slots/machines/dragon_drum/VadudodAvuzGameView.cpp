/*
 * Puts the drum rewards and the wheel into the queue of actions around the common flow of a
 * machine. Each spin queues its rewards before the base class adds its own steps. A won wheel
 * stays pending in the model until the game switches away from it, and that state decides whether
 * the wheel is queued and whether free games may end.
 */
#include "VadudodAvuzGameView.h"

#include "client/slots/framework/SlotsWinActionsHandler.h"

using namespace std;

namespace NS_FORTUNE_DRUM {
void VadudodAvuzGameView::OnStart()
{
	// A wheel still pending from an earlier visit is queued before the common start, and its win
	// is held back.
	QueueWheel();
	HoldEarlierWins(VadudodAvuzModel::Inst().WheelWins());
	MachineView::OnStart();
}

void VadudodAvuzGameView::ProcessNormalGame()
{
	QueueRewards();
	MachineView::ProcessNormalGame();
}

void VadudodAvuzGameView::ProcessFreeGame()
{
	QueueRewards();
	MachineView::ProcessFreeGame();
}

// The free games end after the wheel.
void VadudodAvuzGameView::QueueFreeEnd()
{
	if(!VadudodAvuzModel::Inst().CheckTransToFortune())
		MachineView::QueueFreeEnd();
}

void VadudodAvuzGameView::SwitchToGame(SLOTS_GAME_TYPES type)
{
	// The type is read before the base class switches, so it still names the game being left.
	// Adding the win also ends the pending state.
	if(SlotsModel::Inst().GetGameType() == FORTUNE_GAME)
		VadudodAvuzModel::Inst().AddWheelWinToTotal();
	MachineView::SwitchToGame(type);
}

// Each jackpot has its own window.
Text VadudodAvuzGameView::WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const
{
	if(effect != FORTUNE_TO_NORMAL && effect != FORTUNE_TO_FREE)
		return MachineView::WindowFor(effect);

	// Without a jackpot the window for the smallest win is used.
	const optional<WonJackpot> &won = VadudodAvuzModel::Inst().wonJackpot();
	return won ? Jackpots::WindowFor("WinJackpotWindow", won->wheelJackpotType) : "FortuneGameWinMini";
}

void VadudodAvuzGameView::QueueRewards()
{
	const VadudodAvuzModel &model = VadudodAvuzModel::Inst();
	// One event serves all such reels, however many there are, and it precedes the switch to the
	// wheel.
	if(ranges::any_of(model.drumShow().fullWildOrBonusColumns, [&](int column) { return model.CheckTransToSpecialByColumn(column); }))
		Queue(VADUDODAVUZ_EVENT_TYPE::EVT_FORTUNE_GAME_GET_SPECIAL);
	QueueWheel();
}

// The wheel returns to the game in which it was won.
void VadudodAvuzGameView::QueueWheel()
{
	const VadudodAvuzModel &model = VadudodAvuzModel::Inst();
	if(!model.CheckTransToFortune())
		return;

	if(SlotsModel::Inst().GetGameType() == FREE_GAME) {
		QueueSwitch(FREE_TO_FORTUNE, FORTUNE_GAME);
		QueueSwitch(FORTUNE_TO_FREE, FREE_GAME);
	}
	else {
		QueueSwitch(NORMAL_TO_FORTUNE, FORTUNE_GAME);
		QueueSwitch(FORTUNE_TO_NORMAL, NORMAL_GAME);
	}
	SlotsWinActionsHandler::AddWinActions(model.WheelWins());
}

REFLECT(VadudodAvuzGameView, MachineView) {}
}
