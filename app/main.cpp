// The game for players, as HELP tells. It runs in a window, against a sandbox of its own unless another server is named. `tools/game.cpp`
// plays walks with the same parts.
#include "GameLog.h"
#include "OwnSandbox.h"
#include "client/core/Deployment.h"
#include "client/core/Global.h"
#include "client/net/NetCenter.h"
#include "client/player/Where.h"
#include "client/rendering/FramePresenter.h"
#include "client/session/CommandLine.h"
#include "client/session/GameStart.h"
#include "client/session/Servers.h"
#include "client/ui/scenes/FPS.h"
#include "engine/audio/AudioDevice.h"
#include "engine/core/Random.h"
#include "engine/core/ThreadPool.h"
#include "engine/scene/App.h"
#include "engine/system/FileLock.h"
#include "engine/system/Files.h"
#include "engine/system/Http.h"
#include "engine/system/Paths.h"
#include "engine/system/Settings.h"

#include <SDL.h>
#include <csignal>
#include <sys/stat.h>
#include <unistd.h>

using namespace std;
using namespace Rivu;

namespace {
constexpr const char *HELP = "rivu [--size 1136x640] [--notch 50 [left|right]] [--language EN|CN|TW] [--settings FILE] [--server URL]\n";

volatile sig_atomic_t isOver = false;

// The text in lines of at most this many letters, unless a word is longer.
Text Wrapped(Text text, size_t width)
{
	size_t lineStart = 0;
	while(text.size() - lineStart > width) {
		const size_t space = text.rfind(' ', lineStart + width);
		if(space == Text::npos || space <= lineStart)
			break;
		text[space] = '\n';
		lineStart = space + 1;
	}
	return text;
}

// Players who have not started the game from a terminal read the reason in a message box.
int Refuse(const Text &why)
{
	fprintf(stderr, "%s\n", why.c_str());
	if(!Paths::IsProject() && !isatty(STDERR_FILENO)) {
		constexpr size_t LINE_LENGTH = 80;
		SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "Rivu", Wrapped(why, LINE_LENGTH).c_str(), nullptr);
	}
	return 1;
}

// Names a missing part of the installation: files may have been deleted, or only partly unpacked.
Text MissingPart()
{
	for(const char *part : {"deployment.yaml", "sandbox/newcomer.json", "content/styles.yaml", "content/faces", "content/parts",
			"content/drawn", "content/sounds"}) {
		if(!Files::Exists(Paths::Root() + part))
			return part;
	}
	return "";
}

int WantedFrameRate() { return clamp(App::targetFrameRate, 10, 240); }

// Frames per second. The lobby, the hall and the login need only a few while the player is idle.
int FrameRateFor(const Window &window)
{
	constexpr int HIDDEN_RATE = 10;
	constexpr int RESTING_RATE = 15;
	constexpr int LEFT_ALONE_RATE = 5;
	constexpr float RESTING_SECONDS = 20, LEFT_ALONE_SECONDS = 60;
	if(!window.IsVisible())
		return HIDDEN_RATE;
	const bool canRest = Where::IsInHall() || Where::IsAtLogin();
	if(!canRest || window.SecondsIdle() <= RESTING_SECONDS)
		return WantedFrameRate();
	return min(WantedFrameRate(), window.SecondsIdle() > LEFT_ALONE_SECONDS ? LEFT_ALONE_RATE : RESTING_RATE);
}

// Work that is done now and then while the game runs. It saves the settings and the log, as the process may be killed at any moment.
void DoHousekeeping(optional<OwnSandbox> &sandbox)
{
	constexpr auto INTERVAL = 500ms;
	static auto next = chrono::steady_clock::now();
	if(chrono::steady_clock::now() < next)
		return;

	next = chrono::steady_clock::now() + INTERVAL;
	Settings::Save();
	GameLog::Write();
	if(sandbox)
		sandbox->Update();
}

void Play(Window &window, optional<OwnSandbox> &sandbox)
{
	for(int end : {SIGTERM, SIGINT, SIGHUP})
		signal(end, [](int) { isOver = true; });

	GameLog::Open();
	ThreadPool::SetFrameWaiting(false);
	Random::Seed(random_device()());
	GameStart::Run();
	FramePresenter presenter(&window);
	LoadScene("");
	App::RunFrame(0.025f);
	// The first frame comes before this, since opening the audio device can take longer than a frame.
	AudioDevice::Open();

	auto last = chrono::steady_clock::now();
	while(window.PollEvents() && !App::hasQuit && !isOver) {
		DoHousekeeping(sandbox);
		if(window.IsVisible())
			presenter.ShowFrames();
		else
			presenter.PaintFrames();
		const int rate = FrameRateFor(window);
		Rivu::FPS::SetIdle(rate < WantedFrameRate());
		Http::WaitUntil(last + 1'000'000us / rate);
		auto now = chrono::steady_clock::now();
		App::RunFrame(chrono::duration<float>(now - exchange(last, now)).count());
	}

	NetCenter::Close();
	App::Quit();
}

int Run(int argc, char **argv)
{
	const CommandLine options(argc, argv);
	if(options.Has("--help")) {
		printf("%s", HELP);
		return 0;
	}
	if(Text part = MissingPart(); !part.empty())
		return Refuse("Rivu's folder is not complete, " + part + " is missing. Please unpack it anew.");

	// Only this user may read the files that the game writes, such as the account and logs.
	umask(077);
	Paths::UseHome();
	constexpr double LOCK_TIMEOUT_SECONDS = 3;
	const FileLock lock(Paths::PersistentFile("lock"), LOCK_TIMEOUT_SECONDS);
	if(!lock)
		return Refuse("Rivu is running already.");

	Deployment::ReadOwn();
	const Text server = options.ValueOf("--server");
	const Text settings = options.ValueOf("--settings");
	optional<OwnSandbox> sandbox;
	if(server.empty() && settings.empty() && Global::srvUrl() == Deployment::SANDBOX_URL) {
		if(OwnSandbox::IsAccountTooNew())
			return Refuse("A newer version of Rivu has saved your game. Please play on with that one; nothing has been changed.");
		sandbox.emplace();
	}

	// The window opens while the sandbox starts; both take a moment.
	options.Apply();
	Window window = options.OpenWindow(0, 0, "Rivu");
	Servers::Use(sandbox ? sandbox->WaitForUrl() : server, settings, Servers::BY_PLAYER);
	Play(window, sandbox);
	return 0;
}
}

int main(int argc, char **argv)
{
	try {
		return Run(argc, argv);
	}
	catch(const exception &e) {
		GameLog::AddFailure(e.what());
		return Refuse(e.what());
	}
}
