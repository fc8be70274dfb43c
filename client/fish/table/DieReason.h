#pragma once

namespace Rivu {
// Why a fish disappears, and the effects of its death.
struct DieReason {
	enum Type : int32_t { NONE, Run, EXIT, CATCH, LASER, NBOMB, ELECTRIC, BOMB, EAT, ESCAPE };
};

// The codes of the fish table.
struct DieEffect {
	enum {
		DEFULT,
		FAST_ANIM,
		CATCH_ANIM,
		ZOOM_FADE,
		RANDOM_ROTATE,
		ZOOM_IN_15,
		ZOOM_IN_18,
		BOSS_SHAKE = 8,
		FADEOUT_1 = 11,
		FADEOUT_2,
		ROTATE_FADE,
		ROTATE_SINK1,
		ROTATE_SINK2,
		ROTATE_FADE2,
		HIDE,
		SHAKE_SCENE_1 = 21,
		SHAKE_SCENE_2,
		SHAKE_SCENE_3,
		P_STAR_SMALL = 31,
		P_STAR_BIG,
		P_SMOKE,
		P_FIREWORK,
		SHARP_EXPLODE = 41,
		GOLD_EXPLODE,
		EXPLODE_EFF_1,
		EXPLODE_EFF_2,
		EXPLODE_EFF_3,
		COIN_EXPLODE_BIG
	};
};
}
