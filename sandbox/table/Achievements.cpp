/*
 * Announces goals at the table, lists them for the client and pays their rewards. Sitting down
 * records what has been reached already; Update then looks about once a second and sends a message
 * for each goal that has become ready since. The list and the claim are answers to client requests
 * and work from the saved account alone, without the state of the table. A claim pays the goal's
 * coins and adds a relic whenever the points pass another hundred.
 */
#include "Achievements.h"

#include "AchievementGoals.h"
#include "engine/scene/Time.h"
#include "sandbox/DataFiller.h"
#include "sandbox/shared/RedDots.h"
#include "sandbox/shared/SpareItems.h"

using namespace std;

namespace Rivu {
namespace {
	using enum RewardState;

	// How many points bring the next relic.
	constexpr int POINTS_PER_RELIC = 100;
	constexpr double CHECK_SECONDS = 1;

	struct MainGroup {
		int id;
		const char *name;
	};
	// The ids must run from 1 without gaps, since a requested main_id is clamped to the size of
	// this array.
	constexpr MainGroup MAIN_GROUPS[] = {{1, "string_achievement_main_1"}, {2, "string_achievement_main_2"}};

	// A newcomer sees achievements once the first one is reached.
	bool AreAchievementsOpen(const Account &account)
	{
		// The first entry of the goal table is goal 1, so this means 10 catches. Another goal in
		// that place would need its own counter here.
		return !account.IsNewcomer() || account.Read(Saved::CATCHES) >= Goal::All()[0].total;
	}

	Json GroupsToJson(int main)
	{
		Json subs = Json::Array();
		for(const Goal::Group &group : Goal::Groups()) {
			if(group.main == main)
				subs.Append({{"name", group.name}, {"sub_id", group.id}, {"main_id", main}});
		}
		return subs;
	}

	// A row of the list in messages, which the client reads by position.
	struct Row {
		int id = 0, points = 0;
		Text title{};
		int count = 0, total = 0;
		Text icon{};
		RewardState state = CLOSED;
		Text description{};
		int64_t rewardCount = 0;
		int rewardItem = 0;
		int sub = 0;
		Text sentence{};

		Json ToJson() const
		{
			// The empty text holds the ninth position, for which Row has no field. Without it the
			// reward and all that follows would move up by one.
			return Json::Array({id, points, title, count, total, icon, state, description, "", rewardCount, rewardItem, sub, sentence});
		}
	};

