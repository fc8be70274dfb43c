// Plays new players' first week, month or half a year against the sandbox, in seconds, and tells what they met and when:
//     week              some hurried, casual and rich players
//     week casual       one casual player, with all that each day has brought, and where coins and diamonds came from
//     week casual 9     nine casual players
//     week month 14     thirty days of 14 players who never pay: how far they come, and what gifts are worth to them
//     week month 14 25  the same, only for players with 25 minutes a day
//     week months 5 25  half a year of 5 players with 25 minutes a day: their cannons, diamonds and crystals
//     week books 8 FILE the account of a casual player who never pays, on the morning of the eighth day, for `given books FILE` in a walk
//     week year         what is on when to a player who begins on New Year's Day, and what a player meets who comes once a week
//     week gifts 11     what a day's gifts are worth to 11 casual players who never pay, in shots of the cannon that they have by then
// New is what a player sees for the first time (messages of the sandbox, events, fish, things, machines and their games), and what the
// player reaches: a stronger cannon, a level, a goal, the end of a task.
#include "WeekReports.h"
#include "client/tables/Config.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/Economy.h"

using namespace std;
using namespace Rivu;

namespace {
constexpr SimulatedPlayer::Style STYLES[] = {
	{.name = "hurried", .minutesPerDay = 14, .shareAtMachines = 0.3, .dollarsPerDay = 0, .sampleSize = 20},
	{.name = "casual", .minutesPerDay = 25, .shareAtMachines = 0.4, .dollarsPerDay = 12, .sampleSize = 20},
	{.name = "rich", .minutesPerDay = 100, .shareAtMachines = 0.45, .dollarsPerDay = 60, .sampleSize = 5},
};

// Writes the account of the player with the median wallet, counted in shots, as it is after `days` that end now.
void WriteAccount(int days, const Text &file)
{
	constexpr int PLAYERS = 7;
	struct Ending {
		double walletShots;
		Text account;
	};
	vector<Ending> endings;
	Sandbox::SetStartTime(double(time(nullptr) - days * ServerDay::DAY_SECONDS) - Time::RealTime());
	PlayEach(CASUAL_WITHOUT_DOLLARS, PLAYERS, days, [&](const SimulatedPlayer &player) {
		const Account &account = player.GetAccount();
		endings.push_back({double(account.Coins()) / double(Economy::ShotCost(account)), account.ToText()});
	});

	ranges::sort(endings, {}, &Ending::walletShots);
	const Ending &median = endings[PLAYERS / 2];
	Paths::AddWritable(filesystem::absolute(file).parent_path());
	Files::WriteWithBackup(file, median.account);

	printf("%.0f shots; they all have", median.walletShots);
	for(const Ending &ending : endings)
		printf(" %.0f", ending.walletShots);
	printf("\n");
}
}

int main(int argc, char **argv)
{
	Config::Init();
	const Text report = argc > 1 ? argv[1] : "";
	auto number = [&](int index, double usual) { return argc > index ? stod(argv[index]) : usual; };

	if(report == "year")
		PrintYear();
	else if(report == "month")
		PrintMonth(int(number(2, 14)), argc > 3 ? optional(stod(argv[3])) : nullopt);
	else if(report == "months")
		PrintHalfYear(int(number(2, 5)), number(3, 25));
	else if(report == "books" && argc > 3)
		WriteAccount(stoi(argv[2]) - 1, argv[3]);
	else if(report == "gifts")
		PrintGifts(int(number(2, 11)));
	else if(report.empty()) {
		for(const SimulatedPlayer::Style &style : STYLES)
			PrintWeek(style, style.sampleSize, false);
	}
	else if(const auto style = ranges::find(STYLES, report, &SimulatedPlayer::Style::name); style != end(STYLES))
		PrintWeek(*style, int(number(2, 1)), argc == 2);
	else {
		fprintf(stderr, "week [hurried|casual|rich|month|months|gifts [players [minutes]] | books DAY FILE | year]\n");
		return 1;
	}
}
