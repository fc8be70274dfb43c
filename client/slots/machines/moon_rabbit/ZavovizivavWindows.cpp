/*
 * Resets the stored wild count when the fortune game starts; the other windows only take their
 * base classes' behaviour.
 */
#include "ZavovizivavWindows.h"

#include "ZavovizivavModel.h"
#include "client/View.h"

namespace NS_SLOTS {
void ZavovizivavFortuneGame::OnStart()
{
	// The bowl reads this count whenever it is enabled, so it comes back empty after the fortune
	// game.
	ZavovizivavModel::ClearWildCount();
	FortuneGame::OnStart();
}

REFLECT(ZavovizivavFortuneGame, FortuneGame) {}
REFLECT(ZavovizivavFortuneSymbol, FortuneSymbol) {}
REFLECT(ZavovizivavFortuneGameWin, SlotsActionWindow) {}
REFLECT(ZavovizivavFreeGameAdd, SlotsActionWindow) {}
REFLECT(ZavovizivavFreeGameWin, SlotsActionWindow) {}
REFLECT(zavovizivavGuoChang, SlotsActionWindow) {}
REFLECT(zavovizivavSpineTransToFree, SlotsActionWindow) {}
REFLECT(ZavovizivavRule, GameRule) {}
}
