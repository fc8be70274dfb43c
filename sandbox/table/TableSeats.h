#pragma once

#include "CannonId.h"
#include "ConfigTables.h"
#include "OtherPlayers.h"
#include "Rng.h"
#include "Sandbox.h"

namespace Rivu {
// The seats of a fish table: the player and three robots, each with a cannon, coins and flying bullets.
class TableSeats {
public:
	static constexpr int SEATS = 4;

	// Bullets that were fired together, each at the price of that cannon. Payouts
	// follow this price, also when the seat has changed its cannon since.
	struct Shot {
		int weaponId = 0, count = 1;
		int64_t Cost() const { return ConfigTables::WeaponCost(weaponId); }
	};

	struct Stats {
		int64_t coins = 0, paid = 0, won = 0;
		int shots = 0, hits = 0, catches = 0;
		// Won coins by their source.
		std::map<Text, int64_t> winsBySource;
	};

	struct Seat {
		int weaponId = 0;
		Stats stats;
		// When the next robot comes; none while the seat is taken.
		std::optional<double> nextRobotTime;
		// The number of the robot among those of the seat.
		int robot = 0;
		// Several in fury.
		int bulletsPerShot = 1;
		std::map<int, Shot> flying;
	};

	TableSeats(Sandbox &server, Rng &rng, int ownSeat);

	// Seats the player and new robots, in a room with that weakest cannon.
	void Begin(int seatId, int newLowestCannon);
	Seat &operator[](int seatId) { return seats.at(size_t(seatId - 1)); }
	const Seat &operator[](int seatId) const { return seats.at(size_t(seatId - 1)); }
	int OwnSeat() const { return ownSeat; }
	std::vector<int> Robots() const;

	int64_t UserIdOf(int seatId) const
	{
		return seatId == ownSeat ? Account::USER_ID : OtherPlayers::UserIdAt(seatId, (*this)[seatId].robot);
	}

	Text NameOf(int seatId) const { return OtherPlayers::ProfileOf(server.account, UserIdOf(seatId)).name; }
	int BestCannonOf(int seatId) const;
	// The player in the form of "table_info" and "sit".
	Json PlayerAt(int seatId) const;
	// Tells the client to control these robots.
	void AssignRobots(const std::vector<int> &robots) const;

	// The player's coins are those of the account.
	Stats StatsOf(int seatId) const;
	bool Charge(int seatId, int64_t coins);
	void PayWin(int seatId, int64_t coins, const char *source = "fish");
	// Refunds bullets without a target.
	void Refund(int seatId, Shot shot);
	// Refunds the player's flying bullets.
	void RefundShots();
	// Changes the player's cannon.
	void Equip(int cannon);

	// New robots come to empty seats; from time to time one leaves.
	void FillEmptySeats(double now);
	void SendRobotAway(double now);
	void CommandRobots(double now);

private:
	void SeatRobot(int seatId);
	int CannonOnArrival() const;
	void SendCoins(int seatId) const;

	Sandbox &server;
	Rng &rng;
	int ownSeat, lowestCannon = CannonId::FIRST;
	std::array<Seat, SEATS> seats;
	double nextCommandTime = 0, nextLeaveTime = 0;
};
}
