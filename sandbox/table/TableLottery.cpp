#include "TableLottery.h"

#include "TableServer.h"
#include "client/core/GameRules.h"
#include "sandbox/Answer.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/Economy.h"

using namespace std;

namespace Rivu {
namespace {
	int64_t PoolValue(const Account &account)
	{
		return account.Find(Saved::LOTTERY_POOL_VALUE).value_or(account.Read(Saved::SHOWN_LOTTERY_POOL));
	}

	int64_t ShownValue(int itemId, int64_t count)
	{
		if(itemId == ItemId::COIN)
			return count;
		return ItemId::IsLaser(itemId) ? count * GameRules::LASER_LOTTERY_VALUES[itemId - ItemId::LASER1] : 0;
	}
}

void TableLottery::AddToPool(Account &account, const Json &items)
{
	int64_t shown = 0;
	double value = 0;
	for(const Json &item : items.Items()) {
		const int id = item.At("itemId").As<int>();
		const int64_t count = item.At("count").As<int64_t>();
		shown += ShownValue(id, count);
		value += Economy::ValueOfItem(account, id == ItemId::COIN ? CurrencyId::COINS : id, double(count));
	}
	account.Increase(Saved::LOTTERY_FISH_COUNT);
	account.Write(Saved::LOTTERY_POOL_VALUE, PoolValue(account) + int64_t(value / GameRules::LOTTERY_DIVISOR));
	account.Increase(Saved::SHOWN_LOTTERY_POOL, shown / GameRules::LOTTERY_DIVISOR);
}

Json TableLottery::Draw(Account &account, Rng &rng)
{
	constexpr int PRIZES = 6;
	constexpr int FIRST_SMALL_PRIZE = 2;
	constexpr int SMALL_PRIZES = 3;
	// A prize worth this many pools comes whenever it is drawn.
	constexpr double AFFORDABLE_POOLS = 1.5;
	if(account.Read(Saved::LOTTERY_FISH_COUNT) < GameRules::FISH_PER_DRAW)
		return {};

	const int64_t pool = account.Read(Saved::SHOWN_LOTTERY_POOL);
	const int grade = int(ranges::count_if(GameRules::LOTTERY_GRADE_POOLS, [&](int64_t minPool) { return pool >= minPool; }));
	auto cell = [&](int prize, const char *suffix) {
		return ConfigTables::ReadCell("ct_lottery", "prize" + to_string(prize) + suffix, grade + 1);
	};

	int prize = 1 + rng.Below(PRIZES);
	const double prizeValue = Economy::ValueOfItem(account, cell(prize, ""), cell(prize, "_number"));
	// A prize that is too dear for the pool is often replaced by a small one: on average, the draws pay what the pool has.
	if(double(rng()) * prizeValue > double(rng.max()) * AFFORDABLE_POOLS * double(PoolValue(account)))
		prize = FIRST_SMALL_PRIZE + rng.Below(SMALL_PRIZES);

	account.Add(ConfigTables::RewardName(cell(prize, "")), cell(prize, "_number"));
	account.Write(Saved::LOTTERY_FISH_COUNT, 0);
	account.Write(Saved::SHOWN_LOTTERY_POOL, 0);
	account.Write(Saved::LOTTERY_POOL_VALUE, 0);
	return {{"level", grade}, {"prize", "prize" + to_string(prize)}};
}

ANSWER("table_call2_lottery_task")
{
	TableServer &table = Feature<TableServer>();
	const Json prize = TableLottery::Draw(account, table.rng);
	Json result{{"userId", USER_ID}, {"seatId", table.seats.OwnSeatId()}, {"reason", Sandbox::ResultCode(bool(prize))}};
	if(prize)
		result.Set("reward", prize);
	Send("lottery_task", result);
}
}
