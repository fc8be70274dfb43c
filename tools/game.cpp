// The game, for people and for walks:
//
//     game [--size 1136x640] [--settings FILE] [--server URL]       in a window; against the sandbox, unless it is told of others
//     game --walk FILE ... [--pictures FOLDER] [--server URL]       plays walks; ends with 0 when all went well
//     game --walk FILE --line twice|copies|late|lossy|midnight      over a bad line, as Walk.h tells
//     game --walk FILE --frame 125|5-500                            on a device that needs so many milliseconds for a picture
//     game --walk FILE --language CN|TW                             in another language
//     game --walk FILE --size 1386x640 --notch 50 [left|right]      on a phone whose camera covers so many units of a side, and whose corners are round
//     game --roam NUMBER [MINUTES] [--line HOW]                     a player wanders, as MonkeyTester.h tells; another number, another one
//     game --doors PLACE [NAME] [FAULT]                             all ways from there while the server spoils its answers, as DoorTester.h tells
//     game --walk FILE --sound FILE.wav                             and records what is heard
//     game --packed build/content ...                               out of packed bundles instead of their sources
//     game --show SCENE FILE.png [SECONDS]                          a picture of a scene as it is then
#include "Accounts.h"
#include "App.h"
#include "Asset.h"
#include "AudioDevice.h"
#include "Config.h"
#include "DateTime.h"
#include "Deployment.h"
#include "DoorTester.h"
#include "Files.h"
#include "FrameRate.h"
#include "Global.h"
#include "Http.h"
#include "NetCenter.h"
#include "NetworkFaults.h"
#include "Random.h"
#include "Recording.h"
#include "MessageBox.h"
#include "MonkeyTester.h"
#include "PopUpQueue.h"
#include "SandboxProcess.h"
#include "Screen.h"
#include "Sdk.h"
#include "ServerDay.h"
#include "Settings.h"
#include "Sprites.h"
#include "ContentLoader.h"
#include "Walk.h"
#include "Where.h"

#include <SDL.h>
#include <csignal>
#include <regex>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace std;
using namespace Rivu;

