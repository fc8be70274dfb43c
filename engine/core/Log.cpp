/*
 * Keeps the newest log lines in memory until TakeLines fetches them. The public functions put the
 * level before the line as plain text, by which IsError and IsWarning recognise it later. One lock
 * guards the lines and their total length, which have to change together.
 */
#include "Log.h"

using namespace std;

namespace Engine {
namespace {
	mutex logLock;
	deque<Text> logLines;
	// The length of all these lines together.
	size_t logBytes = 0;

	// How lines of these levels begin.
	constexpr const char *ERROR = "error: ", *WARNING = "warning: ";

	void Write(const char *level, const Text &line)
	{
		constexpr size_t MAX_LINES = 10'000, MAX_BYTES = 8 << 20;
		lock_guard lock(logLock);
		logLines.push_back(Text(level) + line);
		logBytes += logLines.back().size();
		// The newest line stays even if it alone exceeds MAX_BYTES.
		while(logLines.size() > MAX_LINES || (logBytes > MAX_BYTES && logLines.size() > 1)) {
			logBytes -= logLines.front().size();
			logLines.pop_front();
		}
		if(getenv("LAYER_LOG"))
			fprintf(stderr, "%s%s\n", level, line.c_str());
	}
}

Text (*Log::findAsker)(const Text &warning) = nullptr;
Text (*Log::findThrower)() = nullptr;

void Log::Info(const Text &line) { Write("", line); }
// The asker runs before Write takes the lock, which is not recursive, so it may itself write to
// the log.
void Log::Warning(const Text &line) { Write(WARNING, findAsker ? line + findAsker(line) : line); }
void Log::Error(const Text &line) { Write(ERROR, line); }
bool Log::IsError(const Text &line) { return line.starts_with(ERROR); }
bool Log::IsWarning(const Text &line) { return line.starts_with(WARNING); }

vector<Text> Log::TakeLines()
{
	lock_guard lock(logLock);
	vector<Text> lines(logLines.begin(), logLines.end());
	logLines.clear();
	logBytes = 0;
	return lines;
}
}
