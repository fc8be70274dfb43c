// Three missions a day at the slot machines, chests for the points of a week, and hammers that break the pigs
// on its last day.
#include "Answer.h"
#include "Mailbox.h"
#include "Random.h"
#include "ReadNote.h"
#include "RedDots.h"
#include "ServerDay.h"
#include "SpareItems.h"
#include "SpinReport.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int PIGS = 7, SMASH_DAY = ServerDay::SUNDAY;
	// The numbers matter: clients send and receive them as piggy_type, and Break uses them, less
	// one, as the row of HIDDEN.
	enum Colour { GOLD = 1, SILVER };

	// `counts` is the key by which a spin is asked for its progress, and `target` is where that
	// progress stops. `points` is only the base from which ServerDay works out the points for the
	// week.
	struct Mission {
		const char *counts, *text;
		int64_t target, coins;
		int points;

		// The three missions of a day are worth one gift.
		Json Rewards(const Account &account) const
		{
			// One shot for each 1000 coins: a mission of 10'000 coins asks for a gift of 10 shots.
			return Account::Rewards({{Account::COINS, Worth::GiftOfShots(account, double(coins) / 1000, coins)}});
		}
	};
	// The set changes each day.
	const vector<vector<Mission>> DAYS{
		{{"bet", "string_task6", 100'000, 10'000, 10}, {"win", "string_task1", 5, 20'000, 10}, {"feature", "string_task5", 1, 40'000, 10}},
		{{"spin", "string_task2", 8, 10'000, 10}, {"win", "string_task1", 4, 20'000, 10}, {"gain", "string_task4", 60'000, 30'000, 10}},
		{{"win", "string_task1", 3, 10'000, 10}, {"spin", "string_task2", 10, 20'000, 10}, {"bet", "string_task6", 120'000, 30'000, 10}},
	};
	// `points` is the total of the week from which the chest may be opened; opening it spends none
	// of them.
	struct Chest {
		int points;
		int64_t coins, diamonds;

		// Chests also have a piece of the bell.
		Json Rewards(const Account &account) const
		{
			return Account::Rewards({{Account::COINS, Worth::ScaledGift(account, coins)}, {Account::DIAMONDS, diamonds},
				{Account::Item(SpareItems::RelicOrLaser(account, ItemId::RELIC_BELL)), 1}});
		}
	};
	// Saved states refer to chests by their index here, while clients send that index plus one.
	const Chest CHESTS[]{{60, 100'000, 50}, {200, 400'000, 200}};
	// The coins in the pigs of each colour; some silver pigs are empty.
	const vector<int64_t> HIDDEN[]{
		{50'000, 60'000, 80'000, 100'000, 150'000, 250'000, 500'000}, {0, 10'000, 15'000, 20'000, 30'000, 50'000, 0}};

	// Saved as one note. Week and day tell which period the rest belongs to, so a state read
	// straight from the note may still describe an earlier day; Load brings it up to date, and Now
	// also mails what would be lost by that.
	struct Missions {
		// Zero means that nothing was saved yet; Now then has nothing to send by mail.
		int64_t week = 0, day = 0;
		// Counts the missions collected today and so is also the index of the current one. After
		// the last it equals the size of the list and must not be used as an index.
		int task = 0;
		int64_t done = 0;
		// Progress of the next mission while this one waits to be collected.
		int64_t ahead = 0;
		int points = 0;
		vector<int> opened;
		// Hammers of both colours.
		int gold = 0, silver = 0;
		// The index of the prize in each broken pig, from 1 on.
		vector<int> goldPigs = vector<int>(PIGS), silverPigs = vector<int>(PIGS);

		NOTED(week, day, task, done, ahead, points, opened, gold, silver, goldPigs, silverPigs);
		void Save(Account &account) const { account.notes.Set("missions", Write()); }
		// Returns a reference, so that callers can change the count in place.
		int &Hammers(Colour colour) { return colour == GOLD ? gold : silver; }
		vector<int> &Pigs(Colour colour) { return colour == GOLD ? goldPigs : silverPigs; }

		// Chosen by the saved day, not by the clock: a state of yesterday still sees yesterday's
		// missions. Day 20001 leaves 0 when divided by 3 and gets the first set.
		const vector<Mission> &Today() const { return DAYS[size_t(day) % DAYS.size()]; }
		bool IsOver() const { return task == int(Today().size()); }
		// Equality is enough because progress is capped at the target when a spin is counted.
		bool IsReached() const { return !IsOver() && done == Today()[size_t(task)].target; }
		Json Rewards(const Account &account) const { return Today()[size_t(task)].Rewards(account); }
		int Points() const { return ServerDay::WeekPoints(day, Today()[size_t(task)].points); }

		// The first mission of a day brings a silver hammer, the last one a golden one.
		void Collect()
		{
			// Call only when IsReached. On a day of three missions, task 0 brings the silver
			// hammer, and the step from task 2 to 3 brings the golden one.
			if(task == 0)
				++silver;
			// Must come before the increment, as Points looks up the current mission and would
			// read past the list after the last one.
			points += Points();
			// What spins added while this mission waited becomes the progress of the next one.
			done = exchange(ahead, 0);
			++task;
			if(IsOver())
				++gold;
		}

		bool IsDue(int chest) const { return points >= CHESTS[chest].points && ranges::find(opened, chest) == opened.end(); }

		// The state at that time, after changes of day and week.
		static Missions Load(const Account &account, double now)
		{
			Missions all = ReadNote<Missions>(account, "missions");
			// A new week clears everything, including points, opened chests, hammers and pigs. A
			// new day within the week restarts only the missions.
			if(all.week != ServerDay::WeekNumber(now))
				all = {};
			if(all.day != ServerDay::DayNumber(now))
				all.task = 0, all.done = all.ahead = 0;
			all.week = ServerDay::WeekNumber(now);
			all.day = ServerDay::DayNumber(now);
			return all;
		}
	};

	// Returns the coins in that pig; there may be none.
	int64_t Break(const Account &account, Missions &all, Colour colour, int pig)
	{
		// The prizes not yet found in this colour. Each of the 7 therefore turns up once a week:
		// if prizes 1 to 5 are gone, 6 and 7 are left, and a golden 6 holds 250'000 before
		// scaling. The pig must be unbroken and a hammer must be there.
		vector<int> left;
		for(int prize = 1; prize <= PIGS; ++prize)
			if(ranges::find(all.Pigs(colour), prize) == all.Pigs(colour).end())
				left.push_back(prize);
		int prize = all.Pigs(colour)[size_t(pig)] = left[size_t(Random::Range(0, int(left.size())))];
		--all.Hammers(colour);
		int64_t hidden = HIDDEN[colour - 1][size_t(prize - 1)];
		// An empty pig skips the scaling and stays at exactly 0, by which callers recognise it.
		return hidden ? Worth::ScaledGift(account, hidden) : 0;
	}

	// Uses the remaining hammers of a player who has missed the day for them.
	int64_t BreakAll(const Account &account, Missions &all)
	{
		// Golden hammers go first. Each colour stops when its hammers or its unbroken pigs run
		// out.
		int64_t coins = 0;
		for(Colour colour : {GOLD, SILVER})
			for(int pig = 0; pig < PIGS && all.Hammers(colour); ++pig)
				if(!all.Pigs(colour)[size_t(pig)])
					coins += Break(account, all, colour, pig);
		return coins;
	}

	// Rewards that were reached and not collected come by mail.
	Missions Now(Sandbox &server)
	{
		// Read without Load, which would throw away the old day or week before its rewards are
		// sent.
		Missions before = ReadNote<Missions>(server.account, "missions");
		if(before.day && before.day != ServerDay::DayNumber(server.Now()) && before.IsReached()) {
			Mailbox::WriteLetter(server.account, server.Now(), Mailbox::SYSTEM, "string_missions", "string_letter_mission",
				before.Rewards(server.account));
			// After the letter, because Rewards depends on the current task. The points and the
			// hammer gained here can still make a chest due or break one more pig below.
			before.Collect();
			// Load reads the note again, so within the same week the new points and hammer reach
			// it only through this save.
			before.Save(server.account);
		}
		Missions now = Missions::Load(server.account, server.Now());
		if(before.week && before.week != now.week) {
			for(int chest : {0, 1})
				if(before.IsDue(chest))
					Mailbox::WriteLetter(server.account, server.Now(), Mailbox::SYSTEM, "string_missions", "string_letter_chest",
						CHESTS[chest].Rewards(server.account));
			// The pigs are broken in the old state, which is then dropped; the new week has its
			// own unbroken ones.
			Mailbox::WriteUncollected(server.account, server.Now(), "string_missions", {{Account::COINS, BreakAll(server.account, before)}},
				"string_letter_pigs");
		}
		// Saves the new week and day, without which the next call would send the same letters
		// again.
		now.Save(server.account);
		return now;
	}
}

