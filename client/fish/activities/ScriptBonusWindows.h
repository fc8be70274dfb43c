// The die and the wheel of the free coins, for script pages that know the reward themselves.
#pragma once

#include "client/luck/FreeCoinBonus.h"

namespace Rivu {
// The wheel itself, as templates of script pages name it.
class WarcraftRouletteController : public RouletteController {};

// The window with the die.
class WarcraftDiceSetData : public FreeCoinDiceSetData {
public:
	void Init(int factor, int64_t baseCoins);
};

// The window with the wheel.
class WarcraftFreeCoinRouletteSetData : public FreeCoinRouletteSetData {
public:
	void InitData(int factor, int64_t baseCoins);
};

// The root of a page that is run entirely by its script.
class WarcraftMainCS : public WindowBase {};
}
