#include "PigHunt.h"

#include "PigWinners.h"
#include "SeaBeastHunt.h"
#include "TableLoot.h"
#include "client/core/AtStart.h"
#include "client/core/FishKind.h"
#include "client/core/RoomKind.h"
#include "engine/core/Format.h"
#include "engine/scene/Time.h"
#include "sandbox/Answer.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/shared/News.h"

using namespace std;

namespace Rivu {
namespace {
	struct PigRoom {
		int id;
		// The least stake in the room.
		int minStake;
		// Without the player the pool grows towards this sum.
		int64_t fullPool;
	};
	constexpr PigRoom ROOMS[] = {
		{.id = RoomKind::CORAL_GARDEN, .minStake = 300, .fullPool = 5'000'000},
		{.id = RoomKind::SUNKEN_CITY, .minStake = 3000, .fullPool = 15'000'000},
		{.id = RoomKind::STORM_OCEAN, .minStake = 9000, .fullPool = 40'000'000},
	};
	// The share of the pool that each symbol pays, in thousandths. Three ingots, the first symbol, pay all of it, as the banner promises.
	constexpr int POOL_PERMILLE[] = {60, 40, 30, 24, 18, 12};
	// The part of a pool that stays when all of it was won, in thousandths.
	constexpr int LEFT_PERMILLE = 50;
	// One win in WINS_PER_DOUBLE pays twice.
	constexpr int WINS_PER_DOUBLE = 8;
	constexpr double FIRST_PIG_SECONDS = 25;
	constexpr double VISIT_SECONDS = 66;
	constexpr double PIG_INTERVAL_SECONDS = 240;
	constexpr double POOL_UPDATE_SECONDS = 6;
	// The share of all stakes in the pig's rooms that goes into its pools.
	constexpr double STAKES_SHARE = 0.01;
	// The coins that players at other tables add during a visit.
	constexpr double COINS_PER_SECOND_ELSEWHERE = 1000;
	// Each update adds one part in GROWTH_PARTS of what the pool lacks.
	constexpr int64_t GROWTH_PARTS = 5000;

	SavedValue<int64_t> SavedPool(size_t roomIndex) { return {"pigPool" + to_string(roomIndex + 1)}; }

	void AnnounceWin(Sandbox &server, const Text &name, int64_t coins)
	{
		constexpr double SHOW_SECONDS = 15;
		News::AnnounceSentence(server, Texts::Format("财神来敲门！{0}捕获金猪后抽中奖池大奖，瓜分了奖池{1}金币", {name, coins}),
			SHOW_SECONDS);
	}

	void GivePrize(Sandbox &server, TableServer::Caught &caught) { server.Feature<PigHunt>().PayCatcher(caught.seatId); }

