/*
 * Gives firecrackers their part in the reel game: a sound when they land and a celebration when
 * the bonus event arrives. A pause after the reels are ready hides the wins.
 */
#include "ZivezaRevodNormalGame.h"

#include "ZivezaRevodModel.h"
#include "client/slots/framework/MachineSounds.h"

namespace NS_DRAGON_DANCE {
void ZivezaRevodNormalGame::OnShowGetBonusGameEffect() { CelebrateSymbols(ZivezaRevodDefine::SYMBOL_BONUS, "EFFECT_BONUS_EFFECT"); }

void ZivezaRevodNormalGame::OnColumnBounce(int column)
{
	ReelGame::OnColumnBounce(column);
	if(PlaysLandingSound(ZivezaRevodDefine::SYMBOL_BONUS, column))
		MachineSounds::Play("EFFECT_BONUS_APPEAR");
}

REFLECT(ZivezaRevodNormalGame, ReelGame)
{
	ON_EVENT(ZIVEZAREVOD_EVENT_TYPE::EVT_GET_BONUS_GAME_EFFECT, OnShowGetBonusGameEffect);
	ON_EVENT("evt_start_pause_after_ready", OnEvtStartPauseAfterReady);
}
}
