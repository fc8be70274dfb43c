#include "TableSeats.h"

#include "client/core/CannonLevel.h"
#include "client/core/GameRules.h"
#include "client/core/SkinId.h"
#include "engine/scene/Time.h"

using namespace std;

namespace Rivu {
namespace {
	// Skins and wings of robots, a row for each seat, a column for each VIP level from 0 on. No two at a table look alike.
	constexpr int VIP_LEVELS = 5;
	constexpr int SKINS[GameRules::SEATS][VIP_LEVELS] = {
		{SkinId::FIRST, SkinId::OfVip(1), SkinId::OfVip(1), SkinId::HORNET, SkinId::HORNET},
		{SkinId::VIOLET_WAVE, SkinId::VIOLET_WAVE, SkinId::OfVip(2), SkinId::OfVip(2), SkinId::GOD_OF_WEALTH},
		{SkinId::BLUE_TIDE, SkinId::OF_FIRST_PURCHASE, SkinId::OF_FIRST_PURCHASE, SkinId::OfVip(3), SkinId::OfVip(3)},
		{SkinId::FIRST, SkinId::SECOND, SkinId::SECOND, SkinId::THUNDERER, SkinId::OfVip(4)},
	};
	constexpr int WINGS[GameRules::SEATS][VIP_LEVELS] = {
		{0, ItemId::WING_LIGHT, ItemId::WING_LIGHT, ItemId::WING_DRAGON, ItemId::WING_DRAGON},
		{0, ItemId::WING_WIND, ItemId::WING_WIND, ItemId::WING_ANGEL, ItemId::WING_ANGEL},
		{0, ItemId::WING_TIME, ItemId::WING_BUTTERFLY, ItemId::WING_BUTTERFLY, ItemId::WING_PHOENIX},
		{0, ItemId::WING_ICE, ItemId::WING_ICE, ItemId::WING_ROYAL, ItemId::WING_FIRE},
	};

	struct Equipment {
		int skin;
		ServerItemId wings;
	};

	// A robot has the same sum at every meeting.
	int64_t DiamondsOfRobot(int64_t userId)
	{
		constexpr int64_t PRIME = 7919, MAX_DIAMONDS = 3000;
		return userId * PRIME % MAX_DIAMONDS;
	}

