#include "WeekReports.h"

#include "bench/Median.h"

using namespace std;

namespace Rivu {
namespace {
	struct Gift {
		const char *name;
		// The requests that take it.
		vector<Text> requests;
	};

	// The gifts with a red dot or a button "Collect". The coins that a task costs are part of playing and do not count.
	const Gift GIFTS[] = {
		{"calendar", {"month_checkin_fish checkin_new"}},
		{"lobby's free coins", {"game get_free_coin_rewards"}},
		{"slots hall's free coins", {"game slot_get_free_coin_rewards"}},
		{"missions", {"hall task_system_get_daily_reward"}},
		{"their weekly chest", {"hall task_system_get_week_reward"}},
		{"their pigs", {"hall lucky_piggy_get_reward"}},
		{"daily tasks", {"daily_quest reward"}},
		{"Journey", {"game monopoly_move", "game monopoly_task_get"}},
		{"pearls", {"game peal_present_reward"}},
		{"regatta", {"activity_fish regatta_take"}},
		{"contest: place", {"cmp_rank competition_get_last_rank_reward"}},
		{"contest: steps", {"cmp_rank competition_get_task_reward"}},
		{"feast: tasks", {"activity_fish theme_get_task_reward"}},
		{"feast: shop", {"activity_fish theme_exchange_reward"}},
		{"shop's free coins", {"game get_rewards_by_store_free_chip"}},
		{"shop's free pack", {"game gift_store_free_get"}},
		{"Daily Dice", {"slots_login_reward do_lottery_by_free"}},
		{"coin letters", {"slot_inbox receive"}},
		{"Daily Dash's track", {"hall daily_task_system_get_pass_reward"}},
		{"festival", {"game new_year_checkin_reward"}},
		{"Captain", {"activity_fish captain"}},
		{"pinball", {"game get_pinball_path"}},
		{"Good Fortune", {"game second_anniversary_lottery_reward"}},
		{"great white", {"game hitNian"}},
		{"push gift", {"game get_push_gift_reward"}},
		{"share", {"get_share_info share_complete_reward"}},
	};
	// The days that the table shows, beginning with 1.
	constexpr int SHOWN_DAYS[] = {1, 4, 5, 8, 15, 30};

	// The figures of one of these days, with an entry for each player.
	struct DayFigures {
		// By gift, of those who got something; and of all gifts together.
		array<vector<double>, size(GIFTS)> giftShots;
		vector<double> allGiftsShots;
		// How many shots a player could pay at the beginning.
		vector<double> shotsAtFirst;
		// The minutes in which a player could pay fewer than 30 shots.
		vector<double> dryMinutes;
		vector<double> cannons, walletShots;

		void Add(const SimulatedPlayer::Day &today)
		{
			double allShots = 0;
			for(size_t gift = 0; gift < size(GIFTS); ++gift) {
				double shots = 0;
				for(const Text &request : GIFTS[gift].requests) {
					if(const auto gain = today.shotsByRequest.find(request); gain != today.shotsByRequest.end())
						shots += gain->second;
				}
				allShots += shots;
				if(shots > 0)
					giftShots[gift].push_back(shots);
			}

			allGiftsShots.push_back(allShots);
			shotsAtFirst.push_back(today.shotsAtFirst);
			dryMinutes.push_back(today.drySeconds / 60);
			cannons.push_back(today.shotCost);
			walletShots.push_back(double(today.coins) / today.shotCost);
		}
	};
	using FiguresByDay = array<DayFigures, size(SHOWN_DAYS)>;

	// A row with the median of each day.
	template <class F> void PrintMedians(const char *name, const FiguresByDay &days, int players, F figuresOf)
	{
		printf("| %s |", name);
		for(const DayFigures &day : days) {
			const vector<double> &figures = figuresOf(day);
			const double median = Median(figures);
			// A median of less than a third of the players would tell nothing.
			if(int(figures.size()) * 3 < players)
				printf(" – |");
			else
				printf(" %.*f |", median < 10 ? 1 : 0, median);
		}
		printf("\n");
	}

	void PrintTable(const FiguresByDay &days, int players)
	{
		printf("| medians of %d |", players);
		for(int day : SHOWN_DAYS)
			printf(" day %d |", day);
		printf("\n|---|---|---|---|---|---|---|\n");

		for(size_t gift = 0; gift < size(GIFTS); ++gift)
			PrintMedians(GIFTS[gift].name, days, players, [gift](const DayFigures &day) -> auto & { return day.giftShots[gift]; });
		PrintMedians("all of them", days, players, [](const DayFigures &day) -> auto & { return day.allGiftsShots; });
		PrintMedians("cannon", days, players, [](const DayFigures &day) -> auto & { return day.cannons; });
		PrintMedians("wallet, in shots", days, players, [](const DayFigures &day) -> auto & { return day.walletShots; });

		printf("| fewest shots at the beginning of play |");
		for(const DayFigures &day : days)
			printf(" %.0f |", ranges::min(day.shotsAtFirst));
		printf("\n| play with fewer than 30 shots: how many, minutes of the worst |");
		for(const DayFigures &day : days) {
			const long dryPlayers = ranges::count_if(day.dryMinutes, [](double minutes) { return minutes > 0; });
			printf(" %ld, %.0f |", dryPlayers, ranges::max(day.dryMinutes));
		}
		printf("\n");
	}
}

void PrintGifts(int players)
{
	FiguresByDay figures;
	map<Text, int64_t> walletShots, tableShots;
	PlayEach(CASUAL_WITHOUT_DOLLARS, players, DAYS_PER_MONTH, [&](const SimulatedPlayer &player) {
		const int lastShotCost = player.days.back().shotCost;
		for(const SimulatedPlayer::Day &day : player.days) {
			for(const auto &[source, coins] : day.coinsBySource)
				walletShots[source] += coins / lastShotCost;
			for(const auto &[source, coins] : day.tableCoinsBySource)
				tableShots[source] += coins / lastShotCost;
		}
		for(size_t i = 0; i < size(SHOWN_DAYS); ++i)
			figures[i].Add(player.days[SHOWN_DAYS[i] - 1]);
	});

	PrintTable(figures, players);
	PrintSources("what filled the wallet, in shots of the last day", walletShots, players);
	PrintSources("of it at the table", tableShots, players);
}
}
