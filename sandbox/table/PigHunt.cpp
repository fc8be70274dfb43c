#include "PigHunt.h"

#include "Answer.h"
#include "BossVisits.h"
#include "FishKind.h"
#include "News.h"
#include "RoomId.h"
#include "Staging.h"
#include "TableLoot.h"
#include "TableServer.h"
#include "Time.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int ROOMS[] = {RoomId::CORAL_GARDEN, RoomId::SUNKEN_CITY, RoomId::STORM_OCEAN};
	// The share of the pool that each symbol pays, in thousandths. One win in WINS_PER_DOUBLE counts twice. Three ingots, the first
	// symbol, pay all of it, as the banner promises; the next pool begins with FIRST_PERMILLE thousandths of it.
	constexpr int POOL_PERMILLE[] = {60, 40, 30, 24, 18, 12}, WINS_PER_DOUBLE = 8, FIRST_PERMILLE = 50;
	constexpr int STAKES[] = {300, 3000, 9000};
	constexpr const char *WINS = "pigWins";
	constexpr int KEPT_WINS = 10;
	constexpr double FIRST_SECONDS = 25, VISIT_SECONDS = 66, INTERVAL_SECONDS = 240, UPDATE_SECONDS = 6;
	// The share of all stakes in the pig's rooms that goes into its pools, and the coins a second from other tables during a visit.
	constexpr double STAKES_SHARE = 0.01, COINS_PER_SECOND_ELSEWHERE = 1000;
	// In rooms without the player the pools grow towards these sums, by one in GROWTH_PARTS of the rest each time.
	constexpr int64_t FULL_POOLS[] = {5'000'000, 15'000'000, 40'000'000}, GROWTH_PARTS = 5000;
}

[[maybe_unused]] static const bool isRegistered = TableLoot::Register({FishKind::GOLDEN_PIG},
	{[](Sandbox &server, TableServer::Caught &caught) { server.Feature<PigHunt>().PayCatcher(caught.seatId); },
		[](Sandbox &server, TableServer::Shot shot) { return server.Feature<PigHunt>().AveragePayout() / double(shot.Cost()); }});

size_t PigHunt::Room() const { return size_t(ranges::find(ROOMS, server.Feature<TableServer>().Room()) - begin(ROOMS)) % size(ROOMS); }
int64_t PigHunt::Pool(size_t room) const { return server.account.notes.At("pigPool" + to_string(room + 1)).As<int64_t>(); }
void PigHunt::SetPool(size_t room, int64_t coins) { server.account.notes.Set("pigPool" + to_string(room + 1), coins); }

// The average payout. The richer the pool, the harder the pig is to catch.
double PigHunt::AveragePayout() const
{
	constexpr double TIMES = 1 + 1. / WINS_PER_DOUBLE,
					 INGOTS = 1. / double(size(POOL_PERMILLE) * size(POOL_PERMILLE) * size(POOL_PERMILLE));
	double some = 3 * accumulate(begin(POOL_PERMILLE), end(POOL_PERMILLE), 0) / double(size(POOL_PERMILLE)) / 1000 * TIMES;
	return double(Pool(Room())) * (some + INGOTS * (1 - 3 * POOL_PERMILLE[0] * TIMES / 1000));
}

void PigHunt::PayCatcher(int seatId)
{
	TableServer &table = server.Feature<TableServer>();
	Json symbols = Json::Array(), scores = Json::Array();
	array<int, 3> reels;
	for(int &symbol : reels)
		symbol = table.dice(int(size(POOL_PERMILLE)));
	bool isAll = reels == array<int, 3>{};
	int twice = isAll || table.dice(WINS_PER_DOUBLE) ? 1 : 2;
	const int64_t pool = Pool(Room());
	int64_t won = 0;
	for(int symbol : reels) {
		int64_t score = isAll ? pool / 3 : pool * POOL_PERMILLE[symbol] / 1000;
		symbols.Append(symbol + 1);
		scores.Append(score);
		won += score * twice;
	}
	server.Send("game",
		{{"action", "golden_pig_kill_reward"}, {"seatId", seatId}, {"code", 0}, {"rewardChip", won}, {"scoreDouble", twice},
			{"lotteryList", symbols}, {"lotteryScore", scores}});
	table.seats.PayWin(seatId, won, "pigs");
	SetPool(Room(), isAll ? pool * FIRST_PERMILLE / 1000 : pool - won);
	auto [name, vip] = OtherPlayers::FaceOf(server.account, table.seats.UserIdOf(seatId));
	Json wins = Json::Array({{{"name", name}, {"vip", vip}, {"at", server.Now()}, {"coins", won}, {"stake", STAKES[Room()]},
		{"share", won * 100 / pool}}});
	for(const Json &earlier : server.account.notes.Has(WINS) ? server.account.notes.At(WINS).Items() : List<Json>())
		if(wins.Size() < KEPT_WINS)
			wins.Append(earlier);
	server.account.notes.Set(WINS, wins);
	News::Announce(server, "财神来敲门！" + name + "捕获金猪后抽中奖池大奖，瓜分了奖池" + to_string(won) + "金币", 15);
	if(ends)
		ends = Time::RealTime();
}