	Equipment EquipmentOfRobot(int seatId, int vip)
	{
		const size_t row = size_t(seatId - 1);
		const size_t level = size_t(min(vip, VIP_LEVELS - 1));
		return {SKINS[row][level], ItemId::ToServer(WINGS[row][level])};
	}
}

TableSeats::TableSeats(Sandbox &server, Rng &rng, int ownSeatId) : server(server), rng(rng) { SeatAll(ownSeatId); }

void TableSeats::Begin(int newSeatId, int newLowestCannon)
{
	constexpr double FIRST_COMMAND_SECONDS = 0.5, FIRST_LEAVE_SECONDS = 95;
	RefundFlyingBullets();
	lowestCannon = newLowestCannon;
	SeatAll(newSeatId);
	nextCommandTime = Time::RealTime() + FIRST_COMMAND_SECONDS;
	nextLeaveTime = Time::RealTime() + FIRST_LEAVE_SECONDS;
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
	return {.name = name, .level = LOWEST_LEVEL + (seatId + robot) % LEVELS, .vip = vip, .coins = CoinsOf(seatId)};
}

Json TableSeats::PlayerToJson(int seatId) const
{
	const Account &account = server.account;
	const bool isOwn = IsOwn(seatId);
	const int64_t userId = UserIdOf(seatId);
	const Profile profile = ProfileAt(seatId);
	const Equipment equipment = isOwn
		? Equipment{account.Read(Saved::SKIN), account.Read(Saved::WORN_WINGS)}
		: EquipmentOfRobot(seatId, profile.vip);

	return {
		{"uid", userId},
		{"sid", seatId},
		{"nm", profile.name},
		{"uLv", profile.level},
		{"gLv", BestCannonOf(seatId)},
		{"gLvNow", At(seatId).weaponId},
		{"chip", profile.coins},
		{"dmd", isOwn ? account.Count(Account::DIAMONDS) : DiamondsOfRobot(userId)},
		{"crgId", equipment.skin},
		{"vipLv", profile.vip},
		{"rareGunLevelInfo", isOwn ? account.Read(Saved::GROWN_CANNONS) : Json::Object()},
		{"wingInfo", {{"remain_seconds", Json::Object()}, {"dress", 0}}},
		{"dressWing", equipment.wings},
	};
}

void TableSeats::AssignRobots(const vector<int> &seatIds) const
{
	Json info = Json::Array();
	for(int seatId : seatIds)
		info.Append({{"robot_id", UserIdOf(seatId)}, {"seat_id", seatId}});
	server.Send("game", {{"action", "send_robot_info"}, {"userId", Account::USER_ID}, {"robot_info", info}});
}

bool TableSeats::Charge(int seatId, int64_t coins)
{
	if(coins <= 0 || CoinsOf(seatId) < coins)
		return false;

	Seat &seat = MutableSeat(seatId);
	if(IsOwn(seatId))
		server.account.Add(Account::COINS, -coins);
	else
		seat.robot->coins -= coins;
	seat.stats.paid += coins;
	return true;
}

optional<TableSeats::Shot> TableSeats::Fire(int seatId, int weaponId, int bulletId)
{
	Seat &seat = MutableSeat(seatId);
	Shot shot{weaponId, 1};
	if(shot.Cost() > 0)
		shot.count = int(clamp<int64_t>(CoinsOf(seatId) / shot.Cost(), 1, seat.bulletsPerShot));
	if(!Charge(seatId, shot.CostOfAll()))
		return {};
	++seat.stats.shots;
	seat.flying[bulletId] = shot;
	return shot;
}

optional<TableSeats::Shot> TableSeats::TakeBullets(int seatId, int bulletId)
{
	const auto bullets = MutableSeat(seatId).flying.extract(bulletId);
	return bullets ? optional(bullets.mapped()) : nullopt;
}

void TableSeats::PayWin(int seatId, int64_t coins, const char *source)
{
	Seat &seat = MutableSeat(seatId);
	seat.stats.won += coins;
	seat.stats.winsBySource[source] += coins;
	if(IsOwn(seatId))
		return server.account.Add(Account::COINS, coins);
	seat.robot->coins += coins;
	SendCoins(seatId);
}

void TableSeats::Refund(int seatId, Shot shot)
{
	const int64_t coins = shot.CostOfAll();
	Seat &seat = MutableSeat(seatId);
	seat.stats.paid -= coins;
	if(IsOwn(seatId))
		return server.account.Refund(Account::COINS, coins);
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

void TableSeats::FillEmptySeats(double now)
{
	for(int seatId = 1; seatId <= GameRules::SEATS; ++seatId) {
		if(IsEmpty(seatId) && now >= *At(seatId).robot->successorTime) {
			SeatRobot(seatId);
			server.Send("sit", {{"info", PlayerToJson(seatId)}});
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
	const int seatId = (OwnSeatId() + rng.Below(GameRules::SEATS - 1)) % GameRules::SEATS + 1;
	if(IsEmpty(seatId))
		return;
	server.Send("leave", {{"userId", UserIdOf(seatId)}, {"seatId", seatId}, {"isForce", false}});
	MutableSeat(seatId).robot->successorTime = now + EMPTY_SECONDS;
	MutableSeat(seatId).flying.clear();
}

// Tells the robots every few seconds to fire or to rest.
void TableSeats::CommandRobots(double now)
{
	enum FireType { AT_RANDOM, AT_BEST_FISH };
	constexpr int COMMAND_SECONDS = 8;
	constexpr int REST_ONE_IN = 7, AIM_ONE_IN = 4;
	if(now < nextCommandTime)
		return;
	nextCommandTime = now + COMMAND_SECONDS;

	for(int seatId : RobotSeatIds()) {
		if(rng.RollOneIn(REST_ONE_IN)) {
			server.Send("game", {{"action", "send_robot_stop_msg"}, {"userId", UserIdOf(seatId)}});
			continue;
		}
		server.Send("game",
			{
				{"action", "send_robot_fire_msg"},
				{"userId", UserIdOf(seatId)},
				{"fire_type", rng.RollOneIn(AIM_ONE_IN) ? AT_BEST_FISH : AT_RANDOM},
				{"fire_interval", COMMAND_SECONDS},
			});
	}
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

// Puts another robot on the seat, but no ranked player, whose coins are known. A robot that comes back has the same cannon as before, and
// about as many coins. Its cannon is about as strong as the player's, and differs from seat to seat.
void TableSeats::SeatRobot(int seatId)
{
	constexpr unsigned MIN_SHOTS = 1000, MAX_MORE_SHOTS = 1200;
	constexpr int STEPS_BELOW = 4;

	const int before = IsOwn(seatId) ? 0 : At(seatId).robot->number;
	int number;
	do
		number = (before + 1 + rng.Below(OtherPlayers::ROBOTS_PER_SEAT - 1)) % OtherPlayers::ROBOTS_PER_SEAT;
	while(OtherPlayers::IsRanked(OtherPlayers::UserIdAt(seatId, number)));

	mt19937 robotRng{unsigned(OtherPlayers::UserIdAt(seatId, number))};
	const int wantedCannon = max(lowestCannon, server.account.Read(Saved::BEST_CANNON) - STEPS_BELOW);
	const int weakest = min(wantedCannon, CannonLevel::LAST + 1 - 2 * GameRules::SEATS);
	const int cannon = weakest + seatId - 1 + GameRules::SEATS * int(robotRng() % 2);

	const int cost = ConfigTables::WeaponCost(cannon);
	const int64_t shots = MIN_SHOTS + robotRng() % MAX_MORE_SHOTS;
	const int64_t coins = shots * cost * rng.Between(95, 105) / 100 + rng.Below(cost);
	MutableSeat(seatId) = {.stats = At(seatId).stats, .weaponId = cannon, .robot = Robot{number, coins}};
}

// The cannon that the player used last, or a cheaper one if the coins would soon be gone.
int TableSeats::CannonOnArrival() const
{
	auto isTooDear = [&](int cannon) {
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
