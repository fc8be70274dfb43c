#pragma once

#include "client/ui/tips/FreePlace.h"

namespace Rivu {
// Watches all short messages: in whatever window one stands, it may not cover a text or a button for longer than a moment.
class MessageReport {
public:
	// Call this in each frame.
	void Inspect();
	// Returns the messages that covered something, a line each.
	Text TakeFaults();

private:
	using SecondsByNode = std::unordered_map<Ref<Node>, float>;

	float secondsToNextLook = 0;
	// For how many seconds each message has covered the nodes below it.
	std::unordered_map<Ref<Node>, SecondsByNode> coveredSeconds;
	// What is told, by the path of the covered node.
	std::map<Text, Text> faults;
};
}
