#include "BonusFish.h"

#include "ConfigTables.h"
#include "GameRules.h"
#include "ReadNote.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	// The pool that the client shows, and its real value: there a laser counts as much for everybody.
	constexpr const char *FISH = "lotteryFishNum", *POOL = "lotteryPool", *WORTH = "lotteryWorth";
}

void BonusFish::AddToPool(Account &account, const Json &items)
{
	int64_t shown = 0;
	double value = 0;
	for(const Json &item : items.Items()) {
		int id = item.At("itemId").As<int>();
		int64_t count = item.At("count").As<int64_t>();
		shown += id == ItemId::COIN ? count : ItemId::IsLaser(id) ? count * GameRules::LASER_LOTTERY_VALUES[id - ItemId::LASER1] : 0;
		value += Worth::ValueOfItem(account, id == ItemId::COIN ? Money::COINS : id, double(count));
	}
	account.notes.Set(FISH, ReadNote<int64_t>(account, FISH) + 1);
	account.notes.Set(WORTH, ReadNote(account, WORTH, ReadNote<int64_t>(account, POOL)) + int64_t(value / GameRules::LOTTERY_DIVISOR));
	account.notes.Set(POOL, ReadNote<int64_t>(account, POOL) + shown / GameRules::LOTTERY_DIVISOR);
}

// Prizes may be worth more than a small pool: they come as seldom as it can pay them, and the others in their place.
Json BonusFish::Draw(Account &account, mt19937 &dice)
{
	constexpr unsigned PRIZES = 6, SMALL = 2, SMALL_ONES = 3;
	constexpr double BEARS = 1.5;
	if(ReadNote<int64_t>(account, FISH) < GameRules::LOTTERY_FISH)
		return {};
	int level = int(ranges::count_if(GameRules::LOTTERY_GRADE_POOLS,
		[&](int64_t least) { return ReadNote<int64_t>(account, POOL) >= least; }));
	auto cell = [&](unsigned prize, const char *of) {
		return ConfigTables::ReadCell("ct_lottery", "prize" + to_string(prize) + of, level + 1);
	};
	unsigned prize = 1 + dice() % PRIZES;
	if(double(dice()) * Worth::ValueOfItem(account, cell(prize, ""), cell(prize, "_number")) >
		double(dice.max()) * BEARS * double(ReadNote(account, WORTH, ReadNote<int64_t>(account, POOL))))
		prize = SMALL + dice() % SMALL_ONES;
	account.Add(ConfigTables::RewardName(cell(prize, "")), cell(prize, "_number"));
	account.notes.Set(FISH, 0);
	account.notes.Set(POOL, 0);
	account.notes.Set(WORTH, 0);
	return {{"level", level}, {"prize", "prize" + to_string(prize)}};
}
}
