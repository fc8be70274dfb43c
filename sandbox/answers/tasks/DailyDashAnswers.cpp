// The windows of the daily dash: its tasks, the track of rewards, and the pass for more of them.
#include "DailyDash.h"
#include "client/core/RewardState.h"
#include "sandbox/Answer.h"
#include "sandbox/Prices.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/Levels.h"

using namespace std;

namespace Rivu {
namespace {
	using enum DashRewards::Row;
	constexpr int PASS_PRICE = 60;
	int64_t PassCoins(const Account &account) { return Economy::PurchaseCoins(account, 100'000); }

	// Shows the current task in full and the others by their state alone. With taskIndex 1 the
	// first task is claimed, the second has its numbers and the third is locked. With taskIndex 3
	// no task is current, and all three are claimed.
	Json DailyTasksToJson(const DashProgress &dash)
	{
		const int count = int(dash.TasksOf(DashSet::DAILY).size());
		Json tasks = Json::Array();
		for(int i = 0; i < count; ++i) {
			Json task{{"task_process", i < dash.daily.taskIndex ? TaskCode::CLAIMED : TaskCode::LOCKED}};
			if(i == dash.daily.taskIndex)
				task = dash.CurrentTask(DashSet::DAILY).ToJson(dash.daily.done);
			// Set after the branch, since the JSON of the current task replaces the whole object.
			task.Set("is_end", int(i + 1 == count));
			tasks.Append(task);
		}
		return tasks;
	}

	Json SuperTaskToJson(const DashProgress &dash)
	{
		// This state stays once the chain is done: taskIndex is then behind the last task, so
		// there is no current one to show.
		Json task{{"task_process", TaskCode::CLAIMED}};
		if(!dash.HasEnded(DashSet::SUPER))
			task = dash.CurrentTask(DashSet::SUPER).ToJson(dash.super.done);
		task.Set("is_end", int(dash.IsLastTask(DashSet::SUPER)));
		return task;
	}

	Json NextRewardToJson(const Account &account, const DashRewards &rewards)
	{
		// A step that has just been reached is passed over: a score of 40 gives index 2, which
		// needs 60 points. From 240 points on the index stays at 12, the last step, even when the
		// score goes beyond the track. The reward is that of the pass row, also for players
		// without the pass.
		const int next = min(rewards.score / DashRewards::POINTS_PER_STEP, DashRewards::STEPS - 1);
		return {{"index", next}, {"score", DashRewards::PointsAt(next)}, {"reward", DashRewards::RewardAt(account, next, PASS)}};
	}

	// What the window with the tasks shows.
	Json TasksPage(const Account &account, double now, const DashProgress &dash)
	{
		const Json points{
			{"pass_state", int(dash.rewards.hasPass)},
			{"score", dash.rewards.score},
			{"max_score", DashRewards::TRACK_POINTS},
			{"reward", NextRewardToJson(account, dash.rewards)},
		};
		return {
			{"end_time", int64_t(now) + ServerDay::WeekSecondsLeft(now)},
			{"conch", PASS_PRICE},
			{"buy_pass_reward", PassCoins(account)},
			{"super_ttl", ServerDay::WeekSecondsLeft(now)},
			{"daily_ttl", ServerDay::SecondsLeft(now)},
			{"daily_task_info", DailyTasksToJson(dash)},
			{"super_task_info", SuperTaskToJson(dash)},
			{"dash_point", points},
		};
	}

	// What the window with the track of rewards shows.
	Json TrackPage(const Account &account, double now, const DashProgress &dash)
	{
		// The claimed steps are sent as indices from 0, like the "index" values in the rows of the
		// track.
		const Json progress{
			{"pass_state", int(dash.rewards.hasPass)},
			{"score", dash.rewards.score},
			{"pay_rewards", dash.rewards.claimedPassSteps},
			{"rewards", dash.rewards.claimedFreeSteps},
		};
		const DashRewards::Jar jar = DashRewards::JarOf(account);
		const Json track{
			{"extra_score_limit", DashRewards::TRACK_POINTS},
			{"max_safe_box_chip", jar.most},
			{"per_safe_box_score_chip", jar.perPoint},
			{"safe_box_origin_chip", jar.first},
			{"pay_rewards", DashRewards::RowToJson(account, PASS)},
			{"rewards", DashRewards::RowToJson(account, FREE)},
		};
		return {
			{"conch", PASS_PRICE},
			{"buy_pass_reward", PassCoins(account)},
			{"end_time", int64_t(now) + ServerDay::WeekSecondsLeft(now)},
			{"pass_info", progress},
			{"pass_config", track},
		};
	}
}

// A player who has not reached the dash sees nothing of it.
ANSWER("hall_daily_task_system_get_task_info")
{
	// Only one branch is evaluated, so a player without the dash is not settled here.
	const bool isOpen = Levels::IsDashOpen(account);
	Reply({{"info", isOpen ? TasksPage(account, Now(), DashProgress::Settle(server)) : Json::Object()}});
}

ANSWER("hall_daily_task_system_get_pass_info")
{
	const bool isOpen = Levels::IsDashOpen(account);
	Reply({{"info", isOpen ? TrackPage(account, Now(), DashProgress::Settle(server)) : Json::Object()}});
}

PRICE("hall_daily_task_system_buy_pass", Sandbox &, const Json &) { return PASS_PRICE; }

ANSWER("hall_daily_task_system_buy_pass")
{
	enum { CLOSED = -1, OWNED = -2, TOO_FEW = -3 };
	DashProgress dash = DashProgress::Settle(server);

	if(!Levels::IsDashOpen(account))
		return Refuse(CLOSED);
	if(dash.rewards.hasPass)
		return Refuse(OWNED);

	const int64_t coins = PassCoins(account);
	// Holds dash by reference, so it has to run before this answer returns. It is the one place
	// here that saves the pass.
	auto open = [&] {
		dash.rewards.hasPass = true;
		account.Write(Saved::DAILY_DASH, dash);
	};
	if(!Feature<Cashier>().Buy({.price = PASS_PRICE, .content = {{CurrencyId::COINS, coins}}, .onDelivery = open}))
		return Refuse(TOO_FEW);

	Reply({{"reward", Account::Rewards({{CurrencyId::COINS, coins}})}});
}

ANSWER("hall_daily_task_system_get_pass_reward")
{
	enum { CLOSED = -1, CLAIMED = -3, TOO_EARLY = -4 };
	DashProgress dash = DashProgress::Settle(server);
	const int score = params.At("reward_score").As<int>();
	// Turns points into a step: 60 / 20 - 1 = 2. The division drops a remainder, so 65 gives 2 as
	// well, but isStep turns it down because PointsAt(2) is 60. A score of 0 gives step -1, which
	// is no step either.
	const int step = score / DashRewards::POINTS_PER_STEP - 1;
	const DashRewards::Row row = params.At("purchase_type").As<int>() == PASS ? PASS : FREE;
	const bool isStep = step >= 0 && step < DashRewards::STEPS && DashRewards::PointsAt(step) == score;

	if(!Levels::IsDashOpen(account))
		return Refuse(CLOSED);
	// Asked before IsReady, which is false for claimed steps too and would turn this answer into
	// TOO_EARLY.
	if(isStep && dash.rewards.IsClaimed(step, row))
		return Refuse(CLAIMED);
	// Also the answer for a pass reward without the pass, and for steps where the free row has
	// nothing, such as step 1.
	if(!isStep || !dash.rewards.IsReady(step, row))
		return Refuse(TOO_EARLY);

	// All other rewards that are ready, too.
	Json rewards = Account::Rewards(dash.rewards.ClaimAll(account));
	// ClaimAll has marked the steps in this copy only. Without this line they could be claimed
	// again.
	account.Write(Saved::DAILY_DASH, dash);
	account.AddRewards(rewards);
	Reply({{"reward_score", score}, {"purchase_type", int(row)}, {"rewards", rewards}});
}
}
