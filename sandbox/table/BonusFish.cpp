#include "BonusFish.h"

#include "ConfigTables.h"
#include "ReadNote.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *FISH = "lotteryFishNum", *POOL = "lotteryPool";
	constexpr int64_t NEEDED = 5;
	constexpr double PARTS = 9;
}

void BonusFish::Count(Books &books, const Json &items)
{
	double value = 0;
	for(const Json &item : items.Items()) {
		int id = item.At("itemId").As<int>();
		value += Worth::Of(books, id == ItemId::COIN ? Money::COINS : id, item.At("count").As<double>());
	}
	books.notes.Set(FISH, ReadNote<int64_t>(books, FISH) + 1);
	books.notes.Set(POOL, ReadNote<int64_t>(books, POOL) + int64_t(value / PARTS));
}

// Coins and cards may be more than a small pool can bear: they come as seldom as that asks for, and the others in their place.
Json BonusFish::Draw(Books &books, mt19937 &dice)
{
	constexpr unsigned PRIZES = 6, SMALL = 2, SMALL_ONES = 3;
	constexpr double BEARS = 1.5;
	constexpr int64_t FROM[] = {100'000, 1'000'000, 2'000'000, 4'000'000, 12'000'000, 25'000'000};
	if(ReadNote<int64_t>(books, FISH) < NEEDED)
		return {};
	int level = int(ranges::count_if(FROM, [&](int64_t least) { return ReadNote<int64_t>(books, POOL) >= least; }));
	auto cell = [&](unsigned prize, const char *of) { return ConfigTables::Cell("ct_lottery", "prize" + to_string(prize) + of, level + 1); };
	unsigned prize = 1 + dice() % PRIZES;
	if(double(dice()) * Worth::Of(books, cell(prize, ""), cell(prize, "_number")) > double(dice.max()) * BEARS * double(ReadNote<int64_t>(books, POOL)))
		prize = SMALL + dice() % SMALL_ONES;
	books.Add(ConfigTables::Thing(cell(prize, "")), cell(prize, "_number"));
	books.notes.Set(FISH, 0);
	books.notes.Set(POOL, 0);
	return {{"level", level}, {"prize", "prize" + to_string(prize)}};
}
}
