#include "DuduvidUvudovaGameView.h"

namespace NS_SLOTS {
void DuduvidUvudovaGameView::QueueScatters()
{
	if(Model().HasEnoughScatters())
		Queue(EASTERN_FORTUNE_EVENT_TYPE::EVT_GET_FREE_GAME_EFFECT);
}

void DuduvidUvudovaGameView::QueueBonusPayOut()
{
	Queue(EASTERN_FORTUNE_EVENT_TYPE::EVT_BONUS_FRAME_EFFECT);
	if(DuduvidUvudovaModel::Inst().AreAllCellsHeld())
		Queue("evt_bonus_grand_effect");
	Queue(EASTERN_FORTUNE_EVENT_TYPE::EVT_BONUS_LIGHTNING_EFFECT);
}

Text DuduvidUvudovaGameView::WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const
{
	return effect == BONUS_TO_NORMAL || effect == BONUS_TO_FREE ? "BounsResultWindow" : WaysGameView::WindowFor(effect);
}

REFLECT(DuduvidUvudovaGameView, WaysGameView) {}
}
