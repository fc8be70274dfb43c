#include "BossVisits.h"

#include "CatchChance.h"
#include "ConfigTables.h"
#include "FishKind.h"
#include "SeaBeastHunt.h"
#include "ServerDay.h"
#include "Staging.h"
#include "TableLoot.h"
#include "Time.h"
#include "Timetable.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr double FIRST_SECONDS = 35, INTERVAL_SECONDS = 95;
	const Text TRACKS[] = {"boss_mermaid", "boss_iron_shark", "boss_nezha", "boss_phoenix", "boss_angler", "boss_bull", "boss_sunwukong",
		"boss_dragon_turtle", "boss_fire_dragon", "boss_hound", "boss_jiuweihu", "boss_caishen", "boss_crocodile", "boss_zhubajie",
		"boss_storm_dragon", "boss_chest"};
	// Bosses whose reward is not told in rounds.
	constexpr int WITHOUT_ROUNDS[] = {FishKind::PHOENIX, FishKind::FIRE_DRAGON, FishKind::GOD_OF_WEALTH, FishKind::BULL_DEMON,
		FishKind::NINE_TAILED_FOX, FishKind::SUNKEN_CHEST};
	constexpr int ROUNDS = 4, AWAKE = 3, WEALTH_LEVELS = 4, FULL_BAG = 1000;
	// Percentage of a round's coins that is shown with the fish that it takes.
	constexpr int FISH_PERCENT = 70;
	constexpr size_t MAX_FISH = 14;

	// The Fire Dragon brings laser cards, of the player's kind or the next better one. On average they are worth so many shots at most.
	constexpr double MAX_CARD_SHOTS = 300;
	int CardOf(const Account &account) { return min(Worth::LaserCardFor(account), int(ItemId::LASER3)); }

	double CardsOf(Sandbox &server, TableServer::Shot shot)
	{
		int laser = CardOf(server.account);
		return (Worth::ValueOfItem(server.account, laser) + Worth::ValueOfItem(server.account, laser + 1)) / double(shot.Cost());
	}

	[[maybe_unused]] const bool isRegistered = TableLoot::Register({FishKind::FIRE_DRAGON},
		{[](Sandbox &server, TableServer::Caught &caught) {
			 TableServer &table = server.Feature<TableServer>();
			 if(!table.dice.IsOneIn(CardsOf(server, caught.shot) / MAX_CARD_SHOTS))
				 return;
			 int laser = CardOf(server.account) + table.dice(2), count = 1 + table.dice(3);
			 caught.items.Append({{"itemId", laser}, {"count", count}});
			 if(caught.isOwn)
				 server.account.Add(Account::Item(laser), count);
		 },
			[](Sandbox &server, TableServer::Shot shot) { return min(CardsOf(server, shot), MAX_CARD_SHOTS); }});
}

void BossVisits::Begin()
{
	shows.clear();
	lastEventTime = -numeric_limits<double>::infinity();
	nextBossTime = Table().isQuiet || Staging::IsCalm(server.account) ? 0 : Time::RealTime() + FIRST_SECONDS;
}

void BossVisits::Update()
{
	double now = Time::RealTime();
	if(Table().water.HasBoss())
		lastEventTime = now;
	if(!nextBossTime || now < nextBossTime || !Table().IsSeated() || !ReserveWater())
		return;
	nextBossTime = now + INTERVAL_SECONDS;
	Table().water.SendGroup(ChooseBoss());
}

bool BossVisits::ReserveWater()
{
	constexpr double BEAST_SECONDS = 40, RESULT_SECONDS = 20;
	double now = Time::RealTime();
	if(Table().water.HasBoss() || now < lastEventTime + RESULT_SECONDS || server.Feature<SeaBeastHunt>().IsNear(BEAST_SECONDS))
		return false;
	lastEventTime = now;
	return true;
}

// Never the same boss twice in a row. Every second one is new today for a newcomer, if there is such a boss.
Text BossVisits::ChooseBoss()
{
	int64_t today = ServerDay::DayNumber(server.Now()) * ServerDay::DAY;
	vector<Text> open, fresh;
	for(const Text &track : TRACKS)
		if(auto run = Timetable::CurrentRun(server.account, server.Now(), track); run && track != lastBoss) {
			open.push_back(track);
			if(run->begins == today)
				fresh.push_back(track);
		}
	const vector<Text> &from = (isFresh = !isFresh) && !fresh.empty() ? fresh : open;
	return lastBoss = from[size_t(Table().dice(int(from.size())))];
}

