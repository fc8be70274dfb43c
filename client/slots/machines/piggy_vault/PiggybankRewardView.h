// The prize of a pig in Piggy Vault. That of a wide pig rolls like a reel once the player has tapped it.
#pragma once

#include "PiggybankModel.h"
#include "client/slots/reels/SlotsController.h"

namespace NS_PIGGYBANK {
// A gold bar with an amount, or a jackpot's bar.
class PiggybankRewardCell : public Component {
public:
	void UpdateUI(const Text &multiple);

	// The amount. A jackpot's bar has its own word.
	Ref<LabelBase> goldTxt;
	// The first bar is for amounts; the others are named after their jackpots.
	SharedList<Ref<Node>> bars;
};

// The whole prize: its reel, and the button on it.
class PiggybankRewardView : public Component {
public:
	void OnCreate() override;
	void OnFrame() override;
	void OnClickBtn();
	bool IsDone() const { return state == SHOWN; }
	bool IsClosed() const { return state == CLOSED; }
	// Skips to the prize.
	void Finish();

	// The prize: a multiple of the bet, or the name of a jackpot.
	Text bonus_multiple;
	// The pig's size in cells.
	int w = 2, h = 2;
	Ref<SlotsController> reel;
	// Covers the reel, with the button on it.
	Ref<Node> closed;

private:
	// How fast the reel turns, in cards per second.
	float Speed() const;
	void OnSymbolUpdate(SymbolInfo info);
	void OnPrizeStopped();

	// STOPPING: the player has pressed STOP, so the reel turns fast until it stands.
	enum { CLOSED, ROLLING, STOPPING, SHOWN } state = CLOSED;
	// The prizes that go by.
	std::vector<Text> pool;
	// How long the reel has been turning.
	float rollingSeconds = 0;
};
}
