#pragma once

#include "TableServer.h"

namespace Rivu {
// Lasers and bombs, and the weapons that crabs and other special fish bring. What they take is luck like any other shot's,
// only much more of it. Robots use them now and then.
class SpecialWeapons : public Place {
public:
	enum Skill {
		LASER1 = 5106, LASER4 = 5109, NBOMB, SUPER_NBOMB,
		DRILL = 5115, SBOMB, HAMMER, SUPER_DRILL, SUPER_SBOMB, SUPER_HAMMER, PALM
	};

	using Place::Place;
	// What a client asks for its own seat, or for a robot's that it plays.
	void Answer(int seatId, int skillId, const Text &subAction, const Json &params);
	void Update() override;

	// Of the fish that bring them; their coins are told afterwards.
	void GiveDrill(int seatId, int fishId);
	void GiveBomb(int seatId, int fishId);
	void GiveHammer(int seatId, int fishId);
	void GivePalm(int seatId, int fishId);
	void GivePlate(int seatId, int fishId);

private:
	// One that is in use. A seat may have several of a kind; what does not say which one it is for is for the first.
	struct Use {
		int seatId, skillId;
		int fishId = 0;
		int64_t won = 0;
		// What a drill can still go through.
		int energy = 0;
		bool isFired = false;
		double ends = 0;
	};
	using Uses = std::list<Use>;

	TableServer &Table() { return server.At<TableServer>(); }
	void Push(const char *cmd, Json result, double later = 0) { server.Say({{"cmd", cmd}, {"result", std::move(result)}}, later); }
	Json Of(int seatId) { return {{"userId", Table().UserOf(seatId)}, {"seatId", seatId}}; }
	void Begin(int seatId, int skillId, bool isForDiamonds);
	// What each of them gave; the higher the power, the more it takes.
	Json Strike(int seatId, const Json &fishIds, double power, int64_t &won);
	// Lasers and bombs out of the bag, and what crabs have brought.
	void AnswerItem(Uses::iterator use, const Text &subAction, const Json &params);
	void AnswerCrab(Uses::iterator use, const Text &subAction, const Json &params);
	void AnswerDrill(int seatId, int skillId, const Text &subAction, const Json &params);
	void EndDrill(Use &drill);
	Uses::iterator Find(int seatId, int skillId, int fishId = 0);

	Uses uses;
	double nextUse = 0;
};
}
