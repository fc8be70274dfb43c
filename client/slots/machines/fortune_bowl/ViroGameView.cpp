#include "ViroGameView.h"

namespace NS_SLOTS {
// The ingots fly while the win is counted.
void ViroGameView::QueueWin()
{
	if(SlotsModel::Inst().GetGameType() == NORMAL_GAME && Model().CountSymbols(ViroDefine::SYMBOL_WILD))
		Queue(VIRO_EVENT_TYPE::EVT_FLY_YUANBAO);
	WaysGameView::QueueWin();
}

void ViroGameView::ProcessFreeGame()
{
	if(!SlotsModel::Inst().IsFreeGame())
		ViroModel::Inst().AddPursesToTotalWin();
	WaysGameView::ProcessFreeGame();
}

void ViroGameView::QueueScatters()
{
	if(Model().WinsChoice())
		Queue(VIRO_EVENT_TYPE::EVT_SCATTER_WIN_EFFECT);
}

// The bowl bursts first; free games have no bowl.
void ViroGameView::QueueFortuneSymbols()
{
	if(SlotsModel::Inst().GetGameType() == NORMAL_GAME)
		Queue(VIRO_EVENT_TYPE::EVT_TRIGGER_FORTUNE_GAME);
}

Text ViroGameView::WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const
{
	switch(effect) {
		case FREE_TO_NORMAL: return "FreeGameWin";
		case BONUS_TO_NORMAL: return "BonusGameWin";
		case FORTUNE_TO_NORMAL:
		case FORTUNE_TO_FREE: return "FortuneGameWin";
		default: return "MuBuTrans";
	}
}

REFLECT(ViroGameView, WaysGameView) {}
}
