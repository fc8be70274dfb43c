/*
 * Keeps the game's log by pointing stderr at a file, so that other output printed to stderr lands
 * there as well. Open moves the log of the last run aside and starts an empty one; Write drains
 * the engine's lines into it and calls Open again when the file has grown too large. AddFailure
 * appends by path and so needs no open stream.
 */
#include "GameLog.h"

#include "engine/core/DateTime.h"
#include "engine/core/Log.h"
#include "engine/core/RunGuarded.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

#include <unistd.h>

using namespace std;

namespace Rivu {
namespace {
	// Pages and servers may cause errors without end.
	constexpr size_t MAX_LINE_BYTES = 4000;
	constexpr int MAX_LINES_AT_ONCE = 100;
	constexpr int64_t MAX_FILE_BYTES = 5 << 20;

	Text LogFile() { return Paths::PersistentFile("game.log"); }
	Text WithTime(const Text &line) { return DateTime::Now().Format("MM-dd HH:mm:ss") + " " + line + "\n"; }
	void WriteLine(const Text &line) { fputs(WithTime(line.substr(0, MAX_LINE_BYTES)).c_str(), stderr); }
}

void GameLog::Open()
{
	rename(LogFile().c_str(), Paths::PersistentFile("game.before.log").c_str());
	if(!freopen(LogFile().c_str(), "w", stderr))
		Log::Warning("no log");
	// Each line reaches the file as soon as it ends, even if the process is killed right after.
	setlinebuf(stderr);
}

void GameLog::Write()
{
	int count = 0;
	for(const Text &line : Log::TakeLines()) {
		if((Log::IsError(line) || Log::IsWarning(line)) && ++count <= MAX_LINES_AT_ONCE)
			WriteLine(line);
		// Only developers start the game in a terminal.
		if(line.starts_with("warning: there is no ") && isatty(STDOUT_FILENO))
			printf("%s\n", line.c_str());
	}
	if(count > MAX_LINES_AT_ONCE)
		WriteLine(to_string(count - MAX_LINES_AT_ONCE) + " more lines");
	if(ftello(stderr) > MAX_FILE_BYTES)
		Open();
}

void GameLog::AddFailure(const Text &reason)
{
	RunGuarded("log", [&] { Files::Append(LogFile(), WithTime(reason)); });
}
}