ON_SPIN
{
	Missions all = Now(server);
	bool isAhead = all.IsReached();
	size_t task = size_t(all.task) + isAhead;
	if(task >= all.Today().size())
		return;
	const Mission &mission = all.Today()[task];
	int64_t more = spin.CountFor(mission.counts), &done = isAhead ? all.ahead : all.done;
	if(!more)
		return;
	done = min(done + more, mission.target);
	all.Save(server.account);
	if(!isAhead)
		server.Send("hall",
			{{"action", "task_system_update"}, {"task_process", all.done}, {"task_target", mission.target},
				{"is_end", int(all.IsReached())}});
}

// Called for its letters alone; the state it returns is not needed.
UNCOLLECTED("missions") { Now(server); }

RED_DOT("missions")
{
	// Load instead of Now, so that asking for the dot neither saves nor sends mail. A reached
	// mission and one due chest give 2; hammers count only on the day for the pigs.
	Missions all = Missions::Load(account, now);
	return all.IsReached() + all.IsDue(0) + all.IsDue(1) + (ServerDay::Weekday(now) == SMASH_DAY ? all.gold + all.silver : 0);
}

ANSWER("hall_task_system_get_info")
{
	// Sent in place of the progress, which is never negative.
	constexpr int REACHED = -1, COLLECTED = -2, LOCKED = -3;
	// Must be asked before the state is loaded, since that saves the note.
	bool isNew = !account.notes.Has("missions");
	Missions all = Rivu::Now(server);
	Json tasks = Json::Array(), chests = Json::Array();
	for(int i = 0; i < int(all.Today().size()); ++i) {
		const Mission &mission = all.Today()[size_t(i)];
		// Missions before the current one are collected, those after it locked; clients get no
		// details of either.
		if(i != all.task) {
			tasks.Append({{"task_process", i < all.task ? COLLECTED : LOCKED}});
			continue;
		}
		tasks.Append({{"task_process", all.IsReached() ? REACHED : all.done}, {"task_target", mission.target}, {"task_value", all.Points()},
			{"task_description", mission.text}, {"task_rewards", mission.Rewards(account)}});
	}
	for(int chest : {0, 1})
		chests.Append({{"task_target", CHESTS[chest].points}, {"is_got", int(ranges::find(all.opened, chest) != all.opened.end())},
			{"task_rewards", CHESTS[chest].Rewards(account)}});
	Reply({{"info",
		{{"daily_ttl", ServerDay::SecondsLeft(Now())}, {"week_ttl", ServerDay::WeekSecondsLeft(Now())}, {"unlock_flag", int(isNew)},
			{"daily_task_info", tasks}, {"week_task_info", {{"process", all.points}, {"week_reward_detail", chests}}}}}});
}

