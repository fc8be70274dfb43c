#pragma once

#include "TablePart.h"
#include "client/core/CannonLevel.h"
#include "client/core/GameRules.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/OtherPlayers.h"

namespace Rivu {
// The seats of a fish table: the player and three robots, each with a cannon, coins and flying bullets.
class TableSeats : TablePart {
public:
	// Bullets that were fired together, each at the price of that cannon. Payouts
	// follow this price, also when the seat has changed its cannon since.
	struct Shot {
		int weaponId = 0, count = 1;
		int64_t Cost() const { return ConfigTables::WeaponCost(weaponId); }
		int64_t CostOfAll() const { return Cost() * count; }
	};

	struct Stats {
		int64_t paid = 0, won = 0;
		int shots = 0, hits = 0, catches = 0;
		// Won coins by their source.
		std::map<Text, int64_t> winsBySource;
	};

	struct Robot {
		// Among those of the seat.
		int number;
		int64_t coins;
		// When the next one takes its place; none while it stays.
		std::optional<double> successorTime = {};
	};

	struct Seat {
		// Of all that have sat here.
		Stats stats;
		int weaponId = 0;
		// None on the player's seat.
		std::optional<Robot> robot = {};
		// More than one in fury.
		int bulletsPerShot = 1;
		std::map<int, Shot> flying = {};
	};

	// What others see of the player on a seat.
	struct Profile {
		Text name;
		int level, vip;
		int64_t coins;
	};

	// The player sits there in the first room, among robots.
	TableSeats(Sandbox &server, Rng &rng, int ownSeatId);

	// Seats the player and new robots in a room that admits this cannon and stronger ones.
	void ChangeRoom(int newSeatId, int newLowestCannon);
	const Seat &At(int seatId) const { return seats.at(seatId - 1); }
	bool IsOwn(int seatId) const { return !At(seatId).robot; }
	int OwnSeatId() const;
	// Whether a robot has left, and the next one has not come.
	bool IsEmpty(int seatId) const { return At(seatId).robot && At(seatId).robot->successorTime; }
	std::vector<int> RobotSeatIds() const;

	// A robot that has left counts until the next one comes.
	int64_t UserIdOf(int seatId) const;
	int BestCannonOf(int seatId) const;
	Profile ProfileAt(int seatId) const;

	Stats StatsOf(int seatId) const { return At(seatId).stats; }
	int64_t CoinsOf(int seatId) const { return IsOwn(seatId) ? server.account.Coins() : At(seatId).robot->coins; }
	bool Spend(int seatId, int64_t coins);
	// Charges a shot, and lets its bullets fly; none when the coins don't suffice.
	std::optional<Shot> Fire(int seatId, int weaponId, int bulletId);
	// The bullets have hit something, and fly no more; none when they were not known.
	std::optional<Shot> TakeBullets(int seatId, int bulletId);
	void CountHit(int seatId) { ++MutableSeat(seatId).stats.hits; }
	void CountCatch(int seatId) { ++MutableSeat(seatId).stats.catches; }
	void SetBulletsPerShot(int seatId, int count) { MutableSeat(seatId).bulletsPerShot = count; }
	void PayWin(int seatId, int64_t coins, const char *source = "fish");
	// Refunds bullets without a target.
	void Refund(int seatId, Shot shot);
	// Refunds the player's flying bullets.
	void RefundFlyingBullets();
	// Changes the player's cannon.
	void Equip(int cannon);

	// Puts another robot on the seat.
	void SeatRobot(int seatId);
	// The seat stays empty until then.
	void RemoveRobot(int seatId, double successorTime);

private:
	Seat &MutableSeat(int seatId) { return seats.at(seatId - 1); }
	// Seats the player there, and new robots on the other seats.
	void SeatAll(int ownSeatId);
	int CannonOnArrival() const;
	void SendCoins(int seatId) const;

	int lowestCannon = CannonLevel::FIRST;
	std::array<Seat, GameRules::SEATS> seats;
};
}
