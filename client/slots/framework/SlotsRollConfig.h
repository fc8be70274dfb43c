// The rhythm of a machine's reels, as its designer counts it: in milliseconds, and in parts of a symbol.
#pragma once

#include "ReelGame.h"

namespace NS_SLOTS {
class SlotsRollConfig : public Component {
public:
	void OnCreate() override;

	Ref<ReelGame> game;
	Ref<SlotsController> reels;
	// A symbol goes by.
	int m_t_per_symbol_down = 70;
	// How far a reel runs past its place, and how long it takes to come back.
	float m_s_bounce = 0.25f;
	int m_t_bounce = 230;
	// From the press until the first reel reaches its place, and from there until the next one does.
	int m_t_down = 1080;
	int m_t_gap = 230;
	// The same for one that is worth waiting for.
	int m_t_anticipation = 1680;
};
}
