// The hunt for the great shark. Each torpedo pays by its damage; the last one pays more, and the shark comes back with full strength.
// The hardest hits of a day and the best hunters of a week get lasers by mail. Messages call the shark "nian", and torpedoes firecrackers.
#include "SharkHunt.h"

#include "Answer.h"
#include "Cashier.h"
#include "ConfigTables.h"
#include "DateTime.h"
#include "EventRuns.h"
#include "Mailbox.h"
#include "Numbers.h"
#include "OtherPlayers.h"
#include "Random.h"
#include "Readable.h"
#include "RedDots.h"
#include "Relics.h"
#include "ServerDay.h"
#include "TableServer.h"
#include "Timetable.h"
#include "Variant.h"
#include "Wings.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int64_t TORPEDOES_A_DAY = 3, TORPEDOES_PER_PURCHASE = 5;
	// The damage of a torpedo. A torpedo is worth seven shots or more; the player gets three a day as a gift.
	constexpr int MIN_DAMAGE = 40, MAX_DAMAGE = 119;

	int64_t CoinsFor(const Account &account, int64_t damage)
	{
		constexpr double DAMAGE_PER_SHOT = 6;
		constexpr int64_t MIN_COINS_PER_DAMAGE = 20;
		return Worth::GiftOfShots(account, double(damage) / DAMAGE_PER_SHOT, damage * MIN_COINS_PER_DAMAGE);
	}

	int64_t FinalHitCoins(const Account &account)
	{
		constexpr double SHOTS = 100;
		return Worth::GiftOfShots(account, SHOTS, 200'000);
	}

	// Lasers of the kinds I to V.
	struct LaserPrize {
		int kind, count;
		Text Name() const { return Account::Item(ItemId::LaserWithNumber(kind)); }
		Text Icon() const { return "icon_laser_" + to_string(kind); }

		// A strong cannon needs a better laser; one is enough where there were several weak ones.
		LaserPrize ForCannonOf(const Account &account) const
		{
			constexpr int BEST_OF_A_DAY = 3;
			const int neededKind = ItemId::LaserNumber(Worth::LaserCardForGift(account));
			if(neededKind <= kind)
				return *this;
			return {.kind = neededKind, .count = kind == BEST_OF_A_DAY ? count : 1};
		}
	};

	// A ranking with its prizes by rank, the last of which is for all ranks below.
	struct Contest {
		span<const LaserPrize> prizes;
		int lastRank;
		// The letter with the prize, a text with places for rank, count and kind.
		const char *letter;
	};

	constexpr LaserPrize DAY_PRIZES[] = {
		{.kind = 3, .count = 3},
		{.kind = 3, .count = 2},
		{.kind = 3, .count = 1},
		{.kind = 2, .count = 2},
		{.kind = 2, .count = 1},
		{.kind = 1, .count = 1},
	};
	constexpr Contest DAY_CONTEST{
		.prizes = DAY_PRIZES,
		.lastRank = 10,
		.letter = "恭喜您在昨日狩猎大白鲨活动中，伤害爆炸，获得了第{0}名，奖励{1}个激光{2}，请尽快领取！",
	};

	constexpr LaserPrize WEEK_PRIZES[] = {{.kind = 4, .count = 3}, {.kind = 4, .count = 2}, {.kind = 4, .count = 1}};
	constexpr Contest WEEK_CONTEST{
		.prizes = WEEK_PRIZES,
		.lastRank = 3,
		.letter = "狩猎大白鲨活动圆满结束，恭喜您获得了英雄榜第{0}名，奖励{1}个激光{2}，请尽快领取！",
	};

	// The player's hunt, in which a new day has begun if the last one is over.
	SharkHuntState HuntAt(const Account &account, double now)
	{
		SharkHuntState hunt = account.Read(SharkHunt::STATE);
		if(int64_t today = ServerDay::DayNumber(now); hunt.today.day != today) {
			hunt.hardestHitYesterday = hunt.today.day == today - 1 ? hunt.today.hardestHit : 0;
			hunt.today = {.day = today};
		}
		return hunt;
	}

	Json HuntToJson(const Account &account, const SharkHuntState &hunt)
	{
		return {
			{"userId", Account::USER_ID},
			{"big_firecrackers", account.Count(Account::TORPEDO_SHARK)},
			{"small_firecrackers", 0},
			{"can_get_sfirecracker", 0},
			{"can_get_bfirecracker", 0},
			{"nian_type", "1"},
			{"nian_hp", hunt.hp},
			{"nian_full_hp", SharkHuntState::FULL_HP},
			{"reason", 0},
			{"dead_award", {{"name", Account::COINS}, {"count", FinalHitCoins(account)}}},
		};
	}

	Json ArrivalToJson(const Account &account, double now)
	{
		Json state = HuntToJson(account, HuntAt(account, now));
		for(const char *name : {"isReceived", "is_last_day", "isUndead"})
			state.Set(name, 0);
		state.Set("vipPrivilege", Json::Object());
		state.Set("fishDrop", Json::Object());
		return state;
	}

	using Hunter = OtherPlayers::Rival;
	constexpr int HUNT_RIVALS = 9;

	// All hunters of a contest with the player among them, the best one first.
	vector<Hunter> RankingWithPlayer(int64_t ownDamage, const OtherPlayers::Competition &competition)
	{
		vector<Hunter> ranking = OtherPlayers::Rivals(competition);
		erase_if(ranking, [](const Hunter &hunter) { return !hunter.score; });
		if(ownDamage > 0)
			ranking.push_back({Account::USER_ID, ownDamage});
		ranges::stable_sort(ranking, greater(), &Hunter::score);
		return ranking;
	}

	vector<Hunter> DayRanking(int64_t ownDamage, int64_t day, double share = 1)
	{
		// The damage of the best rival on a day with many torpedoes.
		constexpr double BEST_DAMAGE = 800;
		// The damage of the last rival on such a day.
		constexpr double LEAST_DAMAGE = 45;
		// The best rival's part of that damage on a day with few torpedoes.
		constexpr double POOR_DAY_FACTOR = 0.25;
		const double best = BEST_DAMAGE * pow(POOR_DAY_FACTOR, OtherPlayers::RivalStrength(day));
		return RankingWithPlayer(ownDamage,
			{.run = day, .rivalCount = HUNT_RIVALS, .bestScore = best, .leastScore = LEAST_DAMAGE, .elapsedShare = share});
	}

	vector<Hunter> WeekRanking(int64_t ownDamage, double share = 1)
	{
		constexpr double BEST_DAMAGE = 2400, LEAST_DAMAGE = 1020;
		return RankingWithPlayer(ownDamage,
			{.run = 0, .rivalCount = HUNT_RIVALS, .bestScore = BEST_DAMAGE, .leastScore = LEAST_DAMAGE, .elapsedShare = share});
	}

	// None for a player who is not in the list.
	optional<int> PlayersRank(const vector<Hunter> &ranking)
	{
		auto player = ranges::find(ranking, Account::USER_ID, &Hunter::id);
		return player == ranking.end() ? nullopt : optional(int(player - ranking.begin()) + 1);
	}

	Json RankingToJson(const Account &account, const vector<Hunter> &ranking)
	{
		Json rows = Json::Array();
		for(const Hunter &hunter : ranking)
			rows.Append({{"uid", hunter.id}, {"un", OtherPlayers::ProfileOf(account, hunter.id).name}, {"score", hunter.score}});
		return rows;
	}

	Json PrizesToJson(const Account &account, const Contest &contest)
	{
		Json prizes = Json::Array();
		for(const LaserPrize &usual : contest.prizes) {
			const LaserPrize prize = usual.ForCannonOf(account);
			prizes.Append({{"name", prize.Name()}, {"count", prize.count}, {"textName", ""}});
		}
		return prizes;
	}

	void MailPrize(Sandbox &server, const Contest &contest, optional<int> rank, bool isRecent = true)
	{
		constexpr const char *ROMAN_KINDS[]{"I", "II", "III", "IV", "V"};
		if(!rank || *rank > contest.lastRank)
			return;
		const LaserPrize prize = contest.prizes[min(size_t(*rank), contest.prizes.size()) - 1].ForCannonOf(server.account);
		// A letter about an older contest does not name the rank.
		Text letter = "string_letter_hunt";
		if(isRecent)
			letter = Texts::Format(contest.letter, {*rank, prize.count, ROMAN_KINDS[prize.kind - 1]});
		Mailbox::WriteLetter(server.account, server.Now(), Mailbox::SYSTEM, "狩猎大白鲨", letter,
			Account::Rewards({{prize.Name(), prize.count}}));
	}

	// Sends the prize of a day that is over by mail, and returns the current state.
	SharkHuntState SettleHunt(Sandbox &server)
	{
		const SharkHuntState before = server.account.Read(SharkHunt::STATE);
		const SharkHuntState hunt = HuntAt(server.account, server.Now());
		if(before.today.day == hunt.today.day)
			return hunt;
		server.account.Write(SharkHunt::STATE, hunt);
		if(before.today.hardestHit) {
			MailPrize(server, DAY_CONTEST, PlayersRank(DayRanking(before.today.hardestHit, before.today.day)),
				before.today.day == hunt.today.day - 1);
		}
		return hunt;
	}

	int64_t FreeTorpedoes(Sandbox &server, const SharkHuntState &hunt)
	{
		const int64_t leftToday = max<int64_t>(TORPEDOES_A_DAY - hunt.today.torpedoesTaken, 0);
		const int64_t newPurchases = max<int64_t>(server.Feature<Cashier>().PurchaseCount() - hunt.purchases, 0);
		return leftToday + newPurchases * TORPEDOES_PER_PURCHASE;
	}

	// The last hit brings a cannon, the next time a box with wings, and later on lasers.
	Text TrophyFor(const Account &account)
	{
		if(!account.Count(Account::HORNET))
			return Account::HORNET;
		return Wings::OwnsForever(account, ItemId::WINGBOX_ANGEL) ? Account::LASERBOX3 : Account::WINGBOX_ANGEL;
	}
}

