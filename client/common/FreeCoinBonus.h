// The two bonuses of the free coins, wherever these are taken: a die and a wheel multiply them.
#pragma once

#include "DiceWindow.h"
#include "SlotsRotateController.h"

namespace Rivu {
// What was paid: the base, times the factor, and something for the VIP level.
struct FreeCoinGain {
	enum Type { COIN = 1, DICE, WHEEL };

	// Its window, with the music that belongs to it. False for coins alone, which need none.
	bool Show(int type) const;
	// Below the marks of a bonus: how often he has to collect coins until it is his.
	static void TellMissing(Ref<Node> marks, int32_t missing);

	int64_t baseChip = 0, vipReward = 0, gain = 0;
	int32_t factor = 1;
	Rewards rewards;
	std::optional<MsgArtifactAddition> relic = {};
};

class DiceController : public DiceCup {};

// A wheel of sixteen places. Its pointer is struck by each of them that passes.
class RouletteController : public NS_SLOTS::SlotsRotateController {
public:
	void OnFrame() override;
	void OnStartRotate(int index);

	Ref<Node> needleTran;

private:
	static constexpr float angleInterval = 22.5f;
	float kick = 0;
};

class FreeCoinDiceSetData : public DiceWindow {
public:
	void OnDestroy() override;
	void Init(const FreeCoinGain &paid);

	Ref<RollingNumber> textBase, textDice, textVip, textGain;

protected:
	void Ask() override;

private:
	void Throw() { OnBtnYaoShai(); }

	FreeCoinGain gain;
};

class FreeCoinRouletteSetData : public PrizeSumWindow {
public:
	void OnStart() override;
	void OnDestroy() override;
	void Init(const FreeCoinGain &paid);
	void StartRotate();
	void OnRotateFinish();

	Ref<RollingNumber> textBase, textDice, textVip, textGain;
	Ref<RouletteController> rouletteController;
	Ref<Node> btnStart;
	// What its places bring, the first one on top and then with the clock.
	List<int32_t> factors;

private:
	FreeCoinGain gain;
};
}
