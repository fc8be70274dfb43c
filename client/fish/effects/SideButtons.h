// How the buttons beside the table make way for bosses and shows.
#pragma once

#include "Component.h"

namespace Rivu {
// Fades while the player's own boss has his show: side buttons, which can still be pressed, and the wings behind the cannons.
class DimsDuringShows : public Component {
public:
	void OnFrame() override;

	// The opacity during a show.
	float alpha = 0.5f;

private:
	bool isDimmed = false;
};

// A column of side buttons that is hidden while a boss swims below it: taps there are shots at him.
class HidesForBoss : public Component {
public:
	void OnFrame() override;

	// Whether the column stands at the right side of the table.
	bool isRight = false;

private:
	bool isHidden = false;
	// How long a boss has been below the buttons.
	float bossSeconds = 0;
};
}