namespace {
// The sandbox takes a word for money. Who plays is asked for it, as any platform asks before it charges him.
struct Payment : Shared {
	static void Take(const Json &order, bool isAsked)
	{
		Obj<Payment> payment = New<Payment>();
		payment->orderId = order.At("cpOrderid").ToText();
		if(!isAsked)
			return payment->Pay();
		Text thing = Texts::Lower(Config::Str(order.At("diamondName").ToText()));
		MessageBox::Ask(Texts::Format(Config::Str("string_sandbox_pays"), {order.At("price").ToText(), thing}), {payment.Get(), &Payment::Pay});
	}
	void Pay() { Http::Get(Global::srvUrl + "pay/" + orderId, 5, nullptr); }
	Text orderId;
};

// Each walk has a game of its own, which has just been started. Comes back in those with the walk that they play, in the
// first one with none when all have ended.
optional<Text> Share(const vector<Text> &walks, bool &isGood)
{
	isGood = true;
	for(const Text &walk : walks) {
		int ended = 0;
		pid_t game = fork();
		if(game == 0)
			return walk;
		isGood &= game > 0 && waitpid(game, &ended, 0) == game && ended == 0;
	}
	return {};
}

// What a walk downloads is packed anew when somebody has edited it.
void PackEdited(const Text &program)
{
	filesystem::path packed = Paths::Root() + "build/content/.packed", packer = filesystem::path(program).replace_filename("content");
	if(!filesystem::exists(packed) || !filesystem::exists(packer))
		return;
	auto last = filesystem::last_write_time(packed);
	for(const auto &entry : filesystem::recursive_directory_iterator(Paths::Root() + "content"))
		if(entry.is_regular_file() && entry.path().filename() != "manifest.txt" && entry.last_write_time() > last) {
			if(system((packer.string() + " > /dev/null").c_str()))
				fprintf(stderr, "content: not all of it is good\n");
			return;
		}
}

int PlayWalk(Stage &stage, const Text &file, const Text &pictures, const Text &server, const Text &line, const Text &language, const Text &frame)
{
	filesystem::create_directories(pictures);
	Walk walk(stage, pictures, server, language);
	if(!line.empty())
		walk.UseConnection(line);
	if(!frame.empty())
		walk.UseFrames(stof(frame) / 1000, stof(frame.substr(frame.find('-') + 1)) / 1000);
	Text trouble = walk.Run(file);
	printf("%s\n", trouble.empty() ? (file + ": good").c_str() : trouble.c_str());
	if(!walk.WhereLeft().empty())
		printf("left at %s\n", walk.WhereLeft().c_str());
	for(const Text &line : Log::Take())
		if(line.starts_with("error")) {
			printf("%s\n", line.c_str());
			trouble = line;
		}
	return !trouble.empty();
}

// Who the player is by whom the number stands for, and what waits for him: much, so that it meets.
Text Player(unsigned number)
{
	constexpr array PLAYERS{"newcomer", "day 3", "day 5", "day 7", "user:chip 900000000\ngiven user:conch 90000"};
	constexpr array MORE{"luck 1", "tour yes", "tour other", "quest {}", "user:chip 3000", "gunLevel 2127\ngiven gunNow 2127", "lotteryFishNum 4", "seasonLength 200", "pearlSeconds 150", "popups 1",
		R"(slotsLevel {"user_level": 12, "user_level_exp": 400000, "total_exp": 900000, "max_level": 100, "max_bet_multiple": 27, "task_system_open": 1, "next_level_gain": [{"name": "user:chip", "count": 12000}]})"};
	constexpr unsigned ONE_IN = 4;
	Text player = "given " + Text(PLAYERS[number % PLAYERS.size()]) + "\n";
	mt19937 dice(number);
	for(const char *more : MORE)
		if(dice() % ONE_IN == 0)
			player += "given " + Text(more) + "\n";
	return player;
}

// The number also says over which line he plays, and where he goes.
int Roam(Stage &stage, unsigned number, float minutes, const Text &pictures, Text line)
{
	constexpr array LINES{"", "twice", "copies", "late", "lossy", "cut"};
	filesystem::create_directories(pictures);
	if(line.empty())
		line = LINES[number / 5 % LINES.size()];
	Walk walk(stage, pictures);
	// Midnight comes within his first ten minutes.
	float day = float(ServerDay::SecondsLeft(walk.Server().Now())) - 600 * float(number % 7) / 7;
	Text begin = Player(number) + "later " + to_string(day / 3600) + "h\n" + (line == "cut" ? "start\nwait text Guest\ntap Guest\nwait event login_finish\nwait scene lobby\n" :
		number % 2 ? "enter lobby\n" : "enter slotsHall\n");
	istringstream steps(begin);
	Text trouble = walk.Run(steps, "monkey");
	if(line != "cut")
		walk.UseConnection(line);
	MonkeyTester monkey(walk, number);
	trouble += monkey.Roam(minutes * 60);
	printf("%u over a line that is %s: %s\n%s%s", number, line.empty() ? "good" : line.c_str(), trouble.empty() ? "good" : "", begin.c_str(), trouble.c_str());
	for(const auto &[place, times] : monkey.Places())
		printf("been %s %d\n", place.c_str(), times);
	for(const auto &[button, times] : monkey.Idle())
		if(times > 2)
			printf("does nothing: %s %d\n", button.c_str(), times);
	return !trouble.empty();
}

// One line for each door, with what is wrong of it.
int TryDoors(Stage &stage, const Text &place, const Text &part, const Text &only, const Text &pictures)
{
	filesystem::create_directories(pictures);
	DoorTester tester(stage, pictures, place, part);
	int tried = 0, bad = 0;
	while(optional<DoorTester::Door> door = tester.Next()) {
		printf("%s %s:", place.c_str(), door->Name().c_str());
		for(const Text &answer : door->answers)
			printf(" %s", answer.c_str());
		printf(" -> %s\n", door->screen.c_str());
		if(!door->trouble.empty()) {
			++bad;
			printf("    %s\n", door->trouble.c_str());
		}
		for(const Text &answer : door->answers)
			for(const char *kind : NetworkFaults::KINDS)
				if(only.empty() || only == kind) {
					++tried;
					Text trouble = tester.Try(*door, answer, kind);
					bad += !trouble.empty();
					if(!trouble.empty())
						printf("    %s %s: %s\n", answer.c_str(), kind, trouble.c_str());
					fflush(stdout);
					Log::Take();
				}
	}
	for(const Text &line : Log::Take())
		if(line.starts_with("error"))
			printf("%s\n", line.c_str());
	printf("%s: %d tried, %d bad\n", place.c_str(), tried, bad);
	return bad;
}

int Show(Stage &stage, const Text &scene, const Text &file, float seconds)
{
	if(!Asset::Find("scenes", scene)) {
		Text known;
		for(const Text &name : Asset::LoadBundle("scenes")->Names(AssetKind::TEMPLATE))
			known += " " + name;
		fprintf(stderr, "There is no scene %s, but these:%s\n", scene.c_str(), known.c_str());
		return 1;
	}
	stage.isShown = false;
	stage.Enter(scene, New<Sandbox>());
	App::Run(seconds);
	if(filesystem::path folder = filesystem::path(file).parent_path(); !folder.empty())
		filesystem::create_directories(folder);
	stage.Save(file);
	printf("%zu draw calls, %zu triangles\n", stage.painter.Calls().size(), stage.painter.Indices().size() / 3);
	for(const Text &line : Log::Take())
		if(line.starts_with("error"))
			printf("%s\n", line.c_str());
	return 0;
}

// Pictures a second. Where nobody plays and nobody has done anything for a while, few are enough.
int Rate(const Window &window)
{
	constexpr int UNSEEN = 10, RESTING = 15, LEFT_ALONE = 5;
	constexpr float WHILE = 20, LONG = 60;
	bool isPlace = ActiveScene() == "lobby" || ActiveScene() == "slotsHall" || ActiveScene() == "slotsLogin";
	int wanted = clamp(App::targetFrameRate, 10, 240);
	if(!window.IsVisible())
		return UNSEEN;
	return isPlace && window.Idle() > WHILE ? min(wanted, window.Idle() > LONG ? LEFT_ALONE : RESTING) : wanted;
}

// A player who has not come from a terminal reads it in a window.
int Refuse(const Text &why)
{
	fprintf(stderr, "%s\n", why.c_str());
	if(!Paths::IsProject() && !isatty(STDERR_FILENO)) {
		constexpr size_t WIDE = 80;
		Text lines = why;
		for(size_t from = 0, at; lines.size() - from > WIDE && (at = lines.rfind(' ', from + WIDE)) != Text::npos && at > from; from = at + 1)
			lines[at] = '\n';
		SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "Rivu", lines.c_str(), nullptr);
	}
	return 1;
}

