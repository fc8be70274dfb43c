#pragma once

#include "GameRules.h"
#include "Sandbox.h"

namespace Rivu {
// The player's wings. Rewards count them in hours: "item:13902" 72 is three days. They come off by themselves when their time is over.
// The note "wings" keeps the moment when each of them ends.
class Wings : public ServerFeature {
public:
	using ServerFeature::ServerFeature;
	void Update() override;

	// So many hours mean for good.
	static constexpr int FOR_EVER = GameRules::FOR_EVER;
	static bool Has(Sandbox &server, int wing);
	// The wings in a box, by their item number; 0 for a box without wings. They are for good.
	static int In(int box);
	static bool AreForGood(const Books &books, int wings);
	// Whether the player has those wings for good, or a box with them: a second pair would be of no use.
	static bool IsHis(const Books &books, int wingsOrBox);
	// The seconds that are left of each, as clients read them.
	static Json Left(Sandbox &server);

private:
	void Take();

	double next = 0;
};
}
