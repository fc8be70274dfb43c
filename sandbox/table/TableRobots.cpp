/*
 * Times and announces what the robots do at a table, while the client moves them. The constructor
 * starts the clocks and hands over the robots already seated; after that the caller passes the
 * current time to the other methods, which send a robot away, fill its seat later and give orders
 * to fire. Who sits where is kept in the shared TableSeats, so there is no second list of robots
 * here.
 */
#include "TableRobots.h"

#include "SeatInfo.h"
#include "engine/scene/Time.h"

using namespace std;

namespace Rivu {
TableRobots::TableRobots(Sandbox &server, Rng &rng, TableSeats &seats) : TablePart(server, rng), seats(seats)
{
	constexpr double FIRST_COMMAND_SECONDS = 0.5, FIRST_LEAVE_SECONDS = 95;
	nextCommandTime = Time::RealTime() + FIRST_COMMAND_SECONDS;
	nextLeaveTime = Time::RealTime() + FIRST_LEAVE_SECONDS;
	HandOver(seats.RobotSeatIds());
}

void TableRobots::FillEmptySeats(double now)
{
	for(int seatId = 1; seatId <= GameRules::SEATS; ++seatId) {
		// IsEmpty has made sure that there is a robot record with a successor time, so both can be
		// dereferenced.
		if(seats.IsEmpty(seatId) && now >= *seats.At(seatId).robot->successorTime) {
			seats.SeatRobot(seatId);
			server.Send("sit", {{"info", SeatInfo::ToJson(server.account, seats, seatId)}});
			HandOver({seatId});
		}
	}
}

void TableRobots::SendOneAway(double now)
{
	constexpr double INTERVAL_SECONDS = 45, EMPTY_SECONDS = 7;
	if(now < nextLeaveTime)
		return;
	nextLeaveTime = now + INTERVAL_SECONDS;
	// Misses the player's seat: with four seats and the player on 3, the draws 0, 1 and 2 give 3,
	// 4 and 5, and so the seats 4, 1 and 2.
	const int seatId = (seats.OwnSeatId() + rng.Below(GameRules::SEATS - 1)) % GameRules::SEATS + 1;
	if(seats.IsEmpty(seatId))
		return;
	server.Send("leave", {{"userId", seats.UserIdOf(seatId)}, {"seatId", seatId}, {"isForce", false}});
	seats.RemoveRobot(seatId, now + EMPTY_SECONDS);
}

void TableRobots::Command(double now, bool isBossInView)
{
	enum FireType { AT_RANDOM, AT_BEST_FISH };
	constexpr int COMMAND_SECONDS = 8;
	constexpr int REST_ONE_IN = 7, AIM_ONE_IN = 4;
	// A boss's arrival skips the wait once. isAtBoss must be updated before the early return, or
	// the change would be noticed again or not at all.
	const bool hasBossCome = isBossInView && !isAtBoss;
	isAtBoss = isBossInView;
	if(now < nextCommandTime && !hasBossCome)
		return;
	nextCommandTime = now + COMMAND_SECONDS;

	for(int seatId : seats.RobotSeatIds()) {
		const bool rests = rng.RollOneIn(REST_ONE_IN);
		// Whoever stops lets go of his fish, and finds the boss.
		if(rests || hasBossCome)
			server.Send("game", {{"action", "send_robot_stop_msg"}, {"userId", seats.UserIdOf(seatId)}});
		if(rests)
			continue;
		server.Send("game",
			{
				{"action", "send_robot_fire_msg"},
				{"userId", seats.UserIdOf(seatId)},
				{"fire_type", isBossInView || rng.RollOneIn(AIM_ONE_IN) ? AT_BEST_FISH : AT_RANDOM},
				{"fire_interval", COMMAND_SECONDS},
			});
	}
}

void TableRobots::HandOver(const vector<int> &seatIds) const
{
	Json info = Json::Array();
	for(int seatId : seatIds)
		info.Append({{"robot_id", seats.UserIdOf(seatId)}, {"seat_id", seatId}});
	server.Send("game", {{"action", "send_robot_info"}, {"userId", Account::USER_ID}, {"robot_info", info}});
}
}
