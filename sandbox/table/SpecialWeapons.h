#pragma once

#include "SkillId.h"
#include "TableServer.h"
#include "UnpaidWins.h"

namespace Rivu {
// Lasers and bombs, and the weapons that crabs and other special fish bring. Each has so many shots in it, priced when it was
// won, and shares them among the fish that it meets. Robots use them now and then.
class SpecialWeapons : public ServerFeature {
public:
	using ServerFeature::ServerFeature;
	// What a client asks for its own seat, or for a robot's that it plays.
	void Answer(int seatId, int skillId, const Text &subAction, const Json &params);
	void Update() override;

	// Of the fish that bring them, shot with that cannon; their coins are told afterwards.
	void GiveDrill(int seatId, int fishId, int weaponId);
	void GiveBomb(int seatId, int fishId, int weaponId);
	void GiveHammer(int seatId, int fishId, int weaponId);
	void GivePalm(int seatId, int fishId, int weaponId);
	void GivePlate(int seatId, int fishId, int weaponId);

private:
	// One that is in use. A seat may have several of a kind; what does not say which one it is for is for the first.
	struct Use {
		int seatId, skillId;
		int fishId = 0;
		TableServer::Shot shot;
		// How many of these are still in it.
		double left = 0;
		int64_t won = 0;
		// How many fish a drill can still go through, and how often a bomb bursts.
		int energy = 0;
		bool isFired = false, isFromBag = false;
		double ends = 0;
	};
	using Uses = std::list<Use>;

	TableServer &Table() { return server.At<TableServer>(); }
	Json Of(int seatId) { return {{"userId", Table().UserOf(seatId)}, {"seatId", seatId}}; }
	void Begin(int seatId, int skillId, bool isForDiamonds);
	// What each of them gave.
	Json Strike(Use &use, const Json &fishIds, double power);
	void Give(int seatId, int fishId, int weaponId, double shots, int energy);
	// What is owed for one that stops here.
	UnpaidWins::Things Rest(const Use &use) const;
	void Keep();
	// Lasers and bombs out of the bag, and what crabs have brought.
	void AnswerItem(Uses::iterator use, const Text &subAction, const Json &params);
	void AnswerCrab(Uses::iterator use, const Text &subAction, const Json &params);
	void AnswerDrill(int seatId, int skillId, const Text &subAction, const Json &params);
	void EndDrill(Use &drill);
	Uses::iterator Find(int seatId, int skillId, int fishId = 0);

	static constexpr const char *WEAPONS = "weapons", *FORGOTTEN = "forgotten";
	Uses uses;
	double nextUse = 0;
};
}
