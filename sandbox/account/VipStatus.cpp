#include "VipStatus.h"

#include "client/core/GameRules.h"

using namespace std;

namespace Rivu {
namespace {
	// The sum of purchases for each level, in dollars. It is a little below round sums, as the prices of packs are.
	constexpr int64_t LEVELS[GameRules::HIGHEST_VIP] = {1, 90, 290, 580, 980, 1950, 4900, 9800, 19'500};
	// The level from which on items can be given away. game_data.json tells it to the client (trade_vip_limit).
	constexpr int FIRST_GIVING_LEVEL = 4;
}

VipStatus::VipStatus(const Account &account)
	: dollars(account.Read(Saved::DOLLARS_PAID)), level(int(ranges::upper_bound(LEVELS, dollars) - begin(LEVELS))),
	  levelDollars(level ? LEVELS[level - 1] : 0), nextLevelDollars(LEVELS[min(level, GameRules::HIGHEST_VIP - 1)])
{}

bool VipStatus::CanGive() const { return level >= FIRST_GIVING_LEVEL; }

Json VipStatus::ToJson() const
{
	return {
		{"level", level},
		{"name", "VIP" + to_string(level)},
		{"exp", dollars},
		{"expCurrent", dollars - levelDollars},
		{"expNext", nextLevelDollars},
	};
}
}