Json SharkHunt::Page(const Account &account, int64_t end)
{
	constexpr int64_t WEEK_DAYS = 7;
	auto day = [](int64_t moment) { return DateTime::Utc(double(moment)).Format("yyyyMMdd"); };
	auto preview = [](const Text &picture, const char *name, const char *detail, const Text &count) {
		return Json{{"icon_cdn", picture}, {"tips_name", name}, {"tips_detail", detail}, {"subscript", count}, {"show_effects", false}};
	};

	const Text finalCoins = Readable::FormatNumberToFloatKMB(FinalHitCoins(account));
	// In digits, which players of all languages read.
	const Text minCoins = Numbers::Format(CoinsFor(account, MIN_DAMAGE)) + "+";
	const LaserPrize best = WEEK_PRIZES[0];
	const LaserPrize bestOfDay = DAY_PRIZES[0].ForCannonOf(account);
	Json greatPrize = preview("icon_gold5", "string_hunt_last", "string_hunt_last_text", finalCoins);
	greatPrize.Set("show_effects", true);
	const Json previews = Json::Array({
		greatPrize,
		preview(best.Icon(), "string_slots_ranking", "string_hunt_heroes_text", "x" + to_string(best.count)),
		preview(bestOfDay.Icon(), "string_dpsranking", "string_hunt_day_text", "x" + to_string(bestOfDay.count)),
		preview("icon_gold2", "string_jinbi", "string_hunt_coins_text", minCoins),
	});

	return {
		{"endTime", end},
		{"startTime", day(end - WEEK_DAYS * ServerDay::DAY_SECONDS)},
		{"endData", day(end - 1)},
		{"show_rewards", previews},
	};
}

