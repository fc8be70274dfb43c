// The outside servers on this machine:  server [books file] [port]
// Its first line tells the address to give to the game.
#include "Cashier.h"
#include "Config.h"
#include "Files.h"
#include "GameDoor.h"
#include "Time.h"
#include "WebDoor.h"

using namespace std;
using namespace Rivu;

int main(int count, char **words)
{
	auto last = chrono::steady_clock::now();
	Sandbox::opened = chrono::duration<double>(chrono::system_clock::now().time_since_epoch()).count();
	Paths::SetPackaged(CONTENT);
	Config::Init();
	int port = count > 2 ? atoi(words[2]) : 0;
	// Who starts it again under the same port finds the players still at the door.
	GameDoor game(New<Sandbox>(count > 1 ? words[1] : ""), port ? port + 1 : 0);
	WebDoor web(game.Port(), port);
	web.onPaid = [&](const Text &orderId) { game.Server().At<Cashier>().Pay(orderId); };
	printf("%s\n", web.Url().c_str());
	fflush(stdout);
	for(;;) {
		this_thread::sleep_for(4ms);
		auto now = chrono::steady_clock::now();
		Time::Advance(chrono::duration<float>(now - exchange(last, now)).count());
		game.Update();
		web.Update();
		for(const Text &line : Log::Take())
			fprintf(stderr, "%s\n", line.c_str());
	}
}
