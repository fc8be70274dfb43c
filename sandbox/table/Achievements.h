#pragma once

#include "Sandbox.h"

namespace Rivu {
// Tells the player at a table what he has just reached.
class Achievements : public ServerFeature {
public:
	using ServerFeature::ServerFeature;
	// What he has reached before is no news.
	void Begin();
	void Update() override;

private:
	std::set<int> reached;
	double due = 0;
	bool isOpen = false;
};
}
