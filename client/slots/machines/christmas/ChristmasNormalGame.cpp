#include "ChristmasNormalGame.h"

#include "ChristmasDefine.h"

namespace NS_CHRISTMAS {
void ChristmasNormalGame::OnCreate()
{
	ReelGame::OnCreate();
	CandyRoot->Create();
	CandyRoot->RefreshCandy(true, true);
}

REFLECT(ChristmasNormalSymbol, ReelSymbol) {}
REFLECT(ChristmasEffectMgr, LineEffectMgr) {}
REFLECT(ChristmasNormalGame, ReelGame)
{
	FIELDS(CandyRoot);
	HEARS(CHRISTMAS_EVENT_TYPE::EVT_CHRISTMAS_SETUP_RES_OK, OnEvtSetupResOk);
}
}
