// The reels below the treasure bowl. Every wild throws ingots into it; in the free games two counters stand in its place, and
// what the scatters carry flies there.
#pragma once

#include "ReelGame.h"
#include "RollingNumber.h"

namespace NS_SLOTS {
// Covers the jackpots that only higher bets can win.
class ViroJackpots : public Component {
public:
	void OnStart() override { OnSetJackpot({}); }
	void OnSetJackpot(Args);

	Ref<Node> miniMask, minorMask, majorMask, grandMask;
};

class ViroNormalGame : public ReelGame {
public:
	void OnDestroy() override;
	void SwitchGameType() override;
	void OnStopSpin(Args args) override;
	void OnEventTriggerFortuneGame(Args);

	// It hops as "1tiao" or "2tiao", and bursts as "3luoxia".
	Ref<Animator> jbp_anim;
	// What flies into it, and to the counters.
	Ref<Node> yuanbao, trail;
	// What the scatters had that brought the free games, and what has come in these.
	Ref<RollingNumber> label1, label2;
	Ref<Node> labels;

private:
	float ShowAfterStop() override;
	Routine PlayFlyYuanBaoAnim(std::vector<Vec3> wilds);
	Routine CountFirst();
	Routine CountGreen();
	Routine SetLabelMultiple(int code, Ref<RollingNumber> label);
	void EnterFortuneGame();
};
}
