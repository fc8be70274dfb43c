// What is said between the candies' games, and the star that takes the old one with it.
#pragma once

#include "SlotsActionWindow.h"
#include "SlotsGameRule.h"

namespace NS_CHRISTMAS {
using namespace NS_SLOTS;

class ChristmasTransToFreeGame : public SlotsActionWindow {};
class ChristmasFreeGameWin : public SlotsActionWindow {};
class ChristmasSpineTrans : public SlotsActionWindow {};
class ChristmasRule : public GameRule {};
}
