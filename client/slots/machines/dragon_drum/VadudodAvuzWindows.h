// The windows between Dragon Drum's games, and the gate that covers the change of games.
#pragma once

#include "client/slots/framework/SlotsActionWindow.h"
#include "client/slots/framework/SlotsGameRule.h"
#include "client/slots/games/MachineJackpots.h"

namespace NS_FORTUNE_DRUM {
using namespace NS_SLOTS;

class VadudodAvuzTransToFreeGame : public SlotsActionWindow {};
class VadudodAvuzSpineTransToFreeGame : public SlotsActionWindow {};
class VadudodAvuzFreeGameAdd : public SlotsActionWindow {};
class VadudodAvuzFreeGameWin : public SlotsActionWindow {};
class VadudodAvuzWinJackpot : public JackpotWindow {};
class VadudodAvuzRule : public GameRule {};
}
