#pragma once

#include "Sandbox.h"

namespace Rivu {
// The skills of all seats: sells them, ends them, and lets the player's neighbours use theirs now and then.
class TableSkills : public ServerFeature {
public:
	using ServerFeature::ServerFeature;

	// At a new table nothing runs.
	void Begin();
	void Update() override;
	// The own seat pays with one of its items, or with diamonds.
	void Use(int seatId, int skillId, bool useDmd);
	// Lock and fury take a fish for their target.
	void Aim(int seatId, int skillId, int fishId);

private:
	struct Running {
		int seatId, skillId;
		double ends;
	};
	bool IsRunning(int skillId, int seatId = 0) const;
	Text WhyNot(int seatId, int skillId) const;
	void End(const Running &skill);
	// How many bullets it fires at once there.
	int FuryOf(int seatId);
	double SecondsOf(int seatId, int skillId, double usual);
	void LetGuestPlay();
	void GiveSummon();

	std::vector<Running> running;
	double nextGuest = 0;
	unsigned summons = 0;
};
}
