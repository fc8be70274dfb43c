#pragma once

#include "client/slots/games/FreeChooser.h"
#include "client/slots/reels/NumberRolling.h"

namespace NS_SLOTS {
// The choice in Dragon Tide, on four scrolls: many free games, or fewer with higher multipliers. The last one is a surprise.
class DuduvidUvudovaFreeChooseWindow : public FreeChooser {
public:
	// The question mark on the last scroll.
	Ref<Node> Default;
	// The numbers that replace the question mark.
	Ref<Node> Anim;
	Ref<NumberRolling> TopRolling, LeftRolling, RightRolling;

private:
	Routine ShowChoice(int choice) override;
	void Melt(Ref<Node> other) override;
};
}
