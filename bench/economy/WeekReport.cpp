/*
 * Lets a number of simulated players of one style play a week and prints what it has brought them.
 * PrintWeek collects while PlayEach runs: the figures of each day go into WeekDays, and `lackedBy`
 * counts the players who have missed a message. The summaries then read only these two, so they
 * work after the players are gone. Details and errors are printed during the run and therefore
 * stand above the summary.
 */
#include "WeekReports.h"

#include "SandboxMessages.h"
#include "bench/Median.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr size_t DAYS = SimulatedPlayer::DAYS_PER_WEEK;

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
	void PrintPlayer(const SimulatedPlayer &player)
	{
		for(size_t i = 0; i < DAYS; ++i) {
			const SimulatedPlayer::Day &day = player.days[i];
			printf("  day %zu\n", i + 1);
			PrintSources("coins", day.coinsBySource);
			PrintSources("diamonds", day.diamondsBySource);
			printf("    new:");
			for(const Text &what : day.newThings)
				printf(" %s,", what.c_str());
			printf("\n");
		}
	}

	// For each day of the week, the figures of all players.
	using WeekDays = array<vector<SimulatedPlayer::Day>, DAYS>;

	// A column of the table of days: the median of all players.
	struct Column {
		const char *heading;
		double (*figureOf)(const SimulatedPlayer::Day &day);
		// Heading and figures share this width, which keeps them aligned: 8 for "coins", 14 for
		// "least that day".
		int Width() const { return max(int(strlen(heading)), 8); }
	};
	// Waits are rounded down to whole minutes: 119 seconds print as 1, where the format alone
	// would round them to 2.
	constexpr Column COLUMNS[] = {
		{"coins", [](const SimulatedPlayer::Day &day) { return double(day.coins); }},
		{"least that day", [](const SimulatedPlayer::Day &day) { return double(day.minCoins); }},
		{"cannon", [](const SimulatedPlayer::Day &day) { return double(day.shotCost); }},
		{"new", [](const SimulatedPlayer::Day &day) { return double(day.newThings.size()); }},
		{"minutes without, first hour", [](const SimulatedPlayer::Day &day) { return floor(day.longestFirstWaitSeconds / 60); }},
		{"minutes without, later", [](const SimulatedPlayer::Day &day) { return floor(day.longestLaterWaitSeconds / 60); }},
		{"windows", [](const SimulatedPlayer::Day &day) { return double(day.windows); }},
	};

	// Prints a line for each day.
	void PrintDays(const WeekDays &days)
	{
		printf("  day");
		for(const Column &column : COLUMNS)
			printf("  %*s", column.Width(), column.heading);
		printf("  out of coins\n");

		for(size_t i = 0; i < DAYS; ++i) {
			printf("  %3zu", i + 1);
			for(const Column &column : COLUMNS) {
				// Each column has its own median, so a line need not match the day of any one
				// player.
				vector<double> figures;
				ranges::transform(days[i], back_inserter(figures), column.figureOf);
				printf("  %*.0f", column.Width(), Median(figures));
			}
			// Counts players, not occasions: who ran out three times that day counts once.
			const long broke = ranges::count_if(days[i], [](const SimulatedPlayer::Day &day) { return day.timesBroke > 0; });
			printf("  %ld of %zu\n", broke, days[i].size());
		}
	}

	void PrintGains(const WeekDays &days, int players)
	{
		// Sums over all players and days, which PrintSources divides by their product, so these
		// are means, unlike the medians of PrintDays. For 10 players and 7 days, a sum of 7,000
		// prints as +100.
		map<Text, int64_t> coins, diamonds, table;
		for(const vector<SimulatedPlayer::Day> &all : days) {
			for(const SimulatedPlayer::Day &day : all) {
				for(const auto &[source, more] : day.coinsBySource)
					coins[source] += more;
				for(const auto &[source, more] : day.diamondsBySource)
					diamonds[source] += more;
				for(const auto &[source, more] : day.tableCoinsBySource)
					table[source] += more;
			}
		}

		PrintSources("coins a day", coins, players * int64_t(DAYS));
		PrintSources("diamonds a day", diamonds, players * int64_t(DAYS));
		PrintSources("at the table", table, players * int64_t(DAYS));
	}

	void PrintLongWaits(const WeekDays &days)
	{
		printf("  more than ten minutes without anything new:");
		for(size_t i = 0; i < DAYS; ++i) {
			for(const SimulatedPlayer::Day &day : days[i]) {
				for(const Text &wait : day.longWaits)
					printf(" day %zu %s,", i + 1, wait.c_str());
			}
		}
		printf("\n");
	}

	// `lackedBy` tells how many of the players have not met each message.
	void PrintUnmet(const map<Text, int> &lackedBy, const SimulatedPlayer::Style &style, int players)
	{
		printf("  never met:");
		int sentAfterPurchases = 0;
		for(const auto &[message, count] : lackedBy) {
			// A message that everyone has met has no entry at all. A count equal to `players`
			// means that nobody met it; smaller counts follow in the second list.
			if(count < players)
				continue;
			// Players who don't pay can't meet these, so they are only counted. For a paying style
			// they are listed by name like the others.
			if(!style.dollarsPerDay && SENT_AFTER_PURCHASES.contains(message)) {
				++sentAfterPurchases;
				continue;
			}
			printf(" %s", message.c_str());
			if(const auto later = SENT_LATER.find(message); later != SENT_LATER.end())
				printf(" (later: %s)", later->second.c_str());
		}
		if(sentAfterPurchases)
			printf(" %d that money buys", sentAfterPurchases);

		printf("\n  by some:");
		for(const auto &[message, count] : lackedBy) {
			// Turns the count around to show how many have met it: 3 of 10 lacking prints 7.
			if(count < players)
				printf(" %s %d,", message.c_str(), players - count);
		}
		printf("\n");
	}

	// Errors that begin alike are printed once.
	void PrintErrors()
	{
		constexpr size_t COMPARED_LENGTH = 70;
		set<Text> printed;
		for(const Text &line : Log::TakeLines()) {
			// The insertion succeeds only for a new beginning, so of lines that differ after 70
			// characters the first is printed. The set lasts for one call, so the next player's
			// errors may repeat it.
			if(Log::IsError(line) && printed.insert(line.substr(0, COMPARED_LENGTH)).second)
				printf("%s\n", line.c_str());
		}
	}
}

