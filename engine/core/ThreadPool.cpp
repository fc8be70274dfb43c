#include "ThreadPool.h"

using namespace std;

namespace Engine {
namespace {
	struct WorkerPool {
		mutex lock;
		condition_variable_any more;
		deque<function<void()>> waiting;
		int busy = 0;
		// Destroyed first: the threads finish the work that has begun, and drop the rest.
		vector<jthread> threads;

		WorkerPool()
		{
			const unsigned count = clamp(thread::hardware_concurrency(), 3u, 5u) - 1;
			for(unsigned i = 0; i < count; ++i)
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
	WorkerPool &Workers()
	{
		static WorkerPool pool;
		return pool;
	}
}

bool ThreadPool::IsIdle()
{
	WorkerPool &pool = Workers();
	lock_guard held(pool.lock);
	return pool.waiting.empty() && !pool.busy;
}

void ThreadPool::Add(function<void()> work, Urgency urgency)
{
	WorkerPool &pool = Workers();
	lock_guard held(pool.lock);
	pool.waiting.insert(urgency == Urgency::URGENT ? pool.waiting.begin() : pool.waiting.end(), std::move(work));
	pool.more.notify_one();
}
}
