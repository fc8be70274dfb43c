#pragma once

namespace Rivu {
// The effects of a catch, by their codes in ct_fish. GameEffectFish.cpp knows what plays each of them: codes that it lacks show nothing.
struct DieEffect {
	enum {
		// The body stands still, moves fast, or plays the clip of a caught fish.
		DEFULT,
		FAST_ANIM,
		CATCH_ANIM,
		// A transparent copy of the fish grows and fades.
		ZOOM_FADE,
		// The fish jumps from one angle to another.
		RANDOM_ROTATE,
		// The fish becomes larger.
		ZOOM_IN_15,
		ZOOM_IN_18,
		BOSS_SHAKE = 8,

		// The fish fades after a while, sooner or later.
		FADEOUT_1 = 11,
		FADEOUT_2,
		ROTATE_FADE,
		ROTATE_SINK1,
		ROTATE_SINK2,
		// The fish turns around once, and fades.
		ROTATE_FADE2,
		HIDE,

		// The table shakes, a little or strongly.
		SHAKE_SCENE_1 = 21,
		SHAKE_SCENE_2,
		SHAKE_SCENE_3,

		P_STAR_SMALL = 31,
		P_STAR_BIG,
		P_SMOKE,
		P_FIREWORK,

		// A flash.
		SHARP_EXPLODE = 41,
		// Coins burst out.
		GOLD_EXPLODE,
		// A blue and a yellow firework.
		EXPLODE_EFF_1,
		EXPLODE_EFF_2,
		EXPLODE_EFF_3,
		// Coins burst out of each part of a large fish.
		COIN_EXPLODE_BIG
	};
};
}
