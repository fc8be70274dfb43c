#include "PigHunt.h"

#include "Answer.h"
#include "BossVisits.h"
#include "FishKind.h"
#include "News.h"
#include "RoomId.h"
#include "Staging.h"
#include "TableServer.h"
#include "Time.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int ROOMS[] = {RoomId::CORAL_GARDEN, RoomId::SUNKEN_CITY, RoomId::STORM_OCEAN};
	// What each symbol gives, in thousandths of the pool; and one in so many wins counts twice. Three ingots, the first
	// symbol, bring all of it, as the banner promises. So much is in the next one then.
	constexpr int WORTH[] = {60, 40, 30, 24, 18, 12}, TWICE = 8, BEGINS = 50;
	constexpr int STAKES[] = {300, 3000, 9000};
	constexpr const char *WINS = "pigWins";
	constexpr int KEPT = 10;
	constexpr double FIRST = 25, STAYS = 66, BETWEEN = 240, POOLS = 6;
	// Of all that is shot in his rooms, so much goes into their pools; and while he is about, so much a second from other tables.
	constexpr double SHARE = 0.01, OTHERS = 1000;
	// In the rooms where the player is not, others hunt him: towards so much, a part of the way each time.
	constexpr int64_t FULL[] = {5'000'000, 15'000'000, 40'000'000}, PARTS = 5000;
}

[[maybe_unused]] static const bool isKnown = TableServer::Brings({FishKind::GOLDEN_PIG}, {[](Sandbox &server, TableServer::Caught &caught) { server.At<PigHunt>().Pay(caught.seatId); },
	[](Sandbox &server, TableServer::Shot shot) { return server.At<PigHunt>().Mean() / double(shot.Cost()); }});

size_t PigHunt::Room() const { return size_t(ranges::find(ROOMS, server.At<TableServer>().Room()) - begin(ROOMS)) % size(ROOMS); }
int64_t PigHunt::Pool(size_t room) const { return server.books.notes.At("pigPool" + to_string(room + 1)).As<int64_t>(); }
void PigHunt::SetPool(size_t room, int64_t coins) { server.books.notes.Set("pigPool" + to_string(room + 1), coins); }

// The richer his pool, the harder he is to catch.
double PigHunt::Mean() const
{
	constexpr double TIMES = 1 + 1. / TWICE, INGOTS = 1. / double(size(WORTH) * size(WORTH) * size(WORTH));
	double some = 3 * accumulate(begin(WORTH), end(WORTH), 0) / double(size(WORTH)) / 1000 * TIMES;
	return double(Pool(Room())) * (some + INGOTS * (1 - 3 * WORTH[0] * TIMES / 1000));
}

void PigHunt::Pay(int seatId)
{
	TableServer &table = server.At<TableServer>();
	Json symbols = Json::Array(), scores = Json::Array();
	array<int, 3> reels;
	for(int &symbol : reels)
		symbol = table.Dice(int(size(WORTH)));
	bool isAll = reels == array<int, 3>{};
	int twice = isAll || table.Dice(TWICE) ? 1 : 2;
	const int64_t pool = Pool(Room());
	int64_t won = 0;
	for(int symbol : reels) {
		int64_t score = isAll ? pool / 3 : pool * WORTH[symbol] / 1000;
		symbols.Append(symbol + 1);
		scores.Append(score);
		won += score * twice;
	}
	server.Say("game", {{"action", "golden_pig_kill_reward"}, {"seatId", seatId}, {"code", 0}, {"rewardChip", won},
		{"scoreDouble", twice}, {"lotteryList", symbols}, {"lotteryScore", scores}});
	table.Earn(seatId, won, "pigs");
	SetPool(Room(), isAll ? pool * BEGINS / 1000 : pool - won);
	auto [name, vip] = OtherPlayers::Of(server.books, table.UserOf(seatId));
	Json wins = Json::Array({{{"name", name}, {"vip", vip}, {"at", server.Now()}, {"coins", won}, {"stake", STAKES[Room()]}, {"share", won * 100 / pool}}});
	for(const Json &earlier : server.books.notes.Has(WINS) ? server.books.notes.At(WINS).Items() : List<Json>())
		if(wins.Size() < KEPT)
			wins.Append(earlier);
	server.books.notes.Set(WINS, wins);
	News::Tell(server, "财神来敲门！" + name + "捕获金猪后抽中奖池大奖，瓜分了奖池" + to_string(won) + "金币", 15);
	if(ends)
		ends = Time::RealTime();
}

