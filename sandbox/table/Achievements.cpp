#include "Achievements.h"

#include "client/core/Numbers.h"
#include "engine/scene/Time.h"
#include "sandbox/DataFiller.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/RedDots.h"
#include "sandbox/shared/Relics.h"
#include "sandbox/shared/SpareItems.h"

using namespace std;

namespace Rivu {
namespace {
	// Goals whose reward was claimed.
	const SavedValue<vector<int32_t>> CLAIMED_GOALS{"achievements"};
	// How many coins each of them has paid, by its number: rewards grow with the player.
	const SavedValue<Json> PAID_COINS{"achievementCoins", Json::Object()};
	// How many points bring the next relic.
	constexpr int POINTS_PER_RELIC = 100;
	constexpr double CHECK_SECONDS = 1;

	struct MainGroup {
		int id;
		const char *name;
	};
	constexpr MainGroup MAIN_GROUPS[] = {{1, "string_achievement_main_1"}, {2, "string_achievement_main_2"}};

	// Groups of goals that count the same, by their numbers in messages.
	enum SubId { CATCHES = 1, BOSSES, CANNONS, GOLDEN, ARMED };

	struct SubGroup {
		SubId id;
		// The main group to which it belongs.
		int main;
		const char *name;
		// The saved value that counts for these goals.
		const SavedValue<int> *counter;
	};
	constexpr SubGroup SUB_GROUPS[] = {
		{.id = CATCHES, .main = 1, .name = "string_achievement_sub_1", .counter = &Saved::CATCHES},
		{.id = GOLDEN, .main = 1, .name = "string_achievement_sub_4", .counter = &Saved::GOLDEN_CATCHES},
		{.id = ARMED, .main = 1, .name = "string_achievement_sub_5", .counter = &Saved::ARMED_CATCHES},
		{.id = BOSSES, .main = 1, .name = "string_achievement_sub_2", .counter = &Saved::BOSS_CATCHES},
		{.id = CANNONS, .main = 2, .name = "string_achievement_sub_3", .counter = &Saved::BEST_CANNON},
	};

