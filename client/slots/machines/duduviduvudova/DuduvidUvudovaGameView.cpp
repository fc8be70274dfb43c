/*
 * Queues the effects of this machine's wins, with the frames before the lightning in the bonus
 * payout, and names one result window for both ways out of the bonus game.
 */
#include "DuduvidUvudovaGameView.h"

namespace NS_SLOTS {
void DuduvidUvudovaGameView::QueueScatters()
{
	if(Model().CountScatters() >= MachineModel::SCATTERS)
		Queue("EF-EVT_GET_FREE_GAME_EFFECT");
}

void DuduvidUvudovaGameView::QueueBonusPayOut()
{
	Queue("EF-EVT_BONUS_FRAME_EFFECT");
	Queue("EF-EVT_BONUS_LIGHTNING_EFFECT");
}

Text DuduvidUvudovaGameView::WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const
{
	return effect == BONUS_TO_NORMAL || effect == BONUS_TO_FREE ? "BounsResultWindow" : WaysGameView::WindowFor(effect);
}

REFLECT(DuduvidUvudovaGameView, WaysGameView) {}
}
