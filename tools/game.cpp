// The game without a player, for walks and testers: HELP lists its uses.
//
// Without any of these options it becomes `rivu`, the game in a window: see app/main.cpp.
#include "ErrorTraces.h"
#include "client/assets/Asset.h"
#include "client/core/Deployment.h"
#include "client/session/CommandLine.h"
#include "client/session/Servers.h"
#include "engine/core/DateTime.h"
#include "engine/scene/App.h"
#include "engine/system/Files.h"
#include "engine/system/Settings.h"
#include "sandbox/NetworkFaults.h"
#include "sandbox/calendar/ServerDay.h"
#include "tests/walks/FaultTester.h"
#include "tests/walks/MonkeyTester.h"
#include "tests/walks/SourceSearch.h"
#include "tests/walks/Walk.h"

#include <ranges>
#include <sys/wait.h>
#include <unistd.h>

using namespace std;
using namespace Rivu;

namespace {
constexpr const char *HELP = R"(game --walk FILE ... [--pictures FOLDER] [--server URL]       plays walks; ends with 0 when all went well
game --walk FILE --connection late|lossy|..                   over a bad connection, as Walk.h tells
game --walk FILE --frame 125|5-500                            on a device that needs so many milliseconds for a frame
game --walk FILE --language CN|TW                             in another language
game --walk FILE --size 1386x640 --notch 50 [left|right]      on a phone whose camera covers so many units of a side
game --roam NUMBER [MINUTES] [--connection HOW]               somebody plays, as MonkeyTester.h tells; each number another player
game --faults PLACE [NAME] [FAULT]                            tries all ways from a place with spoilt answers, as FaultTester.h tells
game --walk FILE --sheets 0.5                                 and lays pictures side by side, one for each half second
game --walk FILE --sound FILE.wav                             and records the sound
game --packed build/content ...                               out of packed bundles instead of their sources
game --show SCENE FILE.png [SECONDS]                          a picture of a scene after so many seconds
)";

struct WalkOptions {
	Text file, pictures;
	// The address of the servers; empty for the walk's own.
	Text server;
	Text language;
	// The name of a bad connection, as Walk.h lists them; empty for a good one.
	Text connection;
	// The length of frames in milliseconds, "125" or "5-500"; empty for the usual one.
	Text frame;
	// The seconds between two pictures on contact sheets; empty for none.
	Text sheets;
};

// Prints the errors in the log, and what the game has asked for and not found, each once. Returns the last one.
Text PrintErrors(const vector<Text> &log = Log::TakeLines())
{
	Text last;
	set<Text> printed;
	for(const Text &line : log) {
		if(ErrorTraces::IsMistake(line)) {
			last = ErrorTraces::Annotate(line);
			if(printed.insert(last).second)
				printf("%s\n", last.c_str());
		}
	}
	return last;
}

// A machine that stands still waits for the end of a show.
void PrintUnfinishedShow(const vector<Text> &log)
{
	static const Text SHOWS = "the machine shows ", ALL_SHOWN = "the machine has shown all";
	for(const Text &line : log | ranges::views::reverse) {
		if(Texts::Contains(line, ALL_SHOWN))
			return;
		if(const size_t show = line.find(SHOWS); show != Text::npos) {
			const Text event = line.substr(show + SHOWS.size());
			for(const SourceSearch::Listener &listener : SourceSearch::ListenersOf(event)) {
				printf("%s: the machine has begun %s, and waits for its end: who hears that calls refreshActionArray()\n",
					listener.place.c_str(), event.c_str());
			}
			return;
		}
	}
}

// Forks a process for each walk, so that each walk has a freshly started game. Returns the walk in its own process, and nothing in the
// first process when all walks have ended; then `areAllGood` is set.
optional<Text> ForkForEach(const vector<Text> &walks, bool &areAllGood)
{
	areAllGood = true;
	for(const Text &walk : walks) {
		const pid_t game = fork();
		if(game == 0)
			return walk;
		int status = 0;
		const bool hasEnded = game > 0 && waitpid(game, &status, 0) == game;
		areAllGood &= hasEnded && status == 0;
	}
	return {};
}

