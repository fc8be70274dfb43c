#pragma once

#include "engine/scene/Node.h"
#include "engine/ui/Image.h"

namespace Rivu {
class Stage;

// Watches the player's own show on the stage: a sum or a name may not overlap the hero or the cheering figures for longer than a moment,
// and no edge of the screen may cut them off.
class HeroReport {
public:
	// Call this in each frame.
	void Inspect(Stage &stage);
	// Returns the texts that overlapped the hero and were not returned before, a line each.
	Text TakeFaults();
	// The images of the hero of the player's own show, and of the cheering figures; none without such a show.
	static std::vector<Ref<Image>> FindHero();

private:
	struct Overlap {
		// The covered share, from 0 to 1.
		float share = 0;
		// The text with its template's line.
		Text description;
	};

	float secondsToNextLook = 0;
	// For how many seconds each text has overlapped the hero.
	std::unordered_map<Ref<Node>, float> overlapSeconds;
	// For how many seconds each edge of the screen has cut the hero off.
	std::unordered_map<Text, float> cutSeconds;
	// The greatest overlap of each text, by the text's path.
	std::map<Text, Overlap> faults;
};
}
