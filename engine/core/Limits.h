// How much may come from outside, whoever sends it: a page, a message, a release or a server. What is beyond is refused where it comes in.
#pragma once

#include <cstddef>
#include <cstdint>

namespace Engine {
namespace Limits {
	// A file of a release, and all of them. Their sizes are promises of the host, and so is what a bundle unpacks to.
	constexpr int64_t FILE_BYTES = 256 << 20, RELEASE_BYTES = int64_t(2) << 30, MANIFEST_BYTES = 1 << 20;
	constexpr int RELEASE_FILES = 5'000;
	// What a server answers, and what it answers to a page.
	constexpr int64_t ANSWER_BYTES = 16 << 20, ANSWER_TO_SCRIPT_BYTES = 1 << 20;
	constexpr int64_t PICTURE_BYTES = 10 << 20;
	// File systems limit the length of names, and companion files add a suffix.
	constexpr size_t NAME_BYTES = 200;

	// Memory of all scripts, a script or a text within them, a text and a document that they exchange with the game, and how many
	// values a table may hold there, within how many others.
	constexpr size_t SCRIPTS_BYTES = 64 << 20, SCRIPT_TEXT_BYTES = 1 << 20, GIVEN_TEXT_BYTES = 32 << 10, GIVEN_DOCUMENT_BYTES = 256 << 10;
	constexpr int GIVEN_VALUES = 100'000, GIVEN_DEPTH = 32;

	// Nodes and components in the scene, and copies of copies: a window's row, its cell. A template that copies itself would fill all
	// memory.
	constexpr size_t OBJECTS = 60'000;
	constexpr int COPY_DEPTH = 5;
	// Numbers of 32 and 64 bits, whichever sign they have: later sums must not overflow.
	constexpr int64_t NUMBER = 2'140'000'000, LONG_NUMBER = INT64_MAX / 2;
	// Throws for a number that is beyond all reason.
	int64_t DemandSensible(int64_t number, int64_t most = LONG_NUMBER);

	// The largest side of a picture from the web, and of one in a bundle; the widest outline of a letter.
	constexpr int WEB_PICTURE_SIDE = 2048, PICTURE_SIDE = 4096;
	constexpr float OUTLINE_PIXELS = 100;

	// A few bytes can hold hours of silence.
	constexpr double SOUND_SECONDS = 300, FILM_SECONDS = 300;
	// The longest that a page waits for an answer.
	constexpr int ANSWER_TO_SCRIPT_SECONDS = 60;

	constexpr int SCRIPT_WINDOWS = 20, EVENTS_PER_FRAME = 10'000;
}

// Counts what running scripts ask of others: `most` at once, and as many again over `seconds`. The game itself is not counted.
class Quota {
public:
	constexpr Quota(int most, double seconds) : most(most), seconds(seconds) {}
	// Throws when scripts have asked too often. `now` is in seconds.
	void CountRequest(double now);

private:
	const double most, seconds;
	double used = 0, since = 0;
};
}
