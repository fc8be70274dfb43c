#pragma once

#include "Node.h"

namespace Engine { class Lettering; }

namespace Rivu {
// Reads all that stands on the screen for more than a moment, and reports what is too small for a phone, wider than
// the place that it has, or no words at all.
class LegibilityReport {
public:
	LegibilityReport();
	~LegibilityReport();
	// What it could not read, a line each.
	Text Tell();
	// What can be pressed now and has no room for a finger, a line each.
	static Text Cramped(const Painter &painter);

	// Letters below so many units are too small.
	float smallest = 15;

private:
	// The largest that it was, as windows grow when they open.
	struct Seen {
		Text text;
		float size = 0, beyond = 0;
		int frames = 0;
	};
	void See(const Lettering &text, float size, float beyond);
	void Judge(const Node &node, const Seen &seen);

	std::unordered_map<const Node *, Seen> all;
	std::map<Text, Text> poor;
};
}
