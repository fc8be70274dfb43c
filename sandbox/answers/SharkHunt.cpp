// The hunt for the great shark. Each torpedo pays by its damage; the last one pays more, and the shark comes back with full strength.
// The hardest hits of a day and the best hunters of a week get lasers by mail.
#include "SharkHunt.h"

#include "Answer.h"
#include "Cashier.h"
#include "ConfigTables.h"
#include "DateTime.h"
#include "EventRuns.h"
#include "Mailbox.h"
#include "OtherPlayers.h"
#include "Random.h"
#include "ReadNote.h"
#include "Readable.h"
#include "RedDots.h"
#include "Relics.h"
#include "ServerDay.h"
#include "TableServer.h"
#include "Timetable.h"
#include "Wings.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	// The free torpedoes of a week are enough.
	constexpr int64_t FULL_HP = 2000;
	// The damage of a torpedo, which is worth seven shots or more; the three of a day are a gift.
	constexpr int MIN_DAMAGE = 40, MAX_DAMAGE = 119;
	int64_t CoinsFor(const Account &account, int64_t damage) { return Worth::GiftOfShots(account, double(damage) / 6, damage * 20); }
	int64_t ForTheLast(const Account &account) { return Worth::GiftOfShots(account, 100, 200'000); }
	const Text NOTE = "hunt";
	// The daily damage of the best and the last rival on a day with many torpedoes. On a day with few the best one has a quarter of it.
	constexpr double BEST_DAY_DAMAGE = 800, LEAST_DAY_DAMAGE = 45, POOR_DAY_FACTOR = 0.25;
	// The same for a week.
	constexpr double BEST_WEEK_DAMAGE = 2400, LEAST_WEEK_DAMAGE = 1020;

	constexpr int64_t WEEK_DAYS = 7, TORPEDOES_A_DAY = 3;

	// Prizes by place; the last one is for places six to ten.
	struct Lasers {
		int kind, count;
		Text Name() const { return Account::Item(ItemId::LASER1 + kind - 1); }
		Text Icon() const { return "icon_laser_" + to_string(kind); }

		// A strong cannon needs a better laser; one is enough where there were several weak ones.
		Lasers For(const Account &account) const
		{
			constexpr int BEST_OF_A_DAY = 3;
			const int his = Worth::LaserCardFor(account) - ItemId::LASER1 + 1;
			return his <= kind ? *this : Lasers{his, kind == BEST_OF_A_DAY ? count : 1};
		}
	};
	constexpr Lasers OF_THE_DAY[] = {{3, 3}, {3, 2}, {3, 1}, {2, 2}, {2, 1}, {1, 1}}, OF_HEROES[] = {{4, 3}, {4, 2}, {4, 1}};

	struct Hunt {
		int64_t hp = FULL_HP, total = 0, day = 0, best = 0, before = 0, taken = 0, purchases = 0;
		// Whether a fish has brought a torpedo today.
		bool hasFound = false;
		NOTED(hp, total, day, best, before, taken, purchases, hasFound);
		void Save(Account &account) const { account.notes.Set(NOTE, Write()); }
	};

	// `best` and `taken` begin anew each day.
	Hunt Load(const Account &account, double now)
	{
		Hunt hunt = ReadNote<Hunt>(account, NOTE);
		if(int64_t today = ServerDay::DayNumber(now); hunt.day != today) {
			hunt.before = hunt.day == today - 1 ? hunt.best : 0;
			hunt.best = hunt.taken = 0;
			hunt.hasFound = false;
			hunt.day = today;
		}
		return hunt;
	}

	Json State(const Account &account, const Hunt &hunt)
	{
		return {{"userId", Account::USER}, {"big_firecrackers", account.Count(Account::TORPEDO_SHARK)}, {"small_firecrackers", 0},
			{"can_get_sfirecracker", 0}, {"can_get_bfirecracker", 0}, {"nian_type", "1"}, {"nian_hp", hunt.hp}, {"nian_full_hp", FULL_HP},
			{"reason", 0}, {"dead_award", {{"name", Account::COINS}, {"count", ForTheLast(account)}}}};
	}

	Json WholeState(const Account &account, double now)
	{
		Json state = State(account, Load(account, now));
		for(const char *name : {"isReceived", "is_last_day", "isUndead"})
			state.Set(name, 0);
		state.Set("vipPrivilege", Json::Object());
		state.Set("fishDrop", Json::Object());
		return state;
	}

	using Hunter = OtherPlayers::Rival;

	// The player among the rivals, best first.
	vector<Hunter> Order(int64_t own, int64_t run, double best, double least, double share)
	{
		constexpr int RIVALS = 9;
		vector<Hunter> all = OtherPlayers::Rivals(RIVALS, run, best, least, share);
		erase_if(all, [](const Hunter &hunter) { return !hunter.score; });
		if(own > 0)
			all.push_back({Account::USER, own});
		ranges::stable_sort(all, greater(), &Hunter::score);
		return all;
	}

	vector<Hunter> Day(int64_t best, int64_t day, double share = 1)
	{
		return Order(best, day, BEST_DAY_DAMAGE * pow(POOR_DAY_FACTOR, OtherPlayers::RivalStrength(day)), LEAST_DAY_DAMAGE, share);
	}

	vector<Hunter> Heroes(int64_t total, double share = 1) { return Order(total, 0, BEST_WEEK_DAMAGE, LEAST_WEEK_DAMAGE, share); }

	int Place(const vector<Hunter> &all)
	{
		auto own = ranges::find(all, Account::USER, &Hunter::id);
		return own == all.end() ? 0 : int(own - all.begin()) + 1;
	}

	Json Rows(const Account &account, const vector<Hunter> &all)
	{
		Json rows = Json::Array();
		for(const Hunter &hunter : all)
			rows.Append({{"uid", hunter.id}, {"un", OtherPlayers::FaceOf(account, hunter.id).name}, {"score", hunter.score}});
		return rows;
	}

	template <size_t N> Json Prizes(const Account &account, const Lasers (&lasers)[N])
	{
		Json prizes = Json::Array();
		for(const Lasers &one : lasers) {
			const Lasers prize = one.For(account);
			prizes.Append({{"name", prize.Name()}, {"count", prize.count}, {"textName", ""}});
		}
		return prizes;
	}

	// An empty sentence stands for a prize of an older day.
	template <size_t N> void Reward(Sandbox &server, const Text &sentence, int place, const Lasers (&lasers)[N], int last)
	{
		if(place > last)
			return;
		constexpr const char *KINDS[]{"I", "II", "III", "IV", "V"};
		const Lasers prize = lasers[min(size_t(place), N) - 1].For(server.account);
		Mailbox::WriteLetter(server.account, server.Now(), Mailbox::SYSTEM, "狩猎大白鲨",
			sentence.empty()
				? "string_letter_hunt"
				: sentence + to_string(place) + "名，奖励" + to_string(prize.count) + "个激光" + KINDS[prize.kind - 1] + "，请尽快领取！",
			Account::Rewards({{prize.Name(), prize.count}}));
	}

	// The first request of a new day settles the last one.
	Hunt Current(Sandbox &server)
	{
		constexpr int LAST = 10;
		Hunt noted = ReadNote<Hunt>(server.account, NOTE), hunt = Load(server.account, server.Now());
		if(noted.day == hunt.day)
			return hunt;
		hunt.Save(server.account);
		if(noted.best)
			Reward(server, noted.day == hunt.day - 1 ? "恭喜您在昨日狩猎大白鲨活动中，伤害爆炸，获得了第" : "",
				Place(Day(noted.best, noted.day)), OF_THE_DAY, LAST);
		return hunt;
	}

	int64_t FreeTorpedoes(Sandbox &server, const Hunt &hunt)
	{
		constexpr int64_t TORPEDOES_A_PURCHASE = 5;
		return max<int64_t>(TORPEDOES_A_DAY - hunt.taken, 0) +
			max<int64_t>(server.Feature<Cashier>().PurchaseCount() - hunt.purchases, 0) * TORPEDOES_A_PURCHASE;
	}
}

Json SharkHunt::Page(const Account &account, int64_t end)
{
	auto day = [](int64_t moment) { return DateTime::Utc(double(moment)).Format("yyyyMMdd"); };
	auto preview = [](const char *picture, const char *name, const char *detail, const Text &count, bool shines = false) {
		return Json{{"icon_cdn", picture}, {"tips_name", name}, {"tips_detail", detail}, {"subscript", count}, {"show_effects", shines}};
	};
	const Text least = Readable::FormatNumberToFloatKMB(CoinsFor(account, MIN_DAMAGE)) + "+";
	const Lasers today = OF_THE_DAY[0].For(account);
	return {{"endTime", end}, {"startTime", day(end - WEEK_DAYS * ServerDay::DAY)}, {"endData", day(end - 1)},
		{"show_rewards",
			Json::Array({preview("icon_gold5", "string_hunt_last", "string_hunt_last_text",
							 Readable::FormatNumberToFloatKMB(ForTheLast(account)), true),
				preview(OF_HEROES[0].Icon().c_str(), "string_slots_ranking", "string_hunt_heroes_text",
					"x" + to_string(OF_HEROES[0].count)),
				preview(today.Icon().c_str(), "string_dpsranking", "string_hunt_day_text", "x" + to_string(today.count)),
				preview("icon_gold2", "string_jinbi", "string_hunt_coins_text", least)})}};
}

// Once a day a rich fish brings a torpedo.
[[maybe_unused]] static const bool isTold = TableServer::AddCatchListener([](Sandbox &server, TableServer::Caught &caught) {
	constexpr double RICH = 8;
	TableServer &table = server.Feature<TableServer>();
	if(table.isQuiet || !caught.isOwn || ConfigTables::MeanMultiple(caught.kind) < RICH ||
		!Timetable::IsOpen(server.account, server.Now(), "chinese_new_year"))
		return;
	Hunt hunt = Current(server);
	if(!hunt.total || exchange(hunt.hasFound, true))
		return;
	hunt.Save(server.account);
	server.account.Add(Account::TORPEDO_SHARK, 1);
	caught.items.Append({{"itemId", ItemId::TORPEDO_SHARK}, {"count", 1}});
});

UNCOLLECTED("hunt") { Current(server); }

NEXT_RUN("chinese_new_year")
{
	Hunt hunt = Current(server);
	if(!hunt.total)
		return;
	Reward(server, "狩猎大白鲨活动圆满结束，恭喜您获得了英雄榜第", Place(Heroes(hunt.total)), OF_HEROES, int(size(OF_HEROES)));
	hunt.total = 0;
	hunt.Save(server.account);
}

// Torpedoes that can be taken, and those that can be fired.
RED_DOT("dbs_charge") { return Load(account, now).taken < TORPEDOES_A_DAY; }
RED_DOT("chinese_new_year") { return int(account.Count(Account::TORPEDO_SHARK)); }

ANSWER("game_enterCNYDefend") { Reply(WholeState(account, Now())); }

// Tables get the answer under the lobby's name.
ANSWER("table_call2_enterCNYDefend")
{
	Json state = WholeState(account, Now());
	state.Set("action", "enterCNYDefend");
	Send("game", state);
}

ANSWER("game_hitNian")
{
	int64_t times = params.At("hitTimes").As<int64_t>() == 10 ? 10 : 1;
	if(!account.Charge(Account::TORPEDO_SHARK, times))
		return Reply({{"reason", 1}});
	Hunt hunt = Current(server);
	int64_t damage = 0;
	for(int64_t i = 0; i < times; ++i)
		damage += Random::Range(MIN_DAMAGE, MAX_DAMAGE + 1);
	int64_t coins = CoinsFor(account, damage);
	hunt.hp -= damage;
	bool isOver = hunt.hp <= 0;
	if(isOver) {
		hunt.hp = FULL_HP;
		coins += ForTheLast(account);
	}
	hunt.total += damage;
	hunt.best = max(hunt.best, damage);
	hunt.Save(account);
	Json reply = State(account, hunt);
	reply.Set("changed", 1);
	reply.Set("cost_diamond", 0);
	reply.Set("isOver", int(isOver));
	reply.Set("damage", damage);
	Json won = Json::Array();
	won.Append({{"name", Account::COINS}, {"count", coins}});
	// The last hit brings a cannon, the next time a box with wings, and later on lasers.
	if(isOver) {
		const Text trophy = !account.Count(Account::HORNET) ? Account::HORNET
			: Wings::OwnsForever(account, ItemId::WINGBOX_ANGEL)
			? Account::LASERBOX3
			: Account::WINGBOX_ANGEL;
		won.Append({{"name", trophy}, {"count", 1}});
	}
	reply.Set("rwx", won);
	Relics::PayRewards(account, reply, "rwx");
	Reply(reply);
}

ANSWER("game_getCNYRank")
{
	Hunt hunt = Current(server);
	Timetable::Run run = Timetable::CurrentRun(account, Now(), "chinese_new_year").value_or(Timetable::Run());
	vector<Hunter> all = Heroes(hunt.total, run.ends > run.begins ? (Now() - double(run.begins)) / double(run.ends - run.begins) : 1);
	Json rows = Json::Array(), tabs = Json::Array();
	for(const auto &[id, score] : all) {
		auto [name, vip] = OtherPlayers::FaceOf(account, id);
		rows.Append({{"userId", id}, {"rank", rows.Size() + 1},
			{"detail", {{"rankValue", score}, {"name", name}, {"vip", vip}, {"headUrl", ""}}}});
	}
	tabs.Append({{"myself", {{"score", hunt.total}, {"rank", Place(all)}}}});
	tabs.Append({{"rankDatas", rows}});
	Json tiers = Json::Array();
	for(const Json &prize : Prizes(account, OF_HEROES).Items())
		tiers.Append(Json::Array({prize}));
	tabs.Append({{"rankRewardForClientShow", tiers}});
	Reply({{"userId", Account::USER}, {"reason", 0}, {"tabs", tabs}});
}

ANSWER("game_getCNYSingleDamageRank")
{
	Hunt hunt = Current(server);
	vector<Hunter> now = Day(hunt.best, hunt.day, 1 - double(ServerDay::SecondsLeft(Now())) / ServerDay::DAY),
				   before = Day(hunt.before, hunt.day - 1);
	Reply({{"userId", Account::USER},
		{"res",
			{{"ownRank", Place(now)}, {"ownScore", hunt.best}, {"nowTs", int64_t(Now())}, {"nowRanks", Rows(account, now)},
				{"ysRanks", Rows(account, before)}, {"everydaySuperRewardForClientShow", Prizes(account, OF_THE_DAY)}}}});
}

ANSWER("game_dbs_get_info_by_charge")
{
	Hunt hunt = Current(server);
	Reply({{"info",
		{{"charge_record", Feature<Cashier>().PurchaseCount()}, {"received_nums", hunt.taken}, {"base_conch_num", 0},
			{"can_receive_nums", FreeTorpedoes(server, hunt)}}}});
}

ANSWER("game_dbs_get_reward_by_charge")
{
	Hunt hunt = Current(server);
	int64_t count = FreeTorpedoes(server, hunt);
	if(count < 1)
		return Reply({{"code", 1}});
	hunt.taken += count;
	hunt.purchases = Feature<Cashier>().PurchaseCount();
	hunt.Save(account);
	account.Add(Account::TORPEDO_SHARK, count);
	Json won = Json::Array();
	won.Append({{"name", Account::TORPEDO_SHARK}, {"count", count}});
	Reply({{"rewards", won}});
}
}
