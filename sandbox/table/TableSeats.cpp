#include "TableSeats.h"

#include "CannonId.h"
#include "GameRules.h"
#include "Time.h"

using namespace std;

namespace Rivu {
namespace {
	// Skins and wings of robots, a row for each seat, a column for each VIP level from 0 on. No two at a table look alike.
	constexpr int VIP_LEVELS = 5;
	constexpr int SKINS[TableSeats::SEATS][VIP_LEVELS] = {
		{SkinId::FIRST, SkinId::OfVip(1), SkinId::OfVip(1), SkinId::HORNET, SkinId::HORNET},
		{SkinId::VIOLET_WAVE, SkinId::VIOLET_WAVE, SkinId::OfVip(2), SkinId::OfVip(2), SkinId::GOD_OF_WEALTH},
		{SkinId::BLUE_TIDE, SkinId::OF_FIRST_PURCHASE, SkinId::OF_FIRST_PURCHASE, SkinId::OfVip(3), SkinId::OfVip(3)},
		{SkinId::FIRST, SkinId::SECOND, SkinId::SECOND, SkinId::THUNDERER, SkinId::OfVip(4)},
	};
	constexpr int WINGS[TableSeats::SEATS][VIP_LEVELS] = {
		{0, ItemId::WING_LIGHT, ItemId::WING_LIGHT, ItemId::WING_DRAGON, ItemId::WING_DRAGON},
		{0, ItemId::WING_WIND, ItemId::WING_WIND, ItemId::WING_ANGEL, ItemId::WING_ANGEL},
		{0, ItemId::WING_TIME, ItemId::WING_BUTTERFLY, ItemId::WING_BUTTERFLY, ItemId::WING_PHOENIX},
		{0, ItemId::WING_ICE, ItemId::WING_ICE, ItemId::WING_ROYAL, ItemId::WING_FIRE},
	};

	struct Equipment {
		int skin, wings;
	};