// What is wrong with them, empty when nothing is.
Text Check(const map<Text, vector<Text>> &options)
{
	constexpr array ALONE{"--help"};
	constexpr array NAMED{"--doors", "--frame", "--line", "--language", "--notch", "--packed", "--pictures", "--roam", "--server", "--settings", "--show", "--size", "--sound", "--walk"};
	const map<Text, pair<regex, Text>> VALUES{{"--size", {regex("[1-9][0-9]{0,4}x[1-9][0-9]{0,4}"), "no size: it takes two numbers, as in --size 1136x640"}},
		{"--language", {regex("EN|CN|TW"), "no language: there are EN, CN and TW"}}, {"--roam", {regex("[0-9]{1,9}"), "no number: --roam 7 is one player, --roam 8 another one"}},
		{"--notch", {regex("[0-9]{1,3}"), "no width: it takes a number, as in --notch 50"}},
		{"--frame", {regex("[1-9][0-9]{0,3}([.][0-9]+)?(-[1-9][0-9]{0,3})?"), "no length: it takes milliseconds, as in --frame 125 or --frame 5-500"}},
		{"--line", {regex("twice|copies|late|lossy|midnight|cut"), "no line: there are twice, copies, late, lossy, midnight and cut"}}};
	for(const auto &[name, words] : options) {
		if(name.empty() || (!ranges::count(ALONE, name) && !ranges::count(NAMED, name)))
			return "There is no " + (name.empty() ? words.front() : name) + ". --help tells what there is.";
		if(words.empty() && !ranges::count(ALONE, name))
			return name + " of what?";
		if(auto value = VALUES.find(name); value != VALUES.end() && !regex_match(words.front(), value->second.first))
			return words.front() + " is " + value->second.second + ".";
		// What follows a player or a scene is how long it goes on.
		size_t time = name == "--roam" ? 1 : name == "--show" ? 2 : words.size();
		if(time < words.size() && !regex_match(words[time], regex("[0-9]{1,6}([.][0-9]+)?")))
			return words[time] + " is no time.";
		if(name == "--notch" && words.size() > 1 && words[1] != "left" && words[1] != "right")
			return words[1] + " is no side: there are left and right.";
		if(name == "--settings" && !Files::Exists(words.front()))
			return "There is no " + words.front() + ".";
	}
	return "";
}