// Once a day a rich fish brings a torpedo.
ON_CATCH(Sandbox &server, TableServer::Caught &caught)
{
	constexpr double RICH_MULTIPLE = 8;
	const bool isRich = ConfigTables::MeanMultiple(caught.kind) >= RICH_MULTIPLE;
	if(server.Feature<TableServer>().IsQuiet() || !caught.isOwn || !isRich)
		return;
	if(!Timetable::IsOpen(server.account, server.Now(), "chinese_new_year"))
		return;

	SharkHuntState hunt = SettleHunt(server);
	if(!hunt.totalDamage || hunt.today.hasFound)
		return;

	hunt.today.hasFound = true;
	server.account.Write(SharkHunt::STATE, hunt);
	server.account.Add(Account::TORPEDO_SHARK, 1);
	caught.items.Append({{"itemId", ItemId::TORPEDO_SHARK}, {"count", 1}});
}

UNCOLLECTED(SharkHunt::STATE, Sandbox &server) { SettleHunt(server); }

NEXT_RUN("chinese_new_year", Sandbox &server)
{
	SharkHuntState hunt = SettleHunt(server);
	if(!hunt.totalDamage)
		return;
	MailPrize(server, WEEK_CONTEST, PlayersRank(WeekRanking(hunt.totalDamage)));
	hunt.totalDamage = 0;
	server.account.Write(SharkHunt::STATE, hunt);
}

// Torpedoes that can be taken, and those that can be fired.
RED_DOT("dbs_charge", const Account &account, double now) { return HuntAt(account, now).today.torpedoesTaken < TORPEDOES_A_DAY; }
RED_DOT("chinese_new_year", const Account &account, double) { return account.Count(Account::TORPEDO_SHARK) > 0; }

ANSWER("game_enterCNYDefend") { Reply(ArrivalToJson(account, Now())); }

// Tables get the answer under the lobby's name.
ANSWER("table_call2_enterCNYDefend")
{
	Json state = ArrivalToJson(account, Now());
	state.Set("action", "enterCNYDefend");
	Send("game", state);
}

