// The windows between Dragon Tide's games.
#pragma once

#include "client/slots/framework/SlotsActionWindow.h"
#include "client/slots/framework/SlotsGameRule.h"

namespace NS_SLOTS {
// Shows the number of free games, and the multipliers of their wilds.
class DuduvidUvudovaFreeTransWindow : public SlotsActionWindow {
public:
	void OnStart() override;

	Ref<LabelBase> WildNum1, WildNum2;
};

// The win of the free games, and how many there were.
class DuduvidUvudovaFreeResultWindow : public SlotsActionWindow {
public:
	void OnStart() override;

	// How many games were played.
	Ref<LabelBase> Info2;
};

class DuduvidUvudovaFreeAddWindow : public SlotsActionWindow {};
class DuduvidUvudovaBonusTransWindow : public SlotsActionWindow {};
class DuduvidUvudovaBounsResultWindow : public SlotsActionWindow {};
class DuduvidUvudovaGrandJackpot : public SlotsActionWindow {};
class DuduvidUvudovaRule : public GameRule {};
}
