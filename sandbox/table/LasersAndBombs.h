#pragma once

#include "SpecialWeapons.h"
#include "client/core/SkillId.h"

namespace Rivu {
// Lasers and bombs, which are cards in the bag or are paid with diamonds. Robots use them now and then.
class LasersAndBombs : public SpecialWeapons {
public:
	explicit LasersAndBombs(Sandbox &server) : SpecialWeapons(server, UnpaidWins::WEAPONS) {}
	// Whether it is one of these among the special weapons.
	static bool IsCard(SkillId::Id skillId) { return skillId <= SkillId::SUPER_NBOMB; }

	// Gives the seat a laser or a bomb, to be fired.
	void Use(int seatId, SkillId::Id skillId, SkillPayment payment);
	// The client tells how the weapon is used, at its own seat or for a robot that it controls: "shot", "penetrate", "explode".
	void AnswerRequest(int seatId, SkillId::Id skillId, const Text &subAction, const Json &params);
	void Update() override;

private:
	// For a card that was not fired, the card.
	Account::Counts UnpaidRest(const ActiveWeapon &weapon) const override;
	bool EndWeapon(ActiveWeapon &weapon) override;
	void Arm(int seatId, SkillId::Id skillId, SkillPayment payment);
	void Fire(ActiveWeapon &weapon);
	void LetRobotFire(double now);

	// None until the first look at the table.
	std::optional<double> nextRobotUseTime;
};
}