// Walks download packed content, so edited content is packed again.
void PackEdited(const Text &program)
{
	filesystem::path packed = Paths::Root() + "build/content/.packed";
	filesystem::path packer = filesystem::path(program).replace_filename("content");
	if(!filesystem::exists(packed) || !filesystem::exists(packer))
		return;

	auto last = filesystem::last_write_time(packed);
	for(const auto &entry : filesystem::recursive_directory_iterator(Paths::Root() + "content")) {
		if(entry.is_regular_file() && entry.path().filename() != "manifest.txt" && entry.last_write_time() > last) {
			// The shell takes the path from here, whatever letters it has.
			setenv("PACKER", packer.c_str(), true);
			if(system("\"$PACKER\" > /dev/null"))
				fprintf(stderr, "content: not all of it is good\n");
			return;
		}
	}
}

// The build checks all walks. This checks one that was written since then, or lies elsewhere.
bool HasMistakes(const Text &walk)
{
	const filesystem::path built = filesystem::read_symlink("/proc/self/exe").replace_filename("packed");
	const bool isKnown = walk.starts_with("walks/") && filesystem::exists(built) && filesystem::exists(walk) &&
		filesystem::last_write_time(walk) < filesystem::last_write_time(built);
	const vector<Text> mistakes = isKnown ? vector<Text>() : Walk::FindMistakes(walk);
	for(const Text &mistake : mistakes)
		printf("%s\n", mistake.c_str());
	return !mistakes.empty();
}

// Returns false when the walk has failed, or has left errors in the log.
bool PlayWalk(Stage &stage, const WalkOptions &options)
{
	filesystem::create_directories(options.pictures);
	ErrorTraces::Enable();
	Walk walk(stage, options.pictures, options.server, options.language);
	if(!options.connection.empty())
		walk.UseConnection(options.connection);
	if(const Text &frame = options.frame; !frame.empty())
		walk.UseFrames(stof(frame) / 1000, stof(frame.substr(frame.find('-') + 1)) / 1000);

	if(!options.sheets.empty())
		walk.TakeSheets(options.pictures + "/" + filesystem::path(options.file).stem().string() + "-sheet", stof(options.sheets));

	if(HasMistakes(options.file))
		return false;
	const Text trouble = walk.Run(options.file);
	// The errors that the game has logged are usually the reason for the walk's failure, so they come first.
	const vector<Text> log = Log::TakeLines();
	const bool isClean = PrintErrors(log).empty();
	if(!trouble.empty())
		PrintUnfinishedShow(log);
	const Text end = isClean ? ": good" : ": came to its end, but the game has told these mistakes";
	printf("%s\n", trouble.empty() ? (options.file + end).c_str() : trouble.c_str());
	if(!walk.WhereLeft().empty())
		printf("left at %s\n", walk.WhereLeft().c_str());
	return isClean && trouble.empty();
}

// The number decides how far the player is and what waits for him: much at once, so that features meet.
Text PlayerSteps(unsigned number)
{
	constexpr array PLAYERS{"newcomer", "day 3", "day 5", "day 7", "user:chip 900000000\ngiven user:conch 90000"};
	constexpr unsigned ONE_IN = 4;
	constexpr array MORE{"luck 1", "tour yes", "tour other", "quest {}", "user:chip 3000", "bestCannon 2127\ngiven lastCannon 2127",
		"lotteryFishCount 4", "seasonSeconds 200", "pearlSeconds 150", "offersOpen 1",
		R"(levelProgress {"level": 12, "stakesLeft": 400000, "stakesOfLevel": 900000, )"
		R"("highestMultiple": 27, "nextGain": [{"name": "user:chip", "count": 12000}]})"};

	Text player = "given " + Text(PLAYERS[number % PLAYERS.size()]) + "\n";
	mt19937 rng(number);
	for(const char *more : MORE) {
		if(rng() % ONE_IN == 0)
			player += "given " + Text(more) + "\n";
	}
	return player;
}

