#pragma once

#include "Sandbox.h"

namespace Rivu {
// The small tasks of a new player, one after the other: told at the table, counted, and paid when he takes the reward.
// What each asks for and brings stands in "ct_newbie_task".
class NewbieTasks : public ServerFeature {
public:
	enum Goal { SHOOT, CATCH, CANNON, LOCK, FREEZE, CATCH_GOLDEN, CATCH_BOMB_CRAB };
	using ServerFeature::ServerFeature;

	// He sits down. Who has never fired is left alone until he does.
	void Begin();
	// A cannon that has grown counts by how strong it is.
	void Count(Goal goal);
	// What he gets; none while there is nothing to take.
	Json Take();
	// What he is asked for, and how far he is.
	void Tell();
	// Whether he has still to do that.
	bool Asks(Goal goal) const;
	void Update() override;
	// The track of the fish that the present one is about: it comes until it is caught. Empty while none has to come.
	Text Fish();
	// He has hit a fish of that kind. Of those that he is asked for, one is his after a while; his very first one after a few shots.
	bool Yields(int kind);

private:
	int Done() const;

	// When he is told of the next one; 0 while he knows.
	double nextFish = 0, nextTask = 0;
};
}
