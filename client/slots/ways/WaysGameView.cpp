/*
 * Chooses the window for a switch between normal, free and bonus games; a switch without a case
 * here gets MachineView's window.
 */
#include "WaysGameView.h"

namespace NS_SLOTS {
Text WaysGameView::WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const
{
	switch(effect) {
		case NORMAL_TO_FREE: return "FreeTransWindow";
		case FREE_TO_FREE: return "FreeAddWindow";
		case FREE_TO_NORMAL: return "FreeResultWindow";
		case NORMAL_TO_BONUS:
		case FREE_TO_BONUS: return "BonusTransWindow";
		case BONUS_TO_NORMAL:
		case BONUS_TO_FREE: return "BonusResultWindow";
		default: return MachineView::WindowFor(effect);
	}
}

REFLECT(WaysGameView, MachineView) {}
}
