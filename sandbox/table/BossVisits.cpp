#include "BossVisits.h"

#include "CatchChance.h"
#include "ConfigTables.h"
#include "FishKind.h"
#include "SeaBeastHunt.h"
#include "ServerDay.h"
#include "Staging.h"
#include "Time.h"
#include "Timetable.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr double FIRST = 35, BETWEEN = 95;
	const Text TRACKS[] = {"boss_mermaid", "boss_iron_shark", "boss_nezha", "boss_phoenix", "boss_angler", "boss_bull", "boss_sunwukong",
		"boss_dragon_turtle", "boss_fire_dragon", "boss_hound", "boss_jiuweihu", "boss_caishen", "boss_crocodile", "boss_zhubajie", "boss_storm_dragon",
		"boss_chest"};
	// These tell all at once, or nothing.
	constexpr int WITHOUT_ROUNDS[] = {FishKind::PHOENIX, FishKind::FIRE_DRAGON, FishKind::GOD_OF_WEALTH, FishKind::BULL_DEMON, FishKind::NINE_TAILED_FOX, FishKind::SUNKEN_CHEST};
	constexpr int ROUNDS = 4, AWAKE = 3, WEALTH_LEVELS = 4, FULL_BAG = 1000;
	// Of a round, its fish bring so much in a hundred; the rest comes from everywhere.
	constexpr int BY_FISH = 70;
	constexpr size_t MOST_FISH = 14;

	// The Fire Dragon brings cards, this one or the next better, as often as so many shots can bear it; and what they are worth in such shots.
	constexpr double CARDS_SHOTS = 300;
	int CardOf(const Books &books) { return min(Worth::Laser(books), int(ItemId::LASER3)); }
	double CardsOf(Sandbox &server, TableServer::Shot shot)
	{
		int laser = CardOf(server.books);
		return (Worth::Of(server.books, laser) + Worth::Of(server.books, laser + 1)) / double(shot.Cost());
	}

	[[maybe_unused]] const bool isKnown = [] {
		TableServer::bossCaught = [](Sandbox &server, TableServer::Caught &caught) { return server.At<BossVisits>().Catch(caught); };
		TableServer::bossMissed = [](Sandbox &server, int seatId, int fishId, TableServer::Shot shot) { server.At<BossVisits>().Miss(seatId, fishId, shot); };
		TableServer::Brings({FishKind::FIRE_DRAGON}, {[](Sandbox &server, TableServer::Caught &caught) {
			TableServer &table = server.At<TableServer>();
			if(!table.IsOneIn(CardsOf(server, caught.shot) / CARDS_SHOTS))
				return;
			int laser = CardOf(server.books) + table.Dice(2), count = 1 + table.Dice(3);
			caught.items.Append({{"itemId", laser}, {"count", count}});
			if(caught.seatId == table.OwnSeat())
				server.books.Add(Books::Item(laser), count);
		}, [](Sandbox &server, TableServer::Shot shot) { return min(CardsOf(server, shot), CARDS_SHOTS); }});
		return true;
	}();
}

void BossVisits::Begin()
{
	shows.clear();
	seen = -numeric_limits<double>::infinity();
	next = Table().isQuiet || Staging::IsCalm(server.books) ? 0 : Time::RealTime() + FIRST;
}

void BossVisits::Update()
{
	double now = Time::RealTime();
	if(Table().HasBoss())
		seen = now;
	if(!next || now < next || !Table().IsSeated() || !TakeWater())
		return;
	next = now + BETWEEN;
	Table().SendGroup(Choose());
}

bool BossVisits::TakeWater()
{
	constexpr double NEAR = 40, RESULT = 20;
	double now = Time::RealTime();
	if(Table().HasBoss() || now < seen + RESULT || server.At<SeaBeastHunt>().IsNear(NEAR))
		return false;
	seen = now;
	return true;
}

// Never the same twice in a row, and every second one is among those that a newcomer meets from today on.
Text BossVisits::Choose()
{
	int64_t today = ServerDay::Number(server.Now()) * ServerDay::DAY;
	vector<Text> open, fresh;
	for(const Text &track : TRACKS)
		if(auto run = Timetable::Now(server.books, server.Now(), track); run && track != last) {
			open.push_back(track);
			if(run->begins == today)
				fresh.push_back(track);
		}
	const vector<Text> &from = (isFresh = !isFresh) && !fresh.empty() ? fresh : open;
	return last = from[size_t(Table().Dice(int(from.size())))];
}

