#include "BonusFish.h"

#include "ConfigTables.h"
#include "ReadNote.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *FISH = "lotteryFishNum", *POOL = "lotteryPool";
	constexpr int64_t NEEDED = 5, PARTS = 9;
}

void BonusFish::Count(Books &books, const Json &items)
{
	static const map<int, int64_t> worth{{ItemId::COIN, 1}, {ItemId::LASER1, 1'500'000}, {ItemId::LASER2, 2'500'000}, {ItemId::LASER3, 5'000'000}, {ItemId::LASER4, 10'000'000}};
	int64_t value = 0;
	for(const Json &item : items.Items())
		if(auto one = worth.find(item.At("itemId").As<int>()); one != worth.end())
			value += one->second * item.At("count").As<int64_t>();
	books.notes.Set(FISH, ReadNote<int64_t>(books, FISH) + 1);
	books.notes.Set(POOL, ReadNote<int64_t>(books, POOL) + value / PARTS);
}

// The first one is coins, many more than a small pool can bear: it comes as seldom as that asks for.
Json BonusFish::Draw(Books &books, mt19937 &dice)
{
	constexpr int PRIZES = 6;
	constexpr double BEARS = 0.25;
	constexpr int64_t FROM[] = {100'000, 1'000'000, 2'000'000, 4'000'000, 12'000'000, 25'000'000};
	if(ReadNote<int64_t>(books, FISH) < NEEDED)
		return {};
	int level = int(ranges::count_if(FROM, [&](int64_t least) { return ReadNote<int64_t>(books, POOL) >= least; }));
	double coins = ConfigTables::Cell("ct_lottery", "prize1_number", level + 1), chance = min(1. / PRIZES, BEARS * double(ReadNote<int64_t>(books, POOL)) / coins);
	Text prize = "prize" + to_string(double(dice()) < chance * double(dice.max()) ? 1 : 2 + dice() % (PRIZES - 1));
	books.Add(ConfigTables::Thing(ConfigTables::Cell("ct_lottery", prize, level + 1)), ConfigTables::Cell("ct_lottery", prize + "_number", level + 1));
	books.notes.Set(FISH, 0);
	books.notes.Set(POOL, 0);
	return {{"level", level}, {"prize", prize}};
}
}
