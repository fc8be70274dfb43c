// Runs the sandbox as a server on this machine:  server [books file] [port]
// The first line of output is the address for the game. It ends with a key, without which requests are refused: other users of the machine
// and pages in a browser can find the ports, too.
#include "Cashier.h"
#include "Config.h"
#include "Files.h"
#include "GameServer.h"
#include "HttpServer.h"
#include "Random.h"
#include "SandboxProcess.h"
#include "Time.h"

#include <csignal>

using namespace std;
using namespace Rivu;

namespace {
volatile sig_atomic_t isOver = false;

// Avoids the ports that the system hands out by itself: another program could hold them when this server restarts.
pair<unique_ptr<GameServer>, unique_ptr<HttpServer>> Open(const Text &account, int port, const Text &key)
{
	constexpr int FIRST = 20'000, LAST = 32'000;
	Obj<Sandbox> sandbox = New<Sandbox>(account);
	random_device rng;
	for(int tries = port ? 1 : 100;;) {
		try {
			int at = port ? port : FIRST + int(rng() % (LAST - FIRST));
			auto game = make_unique<GameServer>(sandbox, at + 1, key);
			return {std::move(game), make_unique<HttpServer>(at + 1, at, key)};
		}
		catch(const Error &) {
			if(!--tries)
				throw;
		}
	}
}
}

static double Wall() { return chrono::duration<double>(chrono::system_clock::now().time_since_epoch()).count(); }

int main(int count, char **words)
{
	for(int end : {SIGTERM, SIGINT, SIGHUP})
		signal(end, [](int) { isOver = true; });

	Text account = count > 1 ? words[1] : "";
	if(!account.empty())
		Paths::AddOwn(filesystem::absolute(account).parent_path());
	// The previous server may still be writing the account.
	optional<FileLock> lock;
	if(!account.empty() && !lock.emplace(account + ".lock", 10)) {
		fprintf(stderr, "%s: another sandbox has them open\n", account.c_str());
		return 1;
	}

	auto last = chrono::steady_clock::now();
	Sandbox::startTime = Wall();
	Random::Seed(random_device()());
	Config::Init();

	unique_ptr<GameServer> game;
	unique_ptr<HttpServer> web;
	if(!RunGuarded("server", [&] { tie(game, web) = Open(account, count > 2 ? atoi(words[2]) : 0, SandboxProcess::Key()); })) {
		for(const Text &line : Log::TakeLines())
			fprintf(stderr, "%s\n", line.c_str());
		return 1;
	}

	web->onPaid = [&](const Text &orderId) { game->Server().Feature<Cashier>().ConfirmPayment(orderId); };
	printf("%s\n", web->Url().c_str());
	fflush(stdout);

	while(!isOver) {
		this_thread::sleep_for(4ms);
		auto now = chrono::steady_clock::now();
		Time::Advance(chrono::duration<float>(now - exchange(last, now)).count());
		// The machine has slept, or somebody has set its clock.
		if(double late = Wall() - game->Server().Now(); abs(late) > 2)
			Sandbox::startTime += late;
		game->Update();
		web->Update();
		for(const Text &line : Log::TakeLines())
			fprintf(stderr, "%s\n", line.c_str());
	}

	game->Server().account.Save();
}
