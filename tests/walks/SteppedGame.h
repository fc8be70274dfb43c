#pragma once

#include "Walk.h"
#include "engine/core/Random.h"

namespace Rivu {
// A game that is played by the steps of a walk.
struct SteppedGame {
	// The steps of a guest who comes to the lobby.
	static constexpr const char *LOGIN = "\nstart\nwait text Guest\ntap Guest\nwait scene lobby\nwait 3s\n";

	SteppedGame() { Random::Seed(1); }

	// Plays the steps. Returns the failure; empty when all went well.
	Text Play(const Text &steps)
	{
		std::istringstream in(steps);
		return walk.Run(in, "steps");
	}

	// Lets time go by while nobody looks at the game, which is faster.
	Text PlayUnseen(const Text &steps)
	{
		stage.SkipFrames();
		const Text failure = Play(steps);
		stage.PaintFrames();
		// The next step may look for texts and buttons.
		App::RunFrame(0.025f);
		return failure;
	}

	Stage stage;
	Walk walk{stage, testing::TempDir()};
};
}
