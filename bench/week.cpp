// Plays the first week of new players against the sandbox, in seconds, and tells what they met and when:
//     week              some hurried, casual and rich players
//     week casual       one casual player, with all that each day has brought, and where coins and diamonds came from
//     week casual 9     nine casual players
//     week month 14     thirty days of 14 players who never pay: how far they come, and what gifts are worth to them
//     week month 14 25  the same, only for players with 25 minutes a day
//     week months 5 25  half a year of 5 players with 25 minutes a day: their cannons, diamonds and crystals
//     week books 8 FILE books.json for the game: a casual player's who never pays, the median of seven, when his eighth day begins today
//     week year         what is on when to a player who begins on New Year's Day, and what a player meets who comes once a week
//     week gifts 11     what a day's gifts are worth to 11 casual players who never pay, in shots of the cannon that they have by then
// New is what a player sees for the first time (messages of the sandbox, events, fish, things, machines and their games), and what he
// reaches: a stronger cannon, a level, a goal, the end of a task.
#include "CannonId.h"
#include "Config.h"
#include "DateTime.h"
#include "Files.h"
#include "ServerDay.h"
#include "Time.h"
#include "Timetable.h"
#include "WeekPlayer.h"
#include "Worth.h"

using namespace std;
using namespace Rivu;

namespace {
constexpr WeekPlayer::Style STYLES[] = {
	{.name = "hurried", .minutesPerDay = 14, .shareAtMachines = 0.3, .dollarsPerDay = 0, .sampleSize = 20},
	{.name = "casual", .minutesPerDay = 25, .shareAtMachines = 0.4, .dollarsPerDay = 12, .sampleSize = 20},
	{.name = "rich", .minutesPerDay = 100, .shareAtMachines = 0.45, .dollarsPerDay = 60, .sampleSize = 5},
};
constexpr WeekPlayer::Style CASUAL_WITHOUT_DOLLARS{.name = "casual", .minutesPerDay = 25, .shareAtMachines = 0.4};
constexpr int DAYS = WeekPlayer::DAYS_PER_WEEK;

// Messages that no player of this bench hears, by reason.
const map<const char *, vector<Text>> NEVER_SENT{
	{"this system does not have it",
		{"game_attack_pirate", "game_get_pirate_daily_reward", "game_get_pirate_mission", "game_notify_pirate_daily_reward",
			"game_notify_pirate_info", "game_pirate_move", "item_fish_exchange", "led_chineseNewYear", "led_cmTbMatchAdvNotice",
			"led_grabingEvlp", "led_killPhonefareBoss", "led_phonefareBossStart", "led_prepareGrabEvlp", "led_severRestart",
			"led_shuihuReward", "led_smallNianComing", "led_zhounianLed", "game_peal_present_res_info"}},
	{"nothing in the game asks for it any more",
		{"led", "module_tip_report", "hall_daily_task_system_get_safe_box_reward", "store_config_slot_order_transaction"}},
	{"a line that broke, or a second device", {"game_fish_sync", "killedFishes", "logout", "skill_return"}},
};

// Messages that come only with purchases.
const set<Text> SENT_AFTER_PURCHASES{"activity_fish_reward", "game_discount_gift_lottery", "game_get_pinball_v1_path",
	"game_member_daily_reward", "game_peal_present_free_discount_rewards", "game_piggy_bank_buy", "game_pinball_v1_buy_result",
	"game_store_deal_lottery", "game_vip_level_up", "growth_gift_buy", "growth_gift_get", "hall_daily_task_system_buy_pass",
	"prod_delivery", "s_accumulate_charge_get_rewards_by_all", "s_accumulate_charge_get_rewards_by_id", "slots_login_reward_charge_update",
	"slots_login_reward_do_lottery_by_pay", "slots_seven_days_gift_get_rewards", "store_fish_buy", "store_fish_order_transaction"};

// Messages that players with so little time hear only after the first week.
const map<Text, Text> SENT_LATER{{"wpForge", "the forge takes a cannon of 10,000"}};

// All messages that the sandbox can send to a player, and those that open a window by themselves.
struct SandboxMessages {
	SandboxMessages()
	{
		for(const auto &file : filesystem::directory_iterator(Paths::Root() + "sandbox/messages")) {
			ifstream in(file.path());
			Json example = Json::Parse(Text(istreambuf_iterator<char>(in), {}));
			Text name = WeekPlayer::KeyOf(example.At("message"));
			// A list stands for a family of messages that no part of the game hears.
			if(!example.At("message").IsArray() &&
				ranges::none_of(NEVER_SENT, [&](const auto &why) { return ranges::find(why.second, name) != why.second.end(); }))
				all.insert(name);
			if(example.Has("opens") && !example.Has("answers"))
				opens.insert(name);
		}
	}

