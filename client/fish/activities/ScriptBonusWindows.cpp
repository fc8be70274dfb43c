#include "ScriptBonusWindows.h"

#include "ItemId.h"
#include "Reflect.h"

namespace Rivu {
namespace {
	FreeCoinGain GainOf(int32_t factor, int64_t base)
	{
		// Scripts may name any amounts.
		int64_t product = 0;
		if(__builtin_mul_overflow(base, factor, &product))
			throw RangeError("expected a smaller gain");
		FreeCoinGain gain{base, 0, product, factor, {}};
		gain.rewards.Add({Money::COINS, gain.gain});
		return gain;
	}
}

void WarcraftDiceSetData::Init(int32_t diceNum, int64_t baseNum) { FreeCoinDiceSetData::Init(GainOf(diceNum, baseNum)); }
void WarcraftFreeCoinRouletteSetData::InitData(int32_t diceNum, int64_t baseChip) { Init(GainOf(diceNum, baseChip)); }

REFLECT(WarcraftRouletteController, RouletteController) {}
REFLECT(WarcraftDiceSetData, FreeCoinDiceSetData) { METHODS(Init); }
REFLECT(WarcraftFreeCoinRouletteSetData, FreeCoinRouletteSetData) { METHODS(InitData); }
REFLECT(WarcraftMainCS, WindowBase) {}
}