	// The texts string_goal_1_desc and so on contain the total, too. For cannons it is the multiple.
	struct Goal {
		int id;
		SubId sub;
		int points, total;
		int64_t coins;
	};
	constexpr Goal GOALS[] = {
		{.id = 1, .sub = CATCHES, .points = 5, .total = 10, .coins = 2000},
		{.id = 2, .sub = CATCHES, .points = 5, .total = 100, .coins = 10'000},
		{.id = 9, .sub = CATCHES, .points = 5, .total = 300, .coins = 15'000},
		{.id = 3, .sub = CATCHES, .points = 5, .total = 1000, .coins = 30'000},
		{.id = 10, .sub = CATCHES, .points = 5, .total = 2000, .coins = 50'000},
		{.id = 11, .sub = CATCHES, .points = 10, .total = 3500, .coins = 80'000},
		{.id = 12, .sub = CATCHES, .points = 10, .total = 5000, .coins = 100'000},
		{.id = 13, .sub = CATCHES, .points = 10, .total = 7000, .coins = 150'000},
		{.id = 14, .sub = CATCHES, .points = 10, .total = 10'000, .coins = 200'000},
		{.id = 18, .sub = GOLDEN, .points = 5, .total = 1, .coins = 10'000},
		{.id = 19, .sub = GOLDEN, .points = 5, .total = 5, .coins = 30'000},
		{.id = 20, .sub = GOLDEN, .points = 5, .total = 15, .coins = 80'000},
		{.id = 21, .sub = GOLDEN, .points = 5, .total = 30, .coins = 150'000},
		{.id = 22, .sub = GOLDEN, .points = 5, .total = 60, .coins = 300'000},
		{.id = 23, .sub = ARMED, .points = 5, .total = 1, .coins = 10'000},
		{.id = 24, .sub = ARMED, .points = 5, .total = 5, .coins = 30'000},
		{.id = 25, .sub = ARMED, .points = 5, .total = 15, .coins = 80'000},
		{.id = 26, .sub = ARMED, .points = 5, .total = 30, .coins = 150'000},
		{.id = 4, .sub = BOSSES, .points = 5, .total = 1, .coins = 20'000},
		{.id = 15, .sub = BOSSES, .points = 10, .total = 3, .coins = 40'000},
		{.id = 5, .sub = BOSSES, .points = 10, .total = 10, .coins = 100'000},
		{.id = 16, .sub = BOSSES, .points = 10, .total = 20, .coins = 200'000},
		{.id = 17, .sub = BOSSES, .points = 10, .total = 40, .coins = 400'000},
		{.id = 6, .sub = CANNONS, .points = 5, .total = 100, .coins = 5000},
		{.id = 7, .sub = CANNONS, .points = 10, .total = 1000, .coins = 30'000},
		{.id = 8, .sub = CANNONS, .points = 10, .total = 3000, .coins = 100'000},
		{.id = 27, .sub = CANNONS, .points = 10, .total = 5000, .coins = 150'000},
		{.id = 28, .sub = CANNONS, .points = 10, .total = 10'000, .coins = 300'000},
	};

	// A newcomer sees achievements once the first one is reached.
	bool AreAchievementsOpen(const Account &account) { return !account.IsNewcomer() || account.Read(Saved::CATCHES) >= GOALS[0].total; }

	const SubGroup &SubOf(const Goal &goal) { return *ranges::find(SUB_GROUPS, goal.sub, &SubGroup::id); }
	Text TitleOf(const Goal &goal) { return "string_goal_" + to_string(goal.id); }

	// The states of a goal, by the numbers that clients know.
	enum State { OPEN, REACHED, CLAIMED };

	class GoalProgress {
	public:
		explicit GoalProgress(const Account &account)
			: account(account), claimed(account.Read(CLAIMED_GOALS)), paidCoins(account.Read(PAID_COINS))
		{}

		int CountFor(const Goal &goal) const
		{
			const int count = account.Read(*SubOf(goal).counter);
			return min(goal.sub == CANNONS ? ConfigTables::ReadCell("ct_weapon", "multiple", count) : count, goal.total);
		}

		State StateOf(const Goal &goal) const
		{
			if(ranges::count(claimed, goal.id))
				return CLAIMED;
			return CountFor(goal) >= goal.total ? REACHED : OPEN;
		}

		// The coins that the goal pays, or has paid.
		int64_t CoinsOf(const Goal &goal) const
		{
			if(int64_t paid = PaidCoins(goal))
				return paid;
			return max(Relics::WithRewardBonus(account, Economy::ScaledGift(account, goal.coins)), MoreThanBefore(goal));
		}

		// Whether goals of that main group can be claimed.
		bool HasReadyGoals(int main) const
		{
			return ranges::any_of(GOALS, [&](const Goal &goal) { return SubOf(goal).main == main && StateOf(goal) == REACHED; });
		}

		bool AreAllClaimed() const
		{
			return ranges::all_of(GOALS, [&](const Goal &goal) { return StateOf(goal) == CLAIMED; });
		}

		int Points() const
		{
			int points = 0;
			for(const Goal &goal : GOALS)
				points += StateOf(goal) == CLAIMED ? goal.points : 0;
			return points;
		}

	private:
		int64_t PaidCoins(const Goal &goal) const
		{
			int64_t coins = 0;
			ReadMember(paidCoins, to_string(goal.id), coins);
			return coins;
		}

		// A goal never pays less than the one before it, also when the player's stakes have become lower.
		int64_t MoreThanBefore(const Goal &goal) const
		{
			constexpr double GROWTH = 1.1;
			double minCoins = 0;
			for(const Goal &before : GOALS) {
				if(before.sub == goal.sub && before.total < goal.total)
					minCoins = GROWTH * max(minCoins, double(PaidCoins(before)));
			}
			return Numbers::RoundToSignificant(minCoins, 2);
		}

		const Account &account;
		const vector<int32_t> claimed;
		const Json paidCoins;
	};

	// Marks the goal as claimed, and returns its coins, which the caller has to book.
	int64_t MarkClaimed(Account &account, const Goal &goal)
	{
		const int64_t coins = GoalProgress(account).CoinsOf(goal);
		vector<int32_t> claimed = account.Read(CLAIMED_GOALS);
		claimed.push_back(goal.id);
		account.Write(CLAIMED_GOALS, claimed);
		Json paid = account.Read(PAID_COINS);
		paid.Set(to_string(goal.id), coins);
		account.Write(PAID_COINS, paid);
		return coins;
	}

	Json GroupsToJson(int main)
	{
		Json subs = Json::Array();
		for(const SubGroup &group : SUB_GROUPS) {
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
		State state = OPEN;
		Text description{};
		int64_t rewardCount = 0;
		int rewardItem = 0;
		int sub = 0;
		Text sentence{};

		Json ToJson() const
		{
			return Json::Array({id, points, title, count, total, icon, state, description, "", rewardCount, rewardItem, sub, sentence});
		}
	};

	Json GoalToJson(const GoalProgress &progress, const Goal &goal)
	{
		const Row row{
			.id = goal.id,
			.points = goal.points,
			.title = TitleOf(goal),
			.count = progress.CountFor(goal),
			.total = goal.total,
			.icon = "icon_gold",
			.state = progress.StateOf(goal),
			.description = TitleOf(goal) + "_desc",
			.rewardCount = progress.CoinsOf(goal),
			.rewardItem = CurrencyId::COINS,
			.sub = goal.sub,
			.sentence = goal.sub == CANNONS ? "string_goal_cannon" : "string_goal_long",
		};

		return row.ToJson();
	}
}

void Achievements::OnSitDown()
{
	const GoalProgress progress(server.account);
	reached.clear();
	for(const Goal &goal : GOALS) {
		if(progress.StateOf(goal) != OPEN)
			reached.insert(goal.id);
	}
	nextCheckTime = Time::RealTime() + CHECK_SECONDS;
	isOpenTold = AreAchievementsOpen(server.account);
}

// Tells the client that achievements are open; from the next check on, which goals the player has reached.
void Achievements::Update()
{
	constexpr double READING_SECONDS = 6;
	if(!nextCheckTime || Time::RealTime() < *nextCheckTime || !AreAchievementsOpen(server.account))
		return;

	nextCheckTime = Time::RealTime() + CHECK_SECONDS;
	if(!exchange(isOpenTold, true)) {
		*nextCheckTime += READING_SECONDS;
		return server.Send("game", {{"action", "achievement_open"}, {"userId", Account::USER_ID}});
	}

	const GoalProgress progress(server.account);
	for(const Goal &goal : GOALS) {
		if(progress.StateOf(goal) != REACHED || !reached.insert(goal.id).second)
			continue;
		const Json detail{
			{"main_id", SubOf(goal).main},
			{"sub_id", goal.sub},
			{"active_achievement_id", goal.id},
			{"achievement_point", goal.points},
			{"title", TitleOf(goal)},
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
	const int main = clamp(params.At("main_id").As<int>(), 1, int(size(MAIN_GROUPS)));

	Json mains = Json::Array();
	Json rows = Json::Array();
	for(const MainGroup &group : MAIN_GROUPS)
		mains.Append({{"name", group.name}, {"main_id", group.id}});
	for(State shown : {REACHED, OPEN, CLAIMED}) {
		for(const Goal &goal : GOALS) {
			if(SubOf(goal).main == main && progress.StateOf(goal) == shown)
				rows.Append(GoalToJson(progress, goal));
		}
	}

	// After the last goal the bar stays full.
	const int points = progress.AreAllClaimed() ? POINTS_PER_RELIC : progress.Points() % POINTS_PER_RELIC;
	const int relic = SpareItems::RelicOrLaser(account, ItemId::RELIC_BASIN);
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
	const Goal *goal = ranges::find(GOALS, params.At("achievement_id").As<int>(), &Goal::id);
	if(goal == end(GOALS) || GoalProgress(account).StateOf(*goal) != REACHED)
		return Refuse();

	const int relicsBefore = GoalProgress(account).Points() / POINTS_PER_RELIC;
	const int64_t coins = MarkClaimed(account, *goal);
	Json rewards = Account::Rewards({{Account::COINS, coins}});
	if(GoalProgress(account).Points() / POINTS_PER_RELIC > relicsBefore)
		rewards.Append({{"name", Account::Item(SpareItems::RelicOrLaser(account, ItemId::RELIC_BASIN))}, {"count", 1}});
	account.AddRewards(rewards);

	const Json claimed{
		{"old_achievement_id", goal->id},
		{"achievement_id", goal->id},
		{"achievement_point", goal->points},
		{"title", TitleOf(*goal)},
		{"icon", "icon_gold"},
		{"process", goal->total},
		{"total", goal->total},
		{"state", CLAIMED},
		{"desc", TitleOf(*goal) + "_desc"},
		{"completions_date", ""},
		{"count", coins},
		{"sub_id", goal->sub},
	};
	Reply({{"achievemtnt_point", goal->points}, {"rewards", rewards}, {"replace_show", claimed}});
}
}
