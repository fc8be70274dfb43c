#include "ChristmasNormalGame.h"

namespace NS_SLOTS {
void ChristmasNormalGame::OnCreate()
{
	ReelGame::OnCreate();
	CandyRoot->Create();
	CandyRoot->RefreshCandy(true, true);
}

void ChristmasNormalGame::SetupResult()
{
	CandyRoot->RefreshCandy(true, false);
	ReelGame::SetupResult();
}

REFLECT(ChristmasNormalGame, ReelGame) { FIELDS(CandyRoot); }
}
