#pragma once

#include "client/core/PerPlayer.h"
#include "engine/core/Vec.h"
#include "engine/scene/Time.h"

namespace Rivu {
// Moves the whole table below the seats. Only one shake runs at a time, and a custom one is not disturbed; pushes and swings go along
// with it.
struct TableShake {
	struct Shock {
		// How long the table shakes, more or less.
		float seconds;
		// How far the table moves, in its own units.
		float strength;
	};

	// The scale that the table reaches within these seconds.
	struct ScaleStep {
		float x, y, seconds;
	};

	static void ShakeLightly();
	static void ShakeStrongly();
	// Pushes the table to one side, and back.
	static void Jolt(Vec2 offset);
	// The custom shake.
	static void Shake(Shock shock);
	// Zooms in, and slowly back.
	static void Zoom();
	// Takes the steps in turn, or a fraction of the way of each. The last scale should be 1. A shake ends the swing.
	static void Swing(std::initializer_list<ScaleStep> steps, float fraction = 1);
	static bool isCustomizeShake() { return Time::GameTime() < customShakeEndTime; }

private:
	static inline PerPlayer<double> customShakeEndTime = Time::NEVER;
};
}
