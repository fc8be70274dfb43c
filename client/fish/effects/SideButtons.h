// How the buttons beside the table make way for bosses and shows.
#pragma once

#include "Component.h"

namespace Rivu {
// Side buttons that fade while a boss is announced, and while the player's own boss has his show. They can still be pressed.
class DimsDuringShows : public Component {
public:
	void OnFrame() override;

	// Dims the buttons until the banner of an arriving boss has gone.
	static void DimFor(Ref<Node> banner) { announcement = banner; }

private:
	static inline Ref<Node> announcement;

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
