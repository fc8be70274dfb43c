#include "Background.h"

using namespace std;

namespace Engine {
namespace {
	struct Crew {
		mutex lock;
		condition_variable_any more;
		deque<function<void()>> waiting;
		int busy = 0;
		// Destroyed first: the threads finish the work that has begun, and drop the rest.
		vector<jthread> threads;

		Crew()
		{
			for(unsigned i = 0, count = clamp(thread::hardware_concurrency(), 3u, 5u) - 1; i < count; ++i)
				threads.emplace_back([this](stop_token end) { Work(end); });
		}

		void Work(stop_token end)
		{
			for(unique_lock held(lock); more.wait(held, end, [this] { return !waiting.empty(); }) && !end.stop_requested();) {
				function<void()> work = std::move(waiting.front());
				waiting.pop_front();
				++busy;
				held.unlock();
				work();
				held.lock();
				--busy;
			}
		}
	};

	// Static, so that the threads end before the game's own data.
	Crew &TheCrew()
	{
		static Crew crew;
		return crew;
	}
}

void Background::Add(function<void()> work, bool isUrgent)
{
	Crew &crew = TheCrew();
	lock_guard held(crew.lock);
	crew.waiting.insert(isUrgent ? crew.waiting.begin() : crew.waiting.end(), std::move(work));
	crew.more.notify_one();
}

bool Background::IsFree()
{
	Crew &crew = TheCrew();
	lock_guard held(crew.lock);
	return crew.waiting.empty() && !crew.busy;
}
}
