// The daily dash: three tasks a day at the slot machines, greater ones behind them, and a track of rewards for a week.
#include "DailyDash.h"

#include "DashTask.h"
#include "sandbox/Answer.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/Bets.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/Levels.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/SpinReport.h"

using namespace std;

namespace Rivu {
namespace {
	using enum DashRewards::Row;
	constexpr int PASS_PRICE = 60;
	int64_t PassCoins(const Account &account) { return Economy::PurchaseCoins(account, 100'000); }

	// The day's tasks, and the greater ones behind them.
	enum TaskSet { DAILY, SUPER };

	// The messages about a task of each set.
	struct TaskMessages {
		const char *update, *reward, *next;
	};

	const TaskMessages &MessagesOf(TaskSet set)
	{
		static constexpr TaskMessages FOR_DAILY{
			.update = "daily_task_system_update",
			.reward = "daily_task_system_reward",
			.next = "new_daily_task_system",
		};
		static constexpr TaskMessages FOR_SUPER{
			.update = "daily_task_system_super_update",
			.reward = "daily_task_system_super_reward",
			.next = "new_super_task_system",
		};
		return set == SUPER ? FOR_SUPER : FOR_DAILY;
	}

	struct Dash : DashProgress {
		const DashChain &DailyTasks() const { return DashTaskSets::OfDay(day); }
		const DashChain &TasksOf(TaskSet set) const { return set == SUPER ? DashTaskSets::Super() : DailyTasks(); }
		const ChainProgress &ProgressOf(TaskSet set) const { return set == SUPER ? super : daily; }
		ChainProgress &ProgressOf(TaskSet set) { return set == SUPER ? super : daily; }
		bool HasEnded(TaskSet set) const { return ProgressOf(set).taskIndex >= ssize(TasksOf(set)); }

		// Before the task is done it shows the least reward: lower bets may still follow.
		DashTask CurrentTask(TaskSet set, bool isDone = false) const
		{
			const ChainProgress &progress = ProgressOf(set);
			DashTask task = TasksOf(set)[progress.taskIndex].ForBet(progress.usualBet, isDone ? progress.betSum / progress.spinCount : 0);
			if(set == DAILY)
				task.points = ServerDay::WeekPoints(day, task.points);
			return task;
		}
	};

	// Pays for a week or a day that is over, and returns the current state.
	Dash SettleDash(Sandbox &server)
	{
		Dash dash{server.account.Read(Saved::DAILY_DASH)};
		const int64_t week = ServerDay::WeekNumber(server.Now());
		const int64_t day = ServerDay::DayNumber(server.Now());

		if(dash.week != week) {
			const map<Text, int64_t> rest = dash.rewards.ClaimRest(server.account);
			Mailbox::WriteUnclaimed(server.account, server.Now(), "string_daily_dash", rest, "string_letter_dash");
			dash = {};
		}
		if(dash.day != day)
			dash.daily = {};
		for(ChainProgress *progress : {&dash.daily, &dash.super}) {
			if(!progress->done)
				progress->usualBet = Bets::LastAffordable(server.account);
		}

		dash.week = week;
		dash.day = day;
		server.account.Write(Saved::DAILY_DASH, dash);
		return dash;
	}

	// Pays a finished task, and begins the next one. Both messages go out before the update of the dash: the client needs them when it
	// celebrates.
	void EndTask(Sandbox &server, Dash &dash, TaskSet set, const DashTask &task)
	{
		ChainProgress &progress = dash.ProgressOf(set);
		server.account.AddRewards(task.Rewards());
		dash.rewards.score += task.points;
		progress = {.taskIndex = progress.taskIndex + 1, .usualBet = Bets::LastAffordable(server.account)};

		server.Send("hall", {{"action", MessagesOf(set).reward}, {"task_rewards", task.Rewards()}});
		if(!dash.HasEnded(set))
			server.Send("hall", {{"action", MessagesOf(set).next}, {"info", dash.CurrentTask(set).ToJson(0)}});
	}

	void CountSpin(Sandbox &server, Dash &dash, TaskSet set, const SpinReport &spin)
	{
		ChainProgress &progress = dash.ProgressOf(set);
		const int64_t more = dash.CurrentTask(set).Count(spin);
		const int64_t target = dash.CurrentTask(set).target;
		if(!more)
			return;

		progress.betSum += spin.bet;
		++progress.spinCount;
		progress.done = min(progress.done + more, target);

		const bool isDone = progress.done == target;
		const DashTask task = dash.CurrentTask(set, isDone);
		Json info = task.ToJson(progress.done);
		info.Set("index", progress.taskIndex + 1);
		info.Set("is_end", int(progress.taskIndex + 1 == ssize(dash.TasksOf(set))));

		if(isDone)
			EndTask(server, dash, set, task);
		server.Send("hall", {{"action", MessagesOf(set).update}, {"info", info}});
		server.account.Write(Saved::DAILY_DASH, dash);
	}

	// Progress of tasks that cannot be worked on.
	constexpr int CLAIMED = -2, LOCKED = -3;

	Json DailyTasksToJson(const Dash &dash)
	{
		const int count = int(dash.DailyTasks().size());
		Json tasks = Json::Array();
		for(int i = 0; i < count; ++i) {
			Json task{{"task_process", i < dash.daily.taskIndex ? CLAIMED : LOCKED}};
			if(i == dash.daily.taskIndex)
				task = dash.CurrentTask(DAILY).ToJson(dash.daily.done);
			task.Set("is_end", int(i + 1 == count));
			tasks.Append(task);
		}
		return tasks;
	}

	Json SuperTaskToJson(const Dash &dash)
	{
		Json task = dash.HasEnded(SUPER) ? Json{{"task_process", CLAIMED}} : dash.CurrentTask(SUPER).ToJson(dash.super.done);
		task.Set("is_end", int(dash.super.taskIndex + 1 == ssize(DashTaskSets::Super())));
		return task;
	}
}

UNCLAIMED(Saved::DAILY_DASH, Sandbox &server) { SettleDash(server); }

// The greater tasks begin when those of the day are done.
ON_SPIN(Sandbox &server, const SpinReport &spin)
{
	if(!Levels::IsDashOpen(server.account))
		return;
	Dash dash = SettleDash(server);
	const TaskSet set = dash.HasEnded(DAILY) ? SUPER : DAILY;
	if(!dash.HasEnded(set))
		CountSpin(server, dash, set, spin);
}

ANSWER("hall_daily_task_system_get_task_info")
{
	if(!Levels::IsDashOpen(account))
		return Reply({{"info", Json::Object()}});

	const Dash dash = SettleDash(server);
	const int next = min(dash.rewards.score / DashRewards::POINTS_PER_STEP, DashRewards::STEPS - 1);
	const Json nextReward{{"index", next}, {"score", DashRewards::PointsAt(next)}, {"reward", DashRewards::RewardAt(account, next, PASS)}};

	Reply({{"info",
		{
			{"end_time", int64_t(Now()) + ServerDay::WeekSecondsLeft(Now())},
			{"conch", PASS_PRICE},
			{"buy_pass_reward", PassCoins(account)},
			{"super_ttl", ServerDay::WeekSecondsLeft(Now())},
			{"daily_ttl", ServerDay::SecondsLeft(Now())},
			{"daily_task_info", DailyTasksToJson(dash)},
			{"super_task_info", SuperTaskToJson(dash)},
			{"dash_point",
				{{"pass_state", int(dash.rewards.hasPass)}, {"score", dash.rewards.score}, {"max_score", DashRewards::TRACK_POINTS},
					{"reward", nextReward}}},
		}}});
}

ANSWER("hall_daily_task_system_get_pass_info")
{
	if(!Levels::IsDashOpen(account))
		return Reply({{"info", Json::Object()}});

	const Dash dash = SettleDash(server);
	const Json config{
		{"extra_score_limit", DashRewards::TRACK_POINTS},
		{"max_safe_box_chip", DashRewards::MAX_JAR_COINS},
		{"per_safe_box_score_chip", DashRewards::JAR_COINS_PER_POINT},
		{"safe_box_origin_chip", DashRewards::FIRST_JAR_COINS},
		{"pay_rewards", DashRewards::RowToJson(account, PASS)},
		{"rewards", DashRewards::RowToJson(account, FREE)},
	};

	Reply({{"info",
		{
			{"conch", PASS_PRICE},
			{"buy_pass_reward", PassCoins(account)},
			{"end_time", int64_t(Now()) + ServerDay::WeekSecondsLeft(Now())},
			{"pass_info",
				{{"pass_state", int(dash.rewards.hasPass)}, {"score", dash.rewards.score}, {"pay_rewards", dash.rewards.claimedPassSteps},
					{"rewards", dash.rewards.claimedFreeSteps}}},
			{"pass_config", config},
		}}});
}

ANSWER("hall_daily_task_system_buy_pass")
{
	enum { CLOSED = -1, OWNED = -2, TOO_FEW = -3 };
	Dash dash = SettleDash(server);

	if(!Levels::IsDashOpen(account))
		return Refuse(CLOSED);
	if(dash.rewards.hasPass)
		return Refuse(OWNED);

	const int64_t coins = PassCoins(account);
	auto open = [&] {
		dash.rewards.hasPass = true;
		account.Write(Saved::DAILY_DASH, dash);
	};
	if(!Feature<Cashier>().Buy({.price = PASS_PRICE, .content = {{Account::COINS, coins}}, .onDelivery = open}))
		return Refuse(TOO_FEW);

	Reply({{"reward", Account::Rewards({{Account::COINS, coins}})}});
}

ANSWER("hall_daily_task_system_get_pass_reward")
{
	enum { CLOSED = -1, OWNED = -3, TOO_EARLY = -4 };
	Dash dash = SettleDash(server);
	const int score = params.At("reward_score").As<int>();
	const int step = score / DashRewards::POINTS_PER_STEP - 1;
	const DashRewards::Row row = params.At("purchase_type").As<int>() == PASS ? PASS : FREE;
	const bool isStep = step >= 0 && step < DashRewards::STEPS && DashRewards::PointsAt(step) == score;

	if(!Levels::IsDashOpen(account))
		return Refuse(CLOSED);
	if(isStep && dash.rewards.IsClaimed(step, row))
		return Refuse(OWNED);
	if(!isStep || !dash.rewards.IsReady(step, row))
		return Refuse(TOO_EARLY);

	// All other rewards that are ready, too.
	Json rewards = Account::Rewards(dash.rewards.ClaimAll(account));
	account.Write(Saved::DAILY_DASH, dash);
	account.AddRewards(rewards);
	Reply({{"reward_score", score}, {"purchase_type", int(row)}, {"rewards", rewards}});
}
}
