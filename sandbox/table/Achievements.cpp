#include "Achievements.h"

#include "ConfigTables.h"
#include "Numbers.h"
#include "ReadNote.h"
#include "RedDots.h"
#include "Relics.h"
#include "SpareItems.h"
#include "Time.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	// Goals whose reward was taken, and how many coins each has paid: rewards grow with the player.
	constexpr const char *COLLECTED = "achievements", *PAID = "achievementCoins";
	// Each time so many points bring a relic.
	constexpr int POINTS = 100;

	struct Group {
		int id, main;
		const char *name;
	};
	constexpr Group MAINS[] = {{1, 0, "string_achievement_main_1"}, {2, 0, "string_achievement_main_2"}},
					SUBS[] = {{1, 1, "string_achievement_sub_1"}, {4, 1, "string_achievement_sub_4"}, {5, 1, "string_achievement_sub_5"},
						{2, 1, "string_achievement_sub_2"}, {3, 2, "string_achievement_sub_3"}};

	// `what` is the note that the goal counts. The text string_goal_1_desc and its like say the number, too.
	struct Goal {
		int id, sub, points;
		const char *what;
		int total;
		int64_t coins;
	};
	constexpr Goal GOALS[] = {{1, 1, 5, "caught", 10, 2000}, {2, 1, 5, "caught", 100, 10'000}, {9, 1, 5, "caught", 300, 15'000},
		{3, 1, 5, "caught", 1000, 30'000}, {10, 1, 5, "caught", 2000, 50'000}, {11, 1, 10, "caught", 3500, 80'000},
		{12, 1, 10, "caught", 5000, 100'000}, {13, 1, 10, "caught", 7000, 150'000}, {14, 1, 10, "caught", 10'000, 200'000},
		{18, 4, 5, "golden", 1, 10'000}, {19, 4, 5, "golden", 5, 30'000}, {20, 4, 5, "golden", 15, 80'000},
		{21, 4, 5, "golden", 30, 150'000}, {22, 4, 5, "golden", 60, 300'000}, {23, 5, 5, "armed", 1, 10'000},
		{24, 5, 5, "armed", 5, 30'000}, {25, 5, 5, "armed", 15, 80'000}, {26, 5, 5, "armed", 30, 150'000}, {4, 2, 5, "bosses", 1, 20'000},
		{15, 2, 10, "bosses", 3, 40'000}, {5, 2, 10, "bosses", 10, 100'000}, {16, 2, 10, "bosses", 20, 200'000},
		{17, 2, 10, "bosses", 40, 400'000}, {6, 3, 5, "gunLevel", 100, 5000}, {7, 3, 10, "gunLevel", 1000, 30'000},
		{8, 3, 10, "gunLevel", 3000, 100'000}, {27, 3, 10, "gunLevel", 5000, 150'000}, {28, 3, 10, "gunLevel", 10'000, 300'000}};

	// A newcomer sees achievements from the first one on that is reached.
	constexpr int FIRST_CATCHES = 10;
	bool AreOpen(const Account &account) { return !account.notes.Has("newcomer") || ReadNote<int>(account, "caught") >= FIRST_CATCHES; }

	int MainOf(const Goal &goal) { return ranges::find(SUBS, goal.sub, &Group::id)->main; }
	Text Title(const Goal &goal) { return "string_goal_" + to_string(goal.id); }

	struct State {
		explicit State(const Account &account) : account(account) { ReadMember(account.notes, COLLECTED, collected); }

		int Reached(const Goal &goal) const
		{
			int32_t count = 0;
			ReadMember(account.notes, goal.what, count);
			return min(goal.what == "gunLevel"sv ? ConfigTables::ReadCell("ct_weapon", "multiple", count) : count, goal.total);
		}

		// 0 not reached, 1 reached, 2 collected.
		int CountFor(const Goal &goal) const
		{
			return ranges::find(collected, goal.id) != collected.end() ? 2 : Reached(goal) >= goal.total;
		}

		bool IsPaid(const Goal &goal) const { return account.notes.Has(PAID) && account.notes.At(PAID).Has(to_string(goal.id)); }

		int64_t Coins(const Goal &goal) const
		{
			return IsPaid(goal) ? account.notes.At(PAID).At(to_string(goal.id)).As<int64_t>()
								: max(Relics::WithRewardBonus(account, Worth::ScaledGift(account, goal.coins)), MoreThanBefore(goal));
		}

		// A goal never pays less than the one before it, also when the player's stakes have become lower.
		int64_t MoreThanBefore(const Goal &goal) const
		{
			constexpr double MORE = 1.1;
			double least = 0;
			for(const Goal &before : GOALS)
				if(before.sub == goal.sub && before.total < goal.total)
					least = MORE * max(least, IsPaid(before) ? account.notes.At(PAID).At(to_string(before.id)).As<double>() : 0);
			return Numbers::Round(least, 2);
		}

		// Goals of a main group that can be collected.
		int Ready(int main) const
		{
			return int(ranges::count_if(GOALS, [&](const Goal &goal) { return MainOf(goal) == main && CountFor(goal) == 1; }));
		}

		int Points() const
		{
			int points = 0;
			for(const Goal &goal : GOALS)
				points += CountFor(goal) == 2 ? goal.points : 0;
			return points;
		}

		const Account &account;
		vector<int32_t> collected;
	};
}

void Achievements::Begin()
{
	reached.clear();
	for(const Goal &goal : GOALS)
		if(State(server.account).CountFor(goal))
			reached.insert(goal.id);
	nextCheck = Time::RealTime() + 1;
	isOpen = AreOpen(server.account);
}

void Achievements::CountGoal(Account &account, const char *what) { account.notes.Set(what, ReadNote<int>(account, what) + 1); }

// First the client hears that achievements are open, then which goals are reached already.
void Achievements::Update()
{
	constexpr double READING = 6;
	if(!nextCheck || Time::RealTime() < nextCheck || !AreOpen(server.account))
		return;
	nextCheck = Time::RealTime() + 1;
	if(!exchange(isOpen, true)) {
		nextCheck += READING;
		return server.Send("game", {{"action", "achievement_open"}, {"userId", Account::USER}});
	}
	State state(server.account);
	for(const Goal &goal : GOALS)
		if(state.CountFor(goal) == 1 && reached.insert(goal.id).second)
			server.Send("game",
				{{"action", "get_achievement_detail"},
					{"ret",
						{{"main_id", MainOf(goal)}, {"sub_id", goal.sub}, {"active_achievement_id", goal.id},
							{"achievement_point", goal.points}, {"title", Title(goal)}, {"icon", "icon_gold"}}}});
}

PREPARE("game_data") { server.account.notes.Set("goalsOpen", AreOpen(server.account)); }

RED_DOT("achievement_system_1") { return State(account).Ready(1); }
RED_DOT("achievement_system_2") { return State(account).Ready(2); }

ANSWER("game_get_achievement_info")
{
	State state(account);
	int main = clamp(params.At("main_id").As<int>(), 1, int(size(MAINS)));
	Json mains = Json::Array(), subs = Json::Array(), rows = Json::Array();
	// After the last goal the bar stays full.
	bool isOver = ranges::all_of(GOALS, [&](const Goal &goal) { return state.CountFor(goal) == 2; });
	int points = isOver ? POINTS : state.Points() % POINTS, relic = SpareItems::RelicOrLaser(account, ItemId::RELIC_BASIN);
	for(const Group &group : MAINS)
		mains.Append({{"name", group.name}, {"main_id", group.id}});
	for(const Group &group : SUBS)
		if(group.main == main)
			subs.Append({{"name", group.name}, {"sub_id", group.id}, {"main_id", main}});
	// First goals that can be collected, then open ones, then collected ones.
	for(int shown : {1, 0, 2})
		for(const Goal &goal : GOALS)
			if(MainOf(goal) == main && state.CountFor(goal) == shown)
				rows.Append(Json::Array({goal.id, goal.points, Title(goal), state.Reached(goal), goal.total, "icon_gold", shown,
					Title(goal) + "_desc", "", state.Coins(goal), Money::COINS, goal.sub,
					goal.what == "gunLevel"sv ? "string_goal_cannon" : "string_goal_long"}));
	Reply({{"ret",
		{{"main_id", main}, {"active_sub_id", params.At("active_sub_id")}, {"active_achievement_id", 0}, {"main_reward_id", relic},
			{"main_list", mains}, {"sub_list", subs}, {"achievement_list", rows},
			{"legend", Json::Array({0, 0, "", points, POINTS, "", 0, "", "", 1, relic, 0, ""})}}}});
}

ANSWER("game_get_achievement_reward")
{
	State state(account);
	const Goal *goal = ranges::find(GOALS, params.At("achievement_id").As<int>(), &Goal::id);
	if(goal == end(GOALS) || state.CountFor(*goal) != 1)
		return Reply({{"code", 1}});
	int relics = state.Points() / POINTS;
	state.collected.push_back(goal->id);
	account.notes.Set(COLLECTED, state.collected);
	int64_t coins = state.Coins(*goal);
	Json paid = ReadNote(account, PAID, Json::Object());
	paid.Set(to_string(goal->id), coins);
	account.notes.Set(PAID, paid);
	account.Add(Account::COINS, coins);
	Json rewards = Account::Rewards({{Account::COINS, coins}});
	if(state.Points() / POINTS > relics) {
		const Text relic = Account::Item(SpareItems::RelicOrLaser(account, ItemId::RELIC_BASIN));
		account.Add(relic, 1);
		rewards.Append({{"name", relic}, {"count", 1}});
	}
	Reply({{"achievemtnt_point", goal->points}, {"rewards", rewards},
		{"replace_show",
			{{"old_achievement_id", goal->id}, {"achievement_id", goal->id}, {"achievement_point", goal->points}, {"title", Title(*goal)},
				{"icon", "icon_gold"}, {"process", goal->total}, {"total", goal->total}, {"state", 2}, {"desc", Title(*goal) + "_desc"},
				{"completions_date", ""}, {"count", coins}, {"sub_id", goal->sub}}}});
}
}
