// The daily dash: three tasks a day at the slot machines, greater ones behind them, and a track of rewards for a week.
#include "Answer.h"
#include "Bets.h"
#include "Cashier.h"
#include "Mailbox.h"
#include "ReadNote.h"
#include "ServerDay.h"
#include "SpinReport.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int PASS_PRICE = 60;
	int64_t PassCoins(const Account &account) { return Worth::PurchaseCoins(account, 100'000); }
	constexpr int64_t JAR_BEGINS = 50'000, JAR_PER_POINT = 25'000, JAR_HOLDS = 1'000'000;
	// A player who misses one day still reaches the end of the track on the last one.
	constexpr int STEPS = 13, POINTS_PER_STEP = 20, TOP = STEPS * POINTS_PER_STEP;

	// Targets and coins of a task depend on the player's bet.
	struct Task {
		const char *counts;
		// For the usual bet.
		int64_t target, coins;
		int points;
		int64_t least = 0;

		int64_t CoinsFor(int64_t bet) const
		{
			return bet < Bets::USUAL ? coins * bet / Bets::USUAL : coins * (bet + Bets::USUAL) / (2 * Bets::USUAL);
		}

		// The task for another bet. Much lower bets don't count then. A task that counts spins pays more if its spins had higher bets.
		Task For(int64_t bet, int64_t earnedWith) const
		{
			Task task = *this;
			task.coins = CoinsFor(IsInCoins() ? bet : max(bet, earnedWith));
			if(IsInCoins())
				task.target = target * bet / Bets::USUAL;
			else
				task.least = bet > Bets::LOWEST ? bet / 2 : 0;
			return task;
		}

		bool IsInCoins() const { return counts == "bet"s || counts == "gain"s; }
		int64_t Count(const SpinReport &spin) const { return spin.bet > least ? spin.CountFor(counts) : 0; }

		Text Description() const
		{
			static const map<Text, pair<const char *, const char *>> SENTENCES{{"spin", {"下注", "次"}}, {"win", {"赢", "次"}},
				{"bet", {"下注", "金币"}}, {"gain", {"赢", "金币"}}, {"feature", {"获得", "次特殊游戏"}}};
			auto [before, after] = SENTENCES.at(counts);
			if(!least)
				return before + to_string(target) + after;
			return "用大于" + to_string(least) + "的押注" + (counts == "spin"s ? "旋转" : before) + to_string(target) + after;
		}

		Json Rewards() const { return Account::Rewards({{Account::COINS, coins}}); }

		Json Info(int64_t done) const
		{
			return {{"task_process", done}, {"task_target", target}, {"task_value", points}, {"task_description", Description()},
				{"task_rewards", Rewards()}, {"pays_more", !IsInCoins()}};
		}
	};
	using Chain = vector<Task>;
	// The set changes each day.
	const vector<Chain> DAYS{
		{{"win", 4, 10'000, 10}, {"bet", 200'000, 20'000, 10}, {"feature", 1, 40'000, 15}},
		{{"spin", 10, 10'000, 10}, {"bet", 200'000, 20'000, 10}, {"win", 3, 30'000, 15}},
		{{"spin", 12, 10'000, 10}, {"gain", 80'000, 20'000, 10}, {"win", 8, 30'000, 15}},
	};
	// Great tasks for a week, then small ones that go on until its end. They pay coins and few points: the track goes by days.
	const Chain SUPER = [] {
		constexpr int ROUNDS = 20;
		Chain chain{{"bet", 300'000, 60'000, 5}, {"win", 15, 80'000, 5}, {"feature", 2, 100'000, 5}, {"gain", 1'000'000, 120'000, 5},
			{"spin", 100, 200'000, 5}};
		for(int round = 0; round < ROUNDS; ++round)
			for(const Task &task : Chain{{"win", 30, 30'000, 1}, {"feature", 1, 30'000, 1}, {"spin", 80, 30'000, 1}})
				chain.push_back(task);
		return chain;
	}();

	Json Gift(const char *name, int64_t count, const char *text, const char *icon)
	{
		return {{"name", name}, {"count", count}, {"reward_desc", text}, {"reward_icon", icon}};
	}

	Json Coins(const Account &account, int64_t count)
	{
		return Gift(Account::COINS, Worth::ScaledGift(account, count), "string_jinbi", "atlas_icon|icon_gold5");
	}

	Json Gems(int64_t count) { return Gift(Account::DIAMONDS, count, "string_zuanshi", "atlas_icon|icon_diamond5"); }
	// The pass has a reward at each step, the free row at each second one.
	Json PaidAt(const Account &account, int step) { return step % 3 == 2 ? Gems(20 * (step + 1)) : Coins(account, 20'000 * (step + 1)); }
	Json FreeAt(const Account &account, int step) { return step % 4 == 2 ? Gems(10 * (step + 1)) : Coins(account, 5000 * (step + 1)); }
	int PointsAt(int step) { return POINTS_PER_STEP * (step + 1); }

	Json Row(const Account &account, bool isPaid)
	{
		Json row = Json::Array();
		for(int step = 0; step < STEPS; step += isPaid ? 1 : 2)
			row.Append({{"index", step}, {"score", PointsAt(step)}, {"reward", isPaid ? PaidAt(account, step) : FreeAt(account, step)}});
		return row;
	}

	// How far the player is in a chain of tasks.
	struct Track {
		int task = 0;
		int64_t done = 0;
		// The player's usual bet when the task began; 0 before the first spin.
		int64_t bet = 0;
		// The sum of bets, and the number of spins that have counted for the task.
		int64_t bets = 0, spins = 0;

		NOTED(task, done, bet, bets, spins);
	};

	// The player's progress. The day's tasks begin anew each day, all else each week.
	struct Dash {
		int64_t week = 0, day = 0;
		int score = 0, hasPass = 0;
		vector<int> paid, free;
		Track daily, super;

		NOTED(week, day, score, hasPass, paid, free, daily, super);
		void Save(Account &account) const { account.notes.Set("dash", Write()); }
		const Chain &Daily() const { return DAYS[size_t(day) % DAYS.size()]; }
		bool IsAtSuper() const { return daily.task == int(Daily().size()); }

		// Before the task is done it shows the least reward: lower bets may still follow.
		Task Now(bool isSuper, bool isDone = false) const
		{
			const Track &track = isSuper ? super : daily;
			Task task = (isSuper ? SUPER : Daily())[size_t(track.task)].For(track.bet, isDone ? track.bets / track.spins : 0);
			if(!isSuper)
				task.points = ServerDay::WeekPoints(day, task.points);
			return task;
		}

		// Whether the reward at that step can be taken.
		bool IsReady(int step, bool isPaid) const
		{
			return score >= PointsAt(step) && (isPaid ? hasPass : step % 2 == 0) && !IsTaken(step, isPaid);
		}

		bool IsTaken(int step, bool isPaid) const { return ranges::find(isPaid ? paid : free, step) != (isPaid ? paid : free).end(); }
		int64_t Jar() const { return min(JAR_BEGINS + max(score - TOP, 0) * JAR_PER_POINT, JAR_HOLDS); }

		static Dash Load(Sandbox &server);
		// Takes all rewards that are ready.
		map<Text, int64_t> ClaimAll(const Account &account);

	private:
		void WriteWhatIsLeft(Account &account, double now);
	};

	map<Text, int64_t> Dash::ClaimAll(const Account &account)
	{
		map<Text, int64_t> all;
		for(bool isPaid : {false, true})
			for(int step = 0; step < STEPS; ++step)
				if(IsReady(step, isPaid)) {
					(isPaid ? paid : free).push_back(step);
					Json gift = isPaid ? PaidAt(account, step) : FreeAt(account, step);
					all[gift.At("name").ToText()] += gift.At("count").As<int64_t>();
				}
		return all;
	}

	// Rewards that were not taken come by mail, with the jar for owners of the pass.
	void Dash::WriteWhatIsLeft(Account &account, double now)
	{
		map<Text, int64_t> left = ClaimAll(account);
		if(hasPass)
			left[Account::COINS] += Jar();
		Mailbox::WriteUncollected(account, now, "string_daily_dash", left, "string_letter_dash");
	}

	Dash Dash::Load(Sandbox &server)
	{
		Dash dash = ReadNote<Dash>(server.account, "dash");
		int64_t week = ServerDay::WeekNumber(server.Now()), day = ServerDay::DayNumber(server.Now());
		if(dash.week != week) {
			if(dash.week)
				dash.WriteWhatIsLeft(server.account, server.Now());
			dash = {};
		}
		if(dash.day != day)
			dash.daily = {};
		for(Track *track : {&dash.daily, &dash.super})
			if(!track->bet || !track->done)
				track->bet = Bets::Last(server.account);
		dash.week = week;
		dash.day = day;
		dash.Save(server.account);
		return dash;
	}

	bool IsOpen(const Account &account) { return account.notes.At("slotsLevel").At("task_system_open").As<int>() == 1; }

	// The reward and the next task are sent before the update, so that the client knows them when it celebrates.
	void Advance(Sandbox &server, Dash &dash, bool isSuper, const SpinReport &spin)
	{
		const Chain &chain = isSuper ? SUPER : dash.Daily();
		Track &track = isSuper ? dash.super : dash.daily;
		int64_t more = dash.Now(isSuper).Count(spin);
		if(!more)
			return;
		track.bets += spin.bet;
		++track.spins;
		track.done = min(track.done + more, dash.Now(isSuper).target);
		const Task task = dash.Now(isSuper, track.done == dash.Now(isSuper).target);
		Json info = task.Info(track.done);
		info.Set("index", track.task + 1);
		info.Set("is_end", int(track.task + 1 == int(chain.size())));
		if(track.done == task.target) {
			server.account.AddRewards(task.Rewards());
			dash.score += task.points;
			track = {.task = track.task + 1, .bet = Bets::Last(server.account)};
			server.Send("hall",
				{{"action", isSuper ? "daily_task_system_super_reward" : "daily_task_system_reward"}, {"task_rewards", task.Rewards()}});
			if(track.task < int(chain.size()))
				server.Send("hall",
					{{"action", isSuper ? "new_super_task_system" : "new_daily_task_system"}, {"info", dash.Now(isSuper).Info(0)}});
		}
		server.Send("hall", {{"action", isSuper ? "daily_task_system_super_update" : "daily_task_system_update"}, {"info", info}});
		dash.Save(server.account);
	}
}

UNCOLLECTED("dash") { Dash::Load(server); }

// The greater tasks begin when those of the day are done.
ON_SPIN
{
	if(!IsOpen(server.account))
		return;
	Dash dash = Dash::Load(server);
	bool isSuper = dash.IsAtSuper();
	if(!isSuper || dash.super.task < int(SUPER.size()))
		Advance(server, dash, isSuper, spin);
}

ANSWER("hall_daily_task_system_get_task_info")
{
	if(!IsOpen(account))
		return Reply({{"info", Json::Object()}});
	constexpr int TAKEN = -2, LOCKED = -3;
	Dash dash = Dash::Load(server);
	Json tasks = Json::Array();
	for(int i = 0; i < int(dash.Daily().size()); ++i) {
		Json task = i == dash.daily.task
			? dash.Now(false).Info(dash.daily.done)
			: Json{{"task_process", i < dash.daily.task ? TAKEN : LOCKED}};
		task.Set("is_end", int(i + 1 == int(dash.Daily().size())));
		tasks.Append(task);
	}
	Json super = dash.super.task < int(SUPER.size()) ? dash.Now(true).Info(dash.super.done) : Json{{"task_process", TAKEN}};
	super.Set("is_end", int(dash.super.task + 1 == int(SUPER.size())));
	int next = min(dash.score / POINTS_PER_STEP, STEPS - 1);
	Reply({{"info",
		{{"end_time", int64_t(Now()) + ServerDay::WeekSecondsLeft(Now())}, {"conch", PASS_PRICE}, {"buy_pass_reward", PassCoins(account)},
			{"super_ttl", ServerDay::WeekSecondsLeft(Now())}, {"daily_ttl", ServerDay::SecondsLeft(Now())}, {"daily_task_info", tasks},
			{"super_task_info", super},
			{"dash_point",
				{{"pass_state", dash.hasPass}, {"score", dash.score}, {"max_score", TOP},
					{"reward", {{"index", next}, {"score", PointsAt(next)}, {"reward", PaidAt(account, next)}}}}}}}});
}

ANSWER("hall_daily_task_system_get_pass_info")
{
	if(!IsOpen(account))
		return Reply({{"info", Json::Object()}});
	Dash dash = Dash::Load(server);
	Reply({{"info",
		{{"conch", PASS_PRICE}, {"buy_pass_reward", PassCoins(account)}, {"end_time", int64_t(Now()) + ServerDay::WeekSecondsLeft(Now())},
			{"pass_info", {{"pass_state", dash.hasPass}, {"score", dash.score}, {"pay_rewards", dash.paid}, {"rewards", dash.free}}},
			{"pass_config",
				{{"extra_score_limit", TOP}, {"max_safe_box_chip", JAR_HOLDS}, {"per_safe_box_score_chip", JAR_PER_POINT},
					{"safe_box_origin_chip", JAR_BEGINS}, {"pay_rewards", Row(account, true)}, {"rewards", Row(account, false)}}}}}});
}

ANSWER("hall_daily_task_system_buy_pass")
{
	enum { CLOSED = -1, OWNED = -2, TOO_FEW = -3 };
	Dash dash = Dash::Load(server);
	const int64_t coins = PassCoins(account);
	auto open = [&] {
		dash.hasPass = 1;
		dash.Save(account);
	};
	int code = !IsOpen(account) ? CLOSED
		: dash.hasPass          ? OWNED
		: !Feature<Cashier>().Buy({.price = PASS_PRICE, .content = {{"chip", coins}}, .onDelivery = open})
		? TOO_FEW
		: 0;
	if(code)
		return Reply({{"code", code}});
	Reply({{"reward", Account::Rewards({{Account::COINS, coins}})}});
}

// Takes all other rewards that are ready, too.
ANSWER("hall_daily_task_system_get_pass_reward")
{
	enum { CLOSED = -1, TAKEN = -3, NOT_YET = -4 };
	Dash dash = Dash::Load(server);
	int score = params.At("reward_score").As<int>(), step = score / POINTS_PER_STEP - 1;
	bool isPaid = params.At("purchase_type").As<int>() == 1;
	bool isThere = step >= 0 && step < STEPS && PointsAt(step) == score;
	int code = !IsOpen(account)                 ? CLOSED
		: isThere && dash.IsTaken(step, isPaid) ? TAKEN
		: !isThere || !dash.IsReady(step, isPaid)
		? NOT_YET
		: 0;
	if(code)
		return Reply({{"code", code}});
	Json rewards = Account::Rewards(dash.ClaimAll(account));
	dash.Save(account);
	account.AddRewards(rewards);
	Reply({{"reward_score", score}, {"purchase_type", int(isPaid)}, {"rewards", rewards}});
}
}
