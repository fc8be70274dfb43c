/*
 * Registers the window classes of this machine for reflection. They add no fields or event
 * handlers to their bases.
 */
#include "VadudodAvuzWindows.h"

namespace NS_FORTUNE_DRUM {
REFLECT(VadudodAvuzTransToFreeGame, SlotsActionWindow) {}
REFLECT(VadudodAvuzSpineTransToFreeGame, SlotsActionWindow) {}
REFLECT(VadudodAvuzFreeGameAdd, SlotsActionWindow) {}
REFLECT(VadudodAvuzFreeGameWin, SlotsActionWindow) {}
REFLECT(VadudodAvuzWinJackpot, JackpotWindow) {}
REFLECT(VadudodAvuzRule, GameRule) {}
}
