#include "VaziravurGameView.h"

namespace NS_VAZIRAVUR {
void VaziravurGameView::QueueBonusPayOut()
{
	Queue("evt_bonus_frame_effect");
	if(VaziravurModel::Inst().JudgeGrandEffect())
		Queue("evt_bonus_grand_effect");
	Queue("evt_bonus_lightning_effect");
}

Text VaziravurGameView::WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const
{
	switch(effect) {
		case NORMAL_TO_FREE: return "TransToFree";
		case FREE_TO_FREE: return "ExtraFree";
		case FREE_TO_NORMAL: return "SettlementFree";
		case NORMAL_TO_BONUS:
		case FREE_TO_BONUS: return "TransToBonus";
		case BONUS_TO_NORMAL:
		case BONUS_TO_FREE: return "SettlementBonus";
		default: return "";
	}
}

REFLECT(VaziravurGameView, LineGameView) {}
}
