#pragma once

#include "ReelGame.h"

namespace NS_SLOTS {
// The rhythm of a machine's reels, in milliseconds and in parts of a symbol.
class SlotsRollConfig : public Component {
public:
	void OnCreate() override;

	Ref<ReelGame> game;
	Ref<SlotsController> reels;
	// How long the reels take to turn by one symbol.
	int m_t_per_symbol_down = 70;
	// How far a reel overshoots its stop, in parts of a symbol.
	float m_s_bounce = 0.25f;
	// The milliseconds until the reel has returned from there.
	int m_t_bounce = 230;
	// Milliseconds from the press of SPIN until the first reel stops.
	int m_t_down = 1080;
	// Milliseconds from one reel's stop to the next one's.
	int m_t_gap = 230;
	// The time from one reel's stop to the next one's where the next reel is worth waiting for.
	int m_t_anticipation = 1680;
};
}
