// The daily dash: three tasks a day at the slot machines, greater ones behind them, and a track of rewards for a week.
#include "DailyDash.h"

#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/Levels.h"
#include "sandbox/shared/Mailbox.h"

using namespace std;

namespace Rivu {
namespace {
	// The messages about a task of each set.
	struct TaskMessages {
		const char *update, *reward, *next;
	};

	const TaskMessages &MessagesOf(DashSet set)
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
		return set == DashSet::SUPER ? FOR_SUPER : FOR_DAILY;
	}

	// Pays a finished task, and begins the next one. Both messages go out before the update of the dash: the client needs them when it
	// celebrates.
	void EndTask(Sandbox &server, DashProgress &dash, DashSet set, const DashTask &task)
	{
		DashSetProgress &progress = dash.ProgressOf(set);
		server.account.AddRewards(task.Rewards());
		dash.rewards.score += task.points;
		// Members not named here return to their defaults, so the next task starts afresh. The
		// rewards are already added, so coins among them count towards the new usual bet.
		progress = {.taskIndex = progress.taskIndex + 1, .usualBet = Bets::LastAffordable(server.account)};

		server.Send("hall", {{"action", MessagesOf(set).reward}, {"task_rewards", task.Rewards()}});
		if(!dash.HasEnded(set))
			server.Send("hall", {{"action", MessagesOf(set).next}, {"info", dash.CurrentTask(set).ToJson(0)}});
	}

	void CountSpin(Sandbox &server, DashProgress &dash, DashSet set, const SpinReport &spin)
	{
		DashSetProgress &progress = dash.ProgressOf(set);
		const int64_t more = dash.CurrentTask(set).Count(spin);
		const int64_t target = dash.CurrentTask(set).target;
		if(!more)
			return;

		progress.betSum += spin.bet;
		++progress.spinCount;
		// The cap makes the test for equality below work: 8 done and 5 more of 10 gives 10, not
		// 13.
		progress.done = min(progress.done + more, target);

		const bool isDone = progress.done == target;
		// The task and its info are taken before EndTask moves taskIndex on; afterwards
		// CurrentTask would describe the next task.
		const DashTask task = dash.CurrentTask(set, isDone);
		Json info = task.ToJson(progress.done);
		info.Set("index", progress.taskIndex + 1);
		info.Set("is_end", int(dash.IsLastTask(set)));

		if(isDone)
			EndTask(server, dash, set, task);
		server.Send("hall", {{"action", MessagesOf(set).update}, {"info", info}});
		// The dash is a copy, so without this write the progress would be lost.
		server.account.Write(Saved::DAILY_DASH, dash);
	}
}

DashProgress DashProgress::Settle(Sandbox &server)
{
	DashProgress dash = server.account.Read(Saved::DAILY_DASH);
	const int64_t week = ServerDay::WeekNumber(server.Now());
	const int64_t day = ServerDay::DayNumber(server.Now());

	if(dash.week != week) {
		// The rest must be claimed before the dash is emptied below, or the week's unclaimed
		// rewards would be gone.
		const Account::Counts rest = dash.rewards.ClaimRest(server.account);
		Mailbox::WriteUnclaimed(server.account, server.Now(), "string_daily_dash", rest, "string_letter_dash");
		dash = {};
	}
	// A new day resets the daily set only; the super set lasts until the week changes.
	if(dash.day != day)
		dash.daily = {};
	for(DashSetProgress *progress : {&dash.daily, &dash.super}) {
		// A task that has begun keeps its bet, so its target doesn't move under the player.
		if(!progress->done)
			progress->usualBet = Bets::LastAffordable(server.account);
	}

	dash.week = week;
	dash.day = day;
	server.account.Write(Saved::DAILY_DASH, dash);
	return dash;
}

// Callers ask HasEnded first, since taskIndex then points past the last task.
DashTask DashProgress::CurrentTask(DashSet set, bool isDone) const
{
	const DashSetProgress &progress = ProgressOf(set);
	// A finished task is rated by the average bet of the spins that counted: 100, 100 and 400 give
	// 200. CountSpin raises spinCount before it asks with isDone, so the divisor is at least 1.
	DashTask task = TasksOf(set)[progress.taskIndex].ForBet(progress.usualBet, isDone ? progress.betSum / progress.spinCount : 0);
	if(set == DashSet::DAILY)
		task.points = ServerDay::WeekPoints(day, task.points);
	return task;
}

UNCLAIMED(Saved::DAILY_DASH, Sandbox &server) { DashProgress::Settle(server); }

ON_SPIN(Sandbox &server, const SpinReport &spin)
{
	if(!Levels::IsDashOpen(server.account))
		return;
	DashProgress dash = DashProgress::Settle(server);
	// The set is chosen before the spin counts, so the spin that ends the daily set adds nothing
	// to the super set.
	const DashSet set = dash.HasEnded(DashSet::DAILY) ? DashSet::SUPER : DashSet::DAILY;
	if(!dash.HasEnded(set))
		CountSpin(server, dash, set, spin);
}
}
