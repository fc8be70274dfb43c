// The windows between Lion Gold's games, and a text on its page of rules and beside its reels.
#pragma once

#include "client/slots/framework/SlotsActionWindow.h"
#include "client/slots/framework/SlotsGameRule.h"
#include "client/slots/games/MachineJackpots.h"
#include "client/ui/widgets/UILocalize.h"

namespace NS_FORTUNE_WILD {
using namespace NS_SLOTS;

// Shows how many free games and gold frames the wheel has given.
class RezivivEdodTransToFreeGame : public SlotsActionWindow {
public:
	void OnStart() override;

	Ref<LabelBase> wild_count;
};

// A lion that runs across the screen while the games change.
class RezivivEdodSpineTrans : public SlotsActionWindow {};
class RezivivEdodFreeGameAdd : public SlotsActionWindow {};
class RezivivEdodFreeGameWin : public SlotsActionWindow {};
class RezivivEdodWinJackpot : public JackpotWindow {};
class RezivivEdodRule : public GameRule {};

// Tells on which spin the gold frames turn wild.
class RezivivEdodFramesText : public AppWidgets::UILocalizeKey {
public:
	void OnEnable() override;
};
}