// The number also decides over which connection the player plays, and where he begins. Returns false when the tester has found a fault.
bool Roam(Stage &stage, unsigned number, float minutes, const Text &pictures, Text connection)
{
	constexpr array CONNECTIONS{"", "twice", "copies", "late", "lossy", "cut"};
	constexpr unsigned MOMENTS = 7;
	constexpr float MAX_SECONDS_TO_MIDNIGHT = 600;
	filesystem::create_directories(pictures);
	if(connection.empty())
		connection = CONNECTIONS[number / 5 % CONNECTIONS.size()];
	Walk walk(stage, pictures);

	// Midnight comes within the first ten minutes, for each number at another moment.
	const float secondsToMidnight = MAX_SECONDS_TO_MIDNIGHT * float(number % MOMENTS) / MOMENTS;
	const float skippedSeconds = float(ServerDay::SecondsLeft(walk.Server().Now())) - secondsToMidnight;
	Text begin = PlayerSteps(number) + "later " + to_string(skippedSeconds / DateTime::HOUR_SECONDS) + "h\n";
	if(connection == "cut")
		begin += "start\nwait text Guest\ntap Guest\nwait event login_finish\nwait scene lobby\n";
	else
		begin += number % 2 ? "enter lobby\n" : "enter slotsHall\n";

	istringstream steps(begin);
	Text trouble = walk.Run(steps, "monkey");
	if(connection != "cut")
		walk.UseConnection(connection);
	MonkeyTester monkey(walk, number);
	trouble += monkey.Roam(minutes * 60);

	const char *kind = connection.empty() ? "good" : connection.c_str();
	const char *outcome = trouble.empty() ? "good" : "";
	printf("%u over a connection that is %s: %s\n%s%s", number, kind, outcome, begin.c_str(), trouble.c_str());
	for(const auto &[place, times] : monkey.Places())
		printf("been %s %d\n", place.c_str(), times);
	for(const auto &[button, times] : monkey.PressesWithoutEffect()) {
		if(times > 2)
			printf("does nothing: %s %d\n", button.c_str(), times);
	}
	return trouble.empty();
}

struct FaultOptions {
	Text place;
	// Part of the names of the routes to try; empty for all.
	Text routes;
	// The only fault to try; empty for all.
	Text fault;
	Text pictures;
};

struct TrialCount {
	// How many spoilt answers were tried.
	int count = 0;
	// How many spoilt answers showed a fault.
	int bad = 0;
};

// Spoils each answer that the route brings, with that fault or with all.
TrialCount TryAnswers(FaultTester &tester, const FaultTester::Route &route, const Text &onlyFault)
{
	TrialCount tried;
	for(const Text &answer : route.answers) {
		for(const auto &[fault, faultName] : NetworkFaults::FAULTS) {
			if(!onlyFault.empty() && onlyFault != faultName)
				continue;
			++tried.count;
			const Text trouble = tester.Try(route, answer, fault);
			if(!trouble.empty()) {
				++tried.bad;
				printf("    %s %s: %s\n", answer.c_str(), faultName, trouble.c_str());
			}

			fflush(stdout);
			Log::TakeLines();
		}
	}
	return tried;
}

// Prints a line for each route, followed by its faults. Returns false when there were any.
bool TryFaults(Stage &stage, const FaultOptions &options)
{
	filesystem::create_directories(options.pictures);
	FaultTester tester(stage, options.pictures, options.place, options.routes);
	TrialCount all;
	while(optional<FaultTester::Route> route = tester.Next()) {
		printf("%s %s:", options.place.c_str(), route->Name().c_str());
		for(const Text &answer : route->answers)
			printf(" %s", answer.c_str());
		printf(" -> %s\n", route->screen.c_str());
		if(!route->trouble.empty()) {
			++all.bad;
			printf("    %s\n", route->trouble.c_str());
		}

		const TrialCount tried = TryAnswers(tester, *route, options.fault);
		all.count += tried.count;
		all.bad += tried.bad;
	}

	PrintErrors();
	printf("%s: %d tried, %d bad\n", options.place.c_str(), all.count, all.bad);
	return !all.bad;
}

// Returns false when there is no such scene.
bool ShowScene(Stage &stage, const Text &scene, const Text &file, float seconds)
{
	if(!Asset::FindTemplate("scenes", scene)) {
		Text known;
		for(const Text &name : Asset::LoadBundle("scenes")->Names(AssetKind::TEMPLATE))
			known += " " + name;
		fprintf(stderr, "There is no scene %s, but these:%s\n", scene.c_str(), known.c_str());
		return false;
	}

	stage.PaintFrames();
	stage.Enter(scene, New<Sandbox>());
	App::Run(seconds);
	if(filesystem::path folder = filesystem::path(file).parent_path(); !folder.empty())
		filesystem::create_directories(folder);
	stage.Save(file);

	printf("%zu draw calls, %zu triangles\n", stage.painter.Calls().size(), stage.painter.Indices().size() / 3);
	PrintErrors();
	return true;
}

