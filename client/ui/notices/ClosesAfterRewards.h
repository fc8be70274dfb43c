#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Closes a window that opened without a tap, once the player has claimed and read its rewards.
class ClosesAfterRewards : public Component {
public:
	// Marks all windows opened since that moment.
	static void MarkOpenedSince(double moment);
	// Call this when the player has read the rewards.
	static void MarkRewardsRead();

	void OnFrame() override;

private:
	bool HasRewardsLeft() const;

	// The player has pressed one of its buttons, and has read what came of it.
	bool areRewardsRead = false;
};
}
