#pragma once

#include "sandbox/Sandbox.h"

namespace Rivu {
// Tells the player at a table which goals were just reached.
class Achievements : public ServerFeature {
public:
	using ServerFeature::ServerFeature;
	// Goals that were reached before are not told.
	void OnSitDown();
	void Update() override;

private:
	std::set<int> reached;
	// None before the player sits down.
	std::optional<double> nextCheckTime;
	// Whether the client knows that there are achievements.
	bool isOpenTold = false;
};
}
