// The windows between Candy Snow's games, and the star that covers the change of games.
#pragma once

#include "client/slots/framework/SlotsActionWindow.h"
#include "client/slots/framework/SlotsGameRule.h"

namespace NS_CHRISTMAS {
using namespace NS_SLOTS;

class ChristmasTransToFreeGame : public SlotsActionWindow {};
class ChristmasFreeGameWin : public SlotsActionWindow {};
class ChristmasSpineTrans : public SlotsActionWindow {};
class ChristmasRule : public GameRule {};
}
