#pragma once

#include "client/slots/games/FreeChooser.h"
#include "client/slots/reels/NumberRolling.h"

namespace NS_SLOTS {
// The choice in Dragon Tide, on four scrolls: many free games, or fewer with higher multipliers. The last one is a surprise.
class DuduvidUvudovaFreeChooseWindow : public FreeChooser {
public:
	// The last scroll has question marks, and in their place the numbers that the surprise brings.
	Ref<Node> questionMarks, surprise;
	Ref<NumberRolling> games, firstMultiplier, secondMultiplier;

private:
	Routine ShowChoice(int choice) override;
	void Melt(Ref<Node> other) override;
};
}
