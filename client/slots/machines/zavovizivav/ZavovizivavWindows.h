// What is said between this machine's games, and what covers the screen while they change.
#pragma once

#include "FortuneGame.h"
#include "SlotsActionWindow.h"
#include "SlotsGameRule.h"

namespace NS_SLOTS {
class ZavovizivavFortuneGame : public FortuneGame {};
class ZavovizivavFortuneSymbol : public FortuneSymbol {};
class ZavovizivavFortuneGameWin : public SlotsActionWindow {};
class ZavovizivavFreeGameAdd : public SlotsActionWindow {};
class ZavovizivavFreeGameWin : public SlotsActionWindow {};
class zavovizivavGuoChang : public SlotsActionWindow {};
class zavovizivavSpineTransToFree : public SlotsActionWindow {};
class ZavovizivavRule : public GameRule {};
}
