// The two bonuses of the free coins, in the fish game and at the machines: a die and a wheel multiply the coins.
#pragma once

#include "DiceWindow.h"
#include "RouletteController.h"
#include "client/messages/paid/MsgArtifactAddition.h"

namespace Rivu {
// The payment of free coins: the total is the base times the factor, plus a reward for the VIP level.
struct FreeCoinBonus {
	enum Type : int { COIN = 1, DICE, WHEEL };

	Type type = COIN;
	int64_t baseChip = 0, vipReward = 0, total = 0;
	// The level that has earned `vipReward`, for scripts.
	int vipLevel = 0;
	int factor = 1;
	Rewards rewards;
	std::optional<MsgArtifactAddition> relic = {};
};

// Opens the bonus's window, with its music. False for plain coins, which have no window.
bool OpenFreeCoinBonus(const FreeCoinBonus &bonus);
// Below the marks of a bonus: how often the player must still claim coins to get the bonus.
void ShowMissingMarks(Ref<Node> marks, int missing);

class DiceController : public DiceCup {};

class FreeCoinDiceSetData : public DiceWindow {
public:
	void Init(const FreeCoinBonus &paidBonus);

	Ref<CountUpLabel> textBase, textDice, textVip, textGain;

protected:
	void OnShake() override;

private:
	FreeCoinBonus bonus;
};

class FreeCoinRouletteSetData : public PrizeSumWindow {
public:
	void OnStart() override;
	void Init(const FreeCoinBonus &paidBonus);
	void StartRotate();
	void OnRotateFinish();

	Ref<CountUpLabel> textBase, textDice, textVip, textGain;
	Ref<RouletteController> rouletteController;
	Ref<Node> btnStart;
	// The factors of the segments, clockwise from the top.
	SharedList<int> factors;

private:
	FreeCoinBonus bonus;
	bool hasStarted = false;
};
}
