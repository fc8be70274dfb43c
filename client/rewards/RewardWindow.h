#pragma once

#include "Occasion.h"
#include "RewardWorth.h"
#include "client/messages/paid/MsgArtifactAddition.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// What a window shows, and how.
struct ShownReward {
	Rewards rewards = {};
	// The cause in the player's words; empty when unknown.
	Text cause = {};
	// The boss who has paid, 0 for none.
	int boss = 0;
	// What a relic has added, see RelicText; empty without one.
	Text relicBonus = {};
	Occasion occasion = Occasion::ANSWER;
	CelebrationLevel celebrationLevel = CelebrationLevel::CALM;
};

// The base class of all windows that show rewards.
class RewardWindow : public WindowBase {
public:
	void Fill(const ShownReward &reward);
	// Called when the next reward is waiting.
	virtual void CloseEarly() {}
	bool IsSeen() const { return isSeen; }
	// The text for a relic's bonus; empty without one.
	static Text RelicText(const std::optional<MsgArtifactAddition> &relicAddition);

protected:
	// Shows the rewards in `content`, before OnStart.
	virtual void ShowReward() = 0;
	// Call this once the player has had a moment to read.
	void MarkSeen();

	ShownReward content;

private:
	bool isSeen = false;
};
}
