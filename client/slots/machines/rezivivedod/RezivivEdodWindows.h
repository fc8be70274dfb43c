// What is said between the lion's games.
#pragma once

#include "SlotsActionWindow.h"
#include "SlotsGameRule.h"

namespace NS_FORTUNE_WILD {
using namespace NS_SLOTS;

// How many free games the wheel has given, and with how many gold frames.
class RezivivEdodTransToFreeGame : public SlotsActionWindow {
public:
	void OnStart() override;

	Ref<Lettering> wild_count;
};

// A lion runs across the screen and takes the old game with it.
class RezivivEdodSpineTrans : public SlotsActionWindow {};
class RezivivEdodFreeGameAdd : public SlotsActionWindow {};
class RezivivEdodFreeGameWin : public SlotsActionWindow {};
class RezivivEdodRule : public GameRule {};
}
