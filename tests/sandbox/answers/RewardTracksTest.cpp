/*
 * Checks that rewards in a row grow from step to step: in the fund, the feast, the dash, the boxes
 * of the daily tasks and the goals. Each list is turned into steps of an item and a count, and
 * Rises compares them. The fixture sets the day and the cannon first, because the server's answers
 * depend on the player's state.
 */
#include "client/player/Me.h"
#include "client/tables/Tasks.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/Levels.h"
#include "tests/sandbox/TalkingSandbox.h"

using namespace std;
using namespace Rivu;

// Rewards grow with each step: in number, or in coins for a player with the cannon that the step requires.
struct RewardTracksTest : TalkingSandbox {
	struct Step {
		Text itemName;
		int64_t count;
	};

	// The account is emptied before the day and the cannon are written, as the reset would
	// otherwise undo them.
	RewardTracksTest()
	{
		server->account.ResetToFirstVisit();
		Timetable::SetDay(server->account, server->Now(), 8);
		server->account.Write(Saved::BEST_CANNON, CannonLevel::X1000);
	}

	// Hides the method of the base, which only sends, and returns the result that belongs to the
	// action.
	Json Ask(const char *cmd, const char *action, const Json &params = Json::Object())
	{
		TalkingSandbox::Ask(cmd, action, params);
		return ReceiveResult(action);
	}

	// Compares each step with the latest one of the same item, so 10 coins, 1 crystal, 20 coins is
	// a rising row. The first of each item has to be above 0, the value that the map starts with.
	// Short rows fail, since an empty one would otherwise pass unseen.
	static void Rises(const Text &name, const vector<Step> &steps)
	{
		map<Text, int64_t> before;
		EXPECT_GT(steps.size(), 2u) << name;
		for(const auto &[itemName, count] : steps) {
			EXPECT_GT(count, before[itemName]) << name << ", " << itemName;
			before[itemName] = count;
		}
	}
};

TEST_F(RewardTracksTest, EachStepBringsMoreThanTheOneBefore)
{
	// An empty itemName puts all steps under one name, so that they are compared with each other.
	auto steps = [](const Json &list, const char *itemName, const char *count) {
		vector<Step> all;
		for(const Json &step : list.Items())
			all.push_back({*itemName ? step.At(itemName).ToText() : "", step.At(count).As<int64_t>()});
		return all;
	};

	Json fund = Ask("game", "grow_up_fund_list");
	Rises("the fund's free row", steps(fund.At("gunUpReward"), "item", "count"));
	Rises("the fund", steps(fund.At("growUpFundReward"), "item", "count"));
	for(const Json &page : Ask("activity_fish", "get_theme_info").At("info").Items()) {
		if(page.At("Id").ToText() == "theme_schedule")
			Rises("the feast", steps(page.At("info").At("list"), "", "coins"));
	}

	LevelProgress level = server->account.Read(Saved::LEVEL_PROGRESS);
	// The level is written before the pass is asked for, and the rest of the progress stays as it
	// was read.
	level.level = Levels::DASH_LEVEL;
	server->account.Write(Saved::LEVEL_PROGRESS, level);
	Json dash = Ask("hall", "daily_task_system_get_pass_info").At("info").At("pass_config");
	for(const char *row : {"rewards", "pay_rewards"}) {
		vector<Step> all;
		for(const Json &step : dash.At(row).Items())
			all.push_back({step.At("reward").At("name").ToText(), step.At("reward").At("count").As<int64_t>()});
		Rises(row, all);
	}

	// The rewards in the boxes of the daily tasks.
	for(const char *which : {"reward1", "reward2"}) {
		vector<Step> all;
		// The table has no count: the first level without a box ends the loop.
		for(int level = 1; Obj<Config::DailyQuestReward> box = Config::GetDailyQuestReward(level); ++level) {
			// The suffix makes this a comparison of texts. Two plain pointers would be compared by
			// address.
			if(which == "reward1"s)
				all.push_back({to_string(box->reward1_type), box->reward1_number});
			else
				all.push_back({to_string(box->reward2_type), box->reward2_number});
		}
		Rises(which, all);
	}
}

// The player has claimed some goals with an expensive cannon, and uses a cheaper one since.
TEST_F(RewardTracksTest, AGoalPaysMoreThanTheOneBeforeWheneverThatWasTaken)
{
	// The places of some values in a row of the list.
	constexpr int TOTAL = 4;
	constexpr int COINS = 9;
	constexpr int GROUP = 11;
	Account &account = server->account;
	auto goals = [&] {
		map<Text, vector<pair<int64_t, int64_t>>> rows;
		for(int main : {1, 2}) {
			for(const Json &goal : Ask("game", "get_achievement_info", {{"main_id", main}}).At("ret").At("achievement_list").Items())
				rows[goal.At(GROUP).ToText()].emplace_back(goal.At(TOTAL).As<int64_t>(), goal.At(COINS).As<int64_t>());
		}

		for(auto &[group, row] : rows) {
			// Orders the goals of a group by their total, as the list may mix the groups and
			// needn't be sorted.
			ranges::sort(row);
			vector<Step> steps;
			for(auto [total, coins] : row)
				steps.push_back({"", coins});
			Rises("goals " + group, steps);
		}
	};

	goals();
	account.Write(Saved::BEST_CANNON, CannonLevel::X5000);
	account.Write(Economy::GIFT_COINS_PER_SHOT, 40'000);
	// These three are claimed while a shot is worth 40,000 coins. The goals after them are then
	// listed at 5000, and have to bring more all the same.
	for(int goal : {6, 7, 8})
		Ask("game", "get_achievement_reward", {{"achievement_id", goal}, {"main_id", 2}});
	account.Write(Economy::GIFT_COINS_PER_SHOT, 5000);
	goals();
}
