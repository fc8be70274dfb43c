// Three missions a day at the slot machines, and chests for the points of a week.
#include "Missions.h"

#include "client/core/RewardState.h"
#include "sandbox/Answer.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/RedDots.h"
#include "sandbox/shared/SpareItems.h"
#include "sandbox/shared/SpinReport.h"

#include <ranges>

using namespace std;

namespace Rivu {
namespace {
	constexpr int POINTS_PER_MISSION = 10;

	// What a mission counts, how much of it is needed, and the coins from which its gift is worked
	// out.
	struct Mission {
		SpinTask counts;
		int64_t target, coins;

		const char *Description() const
		{
			// Needs an entry for each kind of task used in DAYS, as at() throws for a missing one.
			static const map<SpinTask, const char *> SENTENCES{
				{SpinTask::SPINS, "string_task2"},
				{SpinTask::WINS, "string_task1"},
				{SpinTask::BET_COINS, "string_task6"},
				{SpinTask::WON_COINS, "string_task4"},
				{SpinTask::FEATURES, "string_task5"},
			};
			return SENTENCES.at(counts);
		}

		// The three missions of a day are worth one gift.
		Json Rewards(const Account &account) const
		{
			return Account::Rewards({{CurrencyId::COINS, Economy::GiftOfShots(account, double(coins) / 1000, coins)}});
		}
	};

