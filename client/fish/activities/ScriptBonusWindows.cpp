/*
 * Lets script pages fill the free-coin die and wheel from a factor and a base amount: both entry
 * points build one bonus in BonusOf and hand it to the Init of their base window.
 */
#include "ScriptBonusWindows.h"

#include "client/core/ItemId.h"
#include "client/messages/paid/PaidRewards.h"
#include "engine/reflect/Reflect.h"

namespace Rivu {
namespace {
	FreeCoinBonus BonusOf(int factor, int64_t base)
	{
		// Scripts may name any amounts.
		int64_t product = 0;
		// A base of 500 with factor 3 gives 1500; a product that does not fit 64 bits throws
		// before the window receives any data.
		if(__builtin_mul_overflow(base, factor, &product))
			throw RangeError("expected a smaller gain");
		return {
			.baseChip = base,
			.total = product,
			.factor = factor,
			.rewards = {BookForOwnShow(CurrencyId::COINS, product)},
		};
	}
}

void WarcraftDiceSetData::Init(int factor, int64_t baseCoins) { FreeCoinDiceSetData::Init(BonusOf(factor, baseCoins)); }

void WarcraftFreeCoinRouletteSetData::InitData(int factor, int64_t baseCoins) { Init(BonusOf(factor, baseCoins)); }

REFLECT(WarcraftRouletteController, RouletteController) {}
REFLECT(WarcraftDiceSetData, FreeCoinDiceSetData) { METHODS(Init); }
REFLECT(WarcraftFreeCoinRouletteSetData, FreeCoinRouletteSetData) { METHODS(InitData); }
REFLECT(WarcraftMainCS, WindowBase) {}
}
