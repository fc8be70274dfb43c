#pragma once

#include "Occasion.h"
#include "client/messages/paid/MsgArtifactAddition.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/wallet/GainLedger.h"

namespace Rivu {
// A reward whose window has yet to open.
struct WaitingReward {
	// Drops what the wallet holds back: the next login shows it by the server's totals.
	void DropHeld();
	void AddMissedTo(GainLedger::ItemCounts &sum) const;

	Rewards rewards;
	std::optional<MsgArtifactAddition> relicAddition = {};
	Occasion occasion = Occasion::ANSWER;
	// The name of the message that paid the reward, or the key of a text.
	Text cause;
	// The part whose message is missing.
	GainLedger::ItemCounts missed = {};
	// The animation that comes first, if there is one. The reward waits for its end.
	Ref<Node> show = nullptr;
	bool awaitsShow = false;
};

// The rewards that wait for their windows, the oldest first.
class RewardQueue {
public:
	// Rewards of the same animation are shown together after it.
	void Add(const WaitingReward &reward);
	// Drops rewards that another window shows now.
	void DropShown(const Rewards &shownElsewhere);
	void DropMissed();
	void DropHeld();
	void Clear() { waiting.clear(); }

	// Of rewards that await an animation, keeps only what it has not taken from `holder`. Call this once a frame.
	void FollowShows(Ref<Node> holder);
	// Opens the windows of those that await no animation. A reward stays while its window cannot open.
	void OpenWindows(const std::function<bool(const WaitingReward &)> &open);

	// Null when nothing waits.
	const WaitingReward *First() const { return waiting.empty() ? nullptr : &waiting.front(); }
	GainLedger::ItemCounts Missed() const;

private:
	void JoinSameCauses();

	std::vector<WaitingReward> waiting;
};
}
