#pragma once

#include "SpecialWeapons.h"
#include "client/core/SkillId.h"

namespace Rivu {
// The weapons that crabs and the Golden Palm bring. In messages the bomb is "sbomb", the hammer "drammer" and the palm "rulaishenzhang".
class CrabWeapons : public SpecialWeapons {
public:
	explicit CrabWeapons(Sandbox &server) : SpecialWeapons(server, UnpaidWins::CRABS) {}

	// A seat has caught a fish that brings a weapon, with that cannon.
	struct ArmedCatch {
		int seatId, fishId, weaponId;
	};

	// Called before the coins of the catch are told.
	void GiveDrill(const ArmedCatch &caught);
	void GiveBomb(const ArmedCatch &caught);
	void GiveHammer(const ArmedCatch &caught);
	void GivePalm(const ArmedCatch &caught);
	// The client tells how the weapon is used, at its own seat or for a robot that it controls: "drill_hit", "sbomb_burst".
	void AnswerRequest(int seatId, SkillId::Id skillId, const Text &subAction, const Json &params);

private:
	// A drill still has to burst.
	bool EndWeapon(ActiveWeapon &weapon) override;
	void GiveWeapon(const ArmedCatch &caught, double shots, int usesLeft);
	Json SeatJson(int seatId) { return {{"userId", Table().seats.UserIdOf(seatId)}, {"seatId", seatId}}; }
	// The members that all messages about a new weapon have.
	Json NewWeaponJson(const ArmedCatch &caught);
	// The members that all answers about a bomb, a hammer or a palm have.
	Json BlastJson(const ActiveWeapon &weapon);

	void BurstBomb(ActiveWeapons::iterator weapon, const Json &params);
	void StrikeHammer(ActiveWeapons::iterator weapon, const Json &params);
	void DropPalm(ActiveWeapons::iterator weapon, const Json &params);
	void AnswerDrill(int seatId, SkillId::Id skillId, const Text &subAction, const Json &params);
	void HitWithDrill(ActiveWeapon &drill, int targetId, Json answer);
	void EndDrill(ActiveWeapon &drill);
};
}
