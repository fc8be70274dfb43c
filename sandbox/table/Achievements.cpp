#include "Achievements.h"

#include "ConfigTables.h"
#include "Numbers.h"
#include "RedDots.h"
#include "Relics.h"
#include "SpareItems.h"
#include "Time.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	// Goals whose reward was taken.
	const Note<vector<int32_t>> COLLECTED{"achievements"};
	// How many coins each of them has paid, by its number: rewards grow with the player.
	const Note<Json> PAID_COINS{"achievementCoins", Json::Object()};
	// Whether the game shows them.
	const Note<bool> GOALS_OPEN{"goalsOpen"};
	// Each time so many points bring a relic.
	constexpr int POINTS_PER_RELIC = 100;

	struct MainGroup {
		int id;
		const char *name;
	};
	constexpr MainGroup MAINS[] = {{1, "string_achievement_main_1"}, {2, "string_achievement_main_2"}};

	struct SubGroup {
		int id;
		// The main group to which it belongs.
		int main;
		const char *name;
	};
	constexpr SubGroup SUBS[] = {
		{1, 1, "string_achievement_sub_1"},
		{4, 1, "string_achievement_sub_4"},
		{5, 1, "string_achievement_sub_5"},
		{2, 1, "string_achievement_sub_2"},
		{3, 2, "string_achievement_sub_3"},
	};

	// The text string_goal_1_desc and its like say the number, too.
	struct Goal {
		int id, sub, points;
		// What the goal counts.
		const Note<int> *note;
		int total;
		int64_t coins;
		bool IsCannon() const { return note == &Notes::BEST_CANNON; }
	};

	constexpr const Note<int> *CATCHES = &Notes::CATCHES, *GOLDEN = &Notes::GOLDEN_CATCHES, *ARMED = &Notes::ARMED_CATCHES,
							  *BOSSES = &Notes::BOSS_CATCHES, *CANNON = &Notes::BEST_CANNON;
	constexpr Goal GOALS[] = {
		{1, 1, 5, CATCHES, 10, 2000},
		{2, 1, 5, CATCHES, 100, 10'000},
		{9, 1, 5, CATCHES, 300, 15'000},
		{3, 1, 5, CATCHES, 1000, 30'000},
		{10, 1, 5, CATCHES, 2000, 50'000},
		{11, 1, 10, CATCHES, 3500, 80'000},
		{12, 1, 10, CATCHES, 5000, 100'000},
		{13, 1, 10, CATCHES, 7000, 150'000},
		{14, 1, 10, CATCHES, 10'000, 200'000},
		{18, 4, 5, GOLDEN, 1, 10'000},
		{19, 4, 5, GOLDEN, 5, 30'000},
		{20, 4, 5, GOLDEN, 15, 80'000},
		{21, 4, 5, GOLDEN, 30, 150'000},
		{22, 4, 5, GOLDEN, 60, 300'000},
		{23, 5, 5, ARMED, 1, 10'000},
		{24, 5, 5, ARMED, 5, 30'000},
		{25, 5, 5, ARMED, 15, 80'000},
		{26, 5, 5, ARMED, 30, 150'000},
		{4, 2, 5, BOSSES, 1, 20'000},
		{15, 2, 10, BOSSES, 3, 40'000},
		{5, 2, 10, BOSSES, 10, 100'000},
		{16, 2, 10, BOSSES, 20, 200'000},
		{17, 2, 10, BOSSES, 40, 400'000},
		{6, 3, 5, CANNON, 100, 5000},
		{7, 3, 10, CANNON, 1000, 30'000},
		{8, 3, 10, CANNON, 3000, 100'000},
		{27, 3, 10, CANNON, 5000, 150'000},
		{28, 3, 10, CANNON, 10'000, 300'000},
	};

	// A newcomer sees achievements from the first one on that is reached.
	constexpr int FIRST_CATCHES = 10;
	bool AreOpen(const Account &account) { return !account.IsNewcomer() || account.Read(Notes::CATCHES) >= FIRST_CATCHES; }

	int MainOf(const Goal &goal) { return ranges::find(SUBS, goal.sub, &SubGroup::id)->main; }
	Text TitleOf(const Goal &goal) { return "string_goal_" + to_string(goal.id); }

	// The states of a goal, by the numbers that clients know.
	enum State { OPEN, REACHED, TAKEN };

	class GoalProgress {
	public:
		explicit GoalProgress(const Account &account)
			: account(account), collected(account.Read(COLLECTED)), paidCoins(account.Read(PAID_COINS))
		{}

		int CountFor(const Goal &goal) const
		{
			const int count = account.Read(*goal.note);
			return min(goal.IsCannon() ? ConfigTables::ReadCell("ct_weapon", "multiple", count) : count, goal.total);
		}

		State StateOf(const Goal &goal) const
		{
			if(ranges::count(collected, goal.id))
				return TAKEN;
			return CountFor(goal) >= goal.total ? REACHED : OPEN;
		}

		// What the goal has paid, or will.
		int64_t CoinsOf(const Goal &goal) const
		{
			if(int64_t paid = PaidCoins(goal))
				return paid;
			return max(Relics::WithRewardBonus(account, Worth::ScaledGift(account, goal.coins)), MoreThanBefore(goal));
		}

		// Goals of a main group that can be collected.
		int ReadyGoals(int main) const
		{
			return int(ranges::count_if(GOALS, [&](const Goal &goal) { return MainOf(goal) == main && StateOf(goal) == REACHED; }));
		}

		bool AreAllTaken() const
		{
			return ranges::all_of(GOALS, [&](const Goal &goal) { return StateOf(goal) == TAKEN; });
		}

		int Points() const
		{
			int points = 0;
			for(const Goal &goal : GOALS)
				points += StateOf(goal) == TAKEN ? goal.points : 0;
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
			return Numbers::Round(minCoins, 2);
		}

		const Account &account;
		const vector<int32_t> collected;
		const Json paidCoins;
	};

	// Returns the coins, which the caller has to book.
	int64_t MarkTaken(Account &account, const Goal &goal)
	{
		const int64_t coins = GoalProgress(account).CoinsOf(goal);
		vector<int32_t> collected = account.Read(COLLECTED);
		collected.push_back(goal.id);
		account.Write(COLLECTED, collected);
		Json paid = account.Read(PAID_COINS);
		paid.Set(to_string(goal.id), coins);
		account.Write(PAID_COINS, paid);
		return coins;
	}

	Json GroupsToJson(int main)
	{
		Json subs = Json::Array();
		for(const SubGroup &group : SUBS) {
			if(group.main == main)
				subs.Append({{"name", group.name}, {"sub_id", group.id}, {"main_id", main}});
		}
		return subs;
	}

	// The client reads these rows by position.
	Json GoalToJson(const GoalProgress &progress, const Goal &goal)
	{
		return Json::Array({
			goal.id,
			goal.points,
			TitleOf(goal),
			progress.CountFor(goal),
			goal.total,
			"icon_gold",
			progress.StateOf(goal),
			TitleOf(goal) + "_desc",
			"",
			progress.CoinsOf(goal),
			Money::COINS,
			goal.sub,
			goal.IsCannon() ? "string_goal_cannon" : "string_goal_long",
		});
	}
}

void Achievements::Begin()
{
	const GoalProgress progress(server.account);
	reached.clear();
	for(const Goal &goal : GOALS) {
		if(progress.StateOf(goal) != OPEN)
			reached.insert(goal.id);
	}
	nextCheckTime = Time::RealTime() + 1;
	isOpen = AreOpen(server.account);
}

// First the client hears that achievements are open, then which goals are reached already.
void Achievements::Update()
{
	constexpr double READING_SECONDS = 6;
	if(!nextCheckTime || Time::RealTime() < *nextCheckTime || !AreOpen(server.account))
		return;

	nextCheckTime = Time::RealTime() + 1;
	if(!exchange(isOpen, true)) {
		*nextCheckTime += READING_SECONDS;
		return server.Send("game", {{"action", "achievement_open"}, {"userId", Account::USER}});
	}

	const GoalProgress progress(server.account);
	for(const Goal &goal : GOALS) {
		if(progress.StateOf(goal) != REACHED || !reached.insert(goal.id).second)
			continue;
		const Json detail{
			{"main_id", MainOf(goal)},
			{"sub_id", goal.sub},
			{"active_achievement_id", goal.id},
			{"achievement_point", goal.points},
			{"title", TitleOf(goal)},
			{"icon", "icon_gold"},
		};
		server.Send("game", {{"action", "get_achievement_detail"}, {"ret", detail}});
	}
}

PREPARE("game_data") { server.account.Write(GOALS_OPEN, AreOpen(server.account)); }

RED_DOT("achievement_system_1") { return GoalProgress(account).ReadyGoals(1); }
RED_DOT("achievement_system_2") { return GoalProgress(account).ReadyGoals(2); }

ANSWER("game_get_achievement_info")
{
	const GoalProgress progress(account);
	const int main = clamp(params.At("main_id").As<int>(), 1, int(size(MAINS)));

	Json mains = Json::Array(), rows = Json::Array();
	for(const MainGroup &group : MAINS)
		mains.Append({{"name", group.name}, {"main_id", group.id}});
	for(State shown : {REACHED, OPEN, TAKEN}) {
		for(const Goal &goal : GOALS) {
			if(MainOf(goal) == main && progress.StateOf(goal) == shown)
				rows.Append(GoalToJson(progress, goal));
		}
	}

	// After the last goal the bar stays full.
	const int points = progress.AreAllTaken() ? POINTS_PER_RELIC : progress.Points() % POINTS_PER_RELIC;
	const int relic = SpareItems::RelicOrLaser(account, ItemId::RELIC_BASIN);

	Reply({{"ret",
		{
			{"main_id", main},
			{"active_sub_id", params.At("active_sub_id")},
			{"active_achievement_id", 0},
			{"main_reward_id", relic},
			{"main_list", mains},
			{"sub_list", GroupsToJson(main)},
			{"achievement_list", rows},
			{"legend", Json::Array({0, 0, "", points, POINTS_PER_RELIC, "", 0, "", "", 1, relic, 0, ""})},
		}}});
}

ANSWER("game_get_achievement_reward")
{
	const Goal *goal = ranges::find(GOALS, params.At("achievement_id").As<int>(), &Goal::id);
	if(goal == end(GOALS) || GoalProgress(account).StateOf(*goal) != REACHED)
		return Reply({{"code", 1}});

	const int relicsBefore = GoalProgress(account).Points() / POINTS_PER_RELIC;
	const int64_t coins = MarkTaken(account, *goal);
	Json rewards = Account::Rewards({{Account::COINS, coins}});
	if(GoalProgress(account).Points() / POINTS_PER_RELIC > relicsBefore)
		rewards.Append({{"name", Account::Item(SpareItems::RelicOrLaser(account, ItemId::RELIC_BASIN))}, {"count", 1}});
	account.AddRewards(rewards);

	const Json taken{
		{"old_achievement_id", goal->id},
		{"achievement_id", goal->id},
		{"achievement_point", goal->points},
		{"title", TitleOf(*goal)},
		{"icon", "icon_gold"},
		{"process", goal->total},
		{"total", goal->total},
		{"state", TAKEN},
		{"desc", TitleOf(*goal) + "_desc"},
		{"completions_date", ""},
		{"count", coins},
		{"sub_id", goal->sub},
	};
	Reply({{"achievemtnt_point", goal->points}, {"rewards", rewards}, {"replace_show", taken}});
}
}
