/*
 * Keeps the coins, cannons and flying bullets of a table's seats, and moves coins for shots, wins
 * and refunds. The player's coins live in the account and a robot's in its seat; the seat without
 * a robot record is the player's, and there must be exactly one once everybody is seated. A shot
 * is paid for in Fire, waits among the flying bullets, and is taken out once by TakeBullets or
 * refunded.
 */
#include "TableSeats.h"

#include "client/core/CannonLevel.h"
#include "client/core/GameRules.h"

using namespace std;

namespace Rivu {
TableSeats::TableSeats(Sandbox &server, Rng &rng, int ownSeatId) : TablePart(server, rng) { SeatAll(ownSeatId); }

void TableSeats::ChangeRoom(int newSeatId, int newLowestCannon)
{
	// Must come first, since SeatAll replaces the seats together with their flying bullets. The
	// new lowest cannon must be set before it, because it limits the cannons chosen there.
	RefundFlyingBullets();
	lowestCannon = newLowestCannon;
	SeatAll(newSeatId);
}

int TableSeats::OwnSeatId() const
{
	int seatId = 1;
	while(!IsOwn(seatId))
		++seatId;
	return seatId;
}

vector<int> TableSeats::RobotSeatIds() const
{
	vector<int> seatIds;
	for(int seatId = 1; seatId <= GameRules::SEATS; ++seatId) {
		if(!IsOwn(seatId) && !IsEmpty(seatId))
			seatIds.push_back(seatId);
	}
	return seatIds;
}

int64_t TableSeats::UserIdOf(int seatId) const
{
	return IsOwn(seatId) ? Account::USER_ID : OtherPlayers::UserIdAt(seatId, At(seatId).robot->number);
}

int TableSeats::BestCannonOf(int seatId) const
{
	// Robots have no saved best cannon, so theirs is taken to be three steps above the one in use,
	// up to the last.
	constexpr int STEPS_ABOVE = 3;
	if(IsOwn(seatId))
		return server.account.Read(Saved::BEST_CANNON);
	return min(At(seatId).weaponId + STEPS_ABOVE, CannonLevel::LAST);
}

TableSeats::Profile TableSeats::ProfileAt(int seatId) const
{
	constexpr int LOWEST_LEVEL = 27, LEVELS = 8;
	const int robot = IsOwn(seatId) ? 0 : At(seatId).robot->number;
	const auto [name, vip] = OtherPlayers::ProfileOf(server.account, UserIdOf(seatId));
	// Gives levels from 27 to 34, the same each time for the same robot: number 7 on seat 3 has 27
	// + 10 % 8 = 29.
	return {.name = name, .level = LOWEST_LEVEL + (seatId + robot) % LEVELS, .vip = vip, .coins = CoinsOf(seatId)};
}

bool TableSeats::Spend(int seatId, int64_t coins)
{
	if(coins <= 0 || CoinsOf(seatId) < coins)
		return false;

	Seat &seat = MutableSeat(seatId);
	if(IsOwn(seatId))
		server.account.Add(CurrencyId::COINS, -coins);
	else
		seat.robot->coins -= coins;
	seat.stats.paid += coins;
	return true;
}

optional<TableSeats::Shot> TableSeats::Fire(int seatId, int weaponId, int bulletId)
{
	Seat &seat = MutableSeat(seatId);
	Shot shot{weaponId, 1};
	// Fury fires as many bullets as the coins allow: at a cost of 100, a seat with 250 coins and
	// three bullets per shot fires two. With 50 coins the count is still 1, and Spend refuses it.
	if(shot.Cost() > 0)
		shot.count = int(clamp<int64_t>(CoinsOf(seatId) / shot.Cost(), 1, seat.bulletsPerShot));
	if(!Spend(seatId, shot.CostOfAll()))
		return {};
	++seat.stats.shots;
	seat.flying[bulletId] = shot;
	return shot;
}

optional<TableSeats::Shot> TableSeats::TakeBullets(int seatId, int bulletId)
{
	// Taking the entry out means that a bullet counts once; a second hit with the same id finds
	// nothing.
	const auto bullets = MutableSeat(seatId).flying.extract(bulletId);
	return bullets ? optional(bullets.mapped()) : nullopt;
}

void TableSeats::PayWin(int seatId, int64_t coins, const char *source)
{
	Seat &seat = MutableSeat(seatId);
	seat.stats.won += coins;
	seat.stats.winsBySource[source] += coins;
	if(IsOwn(seatId))
		return server.account.Add(CurrencyId::COINS, coins);
	seat.robot->coins += coins;
	SendCoins(seatId);
}

void TableSeats::Refund(int seatId, Shot shot)
{
	const int64_t coins = shot.CostOfAll();
	Seat &seat = MutableSeat(seatId);
	// The shot no longer counts as paid, though it stays in the number of shots. Flying bullets
	// are left alone here, so the caller must have taken them out.
	seat.stats.paid -= coins;
	if(IsOwn(seatId))
		return server.account.Refund(CurrencyId::COINS, coins);
	seat.robot->coins += coins;
	SendCoins(seatId);
}

void TableSeats::RefundFlyingBullets()
{
	const int seatId = OwnSeatId();
	for(const auto &[bullet, shot] : exchange(MutableSeat(seatId).flying, {}))
		Refund(seatId, shot);
}

void TableSeats::Equip(int cannon)
{
	MutableSeat(OwnSeatId()).weaponId = cannon;
	server.account.Write(Saved::LAST_CANNON, cannon);
}

void TableSeats::RemoveRobot(int seatId, double successorTime)
{
	Seat &seat = MutableSeat(seatId);
	// The robot record stays, so that the seat isn't mistaken for the player's and its user id can
	// still be told.
	seat.robot->successorTime = successorTime;
	seat.flying.clear();
}

// No ranked player comes, whose coins are known. A robot that comes back has the same cannon as before, and about as many coins. Its cannon
// is about as strong as the player's, and differs from seat to seat.
void TableSeats::SeatRobot(int seatId)
{
	constexpr unsigned MIN_SHOTS = 1000, MAX_MORE_SHOTS = 1200;
	constexpr int STEPS_BELOW = 4;

	const int before = IsOwn(seatId) ? 0 : At(seatId).robot->number;
	int number;
	// The draw skips the number that was there before: with 5 robots per seat and 2 before, it
	// gives 3, 4, 0 or 1.
	do
		number = (before + 1 + rng.Below(OtherPlayers::ROBOTS_PER_SEAT - 1)) % OtherPlayers::ROBOTS_PER_SEAT;
	while(OtherPlayers::IsRanked(OtherPlayers::UserIdAt(seatId, number)));

	// Seeded by the user id, this generator repeats its draws for the same robot. The cannon takes
	// the first and the shots the second, so their order matters.
	mt19937 robotRng{unsigned(OtherPlayers::UserIdAt(seatId, number))};
	const int wantedCannon = max(lowestCannon, server.account.Read(Saved::BEST_CANNON) - STEPS_BELOW);
	// Leaves room for two cannons per seat: the strongest choice, on the last seat, is weakest + 2
	// * SEATS - 1, which is at most LAST.
	const int weakest = min(wantedCannon, CannonLevel::LAST + 1 - 2 * GameRules::SEATS);
	// With four seats, seat 2 gets weakest + 1 or weakest + 5, which no other seat can get.
	const int cannon = weakest + seatId - 1 + GameRules::SEATS * int(robotRng() % 2);

	const int cost = ConfigTables::WeaponCost(cannon);
	const int64_t shots = MIN_SHOTS + robotRng() % MAX_MORE_SHOTS;
	const int64_t coins = shots * cost * rng.Between(95, 105) / 100 + rng.Below(cost);
	MutableSeat(seatId) = {.stats = At(seatId).stats, .weaponId = cannon, .robot = Robot{number, coins}};
}

void TableSeats::SeatAll(int ownSeatId)
{
	for(int seatId = 1; seatId <= GameRules::SEATS; ++seatId) {
		if(seatId == ownSeatId)
			MutableSeat(seatId) = {.stats = At(seatId).stats, .weaponId = CannonOnArrival()};
		else
			SeatRobot(seatId);
	}
}

// The cannon that the player used last, or a cheaper one if the coins would soon be gone.
int TableSeats::CannonOnArrival() const
{
	auto isTooDear = [&](int cannon) {
		// A cannon above the room's lowest must leave coins for MIN_SHOTS_LEFT shots, the lowest
		// just for one. If even that is too dear, the loop below goes on to cannons under the
		// room's lowest, down to FIRST.
		const int64_t minShots = cannon > lowestCannon ? GameRules::MIN_SHOTS_LEFT : 1;
		return ConfigTables::WeaponCost(cannon) > server.account.Coins() / minShots;
	};
	int cannon = min(max(server.account.Read(Saved::LAST_CANNON), lowestCannon), server.account.Read(Saved::BEST_CANNON));
	while(cannon > CannonLevel::FIRST && isTooDear(cannon))
		--cannon;
	return cannon;
}

void TableSeats::SendCoins(int seatId) const { server.Send("chg", {{"userId", UserIdOf(seatId)}, {"ud", {{"chip", CoinsOf(seatId)}}}}); }
}
