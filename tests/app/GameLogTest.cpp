/*
 * A child process writes far more to the game's log than its limit allows, and tells by its exit
 * code whether the log and its predecessor stayed small together and still end with the newest
 * line.
 */
#include "app/GameLog.h"

#include "engine/core/Log.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

using namespace std;
using namespace Rivu;

namespace {
// In a process of its own: the log takes the place of its error output.
void FillLog()
{
	constexpr int FRAMES = 60, LINES = 300;
	// The loop writes 60 * 300 * 8000 = 144 million characters, about seven times this limit.
	constexpr int64_t MAX_BYTES = 20 << 20;
	GameLog::Open();
	for(int frame = 0; frame < FRAMES; ++frame) {
		for(int line = 0; line < LINES; ++line)
			Log::Error(Text(8000, 'x'));
		GameLog::Write();
	}
	Log::Error("the last word");
	GameLog::Write();

	const Text log = Files::ReadBytes(Paths::PersistentFile("game.log"));
	const int64_t size = Files::Size(Paths::PersistentFile("game.before.log")) + int64_t(log.size());
	_exit(size < MAX_BYTES && log.ends_with("the last word\n") ? 0 : 1);
}
}

TEST(GameLog, EndsSomewhereWhateverAPageWrites) { EXPECT_EXIT(FillLog(), testing::ExitedWithCode(0), ""); }
