// Ten reels that keep every firecracker they catch, and rewards that run below them until the last spin is over.
// Then the firecrackers go off, one after the other, and each brings what lies below it.
#pragma once

#include "Animator.h"
#include "HoldGame.h"
#include "RewardPlate.h"

namespace NS_DRAGON_DANCE {
using namespace NS_SLOTS;

class ZivezaRevodBonusFirecracker : public ReelSymbol {
public:
	void PlayShowAnim() { Play("BonusFirecracker_wait1"); }
	void PlayAnimBeforeLaunch() { Play("BonusFirecracker_ignite1"); }
	void PlayLaunchAnim() { Play("BonusFirecracker_launch"); }
};

class ZivezaRevodBonusReward : public RewardPlate {
public:
	void GrayedSelf() { anim->Play("gray"); }
	void PlayShowAnim() { anim->Play("BonusReward_show"); }
	void PlayHideAnim() { anim->Play("BonusReward_hide"); }
};

class ZivezaRevodBonusGame : public HoldGame {
public:
	void OnCreate() override;
	void OnFrame() override;
	void OnEvtBonusGetGrandEffect(Args);
	void OnEvtBonusRewardResultEffect(Args);

	Ref<SlotsController> rewardMachine;
	// Its stage is left to the dragons once the firecrackers have burst.
	Ref<Animator> rack;
	// Lights round them while they hurry.
	Ref<Node> chase;
	// How many firecrackers hang there, on a sign that tells what all ten bring.
	Ref<Lettering> caught;
	// Where the one that is counted is held up.
	Ref<Node> heldUp;
	// One looks over each half of the rack.
	Ref<Node> dancers;
	// What flies from a reward to the sum of all.
	Ref<Node> sparkTrail;

private:
	int SpinsLeft() const override;
	bool IsHeld(int reel) const override;
	MachineModel::View Landed(int reel) override;
	MachineModel::View Passing(int reel) override;
	void OnCatch(int reel) override;
	void OnBonusRewardUpdate(SymbolInfo info);
	// None when the window does not open.
	static Ref<Node> ShowJackpot(int reward);
	Ref<ZivezaRevodBonusFirecracker> Firecracker(int reel) const { return reels->GetSlotViewSymbol<ZivezaRevodBonusFirecracker>(reel, 0); }
	Ref<ZivezaRevodBonusReward> Reward(int cell) const { return rewardMachine->GetSlotViewSymbol<ZivezaRevodBonusReward>(0, cell); }

	void ShowCaught(int now);
	void SnapAt(int reel);

	Routine StopRewards();
	Routine LaunchFirecrackers();
	Routine PayReward(int cell);
	void HoldUp(Ref<Node> reward);

	// Since the rewards have begun to hurry; below 0 they go at their ease.
	float hurry = -1;
	int count = 0;
};
}
