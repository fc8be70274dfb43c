#pragma once

#include "TableSpot.h"

namespace Rivu {
class FishNode;

// The places at which players look, and which panels should not cover: bosses that swim, and the pictures of running shows.
//
// Points and sizes are those of the screen.
class FocusAreas {
public:
	// The bosses on the screen, without those whose show has begun.
	static const std::vector<TableSpot> &Bosses();
	static bool IsBossHere() { return !Bosses().empty(); }
	// What a fish fills, from the tips of its horns to those of its wings, with what it stands on.
	static TableSpot BodyOf(const FishNode &fish);
	// The area that a panel there would cover of bosses.
	static float CoveredBossArea(Vec2 at, Vec2 size);
	// The area that a panel there would cover of bosses on their way in the next seconds.
	static float CoveredBossWay(Vec2 at, Vec2 size, double seconds);
	// The area that a panel there would cover of bosses and of what is around them: clouds, weapons.
	static float CoveredAreaAroundBosses(Vec2 at, Vec2 size);
	// Whether a boss swims on the screen or is being beaten there.
	static bool IsBossFought();
	// The boss has left its place: its show may stand there.
	static void ReleaseBossPlace(Ref<Node> boss);

	// Whether any fish swims there, however small, or was caught there just now.
	static bool IsFishAt(Vec2 at, Vec2 size);
	// Whether a great fish swims below more than this part of a panel there.
	static bool IsGreatFishAt(Vec2 at, Vec2 size, float coveredRatio = 0.25f);
	// The area that a panel there would cover of small fish that swim, and of great ones, bosses among them.
	static float CoveredSmallFishArea(Vec2 at, Vec2 size);
	static float CoveredGreatFishArea(Vec2 at, Vec2 size);
	// The same for great fish on their way, as long as a sum is read there.
	static float CoveredGreatFishWay(Vec2 at, Vec2 size);

	// The area that a panel there would cover of great catches, of all seats or only of that one.
	static float CoveredCatchArea(Vec2 at, Vec2 size, std::optional<int> seatId = {});

	// The large pictures and fish of the running shows.
	static const std::vector<TableSpot> &PicturesInShows();
	// The area that a panel there would cover of them.
	static float CoveredPictureArea(Vec2 at, Vec2 size);
	// Whether a panel there would cover the hero of the player's own show.
	static bool IsOnHero(Vec2 at, Vec2 size);
};
}
