// Ten reels that keep every firecracker they catch, and rewards that run below them until the last spin is over.
// Then the firecrackers go off, one after the other, and each brings what lies below it.
#pragma once

#include "LineReward.h"
#include "LineSymbol.h"
#include "SlotsController.h"

namespace NS_SLOTS {
class ZivezaRevodBonusGame : public Component {
public:
	void OnCreate() override;
	void OnFrame() override;
	void OnDestroy() override;
	void OnStartSpin(Args);
	void OnStopSpin(Args);
	void OnEventGameStatusChanged(Args);
	void OnEvtBonusGetGrandEffect(Args);
	void OnEvtBonusRewardResultEffect(Args);

	Ref<SlotsController> firecrackerMachine, rewardMachine;
	// On both sides; each plays "bao" when there are as many spins as at first.
	List<Ref<Lettering>> leftCounts;
	// What flies from a reward to the sum of all.
	Ref<Node> tuowei_lizi;

private:
	void OnFirecrackerUpdate(SymbolInfo info);
	void OnFirecarackerColumnBounce(int column);
	void OnFirecarackerControllerMoveFinish();
	void OnBonusRewardUpdate(SymbolInfo info);
	void ShowReward();
	void RefreshLeftTimes();
	// None when the window does not open.
	static Ref<Node> ShowJackpot(int reward);
	Ref<LineSymbol> Firecracker(int column) const { return firecrackerMachine->GetSlotViewSymbol<LineSymbol>(column, 0); }
	Ref<LineReward> Reward(int cell) const { return rewardMachine->GetSlotViewSymbol<LineReward>(0, cell); }

	Routine StopRewards();
	Routine LaunchFirecrackers();
	Routine PayReward(int cell);

	bool canStop = false;
	// Since the rewards have begun to hurry; below 0 they go at their ease.
	float hurry = -1;
};
}
