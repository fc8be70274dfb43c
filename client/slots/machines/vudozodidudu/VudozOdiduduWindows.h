// What is said between this machine's games.
#pragma once

#include "SlotsActionWindow.h"
#include "SlotsGameRule.h"

namespace NS_SLOTS {
// How many free games there are, and by how much each counts more than the one before it.
class VudozOdiduduFreeTransWindow : public SlotsActionWindow {
public:
	void OnStart() override;

	Ref<Lettering> addNum;
};
class VudozOdiduduFreeAddWindow : public SlotsActionWindow {
public:
	void OnDestroy() override;
};
class VudozOdiduduFreeResultWindow : public SlotsActionWindow {};
class VudozOdiduduRule : public GameRule {};
}
