#pragma once

namespace Rivu {
struct GameStart {
	// Opens the content, and adds to the global node what all scenes share. Call this at the start of the program; a second call does
	// nothing.
	static void Run();
};
}