	double MeanValue(Sandbox &server, TableServer::Shot shot) { return server.Feature<PigHunt>().AveragePayout() / double(shot.Cost()); }
}

AT_START { TableLoot::Register({FishKind::GOLDEN_PIG}, {&GivePrize, &MeanValue}); }

void PigHunt::OnSitDown()
{
	const bool comesHere = ranges::count(ROOMS, Table().CurrentRoomId(), &PigRoom::id) && Table().AreEventsOn();
	const optional<double> stagedSeconds = server.account.Find(TestSettings::SECONDS_TO_PIG);
	visitEndTime.reset();
	nextVisitTime.reset();
	if(stagedSeconds || comesHere)
		nextVisitTime = Time::RealTime() + stagedSeconds.value_or(FIRST_PIG_SECONDS);
}

void PigHunt::Update()
{
	// Most great fish have left within this time.
	constexpr double CLEAR_SECONDS = 15;
	const double now = Time::RealTime();
	Table().fishes.PauseGreatFish((visitEndTime && Table().fishes.HasBoss()) || (nextVisitTime && *nextVisitTime < now + CLEAR_SECONDS));
	if(now >= nextUpdateTime) {
		nextUpdateTime = now + POOL_UPDATE_SECONDS;
		GrowPools();
		SendPools("co_lottery_pool");
	}

	if(!nextVisitTime || !Table().IsSeated())
		return;

	if(now >= *nextVisitTime && !server.Feature<SeaBeastHunt>().NeedsTable() && Table().TryReserve()) {
		nextVisitTime = now + PIG_INTERVAL_SECONDS;
		visitEndTime = now + VISIT_SECONDS;
		SendPools("gold_pig_start");
		// His ribbon does not wait.
		Table().fishes.SendBoss("boss_jinzhu", 0);
	}
	else if(visitEndTime && now >= *visitEndTime) {
		visitEndTime.reset();
		SendPools("gold_pig_end");
	}
}

void PigHunt::PayCatcher(int seatId)
{
	array<int, 3> reels;
	for(int &symbol : reels)
		symbol = Table().rng.Below(int(size(POOL_PERMILLE)));
	const bool isWholePool = reels == array<int, 3>{};
	const bool isDouble = !isWholePool && Table().rng.RollOneIn(WINS_PER_DOUBLE);
	const int factor = isDouble ? 2 : 1;
	const int64_t pool = Pool(RoomIndex());

	Json symbols = Json::Array();
	Json scores = Json::Array();
	int64_t win = 0;
	for(int symbol : reels) {
		const int64_t score = isWholePool ? pool / 3 : pool * POOL_PERMILLE[symbol] / 1000;
		symbols.Append(symbol + 1);
		scores.Append(score);
		win += score * factor;
	}

	server.Send("game",
		{
			{"action", "golden_pig_kill_reward"},
			{"seatId", seatId},
			{"code", 0},
			{"rewardChip", win},
			{"scoreDouble", factor},
			{"lotteryList", symbols},
			{"lotteryScore", scores},
		});

	Table().seats.PayWin(seatId, win, "pigs");
	SetPool(RoomIndex(), isWholePool ? pool * LEFT_PERMILLE / 1000 : pool - win);
	const TableSeats::Profile winner = Table().seats.ProfileAt(seatId);
	PigWinners::Add(server.account,
		{
			.name = winner.name,
			.vip = winner.vip,
			.winTime = server.NowSeconds(),
			.coins = win,
			.stake = ROOMS[RoomIndex()].minStake,
			.share = win * 100 / pool,
		});
	AnnounceWin(server, winner.name, win);
	if(visitEndTime)
		visitEndTime = Time::RealTime();
}

// What a pig pays on average. It grows with the pool, so that a pig with a rich pool is harder to catch.
double PigHunt::AveragePayout() const
{
	constexpr double SYMBOL_COUNT = double(size(POOL_PERMILLE));
	constexpr double MEAN_FACTOR = 1 + 1. / WINS_PER_DOUBLE;
	constexpr double INGOTS_CHANCE = 1 / (SYMBOL_COUNT * SYMBOL_COUNT * SYMBOL_COUNT);
	const double usualShare = 3 * accumulate(begin(POOL_PERMILLE), end(POOL_PERMILLE), 0) / SYMBOL_COUNT / 1000 * MEAN_FACTOR;
	const double moreForIngots = 1 - 3 * POOL_PERMILLE[0] * MEAN_FACTOR / 1000;
	return double(Pool(RoomIndex())) * (usualShare + INGOTS_CHANCE * moreForIngots);
}

Json PigHunt::PoolsAndWinners() const
{
	Json pools = Json::Array();
	for(size_t roomIndex = 0; roomIndex < size(ROOMS); ++roomIndex)
		pools.Append(Pool(roomIndex));
	Json all = PigWinners::ToJson(server.account, server.NowSeconds());
	all.Set("lotteryPool", pools);
	return all;
}

void PigHunt::SendPools(const char *action)
{
	Json pool = Json::Array();
	for(size_t roomIndex = 0; roomIndex < size(ROOMS); ++roomIndex)
		pool.Append(to_string(Pool(roomIndex)));
	server.Send("game", {{"action", action}, {"lotteryPool", pool}});
}

void PigHunt::GrowPools()
{
	const bool isPlayerThere = nextVisitTime && Table().IsSeated();
	for(size_t roomIndex = 0; roomIndex < size(ROOMS); ++roomIndex) {
		if(!isPlayerThere || roomIndex != RoomIndex())
			SetPool(roomIndex, Pool(roomIndex) + max<int64_t>(ROOMS[roomIndex].fullPool - Pool(roomIndex), 0) / GROWTH_PARTS);
	}
	if(!isPlayerThere)
		return;

	int64_t paid = 0;
	for(int seatId = 1; seatId <= GameRules::SEATS; ++seatId)
		paid += Table().seats.StatsOf(seatId).paid;
	const int64_t newStakes = max<int64_t>(paid - exchange(countedStakes, paid), 0);
	const double fromElsewhere = visitEndTime ? COINS_PER_SECOND_ELSEWHERE * POOL_UPDATE_SECONDS : 0;
	SetPool(RoomIndex(), Pool(RoomIndex()) + int64_t(double(newStakes) * STAKES_SHARE + fromElsewhere));
}

// Tables to which the pig does not come show the pool of the first room.
size_t PigHunt::RoomIndex() const
{
	const auto room = ranges::find(ROOMS, Table().CurrentRoomId(), &PigRoom::id);
	return room == end(ROOMS) ? 0 : size_t(room - begin(ROOMS));
}

int64_t PigHunt::Pool(size_t roomIndex) const { return server.account.Read(SavedPool(roomIndex)); }
void PigHunt::SetPool(size_t roomIndex, int64_t coins) { server.account.Write(SavedPool(roomIndex), coins); }

// The lobby shows the pools, too.
PREPARE("game_data", Sandbox &server) { server.Start<PigHunt>(); }

ANSWER("game_get_golden_pig_lottery_record") { Reply(Feature<PigHunt>().PoolsAndWinners()); }
}