	// The set changes each day.
	const vector<vector<Mission>> DAYS{
		{
			{.counts = SpinTask::BET_COINS, .target = 100'000, .coins = 10'000},
			{.counts = SpinTask::WINS, .target = 5, .coins = 20'000},
			{.counts = SpinTask::FEATURES, .target = 1, .coins = 40'000},
		},
		{
			{.counts = SpinTask::SPINS, .target = 8, .coins = 10'000},
			{.counts = SpinTask::WINS, .target = 4, .coins = 20'000},
			{.counts = SpinTask::WON_COINS, .target = 60'000, .coins = 30'000},
		},
		{
			{.counts = SpinTask::WINS, .target = 3, .coins = 10'000},
			{.counts = SpinTask::SPINS, .target = 10, .coins = 20'000},
			{.counts = SpinTask::BET_COINS, .target = 120'000, .coins = 30'000},
		},
	};

	struct Chest {
		// The points are only compared with this and not spent, so one week can open both chests.
		int points;
		int64_t coins, diamonds;

		// Chests also have a piece of the bell.
		Json Rewards(const Account &account) const
		{
			return Account::Rewards({{CurrencyId::COINS, Economy::ScaledGift(account, coins)}, {CurrencyId::DIAMONDS, diamonds},
				{SpareItems::RelicOrLaser(account, ItemId::RELIC_BELL), 1}});
		}
	};
	// The order matters: openedChests keeps indices into this array, and clients ask for a chest
	// by its index + 1.
	constexpr Chest CHESTS[] = {
		{.points = 60, .coins = 100'000, .diamonds = 50},
		{.points = 200, .coins = 400'000, .diamonds = 200},
	};
	constexpr int CHEST_COUNT = int(size(CHESTS));

	// Goes by the day saved in the progress, not by the clock. So missions that are claimed late
	// are still judged by the set in which they were played.
	const vector<Mission> &MissionsOfDay(const MissionProgress &missions) { return DAYS[size_t(missions.today.day) % DAYS.size()]; }

	// The missions as they are now: reset when their day or week is over.
	MissionProgress ResetFor(double now, MissionProgress missions)
	{
		// A new week replaces everything, also the points, the opened chests and the pigs. The
		// caller's progress stays as it was, because this is a copy.
		if(int64_t week = ServerDay::WeekNumber(now); missions.week != week)
			missions = {.week = week};
		// A new day replaces only the missions of the day. What was gathered in the week stays.
		if(int64_t day = ServerDay::DayNumber(now); missions.today.day != day)
			missions.today = {.day = day};
		return missions;
	}

	// Claims finished missions for a player who has not done so on their day, and sends the rewards by mail.
	void ClaimByMail(Sandbox &server, MissionProgress &missions)
	{
		// Play during a finished mission may have finished the next one, too.
		while(missions.IsReached()) {
			// Has to come before Claim, which moves on to the next mission and so changes what
			// Rewards returns. At most two letters are written: progress made ahead reaches no
			// further than one mission.
			Mailbox::WriteMail(server.account, server.Now(), Mailbox::SYSTEM, "string_missions", "string_letter_mission",
				missions.Rewards(server.account));
			missions.Claim();
		}
	}

	// Sends by mail what is left of a week that is over: its chests, and the coins for unused hammers.
	void MailRestOfWeek(Sandbox &server, MissionProgress missions)
	{
		// Works on a copy of the old week, so breaking the pigs does not touch the new one.
		for(int chest = 0; chest < CHEST_COUNT; ++chest) {
			if(missions.IsDue(chest)) {
				Mailbox::WriteMail(server.account, server.Now(), Mailbox::SYSTEM, "string_missions", "string_letter_chest",
					CHESTS[chest].Rewards(server.account));
			}
		}

		const int64_t coins = missions.pigs.BreakAll(server.account);
		Mailbox::WriteUnclaimed(server.account, server.Now(), "string_missions", {{CurrencyId::COINS, coins}}, "string_letter_pigs");
	}

	Json MissionsToJson(const Account &account, const MissionProgress &missions)
	{
		Json list = Json::Array();
		for(int i = 0; i < ssize(MissionsOfDay(missions)); ++i) {
			const Mission &mission = MissionsOfDay(missions)[i];
			// Missions other than the current one are sent with their state alone. When all are
			// claimed, missionIndex is 3 and this holds for the whole list.
			if(i != missions.today.missionIndex) {
				list.Append({{"task_process", i < missions.today.missionIndex ? TaskCode::CLAIMED : TaskCode::LOCKED}});
				continue;
			}

			list.Append({
				{"task_process", missions.IsReached() ? TaskCode::READY : missions.today.done},
				{"task_target", mission.target},
				{"task_value", missions.PointsOfMission()},
				{"task_description", mission.Description()},
				{"task_rewards", mission.Rewards(account)},
			});
		}
		return list;
	}

	Json ChestsToJson(const Account &account, const MissionProgress &missions)
	{
		Json list = Json::Array();
		for(int chest = 0; chest < CHEST_COUNT; ++chest) {
			list.Append({
				{"task_target", CHESTS[chest].points},
				{"is_got", int(missions.IsOpened(chest))},
				{"task_rewards", CHESTS[chest].Rewards(account)},
			});
		}
		return list;
	}
}

// Brings the saved missions up to the present and pays by mail for what is over. Those who change
// the missions start from its result, so that they never add to a day that has passed.
MissionProgress MissionProgress::Settle(Sandbox &server)
{
	MissionProgress last = server.account.Read(Saved::MISSIONS);
	// Late claims come before the reset, while the old day's set and counts are still there. Their
	// points and hammers then stay in the same week, or count for the chests and pigs of the week
	// that is over.
	if(last.today.day != ServerDay::DayNumber(server.Now()))
		ClaimByMail(server, last);
	const MissionProgress missions = ResetFor(server.Now(), last);
	// The week is compared with the old progress, which still has its points, chests and pigs.
	if(last.week != missions.week)
		MailRestOfWeek(server, last);
	// With the new day and week saved, the next call does not send the same letters again.
	server.account.Write(Saved::MISSIONS, missions);
	return missions;
}

bool MissionProgress::AreOver() const { return today.missionIndex >= ssize(MissionsOfDay(*this)); }
// The exact comparison works because ON_SPIN stops the count at the target. AreOver comes first,
// as there is no mission at the index behind the last.
bool MissionProgress::IsReached() const { return !AreOver() && today.done == MissionsOfDay(*this)[today.missionIndex].target; }
// Must not be called when the missions are over, since the index would be out of range.
Json MissionProgress::Rewards(const Account &account) const { return MissionsOfDay(*this)[today.missionIndex].Rewards(account); }
int MissionProgress::PointsOfMission() const { return ServerDay::WeekPoints(today.day, POINTS_PER_MISSION); }
bool MissionProgress::IsDue(int chest) const { return points >= CHESTS[chest].points && !IsOpened(chest); }

// Expects a mission that is reached. It books the points and hammers in this object only; the
// caller pays the coins and saves.
void MissionProgress::Claim()
{
	// The first mission of a day brings a silver hammer and the last a golden one. Seven full days
	// give seven of each, one for every pig in a row.
	if(today.missionIndex == 0)
		++pigs.silver.hammers;
	points += PointsOfMission();
	// What was played ahead becomes the count of the next mission. If that was enough, it is
	// reached at once.
	today.done = exchange(today.doneAhead, 0);
	++today.missionIndex;
	if(AreOver())
		++pigs.gold.hammers;
}

ON_SPIN(Sandbox &server, const SpinReport &spin)
{
	MissionProgress missions = MissionProgress::Settle(server);
	// While a finished mission waits to be claimed, spins count for the one after it. If the last
	// one waits, the index is 3 and the spin counts for nothing.
	const bool isAhead = missions.IsReached();
	const size_t missionIndex = size_t(isAhead ? missions.today.missionIndex + 1 : missions.today.missionIndex);
	if(missionIndex >= MissionsOfDay(missions).size())
		return;

	const Mission &mission = MissionsOfDay(missions)[missionIndex];
	const int64_t more = spin.CountFor(mission.counts);
	if(!more)
		return;

	// A reference into missions, so the new count is part of what is written below.
	int64_t &done = isAhead ? missions.today.doneAhead : missions.today.done;
	// Stops at the target, on which IsReached relies: with 95,000 of 100,000 done, a bet of 10,000
	// gives 100,000.
	done = min(done + more, mission.target);
	server.account.Write(Saved::MISSIONS, missions);
	// The client still has the next mission as locked, so progress made ahead is not sent.
	if(!isAhead) {
		server.Send("hall",
			{
				{"action", "task_system_update"},
				{"task_process", missions.today.done},
				{"task_target", mission.target},
				{"is_end", int(missions.IsReached())},
			});
	}
}

UNCLAIMED(Saved::MISSIONS, Sandbox &server) { MissionProgress::Settle(server); }

RED_DOT("missions", const Account &account, double now)
{
	// The account can't be changed here, so nothing is settled. The reset is done on a copy, and a
	// mission finished on an earlier day lights no dot.
	const MissionProgress missions = ResetFor(now, account.Read(Saved::MISSIONS));
	const bool canBreakPigs = missions.pigs.HasHammers() && ServerDay::Weekday(now) == LuckyPigs::SMASH_DAY;
	if(missions.IsReached() || canBreakPigs)
		return true;
	return ranges::any_of(views::iota(0, CHEST_COUNT), [&](int chest) { return missions.IsDue(chest); });
}

ANSWER("hall_task_system_get_info")
{
	// Has to be asked before Settle, which writes the missions and so makes them exist.
	const bool isNew = !account.Has(Saved::MISSIONS);
	const MissionProgress missions = MissionProgress::Settle(server);
	Reply({{"info",
		{
			{"daily_ttl", ServerDay::SecondsLeft(Now())},
			{"week_ttl", ServerDay::WeekSecondsLeft(Now())},
			{"unlock_flag", int(isNew)},
			{"daily_task_info", MissionsToJson(account, missions)},
			{"week_task_info", {{"process", missions.points}, {"week_reward_detail", ChestsToJson(account, missions)}}},
		}}});
}

ANSWER("hall_task_system_get_daily_reward")
{
	MissionProgress missions = MissionProgress::Settle(server);
	if(!missions.IsReached())
		return Refuse();
	// Taken before Claim, after which the current mission is the next one or none.
	const Json rewards = missions.Rewards(account);
	missions.Claim();
	account.Write(Saved::MISSIONS, missions);
	account.AddRewards(rewards);
	Reply({{"rewards", rewards}});
}

ANSWER("hall_task_system_get_week_reward")
{
	MissionProgress missions = MissionProgress::Settle(server);
	const int chestId = params.At("reward_id").As<int>();
	// The range is checked first, because IsDue uses the index on CHESTS as it is.
	if(chestId < 1 || chestId > CHEST_COUNT || !missions.IsDue(chestId - 1))
		return Refuse();
	const int chest = chestId - 1;
	// Marks the chest as opened, so that it is not due again this week and is not mailed at its
	// end.
	missions.openedChests.push_back(chest);
	account.Write(Saved::MISSIONS, missions);
	const Json rewards = CHESTS[chest].Rewards(account);
	account.AddRewards(rewards);
	Reply({{"rewards", rewards}});
}
}
