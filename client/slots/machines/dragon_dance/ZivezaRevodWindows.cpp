/*
 * Registers the windows by class and base; none has fields or handlers of its own, so their
 * behaviour comes from the base classes.
 */
#include "ZivezaRevodWindows.h"

namespace NS_DRAGON_DANCE {
REFLECT(ZivezaRevodTransToFreeGame, SlotsActionWindow) {}
REFLECT(ZivezaRevodFreeGameAdd, SlotsActionWindow) {}
REFLECT(ZivezaRevodFreeGameWin, SlotsActionWindow) {}
REFLECT(ZivezaRevodBonusGameWin, SlotsActionWindow) {}
REFLECT(ZivezaRevodBonusWinJackpot, JackpotWindow) {}
REFLECT(ZivezaRevodTransToBonusGame, SlotsActionWindow) {}
REFLECT(ZivezaRevodTransDragon, SlotsActionWindow) {}
REFLECT(ZivezaRevodRule, GameRule) {}
}
