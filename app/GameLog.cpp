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
	Text LogFile() { return Paths::PersistentFile("game.log"); }
	Text WithTime(const Text &line) { return DateTime::Now().Format("MM-dd HH:mm:ss") + " " + line + "\n"; }
}

void GameLog::Open()
{
	rename(LogFile().c_str(), Paths::PersistentFile("game.before.log").c_str());
	if(!freopen(LogFile().c_str(), "w", stderr))
		Log::Warning("no log");
	setlinebuf(stderr);
}

void GameLog::Write()
{
	for(const Text &line : Log::TakeLines()) {
		if(Log::IsError(line) || Log::IsWarning(line))
			fputs(WithTime(line).c_str(), stderr);
		// Only developers start the game in a terminal.
		if(line.starts_with("warning: there is no ") && isatty(STDOUT_FILENO))
			printf("%s\n", line.c_str());
	}
}

void GameLog::AddFailure(const Text &reason)
{
	RunGuarded("log", [&] { Files::Append(LogFile(), WithTime(reason)); });
}
}
