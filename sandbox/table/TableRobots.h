#pragma once

#include "TableSeats.h"

namespace Rivu {
// The robots during the player's visit to a table: the client moves them, the server tells them when to fire, to leave and to come.
class TableRobots : TablePart {
public:
	// Hands the robots that are there over to the client.
	TableRobots(Sandbox &server, Rng &rng, TableSeats &seats);
	TableRobots(const TableRobots &) = default;

	TableRobots &operator=(const TableRobots &other)
	{
		nextCommandTime = other.nextCommandTime;
		nextLeaveTime = other.nextLeaveTime;
		isAtBoss = other.isAtBoss;
		return *this;
	}

	// New robots come to empty seats.
	void FillEmptySeats(double now);
	// From time to time one leaves.
	void SendOneAway(double now);
	// Tells them every few seconds to fire or to rest. All aim at a boss: missed shots would fly about him for long.
	void Command(double now, bool isBossInView);

private:
	// Tells the client to control these robots.
	void HandOver(const std::vector<int> &seatIds) const;

	TableSeats &seats;
	double nextCommandTime, nextLeaveTime;
	bool isAtBoss = false;
};
}
