#pragma once

#include <future>

namespace Engine {
// Runs work that takes longer than a frame on a few threads, in the order of the calls; urgent work goes first.
// The work may use only what it captures, and the log.
class ThreadPool {
public:
	enum class Urgency { USUAL, URGENT };

	// The future holds the result or the exception. It may be dropped when nobody needs the result any more.
	template <class F> static auto Run(F work, Urgency urgency = Urgency::USUAL)
	{
		auto task = std::make_shared<std::packaged_task<std::invoke_result_t<F>()>>(std::move(work));
		auto result = task->get_future();
		Add([task] { (*task)(); }, urgency);
		return result;
	}

	// For what a frame shows: a picture, a film, the outline of a shape.
	template <class F> static auto RunForFrame(F work, Urgency urgency = Urgency::USUAL)
	{
		return isFrameWaiting ? std::async(std::launch::deferred, std::move(work)) : Run(std::move(work), urgency);
	}

	// Whether a frame waits until all its pictures are ready, as walks and tests need it. For players, threads prepare pictures beside
	// the frames, and each picture appears when it is ready.
	static bool IsFrameWaiting() { return isFrameWaiting; }
	static void SetFrameWaiting(bool isOn) { isFrameWaiting = isOn; }
	// Whether no work is waiting or running.
	static bool IsIdle();

private:
	static void Add(std::function<void()> work, Urgency urgency);
	static inline bool isFrameWaiting = true;
};

// Work that begins only when somebody asks for its result counts as ready, too.
template <class T> bool IsReady(const std::future<T> &result)
{
	return result.wait_for(std::chrono::seconds(0)) != std::future_status::timeout;
}
}
