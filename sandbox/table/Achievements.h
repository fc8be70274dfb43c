#pragma once

#include "Sandbox.h"

namespace Rivu {
// Tells the player at a table which goals were just reached.
class Achievements : public ServerFeature {
public:
	using ServerFeature::ServerFeature;
	// Goals that were reached before are not told.
	void Begin();
	void Update() override;
	// Adds one to what goals count: "caught", "golden", "bosses", "armed" or "exp".
	static void CountGoal(Account &account, const char *what);

private:
	std::set<int> reached;
	double nextCheck = 0;
	bool isOpen = false;
};
}
