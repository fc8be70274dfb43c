// What is said between this machine's games.
#pragma once

#include "SlotsActionWindow.h"
#include "SlotsGameRule.h"

namespace NS_SLOTS {
// How many free games there are, and what their wilds multiply.
class DuduvidUvudovaFreeTransWindow : public SlotsActionWindow {
public:
	void OnStart() override;

	Ref<Lettering> WildNum1, WildNum2;
};
// What they have won, and how many there were.
class DuduvidUvudovaFreeResultWindow : public SlotsActionWindow {
public:
	void OnStart() override;

	Ref<Lettering> Info2;
};
class DuduvidUvudovaFreeAddWindow : public SlotsActionWindow {};
class DuduvidUvudovaBonusTransWindow : public SlotsActionWindow {};
class DuduvidUvudovaBounsResultWindow : public SlotsActionWindow {};
class DuduvidUvudovaGrandJackpot : public SlotsActionWindow {};
class DuduvidUvudovaRule : public GameRule {};
}