	set<Text> all, opens;
};

void PrintSources(const char *what, const map<Text, int64_t> &by, int64_t times = 1)
{
	constexpr size_t MAX_SOURCES = 24;
	vector<pair<int64_t, Text>> list;
	for(const auto &[source, count] : by)
		list.emplace_back(count / times, source);
	ranges::sort(list, greater(), [](const auto &source) { return abs(source.first); });
	list.resize(min(list.size(), MAX_SOURCES));
	printf("    %s:", what);
	for(const auto &[count, source] : list)
		printf(" %s %+lld,", source.c_str(), static_cast<long long>(count));
	printf("\n");
}

// Prints all that one player's week has brought.
void PrintPlayer(const WeekPlayer &player)
{
	for(int day = 0; day < DAYS; ++day) {
		const WeekPlayer::Day &today = player.days[size_t(day)];
		printf("  day %d\n", day + 1);
		PrintSources("coins", today.coinsBySource);
		PrintSources("diamonds", today.diamondsBySource);
		printf("    new:");
		for(const Text &what : today.newThings)
			printf(" %s,", what.c_str());
		printf("\n");
	}
}

// Prints the medians of all players, day by day.
void PrintDays(const vector<WeekPlayer::Day> (&days)[DAYS])
{
	printf("         coins  least that day  cannon  new  minutes without, later  windows  out of coins\n");
	for(int day = 0; day < DAYS; ++day) {
		vector<WeekPlayer::Day> all = days[day];
		auto median = [&](auto figure) {
			ranges::nth_element(all, all.begin() + long(all.size() / 2), {}, figure);
			return static_cast<long long>(figure(all[all.size() / 2]));
		};

		long broke = ranges::count_if(all, [](const WeekPlayer::Day &today) { return today.timesBroke > 0; });
		printf("  %d %11lld %15lld %7lld %4lld %15lld %6lld %8lld %6ld of %zu\n", day + 1,
			median([](const auto &today) { return today.coins; }), median([](const auto &today) { return today.minCoins; }),
			median([](const auto &today) { return int64_t(today.cannon); }),
			median([](const auto &today) { return int64_t(today.newThings.size()); }),
			median([](const auto &today) { return int64_t(today.longestFirstWaitSeconds / 60); }),
			median([](const auto &today) { return int64_t(today.longestLaterWaitSeconds / 60); }),
			median([](const auto &today) { return int64_t(today.windows); }), broke, all.size());
	}
}

// The average of a day's gains from these sources, both days included, in shots of the cannon that the player has by then.
double MeanShots(const WeekPlayer &player, const vector<Text> &sources, size_t first, size_t last)
{
	double shots = 0;
	for(size_t day = first; day <= last; ++day) {
		for(const Text &source : sources) {
			if(auto coins = player.days[day - 1].coinsBySource.find(source); coins != player.days[day - 1].coinsBySource.end())
				shots += double(coins->second) / player.days[day - 1].cannon;
		}
	}
	return shots / double(last - first + 1);
}

// Gifts with a red dot or a button that says "Collect", and the requests that take them. The coins that a task costs are part of playing,
// and not counted.
const pair<const char *, vector<Text>> GIFTS[] = {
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
constexpr int GIFT_DAYS[] = {1, 4, 5, 8, 15, 30};

// What all players had on some days, by the name of the row.
using Figures = map<Text, map<int, vector<double>>>;

void RecordGifts(const WeekPlayer::Day &today, int number, Figures &figures)
{
	double allShots = 0;
	for(const auto &[name, requests] : GIFTS) {
		double shots = 0;
		for(const Text &request : requests) {
			if(auto gain = today.shotsByRequest.find(request); gain != today.shotsByRequest.end())
				shots += gain->second;
		}
		allShots += shots;
		if(shots > 0)
			figures[name][number].push_back(shots);
	}
	figures["all of them"][number].push_back(allShots);
	figures["first"][number].push_back(today.shotsAtFirst);
	figures["dry"][number].push_back(today.drySeconds / 60);
	figures["cannon"][number].push_back(today.cannon);
	figures["wallet, in shots"][number].push_back(double(today.coins) / today.cannon);
}

void PrintMedians(const char *name, map<int, vector<double>> figuresByDay, int players)
{
	printf("| %s |", name);
	for(int day : GIFT_DAYS) {
		vector<double> &figures = figuresByDay[day];
		ranges::sort(figures);
		const double median = figures.empty() ? 0 : figures[figures.size() / 2];
		// A median of less than a third of the players would tell nothing.
		if(int(figures.size()) * 3 < players)
			printf(" – |");
		else
			printf(" %.*f |", median < 10 ? 1 : 0, median);
	}
	printf("\n");
}

void PrintGifts(int players, const SandboxMessages &messages)
{
	constexpr int DAYS_PER_MONTH = 30;
	Figures figures;
	map<Text, int64_t> wallet, atTable;
	const double opened = Sandbox::StartTime();
	for(int seed = 1; seed <= players; ++seed) {
		Sandbox::SetStartTime(opened);
		WeekPlayer player(CASUAL_WITHOUT_DOLLARS, unsigned(seed), messages.opens, DAYS_PER_MONTH);
		player.Play();
		for(const WeekPlayer::Day &day : player.days) {
			for(const auto &[source, coins] : day.coinsBySource)
				wallet[source] += coins / player.days.back().cannon;
			for(const auto &[source, coins] : day.tableCoinsBySource)
				atTable[source] += coins / player.days.back().cannon;
		}
		for(int day : GIFT_DAYS)
			RecordGifts(player.days[size_t(day - 1)], day, figures);
		Log::TakeLines();
	}

	printf("| medians of %d |", players);
	for(int day : GIFT_DAYS)
		printf(" day %d |", day);
	printf("\n|---|---|---|---|---|---|---|\n");
	for(const auto &[name, requests] : GIFTS)
		PrintMedians(name, figures[name], players);
	for(const char *name : {"all of them", "cannon", "wallet, in shots"})
		PrintMedians(name, figures[name], players);

	printf("| fewest shots when he begins to play |");
	for(int day : GIFT_DAYS)
		printf(" %.0f |", ranges::min(figures["first"][day]));
	printf("\n| play with fewer than 30 shots: how many, minutes of the worst |");
	for(int day : GIFT_DAYS) {
		const vector<double> &dryMinutes = figures["dry"][day];
		printf(" %ld, %.0f |", ranges::count_if(dryMinutes, [](double minutes) { return minutes > 0; }), ranges::max(dryMinutes));
	}
	printf("\n");

	PrintSources("what filled the wallet, in shots of the last day", wallet, players);
	PrintSources("of it at the table", atTable, players);
}

void PrintMonths(int players, const SandboxMessages &messages, double minutes)
{
	constexpr size_t DAYS_PLAYED = 180, DAYS_PER_ROW = 15;
	const double opened = Sandbox::StartTime();
	for(int seed = 1; seed <= players; ++seed) {
		Sandbox::SetStartTime(opened);
		WeekPlayer player({.name = "free", .minutesPerDay = minutes, .shareAtMachines = 0.4}, unsigned(seed), messages.opens, DAYS_PLAYED);
		player.Play();
		for(size_t day = DAYS_PER_ROW; day <= DAYS_PLAYED; day += DAYS_PER_ROW) {
			const WeekPlayer::Day &today = player.days[day - 1];
			printf("day %3zu  %6d  %5lld diamonds, crystals", day, today.cannon, static_cast<long long>(today.diamonds));
			for(int64_t count : today.crystals)
				printf(" %3lld", static_cast<long long>(count));
			printf("\n");
		}
		Log::TakeLines();
	}
}

// A figure of the month, read from a player who has played it.
using Figure = function<double(const WeekPlayer &)>;

vector<pair<const char *, Figure>> MonthFigures()
{
	auto cannon = [](size_t day) -> Figure { return [=](const WeekPlayer &player) { return double(player.days[day - 1].cannon); }; };
	auto meanShots = [](const vector<Text> &sources, size_t first, size_t last) -> Figure {
		return [=](const WeekPlayer &player) { return MeanShots(player, sources, first, last); };
	};
	// The median of that weekday's points, from the third week on.
	auto points = [](int WeekPlayer::Day::*kind, int weekday) -> Figure {
		return [=](const WeekPlayer &player) {
			vector<int> all;
			for(size_t day = 2 * WeekPlayer::DAYS_PER_WEEK; day < player.days.size(); ++day) {
				if(player.days[day].weekday == weekday)
					all.push_back(player.days[day].*kind);
			}
			ranges::sort(all);
			return double(all[all.size() / 2]);
		};
	};

	constexpr int SUNDAY = ServerDay::SUNDAY, SATURDAY = SUNDAY - 1;
	const vector<Text> calendar{"month_checkin_fish checkin_new"};
	const vector<Text> missions{"hall task_system_get_daily_reward", "hall task_system_get_week_reward"};
	const vector<Text> regatta{"activity_fish regatta_take"};
	auto coins = [](const WeekPlayer &player) { return double(player.days.back().coins) / player.days.back().cannon; };
	auto diamonds = [](const WeekPlayer &player) { return double(player.days.back().diamonds); };
	auto daysWithoutCoins = [](const WeekPlayer &player) {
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
		{"Daily Dash's points, Saturday evening", points(&WeekPlayer::Day::dashPoints, SATURDAY)},
		{"its points, Sunday evening", points(&WeekPlayer::Day::dashPoints, SUNDAY)},
		{"missions' points, Saturday evening", points(&WeekPlayer::Day::missionPoints, SATURDAY)},
		{"their points, Sunday evening", points(&WeekPlayer::Day::missionPoints, SUNDAY)},
		{"days without coins", daysWithoutCoins},
	};
}

void PrintMonth(int players, const SandboxMessages &messages, double onlyMinutes)
{
	constexpr int DAYS_PER_MONTH = 30;
	vector<WeekPlayer::Style> styles{
		{.name = "hurried", .minutesPerDay = 14, .shareAtMachines = 0.3},
		CASUAL_WITHOUT_DOLLARS,
		{.name = "keen", .minutesPerDay = 90, .shareAtMachines = 0.45},
	};
	if(onlyMinutes)
		erase_if(styles, [&](const WeekPlayer::Style &style) { return style.minutesPerDay != onlyMinutes; });

	// For each row a list of all players' figures by style.
	const vector<pair<const char *, Figure>> rows = MonthFigures();
	map<Text, vector<vector<double>>> table;
	const double opened = Sandbox::StartTime();
	for(const WeekPlayer::Style &style : styles) {
		for(const auto &[name, figure] : rows)
			table[name].emplace_back();
		for(int seed = 1; seed <= players; ++seed) {
			Sandbox::SetStartTime(opened);
			WeekPlayer player(style, unsigned(seed), messages.opens, DAYS_PER_MONTH);
			player.Play();
			for(const auto &[name, figure] : rows)
				table[name].back().push_back(figure(player));
			Log::TakeLines();
		}
	}

	printf("| medians of %d |", players);
	for(const WeekPlayer::Style &style : styles)
		printf(" %.0f minutes a day |", style.minutesPerDay);
	printf("\n|---");
	for(size_t i = 0; i < styles.size(); ++i)
		printf("|---");
	printf("|\n");

	for(const auto &[name, figure] : rows) {
		printf("| %s |", name);
		for(vector<double> &figures : table[name]) {
			ranges::sort(figures);
			const double median = figures[figures.size() / 2];
			printf(" %.*f |", median < 10 ? 1 : 0, median);
		}
		printf("\n");
	}
}

// Listens for the contest and the feast of a day. Each is marked by a letter in the calendar.
struct HolidayMarks {
	static constexpr char FIR = 'F';
	char contest = 0, feast = 0;

	void Read(const Json &message)
	{
		const Json result = message.At("result");
		const Text action = result.IsObject() ? result.At("action").ToText() : "";
		if(action == "competition_get_base_info" && result.At("res").Has("type"))
			contest = " btc"[result.At("res").At("type").As<int>() % 4];
		if(action != "update")
			return;
		for(const Json &event : result.At("info").Items()) {
			if(event.At("Id").ToText() == "theme_task")
				feast = event.At("name").ToText() == "双旦冲刺" ? FIR : '#';
		}
	}

	char MarkOf(const Text &event, const Text &holiday) const
	{
		if(event == "theme_task")
			return feast;
		if(event != "competition")
			return '#';
		if(contest != ' ')
			return contest;
		return holiday == "1" ? 'P' : 'B';
	}
};

// A mark for each day of that year, by event; a dot where the event is closed.
map<Text, Text> MarkYear(int year)
{
	constexpr int BEST_CANNON = CannonId::X25000, FRAMES = 5;
	Sandbox::SetStartTime(DateTime{year}.UtcToUnix());
	Obj<Sandbox> server = New<Sandbox>();
	server->account.ResetToFirstVisit();
	for(const char *name : {"gunLevel", "gunNow"})
		server->account.notes.Set(name, BEST_CANNON);
	Timetable::SetDay(server->account, server->Now(), 1);
	HolidayMarks marks;
	server->receiver = [&marks](const Json &message) { marks.Read(message); };

	map<Text, Text> days;
	for(; DateTime::Utc(server->Now()).year <= year; Sandbox::SkipTime(double(ServerDay::DAY_SECONDS))) {
		marks = {};
		for(auto [cmd, action] : {pair("cmp_rank", "competition_get_base_info"), {"activity_fish", "update"}})
			server->OnRequest({{"cmd", cmd}, {"params", {{"action", action}, {"gameId", FISH_GAME}}}});
		for(int i = 0; i < FRAMES; ++i) {
			Time::Advance(0.05f);
			server->Update();
		}

		const Text holiday = Timetable::Holiday(server->account, server->Now());
		for(const Text &event : Timetable::Events()) {
			const bool isOpen = Timetable::IsOpen(server->account, server->Now(), event);
			days[event] += isOpen ? marks.MarkOf(event, holiday) : '.';
		}
	}
	return days;
}

void PrintYear()
{
	constexpr int YEAR = 2027;
	const map<Text, Text> days = MarkYear(YEAR);
	printf("contest: b lucky bags, t tomatoes, c carambolas, P pumpkins, B bells; theme_task: F with its fir tree\n");
	size_t first = 0;
	for(int month = 1; month <= 12; ++month) {
		const DateTime start{YEAR, month}, end{YEAR + month / 12, month % 12 + 1};
		const size_t length = size_t((end - start) / double(ServerDay::DAY_SECONDS));
		printf("\n%-28s", start.Format("yyyy-MM").c_str());
		for(size_t day = 1; day <= length; ++day)
			printf("%zu", day % 10);
		printf("\n");
		for(const auto &[event, marks] : days)
			printf("%-28s%s\n", event.c_str(), marks.substr(first, length).c_str());
		first += length;
	}

	printf("\nwho comes once a week meets it on so many of 52 visits, by his weekday\n");
	for(const auto &[event, marks] : days) {
		printf("%-28s", event.c_str());
		for(size_t weekday = 0; weekday < WeekPlayer::DAYS_PER_WEEK; ++weekday) {
			int visits = 0;
			for(size_t day = weekday; day < marks.size(); day += WeekPlayer::DAYS_PER_WEEK) {
				if(marks[day] != '.')
					++visits;
			}
			printf(" %2d", visits);
		}
		printf("\n");
	}
}

// Writes the account of the player with the median wallet, counted in shots.
void WriteAccount(int days, const SandboxMessages &messages, const Text &file)
{
	constexpr int PLAYERS = 7;
	vector<pair<double, Text>> account;
	const auto now = time(nullptr);
	for(unsigned seed = 1; seed <= PLAYERS; ++seed) {
		// The clock has gone on while the previous players played.
		Sandbox::SetStartTime(double(now - days * ServerDay::DAY_SECONDS) - Time::RealTime());
		WeekPlayer player(CASUAL_WITHOUT_DOLLARS, seed, messages.opens, days);
		player.Play();
		account.emplace_back(double(player.GetAccount().Coins()) / double(Worth::ShotCost(player.GetAccount())),
			player.GetAccount().ToText());
		Log::TakeLines();
	}

	ranges::sort(account);
	const auto &[shots, text] = account[PLAYERS / 2];
	Paths::AddWritable(filesystem::absolute(file).parent_path());
	Files::WriteWithBackup(file, text);

	printf("%.0f shots; they all have", shots);
	for(const auto &[wallet, content] : account)
		printf(" %.0f", wallet);
	printf("\n");
}

void PrintGains(const vector<WeekPlayer::Day> (&days)[DAYS], int players)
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
	PrintSources("coins a day", coins, players * DAYS);
	PrintSources("diamonds a day", diamonds, players * DAYS);
	PrintSources("at the table", table, players * DAYS);
}

void PrintLongWaits(const vector<WeekPlayer::Day> (&days)[DAYS])
{
	printf("  more than ten minutes without anything new:");
	for(int day = 0; day < DAYS; ++day) {
		for(const WeekPlayer::Day &today : days[day]) {
			for(const Text &wait : today.longWaits)
				printf(" day %d %s,", day + 1, wait.c_str());
		}
	}
	printf("\n");
}

// `lacking` tells how many of the players have not met each message.
void PrintUnmet(const map<Text, int> &lacking, const WeekPlayer::Style &style, int players)
{
	printf("  never met:");
	int bought = 0;
	for(const auto &[what, by] : lacking) {
		if(by == players && !style.dollarsPerDay && SENT_AFTER_PURCHASES.contains(what))
			++bought;
		else if(by == players)
			printf(" %s%s", what.c_str(), SENT_LATER.contains(what) ? (" (later: " + SENT_LATER.at(what) + ")").c_str() : "");
	}
	if(bought)
		printf(" %d that money buys", bought);

	printf("\n  by some:");
	for(const auto &[what, by] : lacking) {
		if(by && by < players)
			printf(" %s %d,", what.c_str(), players - by);
	}
	printf("\n");
}

// Plays the week of so many players, and prints what it has brought.
void PrintWeek(const WeekPlayer::Style &style, int players, bool isInDetail, const SandboxMessages &messages)
{
	const double opened = Sandbox::StartTime();
	vector<WeekPlayer::Day> days[DAYS];
	map<Text, int> lacking;
	for(int seed = 1; seed <= players; ++seed) {
		Sandbox::SetStartTime(opened);
		WeekPlayer player(style, unsigned(seed), messages.opens);
		player.Play();
		for(int day = 0; day < DAYS; ++day)
			days[day].push_back(player.days[size_t(day)]);
		if(isInDetail)
			PrintPlayer(player);
		for(const Text &what : messages.all) {
			if(!player.met.contains(what))
				++lacking[what];
		}

		// Errors that begin alike are printed once.
		set<Text> printed;
		for(const Text &line : Log::TakeLines()) {
			if(line.starts_with("error") && printed.insert(line.substr(0, 70)).second)
				printf("%s\n", line.c_str());
		}
	}
	Sandbox::SetStartTime(opened);

	printf("%s, %.0f minutes a day, %d of them\n", style.name, style.minutesPerDay, players);
	PrintDays(days);
	PrintGains(days, players);
	PrintLongWaits(days);
	PrintUnmet(lacking, style, players);
}
}

int main(int count, char **words)
{
	Config::Init();
	const SandboxMessages messages;
	const Text what = count > 1 ? words[1] : "";
	auto number = [&](int index, double usual) { return count > index ? stod(words[index]) : usual; };

	if(what == "year")
		PrintYear();
	else if(what == "month")
		PrintMonth(int(number(2, 14)), messages, number(3, 0));
	else if(what == "months")
		PrintMonths(int(number(2, 5)), messages, number(3, 25));
	else if(what == "books" && count > 3)
		WriteAccount(int(number(2, 0)) - 1, messages, words[3]);
	else if(what == "gifts")
		PrintGifts(int(number(2, 11)), messages);
	else {
		for(const WeekPlayer::Style &style : STYLES) {
			if(what.empty() || what == style.name)
				PrintWeek(style, what.empty() ? style.sampleSize : int(number(2, 1)), count == 2, messages);
		}
	}
}
