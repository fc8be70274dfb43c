/*
 * Kills a sandbox process at random moments while a player keeps changing the name, and measures
 * how many seconds of changes the saved account lacks. The names are rising numbers, so the name
 * in the file tells which change was the last one kept. Restless notes when each change was
 * answered, and SecondsLost looks up the first answer after the kept one. Each round connects anew
 * through Begin, and after a kill the test waits for another process before the next round.
 */
#include "sandbox/servers/SandboxProcess.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "engine/core/Random.h"
#include "engine/scene/Time.h"
#include "engine/system/Files.h"
#include "engine/system/Http.h"
#include "engine/system/Paths.h"
#include "sandbox/account/Account.h"
#include "tests/stage/Arrange.h"

#include <csignal>
#include <sys/wait.h>

using namespace std;
using namespace Rivu;

// A player who changes the name all the time, while the sandbox may be killed at any moment.
struct Restless : Shared {
	using Clock = chrono::steady_clock;

	void OnAddress(int code, Text text)
	{
		if(!code)
			port = Json::Parse(text).At("port").As<int>();
	}

	void OnName(const Json &answer) { answerTimes[stoi(answer.At("result").At("name").ToText())] = Clock::now(); }

	void Step()
	{
		if(port && NetCenter::IsReady())
			NetCenter::Send({{"cmd", "user"}, {"params", {{"action", "setName"}, {"name", to_string(++last)}}}});
		NetCenter::Update();
		Http::Deliver();
		Time::Advance(0.002f);
		this_thread::sleep_for(2ms);
	}

	bool Begin(const Text &url)
	{
		// The port and the answers belong to the previous process. The counter of names goes on,
		// so a later change has a higher number across restarts too.
		port = 0;
		answerTimes.clear();
		Http::Get(url + "fish3d/getconn", 5, {this, &Restless::OnAddress});
		for(int i = 0; i < 5000 && !port; ++i)
			Step();
		// The key has to be in place before Connect, because the client shows it when it joins.
		Arrange(Me::login).authorCode = SandboxProcess::Key();
		NetCenter::Connect("127.0.0.1", port);
		for(int i = 0; i < 5000 && answerTimes.empty(); ++i)
			Step();
		return !answerTimes.empty();
	}

	// The age of the first name change that the sandbox has lost, in seconds.
	double SecondsLost(const Text &kept, Clock::time_point end) const
	{
		// Finds the first number above the kept one: with 41 kept and answers for 40 to 43, that
		// is 42. If nothing higher was answered, nothing is lost.
		auto next = answerTimes.upper_bound(atoi(kept.c_str()));
		return next == answerTimes.end() ? 0 : chrono::duration<double>(end - next->second).count();
	}

	int port = 0, last = 0;
	map<int, Clock::time_point> answerTimes;
};

// With KILLS=100 the test takes longer, and shows the greatest loss.
TEST(SandboxProcessTest, AKilledSandboxComesBackWithAllButTheLastSecond)
{
	Text file = Paths::PersistentFile("killed.json");
	{
		Account account(file);
		account.Set(CurrencyId::DIAMONDS, 1'000'000'000);
	}

	Obj<Restless> player = New<Restless>();
	NetCenter::Listen<&Restless::OnName>("user_setName", player.Get());
	SandboxProcess sandbox(file, Paths::PersistentFile("sandbox.log"));
	double worst = 0;

	for(int kills = getenv("KILLS") ? atoi(getenv("KILLS")) : 4; kills >= 0; --kills) {
		ASSERT_TRUE(player->Begin(sandbox.WaitForUrl())) << Files::ReadText(Paths::PersistentFile("sandbox.log"));
		for(auto end = Restless::Clock::now() + chrono::milliseconds(Random::Range(1, 1200)); Restless::Clock::now() < end;)
			player->Step();

		// The last round asks the sandbox to end, which must lose nothing.
		auto end = Restless::Clock::now();
		// Remembered before the kill, since the loop below must tell the old process from its
		// successor.
		const int process = sandbox.ProcessId().value();
		kill(process, kills ? SIGKILL : SIGTERM);
		siginfo_t gone;
		// Waits until the process can write no more, but leaves its exit status for whoever
		// collects it.
		waitid(P_PID, id_t(process), &gone, WEXITED | WNOWAIT);
		double lost = player->SecondsLost(Account(file).Read(Saved::NAME), end);
		EXPECT_LT(lost, kills ? 1 : 0.05);

		worst = max(worst, lost);
		NetCenter::Close();
		if(kills) {
			// Goes on while there is no process, or still the old one.
			for(; !sandbox.ProcessId() || sandbox.ProcessId() == process; this_thread::sleep_for(5ms))
				sandbox.RestartIfEnded();
		}
	}

	NetCenter::Ignore<&Restless::OnName>("user_setName", player.Get());
	RecordProperty("worst", to_string(worst));
	if(getenv("KILLS"))
		printf("at worst %.2f s of play were lost\n", worst);
}
