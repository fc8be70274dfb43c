// How the buttons beside the table make way for bosses and shows.
#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Steps back while the player's own show has the stage. The side buttons darken with the table, and can still be pressed: see-through
// ones would mix with the show behind them. The wings behind the cannons fade.
class DimsDuringShow : public Component {
public:
	DimsDuringShow() { drawingRole = DrawingRole::LEADS; }
	void OnFrame() override;
	void OnDraw(Painter &painter) override;

	float alphaInShow = 1;
	// Whether it stays bright before BrightScenery.
	bool followsScenery = false;

private:
	// How much of the way into the dark is done.
	float darkness = 0;
};

// Hides a column of side buttons while a boss swims below it: taps there are shots at the boss.
class ButtonColumnHider : public Component {
public:
	void OnFrame() override;

	// Whether the column stands at the right side of the table.
	bool isRight = false;

private:
	bool isHidden = false;
	float secondsOverBoss = 0;
};
}
