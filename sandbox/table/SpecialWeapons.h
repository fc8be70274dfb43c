#pragma once

#include "SkillId.h"
#include "TableServer.h"
#include "UnpaidWins.h"

namespace Rivu {
// Lasers and bombs, and the weapons that crabs and other special fish bring. Each has a power in shots, priced when it was
// won, and shares it among the fish that it hits. Robots use them now and then.
class SpecialWeapons : public ServerFeature {
public:
	using ServerFeature::ServerFeature;
	// A request of the client for its own seat, or for a robot that it controls.
	void AnswerRequest(int seatId, int skillId, const Text &subAction, const Json &params);
	void Update() override;

	// Called for the fish that bring them, shot with that cannon, before their coins are told.
	void GiveDrill(int seatId, int fishId, int weaponId);
	void GiveBomb(int seatId, int fishId, int weaponId);
	void GiveHammer(int seatId, int fishId, int weaponId);
	void GivePalm(int seatId, int fishId, int weaponId);
	void GivePlate(int seatId, int fishId, int weaponId);

private:
	// A weapon in use. A seat may have several of a kind; requests without a fishId are for the first.
	struct Use {
		int seatId, skillId;
		int fishId = 0;
		TableServer::Shot shot;
		// In shots.
		double powerLeft = 0;
		int64_t wonCoins = 0;
		// How many fish a drill can still go through, or how often a bomb bursts.
		int energy = 0;
		bool isFromBag = false;
		// None while a card or a drill waits to be fired. Other weapons work at once.
		std::optional<double> endTime = std::nullopt;

		bool IsFired() const { return endTime.has_value(); }
	};
	using Uses = std::list<Use>;

	TableServer &Table() { return server.Feature<TableServer>(); }
	Json SeatJson(int seatId) { return {{"userId", Table().seats.UserIdOf(seatId)}, {"seatId", seatId}}; }
	void Begin(int seatId, int skillId, SkillPayment payment);
	// Hits these fish, and returns the coins for each.
	Json Strike(Use &use, const Json &fishIds, double power);
	void GiveWeapon(int seatId, int fishId, int weaponId, double shots, int energy);
	// What the player is owed if the weapon stops now.
	UnpaidWins::ItemCounts UnpaidRest(const Use &use) const;
	void SaveUnpaid();
	void FireCard(Use &use);
	// The time of that weapon is over.
	bool EndUse(Use &use);
	void LetRobotFire(double now);
	// Answers for cards out of the bag, for crabs, and for drills.
	void AnswerCard(Uses::iterator use, const Text &subAction, const Json &params);
	void AnswerCrab(Uses::iterator use, const Text &subAction, const Json &params);
	void BurstBomb(Uses::iterator use, const Json &params);
	void StrikeHammer(Uses::iterator use, const Json &params);
	void DropPalm(Uses::iterator use, const Json &params);
	// Whose weapon it is; the answers add what it has done.
	Json BlastJson(const Use &use);
	void AnswerDrill(int seatId, int skillId, const Text &subAction, const Json &params);
	void HitWithDrill(Use &drill, int targetId, Json answer);
	void EndDrill(Use &drill);
	Uses::iterator Find(int seatId, int skillId, int fishId = 0);

	// The names of unpaid wins.
	static constexpr const char *WEAPONS = "weapons", *FORGOTTEN = "forgotten";
	Uses uses;
	// None until the first look at the table.
	std::optional<double> nextRobotUseTime;
};
}
