#pragma once

#include "TableServer.h"

namespace Rivu {
// The Sea Beast, which all tables hunt together. It comes every half hour by the clock.
class SeaBeastHunt : public ServerFeature {
public:
	using ServerFeature::ServerFeature;
	void Begin();
	void Update() override;
	void Hit(int seatId, int fishId, int64_t cost);
	// It is here, or comes within so many seconds.
	bool IsNear(double seconds) const { return phase != AWAY || (called && called < server.Now() + seconds); }
	// The hunts of a day, written like 20300317, and those of the season.
	Json Ranks(const Text &day);
	Json Season() const;
	// Of the hunts since he took it last, once.
	Json TakeReward();
	// What each place gives where a hunt does not say it, and 0 for the last blow.
	static Json Rewards(const Books &books);

private:
	enum Phase { AWAY, READY, HUNT };
	// What a seat has done since it was told last.
	struct Blow {
		int64_t lose = 0;
		double due = 0, told = 0;
		int count = 0;
	};

	TableServer &Table() { return server.At<TableServer>(); }
	void Start(double left);
	int Killer(int seatId);
	void End(int killer);
	// To who comes in the middle of it.
	void TellHunt();
	// What he has done since he was told last, and what falls.
	void Tell(int seatId, int fishId, int64_t coins);
	void Reward(int place, bool isKiller);
	Json Ranking(int64_t visit, int killer) const;
	double Next() const;
	// The next one that he can meet.
	double Coming() const;
	// The first one of his day, when that comes sooner; `isHere` at a table.
	double FirstOr(double usual, bool isHere) const;
	// When the last one that is over was.
	double LastHunt() const;

	Phase phase = AWAY;
	// Moments of the server's clock: when the phase is over, and when the next visit is announced; 0 for none.
	double ends = 0, called = 0, nextSync = 0;
	int64_t visit = 0;
	int fishId = 0;
	bool isNearEnd = false;
	std::array<int64_t, 3> lives{};
	int64_t hp = 0, toldHp = 0;
	std::map<int, Blow> blows;
	// By player, as others may sit there before it ends.
	std::map<int64_t, int64_t> damage;
};
}
