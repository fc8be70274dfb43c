#include "PiggybankGameView.h"

namespace NS_PIGGYBANK {
Text PiggybankGameView::WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const
{
	switch(effect) {
		case FREE_TO_FREE: return "ExtraFree";
		case FREE_TO_NORMAL: return "Settlement_free";
		case NORMAL_TO_BONUS:
		case FREE_TO_BONUS: return "TransToBonus";
		case BONUS_TO_NORMAL:
		case BONUS_TO_FREE: return "Settlement_bonus";
		default: return "";
	}
}

REFLECT(PiggybankGameView, LineGameView) {}
}
