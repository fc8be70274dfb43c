#pragma once

#include "Affine.h"
#include "Node.h"

namespace Engine {
class Lettering;
struct Pixels;
}

namespace Rivu {
class Stage;

// Reads all that stands on the screen for more than a moment, and reports what is too small for a phone, wider than
// the place that it has, as pale as what lies behind it, or no words at all. On a phone with a camera also what lies below that, or
// behind a round corner, and buttons that do.
class LegibilityReport {
public:
	LegibilityReport();
	~LegibilityReport();
	// Whether letters stand out from what lies around them in this picture of the stage, where they first stand.
	void CompareColours(const Pixels &picture, Stage &stage);
	void SeeButtons(const Painter &painter);
	// What it could not read, a line each.
	Text Tell();
	// What can be pressed now and has no room for a finger, a line each.
	static Text Cramped(const Painter &painter);
	// Of its letters, in pixels from the lower left corner.
	static Rect PlaceOf(const Lettering &text);
	static Text PathOf(const Node &node);

private:
	// For how long it has been so large.
	struct Seen {
		Text text;
		float size = 0, beyond = 0, seconds = 0;
		bool isJudged = false;
	};
	void See(const Lettering &text, float size, float beyond);
	void Judge(const Node &node, const Seen &seen);
	// In pixels.
	void SeePlace(const Node &node, const Rect &place, const Text &what);

	std::unordered_map<const Node *, Seen> all;
	// Where the phone hides something, and for how long.
	std::unordered_map<const Node *, std::pair<Rect, float>> hidden;
	std::set<Text> compared;
	std::map<Text, Text> poor;
};
}
