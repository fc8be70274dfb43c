// Work that no frame has time for. A few threads do it, one thing after the other in the order in which it was asked for;
// what is urgent goes before all else.
// It may touch only what it brings along, and the log.
#pragma once

#include <future>

namespace Engine {
class Background {
public:
	// What comes of it, or the error in which it has ended. Whoever does not want it any more forgets it.
	template <class F> static auto Run(F work, bool isUrgent = false)
	{
		auto task = std::make_shared<std::packaged_task<std::invoke_result_t<F>()>>(std::move(work));
		auto result = task->get_future();
		Add([task] { (*task)(); }, isUrgent);
		return result;
	}
	// Whether all is done.
	static bool IsFree();

private:
	static void Add(std::function<void()> work, bool isUrgent);
};

template <class T> bool IsReady(const std::future<T> &result) { return result.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }
}
