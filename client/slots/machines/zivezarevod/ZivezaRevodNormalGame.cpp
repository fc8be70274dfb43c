/*
 * Adds the bonus symbol to the common reel game. It is lit when it wins its game, and heard as it
 * lands, after the base class has dealt with the same reel.
 */
#include "ZivezaRevodNormalGame.h"

#include "ZivezaRevodModel.h"

namespace NS_DRAGON_DANCE {
void ZivezaRevodNormalGame::OnShowGetBonusGameEffect(Args) { ShowSymbolReward(ZivezaRevodDefine::SYMBOL_BONUS, "EFFECT_BONUS_EFFECT"); }

void ZivezaRevodNormalGame::OnColumnBounce(int column)
{
	ReelGame::OnColumnBounce(column);
	if(IsHeardToLand(ZivezaRevodDefine::SYMBOL_BONUS, column))
		MachineSound("EFFECT_BONUS_APPEAR");
}

REFLECT(ZivezaRevodNormalGame, ReelGame)
{
	HEARS(ZIVEZAREVOD_EVENT_TYPE::EVT_GET_BONUS_GAME_EFFECT, OnShowGetBonusGameEffect);
	HEARS("evt_start_pause_after_ready", OnEvtStartPauseAfterReady);
}
}
