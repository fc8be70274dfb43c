#pragma once

#include "TableFeature.h"
#include "UnpaidWins.h"
#include "client/core/SkillId.h"

namespace Rivu {
// The weapons in use at a table: LasersAndBombs out of the bag, and CrabWeapons, which come with a catch. Each has a power in shots, priced
// when it was won, and shares it among the fish that it hits.
class SpecialWeapons : public TableFeature {
public:
	// Ends weapons whose time is over.
	void Update() override;

protected:
	// A seat may have several of a kind; requests without a fishId are for the first.
	struct ActiveWeapon {
		int seatId;
		SkillId::Id skillId;
		int fishId = 0;
		TableServer::Shot shot;
		// The power that is left, in shots.
		double powerLeft = 0;
		int64_t wonCoins = 0;
		// How many fish a drill can still go through, or how often a bomb bursts.
		int usesLeft = 0;
		// Whether it is a card of the player that was paid with the item.
		bool isFromBag = false;
		// None while a card or a drill waits to be fired. Other weapons work at once.
		std::optional<double> endTime = std::nullopt;

		bool IsFired() const { return endTime.has_value(); }
	};
	using ActiveWeapons = std::list<ActiveWeapon>;

	// How long the client may take to report how a weapon has ended.
	static constexpr double REPORT_SECONDS = 180;

	// `unpaidSource` is where the account keeps what the player's weapons still have in them.
	SpecialWeapons(Sandbox &server, UnpaidWins::Source unpaidSource) : TableFeature(server), unpaidSource(unpaidSource) {}

	// What the player is owed if the weapon stops now: coins for its power.
	virtual Account::Counts UnpaidRest(const ActiveWeapon &weapon) const;
	// The weapon's time is over. Returns false for one that goes on.
	virtual bool EndWeapon(ActiveWeapon &weapon);
	// Saves what the player's weapons still have in them, so that nothing is lost when the connection ends.
	void SaveUnpaid();
	ActiveWeapons::iterator Find(int seatId, SkillId::Id skillId, int fishId = 0);
	// Hits all these fish, which share the power by their worth, and returns the coins for each. What they do not need goes to the Sea
	// Beast, if it is among them.
	Json Strike(ActiveWeapon &weapon, const Json &fishIds, double power);
	// The payment of a strike for this fish; 0 if the strike has not caught it.
	static int64_t CoinsFor(const Json &caught, int fishId);

	ActiveWeapons activeWeapons;

private:
	UnpaidWins::Source unpaidSource;
};
}