// Somebody may have taken something out of the folder, or have unpacked half of it.
Text Missing()
{
	for(const char *part : {"deployment.yaml", "sandbox/newcomer.json", "content/styles.yaml", "content/pictures", "content/faces", "content/parts", "content/drawn", "content/sounds"})
		if(!Files::Exists(Paths::Root() + part))
			return part;
	return "";
}

Text AtHome(const char *file) { return Paths::Join(Paths::Persistent(), file); }

// What the player had, and the copy of before: the sandbox begins anew without either.
bool AreBooksLost()
{
	Text books = AtHome("books.json");
	return Files::Exists(books) && !Books::AreGood(books) && !Books::AreGood(books + ".before");
}

unique_ptr<SandboxProcess> StartSandbox()
{
	// They lay in the project once.
	if(Text old = Paths::Root() + "build/books.json", books = AtHome("books.json"); Files::Exists(old) && !Files::Exists(books)) {
		Files::WriteWithBackup(books, Files::ReadText(old));
		Files::Remove(old);
	}
	return make_unique<SandboxProcess>(AtHome("books.json"), AtHome("sandbox.log"));
}

volatile sig_atomic_t isOver = false;

// What must not wait for the end, since that may come at any moment.
void Keep(SandboxProcess *sandbox)
{
	constexpr auto PAUSE = 500ms;
	static auto next = chrono::steady_clock::now();
	if(chrono::steady_clock::now() < next)
		return;
	next = chrono::steady_clock::now() + PAUSE;
	Settings::Save();
	if(sandbox)
		sandbox->Watch();
	for(const Text &line : Log::Take())
		if(line.starts_with("error") || line.starts_with("warning"))
			fprintf(stderr, "%s %s\n", DateTime::Now().Format("MM-dd HH:mm:ss").c_str(), line.c_str());
}

void Live(Stage &stage, SandboxProcess *sandbox, bool areBooksLost)
{
	for(int end : {SIGTERM, SIGINT, SIGHUP})
		signal(end, [](int) { isOver = true; });
	// The player can send it; the last one's is kept, too.
	rename(AtHome("game.log").c_str(), AtHome("game.before.log").c_str());
	if(!freopen(AtHome("game.log").c_str(), "w", stderr))
		Log::Warning("no log");
	setlinebuf(stderr);
	Sprites::areAwaited = false;
	Random::Seed(random_device()());
	stage.Enter("");
	// It can take longer than a picture.
	AudioDevice::Open();
	constexpr double STAYS = 2;
	Text place;
	double entered = 0;
	for(auto last = chrono::steady_clock::now(); stage.window->PollEvents() && !App::hasQuit && !isOver; ) {
		Keep(sandbox);
		if(exchange(place, ActiveScene()) != ActiveScene())
			entered = Time::GameTime();
		// Who is logged in passes the login by, and a newcomer the lobby: he is told where he stays.
		if(areBooksLost && (Where::IsInHall() || Where::IsInTableScene()) && Time::GameTime() - entered > STAYS) {
			PopUpQueue::Add(PopUpQueue::REWARD, [] { MessageBox::Tell("string_books_lost"); });
			areBooksLost = false;
		}
		stage.isShown = stage.window->IsVisible();
		int rate = Rate(*stage.window);
		Rivu::FPS::isAtRest = rate < clamp(App::targetFrameRate, 10, 240);
		Http::WaitUntil(last + 1'000'000us / rate);
		auto now = chrono::steady_clock::now();
		App::Frame(chrono::duration<float>(now - exchange(last, now)).count());
	}
	NetCenter::Close();
	App::Quit();
}

