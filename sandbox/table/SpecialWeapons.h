#pragma once

#include "TableFeature.h"
#include "UnpaidWins.h"

namespace Rivu {
// Lasers and bombs, and the weapons that crabs and other special fish bring. Each has a power in shots, priced when it was
// won, and shares it among the fish that it hits. Robots use them now and then. In messages the bomb is "sbomb", the hammer "drammer" and
// the palm "rulaishenzhang". What is only about those of crabs and the palm stands in CrabWeapons.cpp.
class SpecialWeapons : public TableFeature {
public:
	using TableFeature::TableFeature;
	// Gives the seat a card from the bag, or one for diamonds, to be fired.
	void Use(int seatId, int skillId, SkillPayment payment);
	// The client tells how a weapon is used, at its own seat or for a robot that it controls: "shot", "explode", "drill_hit".
	void AnswerRequest(int seatId, int skillId, const Text &subAction, const Json &params);
	void Update() override;

	// A seat has caught a fish that brings a weapon, with that cannon.
	struct ArmedCatch {
		int seatId, fishId, weaponId;
	};

	// Called before the coins of the catch are told.
	void GiveDrill(const ArmedCatch &caught);
	void GiveBomb(const ArmedCatch &caught);
	void GiveHammer(const ArmedCatch &caught);
	void GivePalm(const ArmedCatch &caught);

private:
	// A weapon in use. A seat may have several of a kind; requests without a fishId are for the first.
	struct ActiveWeapon {
		int seatId, skillId;
		int fishId = 0;
		TableServer::Shot shot;
		// The power that is left, in shots.
		double powerLeft = 0;
		int64_t wonCoins = 0;
		// How many fish a drill can still go through, or how often a bomb bursts.
		int usesLeft = 0;
		bool isFromBag = false;
		// None while a card or a drill waits to be fired. Other weapons work at once.
		std::optional<double> endTime = std::nullopt;

		bool IsFired() const { return endTime.has_value(); }
	};
	using ActiveWeapons = std::list<ActiveWeapon>;

	Json SeatJson(int seatId) { return {{"userId", Table().seats.UserIdOf(seatId)}, {"seatId", seatId}}; }
	// Gives the seat a laser or a bomb that waits to be fired.
	void ArmWithCard(int seatId, int skillId, SkillPayment payment);
	// Hits these fish, and returns the coins for each.
	Json Strike(ActiveWeapon &weapon, const Json &fishIds, double power);
	void GiveWeapon(const ArmedCatch &caught, double shots, int usesLeft);
	// The members that all messages about a new weapon have.
	Json NewWeaponJson(const ArmedCatch &caught);
	// What the player is owed if the weapon stops now: coins for its power, or the card that was not fired.
	UnpaidWins::ItemCounts UnpaidRest(const ActiveWeapon &weapon) const;
	void SaveUnpaid();
	void FireCard(ActiveWeapon &weapon);
	// The weapon's time is over. Returns false for a drill that still has to burst.
	bool EndWeapon(ActiveWeapon &weapon);
	void LetRobotFire(double now);
	// Answers requests about a card from the bag.
	void AnswerCard(ActiveWeapons::iterator weapon, const Text &subAction, const Json &params);
	// Answers requests about a weapon that a crab has brought.
	void AnswerCrab(ActiveWeapons::iterator weapon, const Text &subAction, const Json &params);
	void BurstBomb(ActiveWeapons::iterator weapon, const Json &params);
	void StrikeHammer(ActiveWeapons::iterator weapon, const Json &params);
	void DropPalm(ActiveWeapons::iterator weapon, const Json &params);
	// The members that all answers about a bomb, a hammer or a palm have.
	Json BlastJson(const ActiveWeapon &weapon);
	void AnswerDrill(int seatId, int skillId, const Text &subAction, const Json &params);
	void HitWithDrill(ActiveWeapon &drill, int targetId, Json answer);
	void EndDrill(ActiveWeapon &drill);
	ActiveWeapons::iterator Find(int seatId, int skillId, int fishId = 0);

	// The payment of a strike for this fish; 0 if the strike has not caught it.
	static int64_t CoinsFor(const Json &caught, int fishId);

	// How long the client may take to report how a weapon has ended.
	static constexpr double REPORT_SECONDS = 180;
	ActiveWeapons activeWeapons;
	// None until the first look at the table.
	std::optional<double> nextRobotUseTime;
};
}
