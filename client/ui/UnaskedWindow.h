#pragma once

#include "Component.h"

namespace Rivu {
// On a window that came by itself: it closes by itself, too, once the player has taken and read what it had for him.
class UnaskedWindow : public Component {
public:
	// All that were opened since then.
	static void Mark(double opened);
	// The player has read what he was given.
	static void EndGiving();

	void OnFrame() override;

private:
	bool HasMore() const;

	bool hasGiven = false;
};
}
