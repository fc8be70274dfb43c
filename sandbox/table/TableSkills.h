#pragma once

#include "Sandbox.h"

namespace Rivu {
// The skills of all seats: sells them, ends them, and lets the player's neighbours use theirs now and then.
class TableSkills : public ServerFeature {
public:
	using ServerFeature::ServerFeature;

	// Ends all skills at a new table.
	void Begin();
	void Update() override;
	// The player pays with an item, or with diamonds.
	void Use(int seatId, int skillId, bool isForDiamonds);
	// Lock and fury have a fish as their target.
	void SetTarget(int seatId, int skillId, int fishId);

private:
	struct Running {
		int seatId, skillId;
		double endTime;
	};

	bool IsRunning(int skillId, int seatId = 0) const;
	Text RefusalReason(int seatId, int skillId) const;
	void End(const Running &skill);
	// Counts the use for tasks that ask for skills.
	void CountUse(int skillId);
	// How many bullets the seat fires at once in fury.
	int FuryShots(int seatId);
	double Duration(int seatId, int skillId, double usualSeconds);
	void LetRobotPlay();
	void GiveSummon();

	std::vector<Running> running;
	double nextRobotUseTime = 0;
	unsigned summons = 0;
};
}
