// Finds long frames: plays walks without cached drawings, as in players' installations, and lists the long frames.
// Only the processor time of the game's own thread counts.
//
//     frames [walks/shop.txt ...]       FRAMES=8 frames ...  lists all above 8 ms
#include "Stopwatch.h"
#include "client/player/Where.h"
#include "engine/audio/AudioDevice.h"
#include "engine/core/ThreadPool.h"
#include "engine/render/Atlas.h"
#include "engine/render/SpriteRasterizer.h"
#include "engine/render/Sprites.h"
#include "engine/scene/App.h"
#include "tests/stage/Threads.h"
#include "tests/walks/Walk.h"

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace std;
using namespace Rivu;

namespace {
constexpr array LIMITS{8, 16, 30};

struct Sum {
	const char *place;
	int frames = 0, above[LIMITS.size()]{};
	double worst = 0, all = 0;
};

// The sums of all walks.
struct Sums {
	Sum tables{.place = "at tables"}, machines{.place = "at machines"}, arrivals{.place = "on entering"}, others{.place = "elsewhere"};
};

// The sum to which a frame belongs: that depends on the time since the player has entered the scene.
Sum &SumOfFrame(Sums &sums, double secondsInScene)
{
	constexpr double ARRIVAL_SECONDS = 0.5;
	if(secondsInScene < ARRIVAL_SECONDS)
		return sums.arrivals;
	if(Where::IsAtTable())
		return sums.tables;
	return Where::IsAtMachine() ? sums.machines : sums.others;
}

void PlayWalk(const Text &walk, Sums &sums)
{
	const double listedMillis = getenv("FRAMES") ? atof(getenv("FRAMES")) : 16;
	Window window;
	Stage stage(&window);
	AudioDevice::Open();
	ThreadPool::SetFrameWaiting(false);

	Text scene;
	double entered = 0;
	stage.frame = [&](float seconds) {
		auto begun = chrono::steady_clock::now();
		const double before = Threads::ProcessorSeconds();
		App::RunFrame(seconds);
		SpriteRasterizer::Receive();
		const double millis = (Threads::ProcessorSeconds() - before) * 1000;
		if(scene != ActiveScene()) {
			scene = ActiveScene();
			entered = Time::RealTime();
		}

		const double secondsInScene = Time::RealTime() - entered;
		Sum &sum = SumOfFrame(sums, secondsInScene);
		++sum.frames;
		sum.all += millis;
		sum.worst = max(sum.worst, millis);
		for(size_t i = 0; i < LIMITS.size(); ++i)
			sum.above[i] += millis > LIMITS[i] ? 1 : 0;

		if(millis > listedMillis) {
			printf("%5.1f ms  %-12s %-12s %7.2f s after it was entered  %s\n", millis, sum.place, scene.c_str(), secondsInScene,
				walk.c_str());
		}
		// Stands in for the upload to the graphics card.
		Sprites::Pages().TakeUploads();
		// Walks run faster than real time. Background work gets as much time here as in a game that somebody plays.
		while(!ThreadPool::IsIdle() && Millis(begun) < double(seconds) * 1000)
			this_thread::sleep_for(500us);
	};

	Walk played(stage, filesystem::temp_directory_path());
	if(Text trouble = played.Run(walk); !trouble.empty())
		printf("%s\n", trouble.c_str());
}
}

int main(int argc, char **argv)
{
	vector<Text> walks(argv + 1, argv + argc);
	if(walks.empty())
		walks = {"walks/lobby.txt", "walks/table.txt", "walks/machine.txt", "walks/shop.txt"};
	// Shared with the children: each walk runs in a process of its own.
	auto *sums = new(mmap(nullptr, sizeof(Sums), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0)) Sums;
	setlinebuf(stdout);

	for(const Text &walk : walks) {
		if(pid_t game = fork())
			waitpid(game, nullptr, 0);
		else {
			PlayWalk(walk, *sums);
			return 0;
		}
	}

	for(const Sum *sum : {&sums->tables, &sums->machines, &sums->arrivals, &sums->others}) {
		printf("%-12s %7d frames of %.2f ms", sum->place, sum->frames, sum->all / max(sum->frames, 1));
		for(size_t i = 0; i < LIMITS.size(); ++i)
			printf("  %d above %d ms", sum->above[i], LIMITS[i]);
		printf("  the longest %.0f\n", sum->worst);
	}
}
