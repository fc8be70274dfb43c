/*
 * Runs the golden pig's visits to a table and pays whoever catches him. Begin decides from the
 * room and the table's settings whether he comes; Update then starts and ends visits by the clock
 * and lets the pools grow meanwhile. Pay takes the win out of a pool and brings the end forward,
 * which a later Update announces. In nextPig and ends, 0 means that no time is set.
 */
#include "PigServer.h"

#include "TableServer.h"
#include "Time.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int ROOMS[] = {28002, 28003, 28005};
	// What each symbol gives, in thousandths of the pool; and one in so many wins counts twice.
	constexpr int WORTH[] = {60, 40, 30, 24, 18, 12}, TWICE = 8;
	constexpr double FIRST = 25, STAYS = 80, BETWEEN = 240, POOLS = 6;
}

[[maybe_unused]] static const bool isKnown = TableServer::Brings({1509}, [](Sandbox &server, int seatId, int) { server.At<PigServer>().Pay(seatId); });

void PigServer::Pay(int seatId)
{
	TableServer &table = server.At<TableServer>();
	Json symbols = Json::Array(), scores = Json::Array();
	int twice = table.Dice(TWICE) ? 1 : 2;
	// A reference, so that the subtraction below changes the stored pool. A room that is not
	// listed gives index 3, and 3 % 3 falls back to the first pool.
	int64_t &pool = pools[size_t(ranges::find(ROOMS, table.Room()) - begin(ROOMS)) % size(ROOMS)];
	int64_t won = 0;
	for(int i = 0; i < 3; ++i) {
		int symbol = table.Dice(int(size(WORTH)));
		int64_t score = pool * WORTH[symbol] / 1000;
		symbols.Append(symbol + 1);
		scores.Append(score);
		won += score * twice;
	}
	server.Say({{"cmd", "game"}, {"result", {{"action", "golden_pig_kill_reward"}, {"gameId", 28}, {"seatId", seatId}, {"code", 0}, {"rewardChip", won},
		{"scoreDouble", twice}, {"lotteryList", symbols}, {"lotteryScore", scores}}}});
	table.Earn(seatId, won);
	// Taken off only after the reels, so that the three scores are shares of the same sum. At most
	// 3 * 60 * 2 = 360 thousandths leave the pool.
	pool -= won;
	if(ends)
		ends = Time::RealTime();
}

void PigServer::Begin()
{
	const TableServer &table = server.At<TableServer>();
	bool isHis = ranges::find(ROOMS, table.Room()) != end(ROOMS) && !table.isQuiet && !server.books.notes.Has("calm");
	nextPig = isHis ? Time::RealTime() + FIRST : 0;
	ends = 0;
}

void PigServer::Say(const char *action)
{
	Json pool = Json::Array();
	for(int64_t coins : pools)
		pool.Append(to_string(coins));
	server.Say({{"cmd", "game"}, {"result", {{"action", action}, {"gameId", 28}, {"lotteryPool", pool}}}});
}

void PigServer::Update()
{
	double now = Time::RealTime();
	if(!nextPig || !server.At<TableServer>().IsSeated())
		return;
	if(now >= nextPig) {
		nextPig = now + BETWEEN;
		ends = now + STAYS;
		nextPool = now + POOLS;
		Say("gold_pig_start");
		server.At<TableServer>().SendGroup("boss_jinzhu");
	}
	else if(ends && now >= ends) {
		ends = 0;
		Say("gold_pig_end");
	}
	else if(ends && now >= nextPool) {
		nextPool = now + POOLS;
		// Whole-number division: a pool under 100 coins gains nothing.
		for(int64_t &coins : pools)
			coins += coins / 100;
		Say("co_lottery_pool");
	}
}
}
