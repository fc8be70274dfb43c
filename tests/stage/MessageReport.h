#pragma once

#include "FreePlace.h"

namespace Rivu {
// Watches all short messages: in whatever window one stands, it may not cover a text or a button for longer than a moment.
class MessageReport {
public:
	void Inspect();
	// Returns the messages that covered something, a line each.
	Text TakeFaults();

private:
	void Inspect(const Node &message, const Node &box);

	float secondsToNextLook = 0;
	// For how many seconds each message has covered the same node.
	std::map<std::pair<const Node *, const Node *>, float> covering;
	std::map<Text, Text> coveredTexts;
};
}
