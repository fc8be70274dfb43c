// Ten reels that keep every firecracker they catch, and rewards that run below them until the last spin is over.
// Then the firecrackers go off, one after the other, and each brings what lies below it.
#pragma once

#include "HoldGame.h"
#include "RewardPlate.h"

namespace NS_DRAGON_DANCE {
using namespace NS_SLOTS;

class ZivezaRevodBonusFirecracker : public ReelSymbol {};
class ZivezaRevodBonusReward : public RewardPlate {};

class ZivezaRevodBonusGame : public HoldGame {
public:
	void OnCreate() override;
	void OnFrame() override;
	void OnEvtBonusGetGrandEffect(Args);
	void OnEvtBonusRewardResultEffect(Args);

	Ref<SlotsController> rewardMachine;
	// What flies from a reward to the sum of all.
	Ref<Node> tuowei_lizi;

private:
	int SpinsLeft() const override;
	bool IsHeld(int reel) const override;
	MachineModel::View Landed(int reel) override;
	MachineModel::View Passing(int reel) override;
	void OnCatch(int reel) override;
	void Stop() override { reels->StopRollingImmediately(); }
	void OnBonusRewardUpdate(SymbolInfo info);
	// None when the window does not open.
	static Ref<Node> ShowJackpot(int reward);
	Ref<ZivezaRevodBonusReward> Reward(int cell) const { return rewardMachine->GetSlotViewSymbol<ZivezaRevodBonusReward>(0, cell); }

	Routine StopRewards();
	Routine LaunchFirecrackers();
	Routine PayReward(int cell);

	// Since the rewards have begun to hurry; below 0 they go at their ease.
	float hurry = -1;
};
}