ANSWER("game_hitNian")
{
	constexpr int64_t MANY_HITS = 10;
	const int64_t times = params.At("hitTimes").As<int64_t>() == MANY_HITS ? MANY_HITS : 1;
	if(!account.Charge(Account::TORPEDO_SHARK, times))
		return Reply({{"reason", Sandbox::REFUSED}});

	SharkHuntState hunt = SettleHunt(server);
	int64_t damage = 0;
	for(int64_t i = 0; i < times; ++i)
		damage += Random::Range(MIN_DAMAGE, MAX_DAMAGE + 1);
	int64_t coins = CoinsFor(account, damage);

	hunt.hp -= damage;
	const bool isOver = hunt.hp <= 0;
	if(isOver) {
		hunt.hp = SharkHuntState::FULL_HP;
		coins += FinalHitCoins(account);
	}

	hunt.totalDamage += damage;
	hunt.today.hardestHit = max(hunt.today.hardestHit, damage);
	account.Write(SharkHunt::STATE, hunt);

	Json rewards = Account::Rewards({{Account::COINS, coins}});
	if(isOver)
		rewards.Append({{"name", TrophyFor(account)}, {"count", 1}});
	Json reply = HuntToJson(account, hunt);
	reply.Merge({{"changed", 1}, {"cost_diamond", 0}, {"isOver", int(isOver)}, {"damage", damage}, {"rwx", rewards}});
	Relics::PayWithBonus(account, reply, "rwx");
	Reply(reply);
}

ANSWER("game_getCNYRank")
{
	const SharkHuntState hunt = SettleHunt(server);
	const Timetable::Run run = Timetable::CurrentRun(account, Now(), "chinese_new_year").value_or(Timetable::Run());
	const auto length = double(run.endTime - run.startTime);
	const double share = length > 0 ? (Now() - double(run.startTime)) / length : 1;
	const vector<Hunter> ranking = WeekRanking(hunt.totalDamage, share);

	Json rows = Json::Array();
	Json prizes = Json::Array();
	for(const auto &[id, score] : ranking) {
		auto [name, vip] = OtherPlayers::ProfileOf(account, id);
		rows.Append({{"userId", id}, {"rank", rows.Size() + 1},
			{"detail", {{"rankValue", score}, {"name", name}, {"vip", vip}, {"headUrl", ""}}}});
	}
	for(const Json &prize : PrizesToJson(account, WEEK_CONTEST).Items())
		prizes.Append(Json::Array({prize}));

	const Json tabs = Json::Array({
		Json{{"myself", {{"score", hunt.totalDamage}, {"rank", PlayersRank(ranking).value_or(0)}}}},
		Json{{"rankDatas", rows}},
		Json{{"rankRewardForClientShow", prizes}},
	});
	Reply({{"userId", USER_ID}, {"reason", 0}, {"tabs", tabs}});
}

ANSWER("game_getCNYSingleDamageRank")
{
	const SharkHuntState hunt = SettleHunt(server);
	const double elapsedShare = 1 - double(ServerDay::SecondsLeft(Now())) / ServerDay::DAY_SECONDS;
	const vector<Hunter> today = DayRanking(hunt.today.hardestHit, hunt.today.day, elapsedShare);
	const vector<Hunter> yesterday = DayRanking(hunt.hardestHitYesterday, hunt.today.day - 1);

	Reply({{"userId", USER_ID},
		{"res",
			{
				{"ownRank", PlayersRank(today).value_or(0)},
				{"ownScore", hunt.today.hardestHit},
				{"nowTs", int64_t(Now())},
				{"nowRanks", RankingToJson(account, today)},
				{"ysRanks", RankingToJson(account, yesterday)},
				{"everydaySuperRewardForClientShow", PrizesToJson(account, DAY_CONTEST)},
			}}});
}

ANSWER("game_dbs_get_info_by_charge")
{
	const SharkHuntState hunt = SettleHunt(server);
	Reply({{"info",
		{
			{"charge_record", Feature<Cashier>().PurchaseCount()},
			{"received_nums", hunt.today.torpedoesTaken},
			{"base_conch_num", 0},
			{"can_receive_nums", FreeTorpedoes(server, hunt)},
		}}});
}

ANSWER("game_dbs_get_reward_by_charge")
{
	SharkHuntState hunt = SettleHunt(server);
	const int64_t count = FreeTorpedoes(server, hunt);
	if(count < 1)
		return Refuse();
	hunt.today.torpedoesTaken += count;
	hunt.purchases = Feature<Cashier>().PurchaseCount();
	account.Write(SharkHunt::STATE, hunt);
	account.Add(Account::TORPEDO_SHARK, count);
	Reply({{"rewards", Account::Rewards({{Account::TORPEDO_SHARK, count}})}});
}
}
