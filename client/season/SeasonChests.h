// The chests among a season's rewards. Competitoncustomrewardinfo shows what is in the one that is pressed.
#pragma once

#include "Competitiondata.h"
#include "engine/ui/Touch.h"

namespace Rivu {
struct ChestPressed {
	static constexpr const char *EVENT = Competitiondata::SHOW_CUSTOM_REWARD_INFO;
	Vec3 position;
	int rank = 0;
	SeasonRewards content;
};

// Shows the content of a chest when the player presses it.
class competitionCustomReward : public Component, public PressHooks {
public:
	void OnPointerDown(const Pointer &) override;

	// The rank that brings the chest.
	int Id = 0;
	SeasonRewards content;
};

// Reports that the player has looked into a chest.
class Competitoncustomrewarditem : public Component {
public:
	void OnBtn();
};
}
