/*
 * Runs many simulated players of one style and prints what their weeks were like. PrintWeek gets
 * each player from PlayEach, copies his days into one list per day and counts, for each known
 * message, the players who never met it. The helpers that print medians, gains, waits and unmet
 * messages read only these two collections, so they run after PlayEach. Errors and the detailed
 * diaries are printed while PlayEach runs and therefore stand above the heading of their style.
 */
#include "WeekReports.h"

#include "Median.h"
#include "SandboxMessages.h"

using namespace std;

namespace Rivu {
namespace {
	// Sizes WeekDays, divides the averages and is the number of days asked of PlayEach, so the
	// loops below may index a player's days up to it.
	constexpr size_t DAYS = WeekPlayer::DAYS_PER_WEEK;

	// Messages that come only with purchases.
	const set<Text> SENT_AFTER_PURCHASES{"activity_fish_reward", "game_discount_gift_lottery", "game_get_pinball_v1_path",
		"game_member_daily_reward", "game_peal_present_free_discount_rewards", "game_piggy_bank_buy", "game_pinball_v1_buy_result",
		"game_store_deal_lottery", "game_vip_level_up", "growth_gift_buy", "growth_gift_get", "hall_daily_task_system_buy_pass",
		"prod_delivery", "s_accumulate_charge_get_rewards_by_all", "s_accumulate_charge_get_rewards_by_id",
		"slots_login_reward_charge_update", "slots_login_reward_do_lottery_by_pay", "slots_seven_days_gift_get_rewards", "store_fish_buy",
		"store_fish_order_transaction"};

	// Messages that players with so little time hear only after the first week.
	const map<Text, Text> SENT_LATER{{"wpForge", "the forge takes a cannon of 10,000"}};

	// Prints all that one player's week has brought.
	void PrintPlayer(const WeekPlayer &player)
	{
		for(size_t day = 0; day < DAYS; ++day) {
			const WeekPlayer::Day &today = player.days[day];
			printf("  day %zu\n", day + 1);
			PrintSources("coins", today.coinsBySource);
			PrintSources("diamonds", today.diamondsBySource);
			printf("    new:");
			for(const Text &what : today.newThings)
				printf(" %s,", what.c_str());
			printf("\n");
		}
	}

	// All players' figures of each day.
	using WeekDays = array<vector<WeekPlayer::Day>, DAYS>;

	// Prints the medians of all players, day by day.
	void PrintDays(const WeekDays &days)
	{
		printf("         coins  least that day  cannon  new  minutes without, later  windows  out of coins\n");
		for(size_t day = 0; day < DAYS; ++day) {
			const vector<WeekPlayer::Day> &all = days[day];
			// Each column gets its own median, so the figures in one row need not belong to the
			// same player.
			auto median = [&](auto figureOf) {
				vector<double> figures;
				for(const WeekPlayer::Day &today : all)
					figures.push_back(double(figureOf(today)));
				return Median(figures);
			};

			// Counts players, not occasions: one who ran out three times that day adds one.
			const long broke = ranges::count_if(all, [](const WeekPlayer::Day &today) { return today.timesBroke > 0; });
			// Waits are cut to whole minutes before the median is taken, so 119 seconds count as
			// 1.
			printf("  %zu %11.0f %15.0f %7.0f %4.0f %15.0f %6.0f %8.0f %6ld of %zu\n", day + 1,
				median([](const auto &today) { return today.coins; }), median([](const auto &today) { return today.minCoins; }),
				median([](const auto &today) { return today.cannon; }), median([](const auto &today) { return today.newThings.size(); }),
				median([](const auto &today) { return floor(today.longestFirstWaitSeconds / 60); }),
				median([](const auto &today) { return floor(today.longestLaterWaitSeconds / 60); }),
				median([](const auto &today) { return today.windows; }), broke, all.size());
		}
	}

