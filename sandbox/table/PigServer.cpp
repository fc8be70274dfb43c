#include "PigServer.h"

#include "TableServer.h"
#include "Time.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int ROOMS[] = {28002, 28003, 28005};
	constexpr double FIRST = 25, STAYS = 80, BETWEEN = 240, POOLS = 6;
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
		server.At<TableServer>().SendGroup("boss_pig_1");
	}
	else if(ends && now >= ends) {
		ends = 0;
		Say("gold_pig_end");
	}
	else if(ends && now >= nextPool) {
		nextPool = now + POOLS;
		for(int64_t &coins : pools)
			coins += coins / 100;
		Say("co_lottery_pool");
	}
}
}
