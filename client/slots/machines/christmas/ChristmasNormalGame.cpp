#include "ChristmasNormalGame.h"

namespace NS_SLOTS {
void ChristmasNormalGame::OnCreate()
{
	LineNormalGame::OnCreate();
	CandyRoot->Create();
	CandyRoot->RefreshCandy(true, true);
}

void ChristmasNormalGame::SetupResult()
{
	CandyRoot->RefreshCandy(true, false);
	LineNormalGame::SetupResult();
}

REFLECT(ChristmasNormalGame, LineNormalGame) { FIELDS(CandyRoot); }
}
