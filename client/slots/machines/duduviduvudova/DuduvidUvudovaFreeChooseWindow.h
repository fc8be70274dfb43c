// Four scrolls, each with another tide: many free games, or few with great wilds. The last one says only afterwards what it is.
#pragma once

#include "FreeChooser.h"
#include "NumberRolling.h"

namespace NS_SLOTS {
class DuduvidUvudovaFreeChooseWindow : public FreeChooser {
public:
	// Of the last one: its question, and what answers it.
	Ref<Node> Default, Anim;
	Ref<NumberRolling> TopRolling, LeftRolling, RightRolling;

private:
	Routine ShowChoice(int choice) override;
	void Melt(Ref<Node> other) override;
};
}
