/*
 * Lets simulated players play for weeks and prints how their wealth develops. PrintMonth plays
 * each style of player through PlayMonths, which reads the list of figures from every player and
 * keeps the medians; PrintMonthTable then sets the styles side by side. The order of the figures
 * ties the steps together, as values, medians and rows are matched by index. PrintHalfYear skips
 * the medians and prints rows for each player.
 */
#include "WeekReports.h"

#include "bench/Median.h"
#include "sandbox/calendar/ServerDay.h"

using namespace std;

namespace Rivu {
namespace {
	// The average of a day's gains from these sources, both days included, in shots of the cannon that the player has by then.
	double MeanShots(const SimulatedPlayer &player, const vector<Text> &sources, size_t first, size_t last)
	{
		// Days count from 1, while `days` is indexed from 0. The player must have played up to
		// `last`, and `first` may not be later than `last`.
		double shots = 0;
		for(size_t day = first; day <= last; ++day) {
			for(const Text &source : sources) {
				// A source without an entry that day adds nothing, but the day still counts in the
				// average.
				if(auto coins = player.days[day - 1].coinsBySource.find(source); coins != player.days[day - 1].coinsBySource.end())
					shots += double(coins->second) / player.days[day - 1].shotCost;
			}
		}
		// Days 2 to 7 are six days, so 120 shots in all give 20 a day.
		return shots / double(last - first + 1);
	}

	// A figure of the month, read from a player who has played it.
	struct Figure {
		const char *name;
		function<double(const SimulatedPlayer &)> read;
	};

	vector<Figure> MonthFigures()
	{
		// The inner functions copy what they capture, because they are called long after
		// MonthFigures has returned and its local lists are gone.
		auto cannon = [](size_t day) { return [=](const SimulatedPlayer &player) { return double(player.days[day - 1].shotCost); }; };
		auto meanShots = [](const vector<Text> &sources, size_t first, size_t last) {
			return [=](const SimulatedPlayer &player) { return MeanShots(player, sources, first, last); };
		};

		// The median of that weekday's points, from the third week on.
		auto points = [](int SimulatedPlayer::Day::*kind, int weekday) {
			// `kind` points to a member of Day, so the same code reads the points of Daily Dash
			// and of the missions.
			return [=](const SimulatedPlayer &player) {
				vector<double> all;
				// Index 14 is day 15. Of 30 days 16 remain, which gives two or three values for
				// each weekday.
				for(size_t day = 2 * SimulatedPlayer::DAYS_PER_WEEK; day < player.days.size(); ++day) {
					if(player.days[day].weekday == weekday)
						all.push_back(player.days[day].*kind);
				}
				return Median(all);
			};
		};

		const vector<Text> calendar{"month_checkin_fish checkin_new"};
		const vector<Text> missions{"hall task_system_get_daily_reward", "hall task_system_get_week_reward"};
		const vector<Text> regatta{"activity_fish regatta_take"};

		// The wallet is measured in shots of the last day's cannon, so players with different
		// cannons can be compared.
		auto coins = [](const SimulatedPlayer &player) { return double(player.days.back().coins) / player.days.back().shotCost; };
		auto diamonds = [](const SimulatedPlayer &player) { return double(player.days.back().diamonds); };
		// A day counts once, however often the player went broke in it.
		auto daysWithoutCoins = [](const SimulatedPlayer &player) {
			return double(ranges::count_if(player.days, [](const auto &day) { return day.timesBroke > 0; }));
		};
		return {
			{"cannon, day 7", cannon(7)},
			{"cannon, day 14", cannon(14)},
			{"cannon, day 21", cannon(21)},
			{"cannon, day 30", cannon(30)},
			{"wallet, day 30, in shots", coins},
			{"idle diamonds, day 30", diamonds},
			{"calendar, days 2 to 7, shots a day", meanShots(calendar, 2, 7)},
			{"calendar, days 8 to 30", meanShots(calendar, 8, 30)},
			{"missions, days 8 to 16", meanShots(missions, 8, 16)},
			{"missions, days 17 to 30", meanShots(missions, 17, 30)},
			{"regatta, days 8 to 30", meanShots(regatta, 8, 30)},
			{"Daily Dash's points, Saturday evening", points(&SimulatedPlayer::Day::dashPoints, ServerDay::SATURDAY)},
			{"its points, Sunday evening", points(&SimulatedPlayer::Day::dashPoints, ServerDay::SUNDAY)},
			{"missions' points, Saturday evening", points(&SimulatedPlayer::Day::missionPoints, ServerDay::SATURDAY)},
			{"their points, Sunday evening", points(&SimulatedPlayer::Day::missionPoints, ServerDay::SUNDAY)},
			{"days without coins", daysWithoutCoins},
		};
	}

