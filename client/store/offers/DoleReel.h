#pragma once

#include "DoleMessages.h"
#include "client/luck/SlotsRotateController.h"

namespace Rivu {
// A wheel with twelve segments.
class DoleReel : public NS_SLOTS::SlotsRotateController {
public:
	// A picture of the wheel below `root`, which depends on its highest multiplier.
	static void ShowDesign(Ref<Node> root, const DoleUpdate::GiftInfo &pack);
	// What a segment adds, such as "+300%".
	static Text BonusText(float multiple);
	// Turns the wheel until that segment stands below the pointer.
	void Reel(int index);
};
}
