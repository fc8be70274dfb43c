// Limits for data from outside: pages, messages, releases and servers. Larger data is refused when it is read.
#pragma once

#include <cstddef>
#include <cstdint>

namespace Engine {
namespace Limits {
	// Releases. These sizes are promises of the host.
	// One file, and also what a bundle unpacks to.
	constexpr int64_t FILE_BYTES = 256 << 20;
	// All files of a release together.
	constexpr int64_t RELEASE_BYTES = int64_t(2) << 30;
	constexpr int64_t MANIFEST_BYTES = 1 << 20;
	constexpr int RELEASE_FILES = 5000;
	// File systems limit the length of names, and companion files add a suffix.
	constexpr size_t NAME_BYTES = 200;

	// The answer of a server to the game.
	constexpr int64_t ANSWER_BYTES = 16 << 20;
	// The longest answer that a page's script gets.
	constexpr int64_t ANSWER_TO_SCRIPT_BYTES = 1 << 20;
	// How long the script waits for that answer.
	constexpr int ANSWER_TO_SCRIPT_SECONDS = 60;

	// The memory of all scripts together.
	constexpr size_t SCRIPTS_BYTES = 64 << 20;
	// A script, and a text that a script makes for itself.
	constexpr size_t SCRIPT_TEXT_BYTES = 1 << 20;
	// A text that a script gives to the game.
	constexpr size_t GIVEN_TEXT_BYTES = 32 << 10;
	// A JSON document between scripts and the game.
	constexpr size_t GIVEN_DOCUMENT_BYTES = 256 << 10;
	// The values of a table that passes between them.
	constexpr int GIVEN_VALUES = 100'000;
	// How deep tables may lie in tables there.
	constexpr int GIVEN_DEPTH = 32;
	constexpr int SCRIPT_WINDOWS = 20;
	// Scripts add no setting when the device keeps this many, and none with a longer name or text.
	constexpr int SETTINGS = 5000;
	constexpr size_t SETTING_BYTES = 500;

	// Nodes and components in the scene.
	constexpr size_t OBJECTS = 60'000;
	// Copies of copies: a window's row, its cell. A template that copies itself would fill all memory.
	constexpr int COPY_DEPTH = 5;
	constexpr int EVENTS_PER_FRAME = 10'000;

	// The largest number of 32 bits that is taken from outside, whichever sign it has: later sums must not overflow.
	constexpr int64_t INT32_FROM_OUTSIDE = 2'140'000'000;
	// The largest number of 64 bits that is taken from outside.
	constexpr int64_t INT64_FROM_OUTSIDE = INT64_MAX / 2;

	// The file of a picture from the web.
	constexpr int64_t WEB_PICTURE_BYTES = 10 << 20;
	// The larger side of such a picture, in pixels.
	constexpr int WEB_PICTURE_SIDE = 2048;
	// The larger side of a picture in a bundle.
	constexpr int PICTURE_SIDE = 4096;
	// The outline of a letter.
	constexpr float OUTLINE_PIXELS = 100;

	// The poses of a clip that moves in steps.
	constexpr float CLIP_POSES = 10'000;
	// A few bytes can hold hours of silence.
	constexpr double SOUND_SECONDS = 300, FILM_SECONDS = 300;

	// Returns the number. Throws if it is greater than `limit`, or less than -`limit`.
	int64_t RequireInRange(int64_t number, int64_t limit = INT64_FROM_OUTSIDE);
}
}