	// A row for each figure, a column for each style.
	void PrintMonthTable(const vector<SimulatedPlayer::Style> &styles, const vector<Figure> &figures, const vector<vector<double>> &medians,
		int players)
	{
		printf("| medians of %d |", players);
		for(const SimulatedPlayer::Style &style : styles)
			printf(" %.0f minutes a day |", style.minutesPerDay);
		printf("\n|---");
		// One more column than there are styles, for the names of the figures.
		for(size_t i = 0; i < styles.size(); ++i)
			printf("|---");
		printf("|\n");

		for(size_t row = 0; row < figures.size(); ++row) {
			printf("| %s |", figures[row].name);
			// The medians are stored by style and then by figure, so each row picks the same index
			// from every style. Values below 10 get one decimal: 4.26 prints as 4.3, but 42.6 as
			// 43.
			for(const vector<double> &mediansOfStyle : medians)
				printf(" %.*f |", mediansOfStyle[row] < 10 ? 1 : 0, mediansOfStyle[row]);
			printf("\n");
		}
	}

	// The median of each figure.
	vector<double> PlayMonths(const SimulatedPlayer::Style &style, const vector<Figure> &figures, int players)
	{
		vector<vector<double>> valuesByFigure(figures.size());
		// The figures are read as soon as a player is done, so only numbers are kept and not whole
		// players.
		PlayEach(style, players, DAYS_PER_MONTH, [&](const SimulatedPlayer &player) {
			for(size_t i = 0; i < figures.size(); ++i)
				valuesByFigure[i].push_back(figures[i].read(player));
		});

		vector<double> medians;
		for(const vector<double> &values : valuesByFigure)
			medians.push_back(Median(values));
		return medians;
	}
}

void PrintMonth(int players, optional<double> onlyMinutes)
{
	vector<SimulatedPlayer::Style> styles{
		{.name = "hurried", .minutesPerDay = 14, .shareAtMachines = 0.3},
		CASUAL_WITHOUT_DOLLARS,
		{.name = "keen", .minutesPerDay = 90, .shareAtMachines = 0.45},
	};
	// The minutes must match a style exactly. If none does, the table has names but no columns of
	// values.
	if(onlyMinutes)
		erase_if(styles, [&](const SimulatedPlayer::Style &style) { return style.minutesPerDay != *onlyMinutes; });

	// One list serves all styles, so that their medians line up in the same rows.
	const vector<Figure> figures = MonthFigures();
	vector<vector<double>> medians;
	for(const SimulatedPlayer::Style &style : styles)
		medians.push_back(PlayMonths(style, figures, players));
	PrintMonthTable(styles, figures, medians, players);
}

void PrintHalfYear(int players, double minutesPerDay)
{
	constexpr size_t DAYS_PLAYED = 180;
	constexpr size_t DAYS_PER_ROW = 15;
	const SimulatedPlayer::Style style{.name = "free", .minutesPerDay = minutesPerDay, .shareAtMachines = 0.4};

	PlayEach(style, players, DAYS_PLAYED, [](const SimulatedPlayer &player) {
		// Twelve rows for each player, for days 15, 30 and so on to 180.
		for(size_t day = DAYS_PER_ROW; day <= DAYS_PLAYED; day += DAYS_PER_ROW) {
			const SimulatedPlayer::Day &today = player.days[day - 1];
			printf("day %3zu  %6d  %5lld diamonds, crystals", day, today.shotCost, static_cast<long long>(today.diamonds));
			for(int64_t count : today.crystals)
				printf(" %3lld", static_cast<long long>(count));
			printf("\n");
		}
	});
}
}
