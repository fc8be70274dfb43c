// What plays over the reels and on the pigs' board, each out of a template of its own.
#pragma once

#include "SlotsEffect.h"

namespace NS_PIGGYBANK {
using namespace NS_SLOTS;

// A pig that stands on the board: it breathes, and jumps before it bursts.
class PiggybankNewPig : public Component {
public:
	void Play(const char *state);
};
// One that leaves its place for a larger pig, and whirls there.
class PiggybankPigSp : public Component {
public:
	void Disappear(Vec3 to, float seconds);
};
// Crosses the screen when all pigs are paid.
class PiggybankRunpig : public Component {
public:
	void OnRunpigOver();
};
// Where a bank lands, and what it does when it wins: it rings twice.
class PiggybankScatterDown : public Component {};
class PiggybankScatterWin : public Component {
public:
	void Again();

	Ref<Node> effect;
};
// The coins of a big wild. Those that shine on a line wait for it.
class PiggybankBigCoin : public Component {
public:
	void showWinLineEffect(bool on) { effectNode->SetActive(on); }

	Ref<Node> effectNode;
};

class PiggybankEffectLayer : public SlotsNearWinEffectMgr {
public:
	// A big wild has slid over its reel, down or up.
	void OnMoveBigWildInFreeGame(int column, bool isDown);
	// It is on a line that is shown; without one, all are still.
	void OnBigWildWinLine(int column);
	void OnLinesHidden();
	void OnEffectStopAll(Args);

	// One a reel.
	List<Ref<Node>> effectCols;

private:
	Ref<PiggybankBigCoin> Put(int column, const char *name);

	std::map<int, Ref<PiggybankBigCoin>> bigCoinEffects;
};
}
