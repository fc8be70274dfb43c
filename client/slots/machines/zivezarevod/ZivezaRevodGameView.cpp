/*
 * Queues the payout of the firecracker game, with the grand jackpot ahead of the rewards, and
 * names the windows that cover the way into and out of that game.
 */
#include "ZivezaRevodGameView.h"

namespace NS_SLOTS {
void ZivezaRevodGameView::QueueBonusPayOut()
{
	if(ZivezaRevodModel::Inst().specialIsGotGrand)
		Queue("evt_bonus_get_grand_effect");
	Queue("evt_bonus_reward_result_effect");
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
