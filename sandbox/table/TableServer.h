#pragma once

#include "Neighbours.h"
#include "Sandbox.h"

namespace Rivu {
// A fish table: seats the player beside three robots, lets fish come without end, and decides what is caught.
class TableServer : public Place {
public:
	// The player's place, unless another one is noted about him. The same seed gives the same fish and the same luck; 0 is
	// never the same twice.
	explicit TableServer(Sandbox &server, int seatId = 1, unsigned seed = 0);

	// In the room that is noted, or the deepest that he may enter, for 0.
	void SitDown(int chosen = 0);
	// The player goes, and the table stands still.
	void Leave();
	void Update() override;
	void Fire(int seatId, int weaponId, Vec2 aim, int bulletId);
	void Catch(int seatId, int bulletId, int fishId, Vec2 dir);
	// False when the player cannot have that one.
	bool ChangeWeapon(int weaponId);
	// Another one is the player's best from now on, and on his cannon at once.
	void TakeWeapon(int weaponId, int64_t coins, int64_t diamonds);
	bool IsSeated() const { return nextSchool; }
	int OwnSeat() const { return own; }
	// Its kind.
	int Room() const { return room; }
	// From the third on fish drop things beside coins: the contest's, or pearls.
	bool HasActivities() const { return room >= 28003; }
	// By now, as the server counts players.
	int64_t UserOf(int seatId) const { return seatId == own ? Books::USER : Neighbours::AtSeat(seatId, seats[size_t(seatId - 1)].guest); }
	Text NameOf(int seatId) const;
	int WeaponOf(int seatId) const { return seats.at(size_t(seatId - 1)).weaponId; }
	// None at a quiet table.
	std::vector<int> Robots() const;

	// What a weapon of that power gets for a fish, with the seat's own stakes; 0 when it lives on. The seat has it then.
	int64_t Strike(int seatId, int fishId, double power);
	// 0 for a fish that is not there.
	int KindOf(int fishId) const { return fishes.contains(fishId) ? fishes.at(fishId).kind : 0; }
	void Remove(int fishId) { fishes.erase(fishId); }
	void Earn(int seatId, int64_t coins);
	// An item of the own player for each use, or diamonds.
	bool Sell(int itemId, bool isForDiamonds);
	int Dice(int sides) { return int(dice() % unsigned(sides)); }
	// What some fish bring beside their coins; it is told first, while they are still there.
	using Prize = void (*)(Sandbox &server, int seatId, int fishId);
	static bool Brings(std::initializer_list<int> kinds, Prize prize);
	// Bosses tell of their catch themselves, unless they have nothing to tell; and they hear of each shot that they survive.
	struct Caught {
		int seatId, fishId, weaponId;
		size_t luck;
		int64_t win;
		Json items;
	};
	static inline bool (*bossCaught)(Sandbox &server, const Caught &caught) = nullptr;
	static inline void (*bossMissed)(Sandbox &server, int fishId) = nullptr;
	// Who is worn down by shots, and not caught.
	using Blow = void (*)(Sandbox &server, int seatId, int fishId, int weaponId);
	static bool Wears(int kind, Blow blow);
	// Hears of each catch, and may add to what it gives.
	using Witness = void (*)(Sandbox &server, int seatId, int fishId, int kind, Json &items);
	static bool Tells(Witness witness);

	struct Book {
		int64_t coins = 0, paid = 0, won = 0;
		int shots = 0, hits = 0, catches = 0;
	};
	Book BookOf(int seatId) const;
	// No fish come of themselves, for those who want to choose them.
	bool isQuiet = false;
	// The number of its first fish.
	int SendGroup(const Text &track, double later = 0);
	// He has done what a newbie task may ask for.
	void Guide(int goal);

private:
	struct Seat {
		int weaponId = 0;
		Book book;
		// Until somebody new comes; 0 while it is taken.
		double emptyUntil = 0;
		int guest = 0;
		// What each bullet was fired with; a change of the cannon on its way earns nobody more.
		std::map<int, int> flying;
	};

	void Push(const char *cmd, Json result) { server.Say({{"cmd", cmd}, {"result", std::move(result)}}); }
	bool Pay(int seatId, int64_t coins);
	int Noted(const char *what, int otherwise) const;
	// The one that the player held last, as far as the room, his best one and his coins allow it.
	int WeaponOnArrival() const;
	void Equip(int weaponId);
	void BringCoins(int seatId);
	// What the player's tasks ask for, whatever he has caught it with.
	void CountCatch(int kind, int64_t win);
	// What the player's achievements ask for.
	void Count(const char *goal);
	Json PlayerAt(int seatId) const;
	Json RobotAt(int seatId) const { return {{"robot_id", UserOf(seatId)}, {"seat_id", seatId}}; }
	void Hand(Json robots);
	int Number(const Text &track);
	// 1 for a table as it should be, less for an emptier one.
	double Crowd() const;
	void ChangeGuest(double now);
	Json Treasure(int seatId);

	int own, room = 0;
	std::mt19937 dice;
	std::array<Seat, 4> seats;
	struct Fish {
		int kind;
		double leaves;
	};
	std::unordered_map<int, Fish> fishes;
	// When the fish of a group have gone for certain, and their numbers.
	struct Group { double ends; int first, count; };
	std::deque<Group> groups;
	int nextFishId = 1;
	double nextSchool = 0, nextSingle = 0, nextBig = 0, nextOrder = 0, nextGuest = 0, nextMinute = 0;
	int lane = 0;
};
}
