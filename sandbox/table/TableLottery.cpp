/*
 * Puts a part of each catch's value into two sums in the account, and pays a prize once enough
 * fish have counted. The shown sum picks the grade of a draw, the other one how likely a dear
 * prize is to stay. A draw resets both sums and the count.
 */
#include "TableLottery.h"

#include "TableServer.h"
#include "client/core/GameRules.h"
#include "client/tables/Lotteries.h"
#include "sandbox/Answer.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/Economy.h"

using namespace std;

namespace Rivu {
namespace {
	int64_t PoolValue(const Account &account)
	{
		// An account without this sum starts from the shown one.
		return account.Find(Saved::LOTTERY_POOL_VALUE).value_or(account.Read(Saved::SHOWN_LOTTERY_POOL));
	}

	int64_t ShownValue(int itemId, int64_t count)
	{
		if(itemId == CurrencyId::COINS)
			return count;
		// LASER1 takes the first value of the table. Other items add nothing here, but AddToPool
		// still values them for the other sum.
		return ItemId::IsLaser(itemId) ? count * GameRules::LASER_LOTTERY_VALUES[itemId - ItemId::LASER1] : 0;
	}
}

void TableLottery::AddToPool(Account &account, const Json &items)
{
	int64_t shown = 0;
	double value = 0;
	for(const Json &item : items.Items()) {
		const int id = ItemId::FromCatch(item.At("itemId").As<int>());
		const int64_t count = item.At("count").As<int64_t>();
		if(id == ItemId::MINI_GAME_CARD)
			continue;
		shown += ShownValue(id, count);
		value += Economy::ValueOfItem(account, id, double(count));
	}
	account.Increase(Saved::LOTTERY_FISH_COUNT);
	// Must come before the shown sum grows: PoolValue may fall back on that sum, and would then
	// count this catch twice.
	account.Write(Saved::LOTTERY_POOL_VALUE, PoolValue(account) + int64_t(value / GameRules::LOTTERY_DIVISOR));
	account.Increase(Saved::SHOWN_LOTTERY_POOL, shown / GameRules::LOTTERY_DIVISOR);
}

Json TableLottery::Draw(Account &account, Rng &rng)
{
	constexpr int FIRST_SMALL_PRIZE = 1;
	constexpr int SMALL_PRIZES = 3;
	// A prize worth this many pools comes whenever it is drawn.
	constexpr double AFFORDABLE_POOLS = 1.5;
	if(account.Read(Saved::LOTTERY_FISH_COUNT) < GameRules::FISH_PER_DRAW)
		return {};

	const int grade = Config::GetLotteryGrade(float(account.Read(Saved::SHOWN_LOTTERY_POOL)));
	const auto &prizes = Config::lotterys.At(grade).prizes;
	int prize = rng.Below(int(prizes.size()));
	// With a pool of 1000, a prize worth 6000 stays in 1500 of 6000 cases, one in four; up to 1500
	// it always stays.
	const double prizeValue = Economy::ValueOfItem(account, prizes[prize].id, prizes[prize].number);
	// A prize that is too dear for the pool is often replaced by a small one: on average, the draws pay what the pool has.
	if(double(rng()) * prizeValue > double(rng.max()) * AFFORDABLE_POOLS * double(PoolValue(account)))
		prize = FIRST_SMALL_PRIZE + rng.Below(SMALL_PRIZES);

	account.Add(prizes[prize].id, prizes[prize].number);
	// Fish beyond the required number are not carried over to the next draw.
	account.Write(Saved::LOTTERY_FISH_COUNT, 0);
	account.Write(Saved::SHOWN_LOTTERY_POOL, 0);
	account.Write(Saved::LOTTERY_POOL_VALUE, 0);
	// In messages grades count from 0 on, prizes from 1 on.
	return {{"level", grade - 1}, {"prize", "prize" + to_string(prize + 1)}};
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
