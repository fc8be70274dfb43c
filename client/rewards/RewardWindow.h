#pragma once

#include "MsgGiftItem.h"
#include "Occasion.h"
#include "WindowBase.h"

namespace Rivu {
// The base class of all windows that show rewards.
class RewardWindow : public WindowBase {
public:
	virtual void ShowReward(const Rewards &rewards, const std::optional<MsgArtifactAddition> &artifactAddition) = 0;
	// The cause of the rewards; empty when unknown.
	virtual void ShowCause(const Text &) {}
	// Called when the next reward is waiting.
	virtual void Hurry() {}
	// The text for a relic's bonus; empty without one.
	static Text RelicText(const std::optional<MsgArtifactAddition> &artifactAddition);

	// Call this once the player has had a moment to read.
	void MarkRead();

	bool isRead = false;
	Occasion occasion = Occasion::ANSWER;
	// Coins spring up around it.
	bool isTreasure = false;
};
}