	// Sums each source over all players and days, then divides by both. With 10 players and 7
	// days, 7,000 coins from one source appear as +100.
	void PrintGains(const WeekDays &days, int players)
	{
		map<Text, int64_t> coins, diamonds, table;
		for(const auto &all : days) {
			for(const WeekPlayer::Day &today : all) {
				for(const auto &[source, more] : today.coinsBySource)
					coins[source] += more;
				for(const auto &[source, more] : today.diamondsBySource)
					diamonds[source] += more;
				for(const auto &[source, more] : today.tableCoinsBySource)
					table[source] += more;
			}
		}

		PrintSources("coins a day", coins, players * int64_t(DAYS));
		PrintSources("diamonds a day", diamonds, players * int64_t(DAYS));
		PrintSources("at the table", table, players * int64_t(DAYS));
	}

	// Goes day by day and then player by player, so the waits of one player are spread over the
	// line.
	void PrintLongWaits(const WeekDays &days)
	{
		printf("  more than ten minutes without anything new:");
		for(size_t day = 0; day < DAYS; ++day) {
			for(const WeekPlayer::Day &today : days[day]) {
				for(const Text &wait : today.longWaits)
					printf(" day %zu %s,", day + 1, wait.c_str());
			}
		}
		printf("\n");
	}

	// `lacking` tells how many of the players have not met each message.
	void PrintUnmet(const map<Text, int> &lacking, const WeekPlayer::Style &style, int players)
	{
		printf("  never met:");
		int bought = 0;
		// A message that every player met has no entry here and appears in neither list.
		for(const auto &[what, by] : lacking) {
			// Players without dollars can't meet these messages, so they are only counted. For a
			// style that pays, a missing one is named like any other.
			if(by == players && !style.dollarsPerDay && SENT_AFTER_PURCHASES.contains(what))
				++bought;
			else if(by == players)
				printf(" %s%s", what.c_str(), SENT_LATER.contains(what) ? (" (later: " + SENT_LATER.at(what) + ")").c_str() : "");
		}
		if(bought)
			printf(" %d that money buys", bought);

		printf("\n  by some:");
		for(const auto &[what, by] : lacking) {
			// Prints how many met the message, not how many lack it: with 20 players, 15 of them
			// lacking it, the figure is 5.
			if(by && by < players)
				printf(" %s %d,", what.c_str(), players - by);
		}
		printf("\n");
	}

	// Errors that begin alike are printed once.
	void PrintErrors()
	{
		constexpr size_t COMPARED_LENGTH = 70;
		// Lives for one call only, so an error can be printed again for the next player.
		set<Text> printed;
		for(const Text &line : Log::TakeLines()) {
			if(line.starts_with("error") && printed.insert(line.substr(0, COMPARED_LENGTH)).second)
				printf("%s\n", line.c_str());
		}
	}
}

// Prints the sources with the largest amounts, gains and losses alike, each divided by `times`,
// which must not be 0.
void PrintSources(const char *title, const map<Text, int64_t> &gainsBySource, int64_t times)
{
	constexpr size_t MAX_SOURCES = 24;
	vector<pair<int64_t, Text>> gains;
	// The division drops the fraction, so a total of 5 over 7 is listed as +0.
	for(const auto &[source, count] : gainsBySource)
		gains.emplace_back(count / times, source);
	// Sorts by size without the sign, so a loss of 500 comes before a gain of 300.
	ranges::sort(gains, greater(), [](const auto &gain) { return abs(gain.first); });
	// The minimum keeps a short list from being padded with empty entries.
	gains.resize(min(gains.size(), MAX_SOURCES));

	printf("    %s:", title);
	for(const auto &[count, source] : gains)
		printf(" %s %+lld,", source.c_str(), static_cast<long long>(count));
	printf("\n");
}

void PrintWeek(const WeekPlayer::Style &style, int players, bool isInDetail)
{
	WeekDays days;
	map<Text, int> lacking;
	PlayEach(style, players, DAYS, [&](const WeekPlayer &player) {
		for(size_t day = 0; day < DAYS; ++day)
			days[day].push_back(player.days[day]);
		if(isInDetail)
			PrintPlayer(player);
		for(const Text &key : SandboxMessages::Get().All()) {
			if(!player.met.contains(key))
				++lacking[key];
		}
		PrintErrors();
	});

	printf("%s, %.0f minutes a day, %d of them\n", style.name, style.minutesPerDay, players);
	PrintDays(days);
	PrintGains(days, players);
	PrintLongWaits(days);
	PrintUnmet(lacking, style, players);
}
}
