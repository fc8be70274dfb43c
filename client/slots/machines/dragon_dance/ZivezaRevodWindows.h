// The windows between Dragon Dance's games, and those that cover the change of games.
#pragma once

#include "client/slots/framework/SlotsGameRule.h"
#include "client/slots/games/MachineJackpots.h"

namespace NS_DRAGON_DANCE {
using namespace NS_SLOTS;

class ZivezaRevodTransToFreeGame : public SlotsActionWindow {};
class ZivezaRevodFreeGameAdd : public SlotsActionWindow {};
class ZivezaRevodFreeGameWin : public SlotsActionWindow {};
class ZivezaRevodBonusGameWin : public SlotsActionWindow {};
class ZivezaRevodBonusWinJackpot : public JackpotWindow {};

// Fireworks between two games.
class ZivezaRevodTransToBonusGame : public SlotsActionWindow {};
// A dragon between two games.
class ZivezaRevodTransDragon : public SlotsActionWindow {};
class ZivezaRevodRule : public GameRule {};
}
