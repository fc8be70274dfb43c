#pragma once

#include "Sandbox.h"

namespace Rivu {
// A fish table: seats the player beside three robots, lets fish come without end, and decides what is caught.
class TableServer : public Place {
public:
	// Sits the player down there. The same seed gives the same fish and the same luck.
	explicit TableServer(Sandbox &server, int seatId = 1, unsigned seed = 1);

	void SitDown();
	void Update() override;
	void Fire(int seatId, int weaponId, Vec2 aim, int bulletId);
	void Catch(int seatId, int bulletId, int fishId, Vec2 dir);
	void ChangeWeapon(int weaponId) { seats[size_t(own - 1)].weaponId = weaponId; }
	int OwnSeat() const { return own; }

	struct Book {
		int64_t coins = 0, paid = 0, won = 0;
		int shots = 0, hits = 0, catches = 0;
	};
	Book BookOf(int seatId) const;
	// No fish come of themselves, for those who want to choose them.
	bool isQuiet = false;
	void SendGroup(const Text &track);

private:
	struct Seat {
		int weaponId;
		Book book;
		// What each bullet was fired with; a change of the cannon on its way earns nobody more.
		std::map<int, int> flying;
	};

	void Push(const char *cmd, Json result) { server.Say({{"cmd", cmd}, {"result", std::move(result)}}); }
	bool Pay(int seatId, int64_t coins);
	void Earn(int seatId, int64_t coins);
	int64_t UserOf(int seatId) const { return seatId == own ? Books::USER : 20000 + seatId; }

	int own;
	std::mt19937 dice;
	std::array<Seat, 4> seats;
	std::unordered_map<int, int> fishes;
	int nextFishId = 1;
	double nextSchool = 0, nextSingle = 0, nextBig = 0, nextOrder = 0;
	int lane = 0;
};
}
