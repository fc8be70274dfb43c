// What is said between this machine's games, and what covers the screen while they change.
#pragma once

#include "FortuneGame.h"
#include "SlotsActionWindow.h"
#include "SlotsGameRule.h"

namespace NS_SLOTS {
// The bowl has given all that it had.
class ZavovizivavFortuneGame : public FortuneGame {
public:
	void OnStart() override;
};
class ZavovizivavFortuneSymbol : public FortuneSymbol {};
class ZavovizivavFortuneGameWin : public SlotsActionWindow {};
class ZavovizivavFreeGameAdd : public SlotsActionWindow {};
class ZavovizivavFreeGameWin : public SlotsActionWindow {};
class zavovizivavGuoChang : public SlotsActionWindow {};
class zavovizivavSpineTransToFree : public SlotsActionWindow {};
class ZavovizivavRule : public GameRule {};
}