bool BossVisits::Catch(TableServer::Caught &caught)
{
	auto &[seatId, fishId, kind, shot, luck, win, items, isOwn] = caught;
	if(kind == FishKind::GOLDEN_PIG || kind == FishKind::SEA_BEAST)
		return false;
	bool hasRounds = ranges::find(WITHOUT_ROUNDS, kind) == end(WITHOUT_ROUNDS);
	optional<int> wanted = Staging::Rounds(server.account);
	int more = !hasRounds ? 0 : wanted ? *wanted : int(min(luck, size_t(ROUNDS - 1))) + (luck ? 1 : Table().dice(2));
	shows[fishId] = {.seatId = seatId, .rounds = more + 1, .win = win, .cost = shot.Cost()};
	if(isOwn)
		server.Send("catch_begin", {{"fishId", kind}, {"fishType", 5}});
	server.Send("catch_boss",
		{{"seatId", seatId}, {"fId", fishId}, {"fFlg", 0}, {"rounds", more}, {"awake_round", AWAKE}, {"max_rounds", ROUNDS},
			{"wpId", shot.weaponId}, {"is_carrier_ball", hasRounds && !more}, {"fish_resource_id", kind}, {"gain", items}});
	if(kind == FishKind::GOD_OF_WEALTH)
		wealth = 300;
	return true;
}

// Coins fall out of a boss while it is hit, a handful at a time, and faster when it is beaten. The message is that of the Sea Beast,
// and left to it during a hunt.
void BossVisits::DropCoins(int fishId, TableServer::Shot shot)
{
	constexpr double DROP_SHOTS = 5, BEATEN_DROP_SHOTS = 4;
	bool isBeaten = Table().IsBeaten(fishId);
	coinsToDrop += double(shot.Cost() * shot.count) * (isBeaten ? CatchChance::FISH_SHARE : CatchChance::BOSS_DROP_SHARE);
	if(coinsToDrop < (isBeaten ? BEATEN_DROP_SHOTS : DROP_SHOTS) * double(shot.Cost()) || server.Feature<SeaBeastHunt>().IsNear(0))
		return;
	int64_t coins = llround(exchange(coinsToDrop, 0));
	Table().seats.PayWin(Table().seats.OwnSeat(), coins, "bosses");
	server.Send("game",
		{{"action", "big_nian_lose_hp"}, {"catchUserId", Account::USER}, {"lose", isBeaten ? coins : 0}, {"fishId", fishId}, {"leftHp", 0},
			{"rewards", Json::Array({{{"name", Account::COINS}, {"count", coins}}})}});
}

void BossVisits::OnBossHit(int seatId, int fishId, TableServer::Shot shot)
{
	if(seatId == Table().seats.OwnSeat())
		DropCoins(fishId, shot);
	if(Table().water.KindOf(fishId) != FishKind::GOD_OF_WEALTH || wealth >= FULL_BAG)
		return;
	wealth = min(wealth + 5, FULL_BAG);
	if(wealth % 20 == 0)
		server.Send("fortune_boss_update",
			{{"value", wealth}, {"type", 1}, {"level", 1 + (wealth - 300) * WEALTH_LEVELS / (FULL_BAG - 299)}, {"maxValue", FULL_BAG}});
}

void BossVisits::Explode(const char *cmd, const Json &params)
{
	auto it = shows.find(params.At("fishId").As<int>());
	if(it == shows.end() || it->second.round >= it->second.rounds)
		return;
	Show &show = it->second;
	// Each round brings more than the one before it, in whole shots; the last one brings the rest.
	int64_t parts = show.rounds * (show.rounds + 1) / 2;
	int64_t share = ++show.round == show.rounds ? show.win - show.told : show.win * show.round / parts / show.cost * show.cost;
	vector<int> fish;
	int64_t worth = 0;
	for(const Json &id : params.At("fIds").Items())
		if(int fishId = id.As<int>(); fish.size() < MAX_FISH && !ConfigTables::Multiples(Table().water.KindOf(fishId)).empty() &&
			ranges::find(fish, fishId) == fish.end() && Table().dice(3)) {
			fish.push_back(fishId);
			worth += ConfigTables::Multiples(Table().water.KindOf(fishId))[0];
		}
	Json caught = Json::Object();
	for(int fishId : fish) {
		caught.Set(to_string(fishId), share * FISH_PERCENT / 100 * ConfigTables::Multiples(Table().water.KindOf(fishId))[0] / worth);
		Table().water.Remove(fishId);
	}
	show.told += share;
	server.Send(cmd, {{"seatId", show.seatId}, {"fId", it->first}, {"round", show.round}, {"chip", show.told}, {"catchFishes", caught}});
}
}
