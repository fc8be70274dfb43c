/*
 * Adds the candies to the reel game: Create must precede RefreshCandy, which fills the symbols
 * that Create makes.
 */
#include "ChristmasNormalGame.h"

#include "ChristmasDefine.h"

namespace NS_CHRISTMAS {
void ChristmasNormalGame::OnCreate()
{
	ReelGame::OnCreate();
	candies->Create();
	candies->RefreshCandy(true, true);
}

REFLECT(ChristmasNormalSymbol, ReelSymbol) {}
REFLECT(ChristmasEffectMgr, LineEffectMgr) {}
REFLECT(ChristmasNormalGame, ReelGame)
{
	FIELDS(candies);
	HEARS(CHRISTMAS_EVENT_TYPE::EVT_CHRISTMAS_SETUP_RES_OK, OnEvtSetupResOk);
}
}
