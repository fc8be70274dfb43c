#pragma once

#include "FreeChooser.h"
#include "NumberRolling.h"

namespace NS_SLOTS {
// The choice in Dragon Tide, on four scrolls: many free games, or fewer with higher multipliers. The last one is a surprise.
class DuduvidUvudovaFreeChooseWindow : public FreeChooser {
public:
	// The last scroll's question mark, and the numbers that replace it.
	Ref<Node> Default, Anim;
	Ref<NumberRolling> TopRolling, LeftRolling, RightRolling;

private:
	Routine ShowChoice(int choice) override;
	void Melt(Ref<Node> other) override;
};
}
