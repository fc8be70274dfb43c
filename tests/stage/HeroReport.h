#pragma once

#include "Node.h"

namespace Rivu {
class Stage;

// Looks at the own player's show while it has the stage: whether a sum or a name stands over who plays it or who cheers, or is covered
// by them, for longer than a moment.
class HeroReport {
public:
	void See(Stage &stage);
	// What stood over him, a line each.
	Text Tell();

private:
	float next = 0;
	// For how long each text has touched him.
	std::unordered_map<const Node *, float> touched;
	// How much of it at most, and what it read.
	std::map<Text, std::pair<float, Text>> poor;
};
}