int Run(int count, char **words)
{
	map<Text, vector<Text>> options;
	Text name;
	for(int i = 1; i < count; ++i)
		if(Text word = words[i]; word.starts_with("--"))
			options[name = word];
		else
			options[name].push_back(word);
	auto option = [&](const char *name, size_t i, const char *otherwise) { return options[name].size() > i ? options[name][i] : otherwise; };

	if(Text wrong = Check(options); !wrong.empty())
		return Refuse(wrong), 2;
	if(options.contains("--help"))
		return printf("game [--size 1136x640] [--notch 50 [left|right]] [--settings FILE] [--server URL]\ngame --walk FILE ... [--pictures FOLDER] [--server URL]\ngame --show SCENE FILE.png [SECONDS]\n"), 0;

	if(Text part = Missing(); !part.empty())
		return Refuse("Rivu's folder is not complete, " + part + " is missing. Please unpack it anew.");

	const vector<Text> &walks = options["--walk"];
	Text walk = walks.empty() ? "" : walks.front();
	if(!walks.empty() && !options.contains("--server"))
		PackEdited(words[0]);
	if(walks.size() > 1) {
		bool isGood;
		optional<Text> own = Share(walks, isGood);
		if(!own)
			return !isGood;
		walk = *own;
	}

	bool isLive = walk.empty() && options["--show"].empty() && options["--roam"].empty() && options["--doors"].empty();
	int width = isLive ? 0 : 1136, height = isLive ? 0 : 640;
	if(options.contains("--size"))
		sscanf(option("--size", 0, "").c_str(), "%dx%d", &width, &height);
	if(options.contains("--notch")) {
		Screen::SetNotch(stof(option("--notch", 0, "")));
		Screen::SetOrientation(option("--notch", 1, "left") == Text("right") ? Screen::LANDSCAPE_RIGHT : Screen::LANDSCAPE_LEFT);
	}
	optional<FileLock> only;
	if(isLive) {
		// What he has and what was said to servers is his alone.
		umask(077);
		Paths::UseHome();
		if(!only.emplace(AtHome("lock"), 3))
			return Refuse("Rivu is running already.");
	}
	unique_ptr<SandboxProcess> sandbox;
	Text server = option("--server", 0, ""), settings = option("--settings", 0, "");
	if(isLive || !server.empty() || !settings.empty())
		Deployment::ReadOwn();
	bool areBooksLost = false;
	if(isLive && server.empty() && settings.empty() && Global::srvUrl == Deployment::SANDBOX) {
		if(Books::AreNewer(AtHome("books.json")))
			return Refuse("A newer version of Rivu has saved your game. Please play on with that one; nothing has been changed.");
		areBooksLost = AreBooksLost();
		sandbox = StartSandbox();
	}
	// Both take a moment.
	Window &window = Window::Open(width, height, isLive ? "Rivu" : nullptr);
	if(sandbox)
		server = sandbox->Url();
	if(!server.empty())
		Deployment::UseServer(server);
	// What it names goes before.
	if(!settings.empty())
		Deployment::Read(settings);
	if((isLive && server.empty()) || (!server.empty() && Global::srvUrl.starts_with("https:")))
		Accounts::AskServer();
	else if(!server.empty()) {
		Sdk::On("payDiamond", [isLive](const Json &order) { Payment::Take(order, isLive); });
		// It knows its player by its own address.
		Sdk::GetPlatformInfo().login.Set("authorCode", Text(filesystem::path(Global::srvUrl).parent_path().filename()));
	}

	if(!options["--packed"].empty())
		ContentLoader::content = option("--packed", 0, "");

	Text language = option("--language", 0, "EN");
	if(!isLive)
		Settings::SetText("lang", language);
	if(!options["--sound"].empty() && !Recording::Begin(option("--sound", 0, "")))
		return fprintf(stderr, "No sound can be recorded into %s\n", option("--sound", 0, "").c_str()), 1;
	Stage stage(&window);
	if(!walk.empty())
		return PlayWalk(stage, walk, option("--pictures", 0, "shots"), server, option("--line", 0, ""), language, option("--frame", 0, ""));
	if(!options["--doors"].empty())
		return TryDoors(stage, option("--doors", 0, ""), option("--doors", 1, ""), option("--doors", 2, ""), option("--pictures", 0, "shots"));
	if(!options["--roam"].empty())
		return Roam(stage, unsigned(stoul(option("--roam", 0, ""))), stof(option("--roam", 1, "10")), option("--pictures", 0, "shots"), option("--line", 0, ""));
	if(!options["--show"].empty())
		return Show(stage, option("--show", 0, ""), option("--show", 1, "scene.png"), stof(option("--show", 2, "1")));
	Live(stage, sandbox.get(), areBooksLost);
	return 0;
}
}

int main(int count, char **words)
{
	try {
		return Run(count, words);
	}
	catch(const exception &e) {
		Guarded("log", [&] { Files::Append(AtHome("game.log"), DateTime::Now().Format("MM-dd HH:mm:ss") + " " + e.what() + "\n"); });
		return Refuse(e.what());
	}
}