bool BossVisits::Catch(TableServer::Caught &caught)
{
	auto &[seatId, fishId, kind, shot, luck, win, items] = caught;
	if(kind == FishKind::GOLDEN_PIG || kind == FishKind::SEA_BEAST)
		return false;
	bool hasRounds = ranges::find(WITHOUT_ROUNDS, kind) == end(WITHOUT_ROUNDS);
	optional<int> wanted = Staging::Rounds(server.books);
	int more = !hasRounds ? 0 : wanted ? *wanted : int(min(luck, size_t(ROUNDS - 1))) + (luck ? 1 : Table().Dice(2));
	shows[fishId] = {.seatId = seatId, .rounds = more + 1, .win = win, .cost = shot.Cost()};
	if(seatId == Table().OwnSeat())
		server.Say("catch_begin", {{"fishId", kind}, {"fishType", 5}});
	server.Say("catch_boss", {{"seatId", seatId}, {"fId", fishId}, {"fFlg", 0}, {"rounds", more}, {"awake_round", AWAKE}, {"max_rounds", ROUNDS}, {"wpId", shot.weaponId},
		{"is_carrier_ball", hasRounds && !more}, {"fish_resource_id", kind}, {"gain", items}});
	if(kind == FishKind::GOD_OF_WEALTH)
		wealth = 300;
	return true;
}

// A handful of shots at a time; when he is beaten they pour out of him, and he is told to have nothing left. While the Sea Beast
// is hunted, the same words are for what falls out of it.
void BossVisits::Shake(int fishId, TableServer::Shot shot)
{
	constexpr double HANDFUL = 5, LESS = 4;
	bool isBeaten = Table().IsBeaten(fishId);
	due += double(shot.Cost() * shot.count) * (isBeaten ? CatchChance::SHARE : CatchChance::FALLS);
	if(due < (isBeaten ? LESS : HANDFUL) * double(shot.Cost()) || server.At<SeaBeastHunt>().IsNear(0))
		return;
	int64_t coins = llround(exchange(due, 0));
	Table().Earn(Table().OwnSeat(), coins, "bosses");
	server.Say("game", {{"action", "big_nian_lose_hp"}, {"catchUserId", Books::USER}, {"lose", isBeaten ? coins : 0}, {"fishId", fishId}, {"leftHp", 0},
		{"rewards", Json::Array({{{"name", Books::COINS}, {"count", coins}}})}});
}

void BossVisits::Miss(int seatId, int fishId, TableServer::Shot shot)
{
	if(seatId == Table().OwnSeat())
		Shake(fishId, shot);
	if(Table().KindOf(fishId) != FishKind::GOD_OF_WEALTH || wealth >= FULL_BAG)
		return;
	wealth = min(wealth + 5, FULL_BAG);
	if(wealth % 20 == 0)
		server.Say("fortune_boss_update", {{"value", wealth}, {"type", 1}, {"level", 1 + (wealth - 300) * WEALTH_LEVELS / (FULL_BAG - 299)}, {"maxValue", FULL_BAG}});
}

void BossVisits::Explode(const char *cmd, const Json &params)
{
	auto it = shows.find(params.At("fishId").As<int>());
	if(it == shows.end() || it->second.round >= it->second.rounds)
		return;
	Show &show = it->second;
	// Each round brings more than the one before it, in whole shots, and the last one all that is left.
	int64_t parts = show.rounds * (show.rounds + 1) / 2;
	int64_t share = ++show.round == show.rounds ? show.win - show.told : show.win * show.round / parts / show.cost * show.cost;
	vector<int> fish;
	int64_t worth = 0;
	for(const Json &id : params.At("fIds").Items())
		if(int fishId = id.As<int>(); fish.size() < MOST_FISH && !ConfigTables::Multiples(Table().KindOf(fishId)).empty() && ranges::find(fish, fishId) == fish.end() && Table().Dice(3)) {
			fish.push_back(fishId);
			worth += ConfigTables::Multiples(Table().KindOf(fishId))[0];
		}
	Json caught = Json::Object();
	for(int fishId : fish) {
		caught.Set(to_string(fishId), share * BY_FISH / 100 * ConfigTables::Multiples(Table().KindOf(fishId))[0] / worth);
		Table().Remove(fishId);
	}
	show.told += share;
	server.Say(cmd, {{"seatId", show.seatId}, {"fId", it->first}, {"round", show.round}, {"chip", show.told}, {"catchFishes", caught}});
}
}