Json PigHunt::Record() const
{
	// Before the player's time.
	static const struct { int seat, guest; int64_t coins; int stake, share, ago; } EARLIER[] = {{1, 2, 1'840'000, 9000, 20, 5400}, {1, 0, 412'000, 3000, 12, 9100},
		{2, 0, 97'500, 300, 8, 14'000}, {1, 1, 2'930'000, 9000, 30, 51'000}};
	vector<Json> wins;
	if(server.books.notes.Has(WINS))
		for(const Json &win : server.books.notes.At(WINS).Items())
			wins.push_back({{"name", win.At("name")}, {"purl", ""}, {"vipLevel", win.Has("vip") ? win.At("vip").As<int>() : 0}, {"lotteryChip", win.At("coins")}, {"minGunLv", win.At("stake")}, {"spoils", win.At("share")},
				{"fromNow", int64_t(server.Now() - win.At("at").As<double>())}});
	for(const auto &[seat, guest, coins, stake, share, ago] : EARLIER) {
		auto [name, vip] = OtherPlayers::Of(server.books, OtherPlayers::AtSeat(seat, guest));
		wins.push_back({{"name", name}, {"purl", ""}, {"vipLevel", vip}, {"lotteryChip", coins}, {"minGunLv", stake}, {"spoils", share}, {"fromNow", ago}});
	}
	Json list = Json::Array();
	for(const Json &win : wins)
		list.Append(win);
	auto most = [](const Json &win) { return win.At("lotteryChip").As<int64_t>(); };
	return {{"lotteryPool", Json::Array({Pool(0), Pool(1), Pool(2)})}, {"highestRecord", *ranges::max_element(wins, {}, most)}, {"recordList", list}};
}

void PigHunt::Begin()
{
	const TableServer &table = server.At<TableServer>();
	bool isHis = ranges::find(ROOMS, table.Room()) != end(ROOMS) && !table.isQuiet && !Staging::IsCalm(server.books);
	nextPig = isHis ? Time::RealTime() + FIRST : 0;
	if(optional<double> soon = Staging::PigIn(server.books))
		nextPig = Time::RealTime() + *soon;
	ends = 0;
}

void PigHunt::Say(const char *action)
{
	Json pool = Json::Array();
	for(size_t room = 0; room < size(ROOMS); ++room)
		pool.Append(to_string(Pool(room)));
	server.Say("game", {{"action", action}, {"lotteryPool", pool}});
}

void PigHunt::Collect()
{
	const TableServer &table = server.At<TableServer>();
	const bool isThere = nextPig && table.IsSeated();
	for(size_t room = 0; room < size(ROOMS); ++room)
		if(!isThere || room != Room())
			SetPool(room, Pool(room) + max<int64_t>(FULL[room] - Pool(room), 0) / PARTS);
	if(!isThere)
		return;
	int64_t paid = 0;
	for(int seat = 1; seat <= 4; ++seat)
		paid += table.BookOf(seat).paid;
	SetPool(Room(), Pool(Room()) + int64_t(double(max<int64_t>(paid - exchange(counted, paid), 0)) * SHARE + (ends ? OTHERS * POOLS : 0)));
}

// The lobby shows his pools, too.
PREPARE("game_data") { server.At<PigHunt>(); }

void PigHunt::Update()
{
	double now = Time::RealTime();
	if(now >= nextPool) {
		nextPool = now + POOLS;
		Collect();
		Say("co_lottery_pool");
	}
	if(!nextPig || !server.At<TableServer>().IsSeated())
		return;
	if(now >= nextPig && server.At<BossVisits>().TakeWater()) {
		nextPig = now + BETWEEN;
		ends = now + STAYS;
		Say("gold_pig_start");
		server.At<TableServer>().SendGroup("boss_jinzhu");
	}
	else if(ends && now >= ends) {
		ends = 0;
		Say("gold_pig_end");
	}
}
}