CommandLine::Forms KnownOptions()
{
	constexpr CommandLine::Form ANY, MINUTES_OR_SECONDS{"[0-9]{1,6}([.][0-9]+)?", "no time"};
	return {
		{"--faults",
			{{"login|lobby|slotsHall|slotsGame|game", "no place with routes: there are login, lobby, slotsHall, slotsGame and game"}, ANY,
				{"lost|late|twice|refused|half|closed", "no fault: there are lost, late, twice, refused, half and closed"}}},
		{"--pictures", {ANY}},
		{"--walk", {ANY}},
		{"--show", {ANY, ANY, MINUTES_OR_SECONDS}},
		{"--frame",
			{{"[1-9][0-9]{0,3}([.][0-9]+)?(-[1-9][0-9]{0,3})?", "no length: it takes milliseconds, as in --frame 125 or --frame 5-500"}}},
		{"--sheets", {MINUTES_OR_SECONDS}},
		{"--connection",
			{{"twice|copies|late|lossy|midnight|cut", "no connection: there are twice, copies, late, lossy, midnight and cut"}}},
		{"--roam", {{"[0-9]{1,9}", "no number: --roam 7 is one player, --roam 8 another one"}, MINUTES_OR_SECONDS}},
	};
}

// Starts the game, and does what the options ask for. Returns false when something has gone wrong.
bool Play(const CommandLine &options, const Text &walk)
{
	Settings::SetText("lang", "EN");
	options.Apply();
	Window window = options.OpenWindow(Screen::MIN_WIDTH, Screen::MIN_HEIGHT);
	const Text server = options.ValueOf("--server");
	if(!server.empty()) {
		Deployment::ReadOwn();
		Servers::Use(server, options.ValueOf("--settings"), Servers::AUTOMATIC);
	}

	Stage stage(&window);
	const Text pictures = options.ValueOf("--pictures", 0, "shots");
	const Text connection = options.ValueOf("--connection");

	if(!walk.empty()) {
		return PlayWalk(stage,
			{
				.file = walk,
				.pictures = pictures,
				.server = server,
				.language = options.ValueOf("--language", 0, "EN"),
				.connection = connection,
				.frame = options.ValueOf("--frame"),
				.sheets = options.ValueOf("--sheets"),
			});
	}

	if(options.Has("--faults")) {
		return TryFaults(stage,
			{
				.place = options.ValueOf("--faults"),
				.routes = options.ValueOf("--faults", 1),
				.fault = options.ValueOf("--faults", 2),
				.pictures = pictures,
			});
	}

	if(options.Has("--roam"))
		return Roam(stage, unsigned(stoul(options.ValueOf("--roam"))), stof(options.ValueOf("--roam", 1, "10")), pictures, connection);
	return ShowScene(stage, options.ValueOf("--show"), options.ValueOf("--show", 1, "scene.png"), stof(options.ValueOf("--show", 2, "1")));
}

int Run(int argc, char **argv)
{
	const CommandLine options(argc, argv, KnownOptions());
	if(options.Has("--help")) {
		printf("%s", HELP);
		return 0;
	}
	if(!options.Has("--walk") && !options.Has("--roam") && !options.Has("--faults") && !options.Has("--show"))
		return execv(filesystem::path(argv[0]).replace_filename("rivu").c_str(), argv);

	vector<Text> walks = options.ValuesOf("--walk");
	if(!walks.empty() && options.ValueOf("--server").empty())
		PackEdited(argv[0]);
	if(walks.size() > 1) {
		bool areAllGood = true;
		const optional<Text> ownWalk = ForkForEach(walks, areAllGood);
		if(!ownWalk)
			return areAllGood ? 0 : 1;
		walks = {*ownWalk};
	}
	return Play(options, walks.empty() ? "" : walks.front()) ? 0 : 1;
}
}

int main(int argc, char **argv)
{
	try {
		return Run(argc, argv);
	}
	catch(const exception &e) {
		fprintf(stderr, "%s\n", e.what());
		return 1;
	}
}
