#pragma once

#include "client/fish/places/TableSpot.h"

namespace Rivu {
class Stage;

// Watches the table, also between the moments of which a walk takes pictures: nothing may lie over the player's own sums, cannon, and the
// hero of the player's own show for longer than a moment, and no sum over another player's. No text lies on half a fish.
//
// Windows that the player has opened may cover what they like.
class CoverReport {
public:
	// Call this in each frame.
	void Inspect(Stage &stage);
	// From now on each fault leaves its picture: FILE-1.png and so on.
	void SavePictures(const Text &file) { pictureFile = file; }
	// Returns what has covered something and was not returned before, a line each.
	Text TakeFaults();

private:
	using SecondsByNode = std::unordered_map<Ref<Node>, float>;

	void InspectFish(const std::vector<TableSpot> &texts);

	float secondsToNextLook = 0;
	Text pictureFile;
	int pictureCount = 0;
	// For how many seconds each node has lain over others, by the node below.
	std::unordered_map<Ref<Node>, SecondsByNode> coveredSeconds;
	// The same of texts over fish.
	std::unordered_map<Ref<Node>, SecondsByNode> secondsOnFish;
	// The paths of the node below and the one above.
	using Pair = std::pair<Text, Text>;
	// How often pictures have told whether the one covers the other.
	std::map<Pair, int> trials;
	// What is told.
	std::map<Pair, Text> faults;
};
}
