/*
 * Registers the machine's windows and rule page with their base classes.
 */
#include "ChristmasWindows.h"

namespace NS_CHRISTMAS {
REFLECT(ChristmasTransToFreeGame, SlotsActionWindow) {}
REFLECT(ChristmasFreeGameWin, SlotsActionWindow) {}
REFLECT(ChristmasSpineTrans, SlotsActionWindow) {}
REFLECT(ChristmasRule, GameRule) {}
}