	Equipment EquipmentOfRobot(int seatId, int vip)
	{
		const size_t seat = size_t(seatId - 1);
		const size_t level = size_t(min(vip, VIP_LEVELS - 1));
		return {SKINS[seat][level], WINGS[seat][level] ? ItemId::ToServer(WINGS[seat][level]) : 0};
	}
}

TableSeats::TableSeats(Sandbox &server, Rng &rng, int ownSeat) : server(server), rng(rng), ownSeat(ownSeat)
{
	for(int seatId = 1; seatId <= SEATS; ++seatId)
		SeatRobot(seatId);
}

void TableSeats::Begin(int seatId, int newLowestCannon)
{
	constexpr double FIRST_COMMAND_SECONDS = 0.5, FIRST_LEAVE_SECONDS = 95;
	RefundShots();
	ownSeat = seatId;
	lowestCannon = newLowestCannon;
	for(int seat = 1; seat <= SEATS; ++seat)
		SeatRobot(seat);
	(*this)[ownSeat].weaponId = CannonOnArrival();
	nextCommandTime = Time::RealTime() + FIRST_COMMAND_SECONDS;
	nextLeaveTime = Time::RealTime() + FIRST_LEAVE_SECONDS;
}

vector<int> TableSeats::Robots() const
{
	vector<int> robots;
	for(int seatId = 1; seatId <= SEATS; ++seatId) {
		if(seatId != ownSeat && !(*this)[seatId].nextRobotTime)
			robots.push_back(seatId);
	}
	return robots;
}

int TableSeats::BestCannonOf(int seatId) const
{
	constexpr int STEPS_ABOVE = 3;
	if(seatId == ownSeat)
		return server.account.Read(Notes::BEST_CANNON);
	return min((*this)[seatId].weaponId + STEPS_ABOVE, CannonId::LAST);
}

Json TableSeats::PlayerAt(int seatId) const
{
	constexpr int LOWEST_LEVEL = 27, LEVELS = 8;
	const Account &account = server.account;
	const Seat &seat = (*this)[seatId];
	const bool isOwn = seatId == ownSeat;
	const int64_t userId = UserIdOf(seatId);
	auto [name, vip] = OtherPlayers::ProfileOf(account, userId);
	const Equipment equipment = isOwn
		? Equipment{account.Read(Notes::SKIN), account.Read(Notes::WORN_WINGS)}
		: EquipmentOfRobot(seatId, vip);

	return {
		{"uid", userId},
		{"sid", seatId},
		{"nm", name},
		{"uLv", LOWEST_LEVEL + (isOwn ? seatId : seatId + seat.robot) % LEVELS},
		{"gLv", BestCannonOf(seatId)},
		{"gLvNow", seat.weaponId},
		{"chip", StatsOf(seatId).coins},
		{"dmd", isOwn ? account.Count(Account::DIAMONDS) : userId * 7919 % 3000},
		{"crgId", equipment.skin},
		{"vipLv", vip},
		{"rareGunLevelInfo", isOwn ? account.Read(Notes::GROWN_CANNONS) : Json::Object()},
		{"wingInfo", {{"remain_seconds", Json::Object()}, {"dress", 0}}},
		{"dressWing", equipment.wings},
	};
}

void TableSeats::AssignRobots(const vector<int> &robots) const
{
	Json info = Json::Array();
	for(int seatId : robots)
		info.Append({{"robot_id", UserIdOf(seatId)}, {"seat_id", seatId}});
	server.Send("game", {{"action", "send_robot_info"}, {"userId", Account::USER_ID}, {"robot_info", info}});
}

TableSeats::Stats TableSeats::StatsOf(int seatId) const
{
	Stats stats = (*this)[seatId].stats;
	if(seatId == ownSeat)
		stats.coins = server.account.Coins();
	return stats;
}

bool TableSeats::Charge(int seatId, int64_t coins)
{
	Stats &stats = (*this)[seatId].stats;
	if(coins <= 0 || StatsOf(seatId).coins < coins)
		return false;
	if(seatId == ownSeat)
		server.account.Add(Account::COINS, -coins);
	else
		stats.coins -= coins;
	stats.paid += coins;
	return true;
}

void TableSeats::PayWin(int seatId, int64_t coins, const char *source)
{
	Stats &stats = (*this)[seatId].stats;
	stats.won += coins;
	stats.winsBySource[source] += coins;
	if(seatId == ownSeat)
		return server.account.Add(Account::COINS, coins);
	stats.coins += coins;
	SendCoins(seatId);
}

void TableSeats::Refund(int seatId, Shot shot)
{
	const int64_t coins = shot.Cost() * shot.count;
	Stats &stats = (*this)[seatId].stats;
	stats.paid -= coins;
	if(seatId == ownSeat)
		return server.account.Set(Account::COINS, server.account.Coins() + coins);
	stats.coins += coins;
	SendCoins(seatId);
}

void TableSeats::RefundShots()
{
	for(const auto &[bullet, shot] : exchange((*this)[ownSeat].flying, {}))
		Refund(ownSeat, shot);
}

void TableSeats::Equip(int cannon)
{
	(*this)[ownSeat].weaponId = cannon;
	server.account.Write(Notes::LAST_CANNON, cannon);
}

void TableSeats::FillEmptySeats(double now)
{
	for(int seatId = 1; seatId <= SEATS; ++seatId) {
		if(const optional<double> due = (*this)[seatId].nextRobotTime; due && now >= *due) {
			SeatRobot(seatId);
			server.Send("sit", {{"info", PlayerAt(seatId)}});
			AssignRobots({seatId});
		}
	}
}

void TableSeats::SendRobotAway(double now)
{
	constexpr double INTERVAL_SECONDS = 45, EMPTY_SECONDS = 7;
	if(now < nextLeaveTime)
		return;
	nextLeaveTime = now + INTERVAL_SECONDS;
	const int seatId = (ownSeat + rng(SEATS - 1)) % SEATS + 1;
	Seat &seat = (*this)[seatId];
	if(seat.nextRobotTime)
		return;
	server.Send("leave", {{"userId", UserIdOf(seatId)}, {"seatId", seatId}, {"isForce", false}});
	seat.nextRobotTime = now + EMPTY_SECONDS;
	seat.flying.clear();
}

// Robots change their mind every few seconds, and rest now and then.
void TableSeats::CommandRobots(double now)
{
	constexpr int COMMAND_SECONDS = 8;
	if(now < nextCommandTime)
		return;
	nextCommandTime = now + COMMAND_SECONDS;

	for(int seatId : Robots()) {
		if(rng(7)) {
			server.Send("game",
				{
					{"action", "send_robot_fire_msg"},
					{"userId", UserIdOf(seatId)},
					{"fire_type", rng(4) ? 0 : 1},
					{"fire_interval", COMMAND_SECONDS},
				});
		}
		else
			server.Send("game", {{"action", "send_robot_stop_msg"}, {"userId", UserIdOf(seatId)}});
	}
}

// Never the last robot again, and none of the ranked players, whose coins are known. A robot that comes back has the same
// cannon, and about as many coins. Its cannon is about as strong as the player's, and each robot has another one.
void TableSeats::SeatRobot(int seatId)
{
	constexpr unsigned MIN_SHOTS = 1'000, MAX_MORE_SHOTS = 1'200;
	constexpr int STEPS_BELOW = 4;

	Seat &seat = (*this)[seatId];
	const int before = seat.robot;
	do
		seat.robot = (before + 1 + rng(OtherPlayers::ROBOTS_PER_SEAT - 1)) % OtherPlayers::ROBOTS_PER_SEAT;
	while(OtherPlayers::IsRanked(UserIdOf(seatId)));
	seat.nextRobotTime.reset();

	mt19937 robotRng{unsigned(UserIdOf(seatId))};
	const int wanted = max(lowestCannon, server.account.Read(Notes::BEST_CANNON) - STEPS_BELOW);
	const int weakest = min(wanted, CannonId::LAST + 1 - 2 * SEATS);
	seat.weaponId = weakest + seatId - 1 + SEATS * int(robotRng() % 2);

	const int cost = ConfigTables::WeaponCost(seat.weaponId);
	const int64_t shots = MIN_SHOTS + robotRng() % MAX_MORE_SHOTS;
	seat.stats.coins = shots * cost * rng.Between(95, 105) / 100 + rng(cost);
}

// The last cannon, or a cheaper one if the player's coins would soon be gone.
int TableSeats::CannonOnArrival() const
{
	auto isTooDear = [&](int cannon) {
		const int64_t minShots = cannon > lowestCannon ? GameRules::MIN_SHOTS_LEFT : 1;
		return ConfigTables::WeaponCost(cannon) > server.account.Coins() / minShots;
	};
	int cannon = min(max(server.account.Read(Notes::LAST_CANNON), lowestCannon), server.account.Read(Notes::BEST_CANNON));
	while(cannon > CannonId::FIRST && isTooDear(cannon))
		--cannon;
	return cannon;
}

void TableSeats::SendCoins(int seatId) const
{
	server.Send("chg", {{"userId", UserIdOf(seatId)}, {"ud", {{"chip", StatsOf(seatId).coins}}}});
}
}
