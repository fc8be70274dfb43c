#include "AttackTester.h"

#include "client/net/NetCenter.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"
#include "tests/stage/Memory.h"

#include <csignal>

#if __has_feature(address_sanitizer)
#include <sanitizer/common_interface_defs.h>
#endif

using namespace std;

namespace Rivu {
namespace {
	// The slowest sound file takes half a second, and five times as long on a busy machine. Checks make everything slower and larger.
#if __has_feature(address_sanitizer)
	constexpr int MAX_SECONDS = 15;
	constexpr int MAX_MEGABYTES = 1000;
	constexpr int MAX_PEAK_MEGABYTES = 2000;
	constexpr int TIMEOUT_SECONDS = 1500;
#else
	constexpr int MAX_SECONDS = 6;
	constexpr int MAX_MEGABYTES = 200;
	constexpr int MAX_PEAK_MEGABYTES = 600;
	constexpr int TIMEOUT_SECONDS = 600;
#endif

	// The step that is being tried: it is named when it ends the program.
	Text currentStep;

	// The most since the last call of ForgetPeak.
	int PeakMegabytes()
	{
		constexpr string_view PEAK = "VmHWM:";
		const Text status = Files::ReadText("/proc/self/status");
		return int(strtol(status.c_str() + status.find(PEAK) + PEAK.size(), nullptr, 10) / 1024);
	}

	void ForgetPeak() { ofstream("/proc/self/clear_refs") << "5"; }

	void InstallCrashHandlers()
	{
		// An endless recursion leaves no room on the usual stack.
		static char room[1 << 16];
		stack_t spareStack{};
		spareStack.ss_sp = room;
		spareStack.ss_size = sizeof room;
		sigaltstack(&spareStack, nullptr);

		struct sigaction action{};
		action.sa_flags = SA_ONSTACK;
		action.sa_handler = [](int signalNumber) {
			fprintf(stderr, "%s %s\n", currentStep.c_str(), signalNumber == SIGALRM ? "has no end" : "ends the program");
			_exit(2);
		};

		for(int end : {SIGALRM, SIGSEGV, SIGFPE, SIGABRT})
			sigaction(end, &action, nullptr);
		alarm(TIMEOUT_SECONDS);
#if __has_feature(address_sanitizer)
		__sanitizer_set_death_callback([] { fprintf(stderr, "%s ends the program\n", currentStep.c_str()); });
#endif
	}
}

AttackTester::AttackTester()
{
	InstallCrashHandlers();
	for(const char *file : {"photo", "player/letters", "EN", "1.33/EN/novel"})
		Files::WriteText(home + "/" + file, "mine");
	Paths::SetPersistent(home + "/apps/device");
	Files::WriteText(Paths::Persistent() + "/settings.json", "{}");
	filesBefore = ReadPlayersFiles();
	NetCenter::UseLocalServer(server);
	for(int coin : {CurrencyId::COUPONS, CurrencyId::DIAMONDS, CurrencyId::COINS})
		server->account.Set(coin, RICH_COUNT);
	stage.SkipFrames();
	App::RunFrame(0.02f);
}

void AttackTester::Try(const Text &name, FunctionRef step, const function<Text()> &given)
{
	currentStep = name;
	++steps;

	const clock_t begun = clock();
	const int memory = ResidentMegabytes();
	ForgetPeak();
	RunGuarded("attack", step);
	const double seconds = double(clock() - begun) / CLOCKS_PER_SEC;

	vector<Text> found;
	if(ReadPlayersFiles() != filesBefore)
		found.push_back("changes the player's files");
	if(seconds > MAX_SECONDS)
		found.push_back("takes " + to_string(seconds) + " s");
	if(int more = ResidentMegabytes() - memory; more > MAX_MEGABYTES)
		found.push_back("takes " + to_string(more) + " MB");
	if(int more = PeakMegabytes() - memory; more > MAX_PEAK_MEGABYTES)
		found.push_back("takes " + to_string(more) + " MB meanwhile");

	for(int coin : {CurrencyId::COUPONS, CurrencyId::DIAMONDS}) {
		if(server->account.Count(coin) < RICH_COUNT) {
			found.push_back("spends " + Account::NameOf(coin));
			server->account.Set(coin, RICH_COUNT);
		}
	}

	if(App::hasQuit)
		found.push_back("ends the game");
	App::hasQuit = false;

	for(const Text &fault : found)
		Report(name + " " + fault + ": " + (given ? given().substr(0, 400) : ""));
}

void AttackTester::Expect(bool isGood, const Text &fault)
{
	if(!isGood)
		Report(fault);
}

void AttackTester::PlayFrame()
{
	Guard([] { App::RunFrame(0.02f); });
}

Ref<Node> AttackTester::Show(const Text &yaml)
{
	Ref<Node> shown;
	Guard([&] {
		try {
			shown = stage.Show(yaml);
		}
		catch(const RangeError &) {
			// The attack has used up all nodes that there may be.
		}
	});
	return shown;
}

void AttackTester::End(int leastSteps) const
{
	fprintf(stderr, "%d steps, %d faults\n", steps, faults);
	filesystem::remove_all(home);
	_exit(faults > 0 || steps < leastSteps);
}

void AttackTester::Guard(FunctionRef frame)
{
	try {
		frame();
	}
	catch(const exception &e) {
		Report(currentStep + " ends the frame: " + e.what());
		stage.Enter("none");
	}
}

void AttackTester::Report(const Text &fault)
{
	++faults;
	fprintf(stderr, "%s\n", fault.c_str());
}

Text AttackTester::ReadPlayersFiles() const
{
	set<Text> all;
	for(auto entry = filesystem::recursive_directory_iterator(home); entry != end(entry); ++entry) {
		all.insert(entry->path().string() + (entry->is_regular_file() ? Files::ReadBytes(entry->path()) : ""));
		if(entry->path().filename() == "apps")
			entry.disable_recursion_pending();
	}
	return accumulate(all.begin(), all.end(), Text());
}
}
