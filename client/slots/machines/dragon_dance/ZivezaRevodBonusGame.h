// Dragon Dance's ten reels that hold their firecrackers, and a strip of rewards that runs below them until the last spin is
// over. Then the firecrackers go off one by one, and each wins the reward below it.
#pragma once

#include "client/slots/games/HoldGame.h"
#include "client/slots/games/RewardPlate.h"
#include "engine/anim/Animator.h"

namespace NS_DRAGON_DANCE {
using namespace NS_SLOTS;

// A caught firecracker.
class ZivezaRevodBonusFirecracker : public ReelSymbol {
public:
	void PlayShowAnim() { Play("BonusFirecracker_wait1"); }
	void PlayAnimBeforeLaunch() { Play("BonusFirecracker_ignite1"); }
	void PlayLaunchAnim() { Play("BonusFirecracker_launch"); }
};

// A reward on the strip.
class ZivezaRevodBonusReward : public RewardPlate {
public:
	void GrayedSelf() { anim->Play("gray"); }
	void PlayShowAnim() { anim->Play("BonusReward_show"); }
	void PlayHideAnim() { anim->Play("BonusReward_hide"); }
};

// The game with its ten reels and the strip.
class ZivezaRevodBonusGame : public HoldGame {
public:
	void OnCreate() override;
	void OnFrame() override;
	void OnEvtBonusGetGrandEffect();
	void OnEvtBonusRewardResultEffect();

	// The strip of rewards: a single reel that lies below the firecrackers.
	Ref<SlotsController> rewardMachine;
	// Leaves the stage to the dragons once the firecrackers have burst.
	Ref<Animator> rack;
	// Lights around the rewards while the strip runs fast.
	Ref<Node> chaseLights;
	// A frame for each cell, around the reward that its firecracker wins.
	Ref<Node> marks;
	// The number of caught firecrackers.
	Ref<LabelBase> caughtCount;
	// Holds a large copy of the reward that is being counted.
	Ref<Node> countedReward;
	// Two dragons, one above each half of the rack.
	Ref<Node> dancers;
	// Flies from a reward to the total win.
	Ref<Node> sparkTrail;

private:
	int SpinsLeft() const override;
	bool IsHeld(int cell) const override;
	MachineModel::CellView ResultView(int cell) override;
	MachineModel::CellView RollingView(int cell) override;
	void OnCatch(int cell) override;
	void OnBonusRewardUpdate(SymbolInfo info);
	// Null when the window does not open.
	static Ref<Node> OpenJackpotWindow(Jackpot jackpot);

	Ref<ZivezaRevodBonusFirecracker> Firecracker(int cell) const
	{
		return cellReels->GetSlotViewSymbol<ZivezaRevodBonusFirecracker>(cell, 0);
	}

	// The reward below that firecracker. The strip is longer by one reward at both ends, -1 and CellCount().
	Ref<ZivezaRevodBonusReward> Reward(int cell) const { return rewardMachine->GetSlotViewSymbol<ZivezaRevodBonusReward>(0, cell + 1); }

	// Counts the reels that stand on a firecracker.
	void ShowCaught();
	void SnapAt(int cell);

	Routine StopRewards();
	Routine LaunchFirecrackers();
	Routine PayReward(int cell);
	void ShowCounted(Ref<Node> reward);

	// How long the strip of rewards has run fast; none while it runs slowly, and when it stands.
	std::optional<float> fastSeconds;
	// Each dragon is on its way to a firecracker, or back.
	bool isSnapping[2]{};
};
}