void PrintSources(const char *title, const map<Text, int64_t> &gainsBySource, int64_t times)
{
	constexpr size_t MAX_SOURCES = 24;
	vector<pair<int64_t, Text>> gains;
	// `times` must not be zero. The division drops fractions, so a sum of 60 over 70 prints as +0.
	for(const auto &[source, count] : gainsBySource)
		gains.emplace_back(count / times, source);
	// Sorts by size regardless of sign, so a loss of 500 stands before a gain of 300.
	ranges::sort(gains, greater(), [](const auto &gain) { return abs(gain.first); });
	// Without the minimum, a short list would be filled up with empty entries.
	gains.resize(min(gains.size(), MAX_SOURCES));

	printf("    %s:", title);
	for(const auto &[count, source] : gains)
		printf(" %s %+lld,", source.c_str(), static_cast<long long>(count));
	printf("\n");
}

void PrintWeek(const SimulatedPlayer::Style &style, int players, bool isInDetail)
{
	WeekDays days;
	map<Text, int> lackedBy;
	// The days are copied here because PlayEach destroys each player after its report.
	PlayEach(style, players, DAYS, [&](const SimulatedPlayer &player) {
		for(size_t i = 0; i < DAYS; ++i)
			days[i].push_back(player.days[i]);
		if(isInDetail)
			PrintPlayer(player);
		for(const Text &key : SandboxMessages::Get().All()) {
			if(!player.HasMet(key))
				++lackedBy[key];
		}
		PrintErrors();
	});

	printf("%s, %.0f minutes a day, %d of them\n", style.name, style.minutesPerDay, players);
	PrintDays(days);
	PrintGains(days, players);
	PrintLongWaits(days);
	PrintUnmet(lackedBy, style, players);
}
}
