#pragma once

#include "TableFeature.h"
#include "client/core/SkillId.h"
#include "engine/scene/Time.h"

namespace Rivu {
// The skills of all seats: sells them, ends them, and lets robots use theirs now and then.
class TableSkills : public TableFeature {
public:
	using TableFeature::TableFeature;

	// Ends all skills of the last table.
	void OnSitDown();
	void Update() override;
	// Only the player pays; robots have enough items.
	void Use(int seatId, SkillId::Id skillId, SkillPayment payment);
	// Lock and fury have a fish as their target.
	void SetTarget(int seatId, SkillId::Id skillId, int fishId);

private:
	// A skill that somebody has used, until it ends.
	struct RunningSkill {
		int seatId;
		SkillId::Id skillId;
		double startTime, endTime;
	};

	// Whether the skill runs at any seat.
	bool IsRunning(SkillId::Id skillId) const;
	bool IsRunningAt(int seatId, SkillId::Id skillId) const;
	Text RefusalReason(int seatId, SkillId::Id skillId) const;
	void Start(int seatId, SkillId::Id skillId);
	// A freeze ends early when only a few small fish are left of what it held: the water would stay empty.
	bool IsOver(const RunningSkill &skill, double now) const;
	void End(const RunningSkill &skill);
	// Counts the use for tasks that ask for skills.
	void CountUse(SkillId::Id skillId);
	// How many bullets the seat fires at once in fury.
	int BulletsInFury(int seatId);
	double Duration(int seatId, SkillId::Id skillId, double usualSeconds);
	void LetRobotUseSkill();
	void GiveDailySummon();

	std::vector<RunningSkill> running;
	// None before the first table.
	std::optional<double> nextRobotUseTime;
	double lastUpdateTime = Time::RealTime();
	// How often fish were summoned: the tracks with them take turns.
	unsigned summonCount = 0;
};
}
