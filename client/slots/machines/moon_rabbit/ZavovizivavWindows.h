// The windows between Moon Rabbit's games, and those that cover the change of games.
#pragma once

#include "client/slots/framework/SlotsActionWindow.h"
#include "client/slots/framework/SlotsGameRule.h"
#include "client/slots/ways/FortuneGame.h"

namespace NS_SLOTS {
// The fortune game empties the bowl.
class ZavovizivavFortuneGame : public FortuneGame {
public:
	void OnStart() override;
};

class ZavovizivavFortuneSymbol : public FortuneSymbol {};
class ZavovizivavFortuneGameWin : public SlotsActionWindow {};
class ZavovizivavFreeGameAdd : public SlotsActionWindow {};
class ZavovizivavFreeGameWin : public SlotsActionWindow {};

// Windows that cover the screen while the games change.
class zavovizivavGuoChang : public SlotsActionWindow {};
class zavovizivavSpineTransToFree : public SlotsActionWindow {};
class ZavovizivavRule : public GameRule {};
}
