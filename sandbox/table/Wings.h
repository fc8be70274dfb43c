#pragma once

#include "GameRules.h"
#include "Sandbox.h"

namespace Rivu {
// The player's wings. Whatever gives some counts them in hours, "item:13902" 72 for three days; they are his from then on, and
// come off by themselves when their time is over. ReadNote under "wings", by the moment when each of them ends.
class Wings : public ServerFeature {
public:
	using ServerFeature::ServerFeature;
	void Update() override;

	// So many hours are for good.
	static constexpr int FOR_EVER = GameRules::FOR_EVER;
	static bool Has(Sandbox &server, int wing);
	// The wings in a box, by their numbers in the game's table; 0 for what holds none. They are for good.
	static int In(int box);
	static bool AreForGood(const Books &books, int wings);
	// He has those wings for good, or a box with them: a second pair would be of no use.
	static bool IsHis(const Books &books, int wingsOrBox);
	// Seconds, as the game is told.
	static Json Left(Sandbox &server);

private:
	void Take();

	double next = 0;
};
}