ANSWER("hall_task_system_get_daily_reward")
{
	Missions all = Rivu::Now(server);
	if(!all.IsReached())
		return Reply({{"code", 1}});
	// Worked out before Collect, which moves on to the next mission.
	Json rewards = all.Rewards(account);
	all.Collect();
	all.Save(account);
	account.AddRewards(rewards);
	Reply({{"rewards", rewards}});
}

ANSWER("hall_task_system_get_week_reward")
{
	Missions all = Rivu::Now(server);
	int chest = params.At("reward_id").As<int>() - 1;
	// The range is checked first because IsDue uses the number as an index.
	if(chest < 0 || chest > 1 || !all.IsDue(chest))
		return Reply({{"code", 1}});
	all.opened.push_back(chest);
	all.Save(account);
	account.AddRewards(CHESTS[chest].Rewards(account));
	Reply({{"rewards", CHESTS[chest].Rewards(account)}});
}

ANSWER("hall_lucky_piggy_get_info")
{
	Missions all = Rivu::Now(server);
	// Two days ahead, the time left is the rest of today and one full day. On the day itself -1 is
	// sent.
	int days = SMASH_DAY - ServerDay::Weekday(Now());
	auto pigs = [&](Colour colour) { return Json{{"_list", all.Pigs(colour)}, {"_rewards", Json::Array()}}; };
	Reply({{"info",
		{{"smash_day_ttl", days ? ServerDay::SecondsLeft(Now()) + (days - 1) * ServerDay::DAY : -1},
			{"week_ttl", ServerDay::WeekSecondsLeft(Now())}, {"gold_hammer_count", all.gold}, {"silver_hammer_count", all.silver},
			{"gold_piggy_info", pigs(GOLD)}, {"silver_piggy_info", pigs(SILVER)}}}});
}

ANSWER("hall_lucky_piggy_get_reward")
{
	enum { EMPTY = 1, REFUSED = 2 };
	Missions all = Rivu::Now(server);
	int pig = params.At("reward_id").As<int>();
	// Any number other than that of gold counts as silver.
	Colour colour = params.At("piggy_type").As<int>() == GOLD ? GOLD : SILVER;
	// The range check stands before the lookup and guards it.
	bool isThere = pig >= 1 && pig <= PIGS && !all.Pigs(colour)[size_t(pig - 1)];
	Json answer{{"reward_id", pig}, {"piggy_type", colour}, {"rewards", Json::Array()}};
	if(ServerDay::Weekday(Now()) != SMASH_DAY || !isThere || all.Hammers(colour) < 1) {
		answer.Set("code", int(REFUSED));
		return Reply(answer);
	}
	int64_t coins = Break(account, all, colour, pig - 1);
	// An empty pig is saved too, as it has cost a hammer.
	all.Save(account);
	answer.Set("code", coins ? 0 : int(EMPTY));
	if(coins)
		answer.Set("rewards", Account::Rewards({{Account::COINS, coins}}));
	account.Add(Account::COINS, coins);
	Reply(answer);
}
}
