// Effects over the reels of Piggy Vault and on its board of pigs, each with its own template.
#pragma once

#include "client/slots/framework/SlotsNearWinEffectMgr.h"

namespace NS_PIGGYBANK {
using namespace NS_SLOTS;

// A pig that stands on the board: it breathes, and jumps before it bursts.
class PiggybankNewPig : public Component {
public:
	// Returns how long it takes.
	float Play(const char *state);
};

// A pig that whirls to the place where it merges into a larger one.
class PiggybankPigSp : public Component {
public:
	// Returns how long it takes.
	float Disappear(Vec3 to);
};

// The pig that runs across the screen after the payout.
class PiggybankRunpig : public Component {
public:
	void OnRunpigOver();
};

class PiggybankScatterDown : public Component {};

// Plays over a bank that has won a game.
class PiggybankScatterWin : public Component {
public:
	void Again();

	Ref<Node> effect;
};

// The coins of a big wild. `effectNode` shines while a payline with the wild is shown.
class PiggybankBigCoin : public Component {
public:
	void showWinLineEffect(bool on) { effectNode->SetActive(on); }

	Ref<Node> effectNode;
};

// The coins of the big wilds, above the reels.
class PiggybankEffectLayer : public SlotsNearWinEffectMgr {
public:
	// A big wild has slid down or up until it covers its reel.
	void OnMoveBigWildInFreeGame(int column, bool isDown);
	// A payline with the reel's big wild is shown, or no payline any more.
	void OnBigWildWinLine(int column);
	void OnLinesHidden();
	void OnEffectStopAll();

	// One node per reel.
	SharedList<Ref<Node>> effectCols;

private:
	Ref<PiggybankBigCoin> LoadCoins(int column, const char *name);

	std::map<int, Ref<PiggybankBigCoin>> bigCoinEffects;
};
}
