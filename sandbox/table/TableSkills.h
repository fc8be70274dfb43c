#pragma once

#include "TableServer.h"
#include "Time.h"

namespace Rivu {
// The skills of all seats: sells them, ends them, and lets robots use theirs now and then.
class TableSkills : public ServerFeature {
public:
	using ServerFeature::ServerFeature;

	// Ends all skills at a new table.
	void Begin();
	void Update() override;
	// Only the player pays; robots have enough items.
	void Use(int seatId, int skillId, SkillPayment payment);
	// Lock and fury have a fish as their target.
	void SetTarget(int seatId, int skillId, int fishId);

private:
	struct Running {
		int seatId, skillId;
		double startTime, endTime;
	};

	// True when the skill runs at that seat, or without one at any seat.
	bool IsRunning(int skillId, std::optional<int> seatId = {}) const;
	Text RefusalReason(int seatId, int skillId) const;
	void Start(int seatId, int skillId);
	// A freeze ends early when only a few small fish are left of what it held: the water would stay empty.
	bool IsOver(const Running &skill, double now) const;
	void End(const Running &skill);
	// Counts the use for tasks that ask for skills.
	void CountUse(int skillId);
	// How many bullets the seat fires at once in fury.
	int BulletsInFury(int seatId);
	double Duration(int seatId, int skillId, double usualSeconds);
	void LetRobotUseSkill();
	void GiveSummon();

	std::vector<Running> running;
	// None before the first table.
	std::optional<double> nextRobotUseTime;
	double lastUpdateTime = Time::RealTime();
	unsigned summons = 0;
};
}
