/*
 * Chooses the events that pay out the firecracker game and the windows that cover the way into it
 * and out of it.
 */
#include "ZivezaRevodGameView.h"

namespace NS_DRAGON_DANCE {
void ZivezaRevodGameView::QueueBonusPayOut()
{
	// The grand's own effect is queued ahead of the general result.
	if(ZivezaRevodModel::Inst().game().hasWonGrand)
		Queue(ZIVEZAREVOD_EVENT_TYPE::EVT_BONUS_GET_GRAND_EFFECT);
	Queue(ZIVEZAREVOD_EVENT_TYPE::EVT_BONUS_REWARD_RESULT_EFFECT);
}

Text ZivezaRevodGameView::WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const
{
	switch(effect) {
		case NORMAL_TO_BONUS:
		case FREE_TO_BONUS: return "zhuanchang_lihua";
		case BONUS_TO_NORMAL:
		case BONUS_TO_FREE: return "BonusGameWin";
		default: return MachineView::WindowFor(effect);
	}
}

REFLECT(ZivezaRevodGameView, MachineView) {}
}
