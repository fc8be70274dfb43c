// What is said between the dragons' games, and what covers the screen while they change.
#pragma once

#include "SlotsGameRule.h"
#include "WheelGame.h"

namespace NS_DRAGON_DANCE {
using namespace NS_SLOTS;

class ZivezaRevodTransToFreeGame : public SlotsActionWindow {};
class ZivezaRevodFreeGameAdd : public SlotsActionWindow {};
class ZivezaRevodFreeGameWin : public SlotsActionWindow {};
class ZivezaRevodBonusGameWin : public SlotsActionWindow {};
class ZivezaRevodBonusWinJackpot : public WinJackpot {};
// Fireworks, and a dragon.
class ZivezaRevodTransToBonusGame : public SlotsActionWindow {};
class ZivezaRevodTransDragon : public SlotsActionWindow {};
class ZivezaRevodRule : public GameRule {};
}
