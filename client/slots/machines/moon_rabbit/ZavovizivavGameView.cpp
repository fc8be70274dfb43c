#include "ZavovizivavGameView.h"

namespace NS_SLOTS {
// The coins fly while the win is counted.
void ZavovizivavGameView::QueueWin()
{
	if(Model().CountSymbols(ZavovizivavDefine::SYMBOL_WILD))
		Queue(ZAVOVIZIVAV_EVENT_TYPE::EVT_FORTUNE_FLY_COIN);
	WaysGameView::QueueWin();
}

void ZavovizivavGameView::QueueScatters()
{
	if(ZavovizivavModel::Inst().WinsChoice())
		Queue(ZAVOVIZIVAV_EVENT_TYPE::EVT_GET_FREE_GAME_EFFECT);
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

	switch(SlotsModel::Inst().GetFortuneGame().fortuneItem) {
		case ZavovizivavDefine::SYMBOL_MINOR: return "FortuneGameWinMinor";
		case ZavovizivavDefine::SYMBOL_MAJOR: return "FortuneGameWinMajor";
		case ZavovizivavDefine::SYMBOL_GRAND: return "FortuneGameWinGrand";
		default: return "FortuneGameWinMini";
	}
}

REFLECT(ZavovizivavGameView, WaysGameView) {}
}
