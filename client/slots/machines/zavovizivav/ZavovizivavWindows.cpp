/*
 * Registers the machine's windows, its fortune game and its rules with their base classes, so that
 * they can be found by name; none lists fields here.
 */
#include "ZavovizivavWindows.h"

#include "View.h"

namespace NS_SLOTS {
REFLECT(ZavovizivavFortuneGame, FortuneGame) {}
REFLECT(ZavovizivavFortuneSymbol, FortuneSymbol) {}
REFLECT(ZavovizivavFortuneGameWin, SlotsActionWindow) {}
REFLECT(ZavovizivavFreeGameAdd, SlotsActionWindow) {}
REFLECT(ZavovizivavFreeGameWin, SlotsActionWindow) {}
REFLECT(zavovizivavGuoChang, SlotsActionWindow) {}
REFLECT(zavovizivavSpineTransToFree, SlotsActionWindow) {}
REFLECT(ZavovizivavRule, GameRule) {}
}
