#include "client/core/EventCenter.h"
#include "client/core/Global.h"
#include "client/downloads/CrashGuard.h"
#include "client/net/LocalServer.h"
#include "client/net/NetCenter.h"
#include "client/platform/BI.h"
#include "client/tables/Config.h"
#include "client/ui/scenes/FPS.h"
#include "engine/assets/Bundle.h"
#include "engine/core/Clock.h"
#include "engine/core/Limits.h"
#include "engine/core/Random.h"
#include "engine/core/ThreadPool.h"
#include "engine/render/Material.h"
#include "engine/scene/App.h"
#include "engine/system/Files.h"
#include "engine/system/Http.h"
#include "engine/system/Paths.h"
#include "engine/system/Screen.h"
#include "engine/system/Settings.h"
#include "sandbox/Sandbox.h"
#include "tests/stage/Arrange.h"

using namespace std;

// Resets what a test may leave behind.
struct FreshStart : testing::EmptyTestEventListener {
	void OnTestStart(const testing::TestInfo &) override
	{
		Random::Seed(1);
		LoadScene("none");
		FinishRequests();
		ForgetTemplates();
		Rivu::CrashGuard::Suspend();
		Rivu::EventCenter::Trigger("evt_other_player");
		Screen::Resize(1136, 640);
		Screen::SetMargins({});
		Clock::Unfreeze();
		Rivu::Sandbox::SetStartTime(serverStartTime);
		Files::Remove(Paths::PersistentFile("settings.json"));
		Settings::Load();
		Files::Remove(Paths::PersistentFile("untold-10001.json"));
		ShaderGlobals::areCostlyLooksOn = true;
		ThreadPool::SetFrameWaiting(true);
		// The frame rate is measured only while painting, which few tests do.
		Rivu::Arrange(Rivu::FPS::fps2) = Rivu::FPS::FULL_RATE;
		Rivu::Global::SetLang("EN");
		Log::TakeLines();
	}

	// Before the next test starts, its suite may already read the content.
	void OnTestEnd(const testing::TestInfo &) override
	{
		Rivu::NetCenter::UseLocalServer(nullptr);
		Paths::SetPersistent(persistentFolder);
		Paths::SetPackaged(packagedFolder);
	}

private:
	const Text persistentFolder = Paths::Persistent(), packagedFolder = Paths::Packaged();
	const double serverStartTime = Rivu::Sandbox::StartTime();

	// The game forgets unused templates between scenes; only many tests in one process gather too many.
	static void ForgetTemplates()
	{
		if(Object::CountLive() > Limits::OBJECTS / 2)
			Bundle::ReleaseUnused();
	}

	// Answers that are under way would reach the next test.
	static void FinishRequests()
	{
		constexpr int MAX_WAITS = 500;
		App::RunFrame(0.01f);
		for(int i = 0; i < MAX_WAITS && Http::IsBusy(); ++i) {
			this_thread::sleep_for(chrono::milliseconds(1));
			App::RunFrame(0.001f);
		}
	}
};

int main(int argc, char **argv)
{
	testing::InitGoogleTest(&argc, argv);
	// Death tests start a new process, since a fork would lack the threads that paint and download.
	GTEST_FLAG_SET(death_test_style, "threadsafe");
	Rivu::Arrange(Rivu::BI::isSending) = false;
	Paths::AddWritable(filesystem::temp_directory_path());
	// The sandbox reads the game's tables, too.
	Rivu::Global::SetConfigLoaded(Rivu::Config::Init());
	testing::UnitTest::GetInstance()->listeners().Append(new FreshStart);
	int failed = RUN_ALL_TESTS();
	if(testing::GTEST_FLAG(filter) == "*" || testing::UnitTest::GetInstance()->test_to_run_count())
		return failed;
	fprintf(stderr, "No test has such a name.\n");
	return 1;
}
