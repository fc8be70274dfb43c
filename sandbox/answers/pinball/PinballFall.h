#pragma once

#include "engine/core/Json.h"
#include "engine/core/Vec.h"

namespace Rivu {
// Computes the fall of a ball through the pinball's board, each time another one, and its record for the client.
class PinballFall {
public:
	static constexpr int SLOTS = 5;
	static constexpr int BUCKETS = 11;
	static constexpr int PRIZES = 3;

	// The golden game's board has prizes between its pegs.
	enum class Board { PLAIN, GOLDEN };
	PinballFall(int slot, Board board);

	// Where the ball has ended.
	int Bucket() const;
	// How often the ball has touched that prize.
	int Hits(int prize) const { return hits[prize]; }
	// The record in the client's binary form, with little-endian numbers.
	Text Record() const;

private:
	struct Touch {
		int type, index, frame;
	};

	struct Ball {
		Vec2 center, speed;
	};

	// False when the ball comes to rest on the board, which should never happen.
	bool Simulate(Board board);
	// True when the ball has hit that disc.
	static bool Bounce(Ball &ball, Vec2 center, float radius, float bounce);
	void CountTouch(int type, int index);
	static void KeepBetweenWalls(Ball &ball);

	int slot, touchesOfWalls = 0;
	std::array<int, PRIZES> hits{};
	std::vector<Touch> touches;
	// The ball's position every 20 ms.
	std::vector<Vec2> ballPath;
};
}