	Json GoalToJson(const GoalProgress &progress, const Goal &goal)
	{
		const Row row{
			.id = goal.id,
			.points = goal.points,
			.title = goal.Title(),
			.count = progress.CountFor(goal),
			.total = goal.total,
			.icon = "icon_gold",
			.state = progress.StateOf(goal),
			.description = goal.Title() + "_desc",
			.rewardCount = progress.CoinsOf(goal),
			.rewardItem = CurrencyId::COINS,
			.sub = goal.groupId,
			.sentence = goal.groupId == Goal::CANNONS ? "string_goal_cannon" : "string_goal_long",
		};

		return row.ToJson();
	}
}

void Achievements::OnSitDown()
{
	const GoalProgress progress(server.account);
	reached.clear();
	for(const Goal &goal : Goal::All()) {
		// Ready goals are recorded as well as claimed ones, so a reward left unclaimed is not
		// announced again at each table.
		if(progress.StateOf(goal) != CLOSED)
			reached.insert(goal.id);
	}
	nextCheckTime = Time::RealTime() + CHECK_SECONDS;
	isOpenTold = AreAchievementsOpen(server.account);
}

// Tells the client that achievements are open; from the next check on, which goals the player has reached.
void Achievements::Update()
{
	constexpr double READING_SECONDS = 6;
	// While achievements are closed the time is not moved on, so the opening is noticed at the
	// first update after the tenth catch.
	if(!nextCheckTime || Time::RealTime() < *nextCheckTime || !AreAchievementsOpen(server.account))
		return;

	nextCheckTime = Time::RealTime() + CHECK_SECONDS;
	// The opening message goes out alone, and the next check follows 7 seconds later instead of 1.
	// The goal that opened the achievements is not yet in `reached`, so that check announces it.
	if(!exchange(isOpenTold, true)) {
		*nextCheckTime += READING_SECONDS;
		return server.Send("game", {{"action", "achievement_open"}, {"userId", Account::USER_ID}});
	}

	const GoalProgress progress(server.account);
	for(const Goal &goal : Goal::All()) {
		// The state is tested first, so that only ready goals enter `reached`. The insertion fails
		// for a goal already there, which keeps each one to a single message per visit.
		if(progress.StateOf(goal) != READY || !reached.insert(goal.id).second)
			continue;
		const Json detail{
			{"main_id", goal.GetGroup().main},
			{"sub_id", goal.groupId},
			{"active_achievement_id", goal.id},
			{"achievement_point", goal.points},
			{"title", goal.Title()},
			{"icon", "icon_gold"},
		};
		server.Send("game", {{"action", "get_achievement_detail"}, {"ret", detail}});
	}
}

// Whether the game shows the goals.
DATA_VALUE("goalsOpen", const Account &account, double) { return AreAchievementsOpen(account); }

RED_DOT("achievement_system_1", const Account &account, double) { return GoalProgress(account).HasReadyGoals(1); }
RED_DOT("achievement_system_2", const Account &account, double) { return GoalProgress(account).HasReadyGoals(2); }

ANSWER("game_get_achievement_info")
{
	const GoalProgress progress(account);
	// A number out of range gets the nearest group: 0 becomes 1, and 7 becomes 2.
	const int main = clamp(params.At("main_id").As<int>(), 1, int(size(MAIN_GROUPS)));

	Json mains = Json::Array();
	Json rows = Json::Array();
	for(const MainGroup &group : MAIN_GROUPS)
		mains.Append({{"name", group.name}, {"main_id", group.id}});
	// One pass for each state puts goals to be claimed on top and claimed ones at the end, each
	// part in the order of the goal table.
	for(RewardState shown : {READY, CLOSED, CLAIMED}) {
		for(const Goal &goal : Goal::All()) {
			if(goal.GetGroup().main == main && progress.StateOf(goal) == shown)
				rows.Append(GoalToJson(progress, goal));
		}
	}

	// After the last goal the bar stays full.
	const int points = progress.AreAllClaimed() ? POINTS_PER_RELIC : progress.Points() % POINTS_PER_RELIC;
	const int relic = SpareItems::RelicOrLaser(account, ItemId::RELIC_BASIN);
	// The bar towards the next relic borrows the layout of a goal's row; fields not named here
	// keep their defaults.
	const Row towardsRelic{.count = points, .total = POINTS_PER_RELIC, .rewardCount = 1, .rewardItem = relic};

	Reply({{"ret",
		{
			{"main_id", main},
			{"active_sub_id", params.At("active_sub_id")},
			{"active_achievement_id", 0},
			{"main_reward_id", relic},
			{"main_list", mains},
			{"sub_list", GroupsToJson(main)},
			{"achievement_list", rows},
			{"legend", towardsRelic.ToJson()},
		}}});
}

ANSWER("game_get_achievement_reward")
{
	const auto goal = ranges::find(Goal::All(), params.At("achievement_id").As<int>(), &Goal::id);
	// An unknown number yields the end and must be refused before it is dereferenced. Requiring
	// READY also refuses a second claim of the same goal.
	if(goal == Goal::All().end() || GoalProgress(account).StateOf(*goal) != READY)
		return Refuse();

	// Has to be read before MarkClaimed, which adds the goal's points.
	const int relicsBefore = GoalProgress(account).Points() / POINTS_PER_RELIC;
	const int64_t coins = GoalProgress::MarkClaimed(account, *goal);
	Json rewards = Account::Rewards({{CurrencyId::COINS, coins}});
	// A new GoalProgress is needed to see the claim. With 95 points, a goal of 10 leads to 105: 0
	// whole hundreds become 1, and a relic is added. No goal has more than 10 points, so one claim
	// cannot bring two.
	if(GoalProgress(account).Points() / POINTS_PER_RELIC > relicsBefore)
		rewards.Append(Account::Reward{SpareItems::RelicOrLaser(account, ItemId::RELIC_BASIN), 1});
	account.AddRewards(rewards);

	// Here `count` holds the coins paid, unlike in a Row, where it is the progress. A claimed goal
	// is complete, so `process` simply repeats the total.
	const Json claimed{
		{"old_achievement_id", goal->id},
		{"achievement_id", goal->id},
		{"achievement_point", goal->points},
		{"title", goal->Title()},
		{"icon", "icon_gold"},
		{"process", goal->total},
		{"total", goal->total},
		{"state", CLAIMED},
		{"desc", goal->Title() + "_desc"},
		{"completions_date", ""},
		{"count", coins},
		{"sub_id", goal->groupId},
	};
	Reply({{"achievemtnt_point", goal->points}, {"rewards", rewards}, {"replace_show", claimed}});
}
}
