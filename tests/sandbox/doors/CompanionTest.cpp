/*
 * Kills a sandbox process at random moments while a player shoots at it, and measures how much
 * play is missing from the saved file. Shooter notes the coins and the time of each fire answer.
 * After the process has ended, the test reads the kept coins and asks Lost when the player first
 * had fewer. Begin has to succeed before a round, as it finds the port of the new process and
 * forgets the answers of the old one.
 */
#include "Books.h"
#include "Companion.h"
#include "Files.h"
#include "Http.h"
#include "NetCenter.h"
#include "Random.h"
#include "Time.h"

#include <csignal>
#include <sys/wait.h>

using namespace std;
using namespace Rivu;

// A player who shoots without a pause at a sandbox that may die at any moment.
struct Shooter : Shared {
	using Clock = chrono::steady_clock;

	void OnAddress(int code, Text text)
	{
		if(!code)
			port = Json::Parse(text).At("port").As<int>();
	}
	void OnShot(const Json &shot) { coins.push_back({shot.At("totalGold").As<int64_t>(), Clock::now()}); }

	void Step()
	{
		// Begin also calls Step while it has no port or connection yet, so shots wait for both.
		if(port && NetCenter::IsReady())
			NetCenter::FireVerify(Books::USER, 1, 1, 2101, 0.25f, -0.5f, 7);
		NetCenter::Update();
		Http::Deliver();
		Time::Advance(0.002f);
		this_thread::sleep_for(2ms);
	}
	bool Begin(const Text &url)
	{
		port = 0;
		coins.clear();
		Http::Get(url + "fish3d/getconn", 5, {this, &Shooter::OnAddress});
		// Gives up after 5000 steps of at least 2 ms, which is 10 seconds or more.
		for(int i = 0; i < 5000 && !port; ++i)
			Step();
		NetCenter::Connect("127.0.0.1", port);
		for(int i = 0; i < 5000 && coins.empty(); ++i)
			Step();
		return !coins.empty();
	}
	// For how long the player had less already than was kept.
	double Lost(int64_t kept, Clock::time_point end) const
	{
		// Shooting lowers the coins, so the first answer below the kept number was not saved. With
		// answers 990, 980, 970 and 980 kept, the loss counts from 970.
		auto next = ranges::find_if(coins, [&](const auto &heard) { return heard.first < kept; });
		return next == coins.end() ? 0 : chrono::duration<double>(end - next->second).count();
	}

	int port = 0;
	vector<pair<int64_t, Clock::time_point>> coins;
};

// With KILLS=100 it takes its time, and tells the worst.
TEST(CompanionTest, AKilledSandboxComesBackWithAllButTheLastSecond)
{
	Text file = Paths::Join(Paths::Persistent(), "killed.json");
	{
		Books books(file);
		books.Set(Books::COINS, 1'000'000'000);
	}
	Obj<Shooter> player = New<Shooter>();
	NetCenter::Listen<&Shooter::OnShot>("fire_response", player.Get());
	Companion sandbox(file, Paths::Join(Paths::Persistent(), "sandbox.log"));
	double worst = 0;
	// Counts down to 0 inclusive: 4 means four kills and one polite end.
	for(int kills = getenv("KILLS") ? atoi(getenv("KILLS")) : 4; kills >= 0; --kills) {
		ASSERT_TRUE(player->Begin(sandbox.Url())) << Files::ReadText(Paths::Join(Paths::Persistent(), "sandbox.log"));
		for(auto end = Shooter::Clock::now() + chrono::milliseconds(Random::Range(1, 1200)); Shooter::Clock::now() < end; )
			player->Step();
		// The last one is only told to end, and loses nothing.
		auto end = Shooter::Clock::now();
		kill(sandbox.Process(), kills ? SIGKILL : SIGTERM);
		siginfo_t gone;
		// The file is read after the process is gone. WNOWAIT leaves its exit status to be
		// collected later.
		waitid(P_PID, id_t(sandbox.Process()), &gone, WEXITED | WNOWAIT);
		double lost = player->Lost(Books(file).Coins(), end);
		EXPECT_LT(lost, kills ? 1 : 0.05);
		worst = max(worst, lost);
		NetCenter::Close();
		if(kills)
			for(int process = sandbox.Process(); sandbox.Process() == process || sandbox.Process() < 0; this_thread::sleep_for(5ms))
				sandbox.Watch();
	}
	NetCenter::Ignore<&Shooter::OnShot>("fire_response", player.Get());
	RecordProperty("worst", to_string(worst));
	if(getenv("KILLS"))
		printf("at worst %.2f s of play were lost\n", worst);
	Log::Take();
}
