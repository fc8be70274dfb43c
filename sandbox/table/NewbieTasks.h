#pragma once

#include "Sandbox.h"

namespace Rivu {
// The small tasks of a new player, one after the other: told at the table, counted, and paid when he takes the reward.
class NewbieTasks : public Place {
public:
	enum Goal { SHOOT, CATCH, LOCK, FREEZE, CATCH_BOMB_CRAB };
	using Place::Place;

	// He sits down. Who has never fired is left alone until he does.
	void Begin();
	void Count(Goal goal);
	// What he gets; none while there is nothing to take.
	Json Take();

private:
	int Done() const;
	void Tell(double later = 0);
};
}
