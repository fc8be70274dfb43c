#pragma once

#include <ctime>
#include <unistd.h>

namespace Rivu {
// Threads beside the test's own, which load, download and listen.
struct Threads {
	// Returns once all others have done what they can. A step that waits for them takes as much of the game's time on a busy machine as on
	// an idle one.
	static void WaitForOthers()
	{
		using namespace std::chrono_literals;
		for(auto end = std::chrono::steady_clock::now() + 1s; AreBusy() && std::chrono::steady_clock::now() < end;)
			std::this_thread::sleep_for(50us);
	}

	// The seconds that this thread has worked, however long it has waited for its turn.
	static double ProcessorSeconds()
	{
		timespec time{};
		clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
		return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
	}

private:
	static bool AreBusy()
	{
		const Text own = std::to_string(gettid());
		std::error_code gone;
		for(const auto &thread : std::filesystem::directory_iterator("/proc/self/task", gone)) {
			// "12 (name) S ..": R runs or waits for its turn, D waits for the disk.
			std::ifstream in(thread.path() / "stat");
			Text stat;
			std::getline(in, stat);
			const size_t state = stat.rfind(')') + 2;
			if(thread.path().filename() != own && state < stat.size() && (stat[state] == 'R' || stat[state] == 'D'))
				return true;
		}

		return false;
	}
};
}
