// The windows between Fruit Stand's games.
#pragma once

#include "client/slots/framework/SlotsActionWindow.h"
#include "client/slots/framework/SlotsGameRule.h"

namespace NS_SLOTS {
// Shows the number of free games, and by how much the multiplier rises with each.
class VudozOdiduduFreeTransWindow : public SlotsActionWindow {
public:
	void OnStart() override;

	Ref<LabelBase> addNum;
};

class VudozOdiduduFreeAddWindow : public SlotsActionWindow {
public:
	void OnHide() override;
};

class VudozOdiduduFreeResultWindow : public SlotsActionWindow {};
class VudozOdiduduRule : public GameRule {};
}
