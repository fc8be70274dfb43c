#pragma once

#include "engine/core/Vec.h"

namespace Rivu {
// The place where the coins of a catch are shown as a number.
enum class AmountPlace {
	BESIDE_FISH,
	// In one sum with the other fish that a weapon catches at once.
	IN_SUM,
	// In the total of a show, of a wheel, or of a weapon's title.
	IN_TOTAL,
	// At the cannon of another player, whose panel has made room.
	AT_CANNON,
};

// The facts about a catch that its effects need.
struct Catch {
	int seatId = 0;
	int fishId = 0;
	int fishResId = 0;
	Vec2 fishPos = {};
	int64_t gold = 0;
	// 0 for the player's current cannon.
	int weaponId = 0;
	// Id of the held-back amount to release; 0 for an effect that pays nothing.
	int holdId = 0;

	// Whether the coins fly to the seat, or to the counter of a show.
	bool isRecovery = true;
	// The fish survives the hit and fights on.
	bool isFishAlive = false;
	AmountPlace amountPlace = AmountPlace::BESIDE_FISH;
};
}
