// Runs the sandbox as a server on this machine:  server [account file] [port]
// The first line of output is the address for the game. It ends with a key, without which requests are refused: other users of the machine
// and pages in a browser can find the ports, too.
#include "client/tables/Config.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/scene/Time.h"
#include "engine/system/FileLock.h"
#include "sandbox/servers/GameServer.h"
#include "sandbox/servers/HttpServer.h"
#include "sandbox/servers/SandboxProcess.h"
#include "sandbox/shared/Cashier.h"

#include <csignal>

using namespace std;
using namespace Rivu;

namespace {
volatile sig_atomic_t isOver = false;

// In seconds since 1970.
double SystemTime() { return chrono::duration<double>(chrono::system_clock::now().time_since_epoch()).count(); }

void PrintLog()
{
	for(const Text &line : Log::TakeLines())
		fprintf(stderr, "%s\n", line.c_str());
}

struct OpenServers {
	unique_ptr<GameServer> game;
	unique_ptr<HttpServer> web;
};

// Avoids the ports that the system hands out by itself: another program could hold them when this server restarts.
// `port` 0 tries some free ones.
OpenServers Open(const Text &account, int port, const Text &key)
{
	constexpr int FIRST_PORT = 20'000;
	constexpr int LAST_PORT = 32'000;
	constexpr int MAX_TRIES = 100;

	Obj<Sandbox> sandbox = New<Sandbox>(account);
	random_device rng;
	for(int triesLeft = port ? 1 : MAX_TRIES;;) {
		try {
			const int webPort = port ? port : FIRST_PORT + int(rng() % (LAST_PORT - FIRST_PORT));
			auto game = make_unique<GameServer>(sandbox, webPort + 1, key);
			return {std::move(game), make_unique<HttpServer>(webPort + 1, webPort, key)};
		}
		catch(const Error &) {
			if(!--triesLeft)
				throw;
		}
	}
}

void Serve(OpenServers &servers, chrono::steady_clock::time_point startTime)
{
	servers.web->onPaid = [&servers](const Text &orderId) { servers.game->Server().Feature<Cashier>().ConfirmPayment(orderId); };
	printf("%s\n", servers.web->Url().c_str());
	fflush(stdout);

	constexpr double MAX_CLOCK_DIFFERENCE_SECONDS = 2;
	for(auto last = startTime; !isOver;) {
		this_thread::sleep_for(4ms);
		auto now = chrono::steady_clock::now();
		Time::Advance(chrono::duration<float>(now - exchange(last, now)).count());
		// The machine has slept, or somebody has set its clock.
		const double late = SystemTime() - servers.game->Server().Now();
		if(abs(late) > MAX_CLOCK_DIFFERENCE_SECONDS)
			Sandbox::SkipTime(late);
		servers.game->Update();
		servers.web->Update();
		PrintLog();
	}
}
}

int main(int argc, char **argv)
{
	for(int end : {SIGTERM, SIGINT, SIGHUP})
		signal(end, [](int) { isOver = true; });

	Text account = argc > 1 ? argv[1] : "";
	if(!account.empty())
		Paths::AddWritable(filesystem::absolute(account).parent_path());
	// The previous server may still be writing the account.
	constexpr double LOCK_TIMEOUT_SECONDS = 10;
	optional<FileLock> lock;
	if(!account.empty() && !lock.emplace(account + ".lock", LOCK_TIMEOUT_SECONDS)) {
		fprintf(stderr, "%s: another sandbox has it open\n", account.c_str());
		return 1;
	}

	const auto startTime = chrono::steady_clock::now();
	Sandbox::SetStartTime(SystemTime());
	Random::Seed(random_device()());
	Config::Init();

	const int port = argc > 2 ? atoi(argv[2]) : 0;
	OpenServers servers;
	const bool isOpen = RunGuarded("server", [&] { servers = Open(account, port, SandboxProcess::Key()); });
	if(!isOpen) {
		PrintLog();
		return 1;
	}

	Serve(servers, startTime);
	servers.game->Server().account.Save();
}
