#include "ZivezaRevodNormalGame.h"

#include "ZivezaRevodModel.h"

namespace NS_DRAGON_DANCE {
void ZivezaRevodNormalGame::OnShowGetBonusGameEffect(Args) { ShowSymbolReward(ZivezaRevodDefine::SYMBOL_BONUS, "EFFECT_BONUS_EFFECT"); }

// After an early stop all firecrackers of the reels sound as one.
void ZivezaRevodNormalGame::OnColumnBounce(int column)
{
	ReelGame::OnColumnBounce(column);
	constexpr int BONUS = ZivezaRevodDefine::SYMBOL_BONUS;
	bool isLast = column + 1 == reels->ColumnCount();
	if((reels->IsStoppedEarly() ? isLast && Model().CountSymbols(BONUS) : HasLanded(BONUS, column)) && Model().IsHope(BONUS, column))
		Sound("EFFECT_BONUS_APPEAR");
}

REFLECT(ZivezaRevodNormalGame, ReelGame)
{
	HEARS(ZIVEZAREVOD_EVENT_TYPE::EVT_GET_BONUS_GAME_EFFECT, OnShowGetBonusGameEffect);
	HEARS("evt_start_pause_after_ready", OnEvtStartPauseAfterReady);
}
}
