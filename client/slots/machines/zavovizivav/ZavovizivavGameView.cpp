/*
 * Queues the scatter effect and picks the window for each change of game. Leaving the fortune game
 * depends on the jackpot won, so those two cases break out to a second switch.
 */
#include "ZavovizivavGameView.h"

namespace NS_SLOTS {
void ZavovizivavGameView::QueueScatters()
{
	if(ZavovizivavModel::Inst().WinsChoice())
		Queue("evt_get_free_game_effect");
}

Text ZavovizivavGameView::WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const
{
	switch(effect) {
		case NORMAL_TO_FREE: return "TransToFreehide";
		case FREE_TO_NORMAL: return "FreeGameWin";
		case FREE_TO_FREE: return "FreeGameAdd";
		case NORMAL_TO_FORTUNE:
		case FREE_TO_FORTUNE: return "fufuhide_guochang";
		case FORTUNE_TO_NORMAL:
		case FORTUNE_TO_FREE: break;
		default: return WaysGameView::WindowFor(effect);
	}
	switch(SlotsModel::Inst().fortuneItem) {
		case ZavovizivavModel::MINOR: return "FortuneGameWinMinor";
		case ZavovizivavModel::MAJOR: return "FortuneGameWinMajor";
		case ZavovizivavModel::GRAND: return "FortuneGameWinGrand";
		// Any item other than the three above shows the mini window.
		default: return "FortuneGameWinMini";
	}
}

REFLECT(ZavovizivavGameView, WaysGameView) {}
}