Json PigHunt::PoolsAndWinners() const
{
	// Wins from before the player's time.
	static const struct {
		int seat, guest;
		int64_t coins;
		int stake, share, ago;
	} EARLIER[] = {{1, 2, 1'840'000, 9000, 20, 5400}, {1, 0, 412'000, 3000, 12, 9100}, {2, 0, 97'500, 300, 8, 14'000},
		{1, 1, 2'930'000, 9000, 30, 51'000}};
	vector<Json> wins;
	if(server.account.notes.Has(WINS))
		for(const Json &win : server.account.notes.At(WINS).Items())
			wins.push_back({{"name", win.At("name")}, {"purl", ""}, {"vipLevel", win.Has("vip") ? win.At("vip").As<int>() : 0},
				{"lotteryChip", win.At("coins")}, {"minGunLv", win.At("stake")}, {"spoils", win.At("share")},
				{"fromNow", int64_t(server.Now() - win.At("at").As<double>())}});
	for(const auto &[seat, guest, coins, stake, share, ago] : EARLIER) {
		auto [name, vip] = OtherPlayers::FaceOf(server.account, OtherPlayers::UserIdAt(seat, guest));
		wins.push_back({{"name", name}, {"purl", ""}, {"vipLevel", vip}, {"lotteryChip", coins}, {"minGunLv", stake}, {"spoils", share},
			{"fromNow", ago}});
	}
	Json list = Json::Array();
	for(const Json &win : wins)
		list.Append(win);
	auto most = [](const Json &win) { return win.At("lotteryChip").As<int64_t>(); };
	return {{"lotteryPool", Json::Array({Pool(0), Pool(1), Pool(2)})}, {"highestRecord", *ranges::max_element(wins, {}, most)},
		{"recordList", list}};
}

void PigHunt::Begin()
{
	const TableServer &table = server.Feature<TableServer>();
	bool isHis = ranges::find(ROOMS, table.Room()) != end(ROOMS) && !table.isQuiet && !Staging::IsCalm(server.account);
	nextPig = isHis ? Time::RealTime() + FIRST_SECONDS : 0;
	if(optional<double> soon = Staging::PigIn(server.account))
		nextPig = Time::RealTime() + *soon;
	ends = 0;
}

void PigHunt::Send(const char *action)
{
	Json pool = Json::Array();
	for(size_t room = 0; room < size(ROOMS); ++room)
		pool.Append(to_string(Pool(room)));
	server.Send("game", {{"action", action}, {"lotteryPool", pool}});
}

void PigHunt::Collect()
{
	const TableServer &table = server.Feature<TableServer>();
	const bool isThere = nextPig && table.IsSeated();
	for(size_t room = 0; room < size(ROOMS); ++room)
		if(!isThere || room != Room())
			SetPool(room, Pool(room) + max<int64_t>(FULL_POOLS[room] - Pool(room), 0) / GROWTH_PARTS);
	if(!isThere)
		return;
	int64_t paid = 0;
	for(int seat = 1; seat <= 4; ++seat)
		paid += table.seats.StatsOf(seat).paid;
	SetPool(Room(),
		Pool(Room()) +
			int64_t(double(max<int64_t>(paid - exchange(counted, paid), 0)) * STAKES_SHARE +
				(ends ? COINS_PER_SECOND_ELSEWHERE * UPDATE_SECONDS : 0)));
}

// The lobby shows the pools, too.
PREPARE("game_data") { server.Feature<PigHunt>(); }

void PigHunt::Update()
{
	double now = Time::RealTime();
	if(now >= nextPool) {
		nextPool = now + UPDATE_SECONDS;
		Collect();
		Send("co_lottery_pool");
	}
	if(!nextPig || !server.Feature<TableServer>().IsSeated())
		return;
	if(now >= nextPig && server.Feature<BossVisits>().ReserveWater()) {
		nextPig = now + INTERVAL_SECONDS;
		ends = now + VISIT_SECONDS;
		Send("gold_pig_start");
		server.Feature<TableServer>().water.SendGroup("boss_jinzhu");
	}
	else if(ends && now >= ends) {
		ends = 0;
		Send("gold_pig_end");
	}
}
}
