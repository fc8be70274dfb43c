#include "TableSeats.h"

#include "ReadNote.h"
#include "Time.h"

using namespace std;

namespace Rivu {
namespace {
	// Skins and wings of robots by seat and VIP level. No two at a table look alike.
	constexpr int CANNONS[TableSeats::SEATS][5] = {{1, 11, 11, 110, 110}, {3, 3, 12, 12, 111}, {4, 100, 100, 13, 13}, {1, 2, 2, 113, 14}};
	constexpr int WINGS[TableSeats::SEATS][5] = {{0, ItemId::WING_LIGHT, ItemId::WING_LIGHT, ItemId::WING_DRAGON, ItemId::WING_DRAGON},
		{0, ItemId::WING_WIND, ItemId::WING_WIND, ItemId::WING_ANGEL, ItemId::WING_ANGEL},
		{0, ItemId::WING_TIME, ItemId::WING_BUTTERFLY, ItemId::WING_BUTTERFLY, ItemId::WING_PHOENIX},
		{0, ItemId::WING_ICE, ItemId::WING_ICE, ItemId::WING_ROYAL, ItemId::WING_FIRE}};
}

TableSeats::TableSeats(Sandbox &server, Dice &dice, int own) : server(server), dice(dice), own(own)
{
	for(int seatId = 1; seatId <= SEATS; ++seatId)
		BringGuest(seatId);
}

void TableSeats::Begin(int seatId, int lowest)
{
	ForgetShots();
	own = seatId;
	lowestWeapon = lowest;
	for(int seat = 1; seat <= SEATS; ++seat)
		BringGuest(seat);
	(*this)[own].weaponId = WeaponOnArrival();
	nextOrder = Time::RealTime() + 0.5;
	nextLeave = Time::RealTime() + 95;
}

vector<int> TableSeats::Robots() const
{
	vector<int> robots;
	for(int seatId = 1; seatId <= SEATS; ++seatId)
		if(seatId != own && !(*this)[seatId].emptyUntil)
			robots.push_back(seatId);
	return robots;
}

// Never the last robot again, and none of the ranked players, whose coins are known. A robot that comes back has the same
// cannon, and about as many coins. Its cannon is about as strong as the player's, and each robot has another one.
void TableSeats::BringGuest(int seatId)
{
	constexpr unsigned FEWEST_SHOTS = 1'000, MORE_SHOTS = 1'200;
	constexpr int STEPS_BELOW = 4;
	Seat &seat = (*this)[seatId];
	const int before = seat.guest;
	do
		seat.guest = (before + 1 + dice(OtherPlayers::GUESTS - 1)) % OtherPlayers::GUESTS;
	while(OtherPlayers::IsRanked(UserOf(seatId)));
	seat.emptyUntil = 0;
	mt19937 his{unsigned(UserOf(seatId))};
	const int weakest = min(max(lowestWeapon, ReadNote(server.books, "gunLevel", GameRules::FIRST_CANNON) - STEPS_BELOW),
		GameRules::LAST_CANNON + 1 - 2 * SEATS);
	seat.weaponId = weakest + seatId - 1 + SEATS * int(his() % 2);
	const int cost = ConfigTables::Cost(seat.weaponId);
	seat.book.coins = int64_t(FEWEST_SHOTS + his() % MORE_SHOTS) * cost * (95 + dice(11)) / 100 + dice(cost);
}

// The last cannon, or a cheaper one if the player's coins would soon be gone.
int TableSeats::WeaponOnArrival() const
{
	int best = ReadNote(server.books, "gunLevel", GameRules::FIRST_CANNON),
		weaponId = min(max(ReadNote(server.books, "gunNow", best), lowestWeapon), best);
	while(weaponId > GameRules::FIRST_CANNON &&
		ConfigTables::Cost(weaponId) > server.books.Coins() / (weaponId > lowestWeapon ? GameRules::PURSE_LASTS : 1))
		--weaponId;
	return weaponId;
}

int TableSeats::BestWeaponOf(int seatId) const
{
	constexpr int STEPS_ABOVE = 3;
	return seatId == own ? ReadNote(server.books, "gunLevel", GameRules::FIRST_CANNON)
						 : min((*this)[seatId].weaponId + STEPS_ABOVE, GameRules::LAST_CANNON);
}

void TableSeats::Equip(int weaponId)
{
	(*this)[own].weaponId = weaponId;
	server.books.notes.Set("gunNow", weaponId);
}

Json TableSeats::PlayerAt(int seatId) const
{
	constexpr int LEVELS = 8;
	const Books &books = server.books;
	const Seat &seat = (*this)[seatId];
	const bool isOwn = seatId == own;
	const int64_t userId = UserOf(seatId);
	auto [name, vip] = OtherPlayers::Of(books, userId);
	const size_t place = size_t(seatId - 1), level = min(size_t(vip), size(WINGS[0]) - 1);
	return {{"uid", userId}, {"sid", seatId}, {"nm", name}, {"uLv", 27 + (isOwn ? seatId : seatId + seat.guest) % LEVELS},
		{"gLv", BestWeaponOf(seatId)}, {"gLvNow", seat.weaponId}, {"chip", BookOf(seatId).coins},
		{"dmd", isOwn ? books.Count(Books::DIAMONDS) : userId * 7919 % 3000},
		{"crgId", isOwn ? ReadNote(books, "gunCrgId", 1) : CANNONS[place][level]}, {"vipLv", vip},
		{"rareGunLevelInfo", isOwn && books.notes.Has("rareGuns") ? books.notes.At("rareGuns") : Json::Object()},
		{"wingInfo", {{"remain_seconds", Json::Object()}, {"dress", 0}}},
		{"dressWing",
			isOwn                     ? ReadNote(books, "dressWing", 0)
				: WINGS[place][level] ? ItemId::SERVER + WINGS[place][level]
									  : 0}};
}

void TableSeats::HandOver(const vector<int> &robots) const
{
	Json info = Json::Array();
	for(int seatId : robots)
		info.Append({{"robot_id", UserOf(seatId)}, {"seat_id", seatId}});
	server.Say("game", {{"action", "send_robot_info"}, {"userId", Books::USER}, {"robot_info", info}});
}

TableSeats::Book TableSeats::BookOf(int seatId) const
{
	Book book = (*this)[seatId].book;
	if(seatId == own)
		book.coins = server.books.Coins();
	return book;
}

bool TableSeats::Pay(int seatId, int64_t coins)
{
	Book &book = (*this)[seatId].book;
	if(coins <= 0 || BookOf(seatId).coins < coins)
		return false;
	seatId == own ? server.books.Add(Books::COINS, -coins) : void(book.coins -= coins);
	book.paid += coins;
	return true;
}

void TableSeats::GiveBack(int seatId, Shot shot)
{
	const int64_t coins = shot.Cost() * shot.count;
	Book &book = (*this)[seatId].book;
	book.paid -= coins;
	if(seatId == own)
		return server.books.Set(Books::COINS, server.books.Coins() + coins);
	book.coins += coins;
	TellCoins(seatId);
}

void TableSeats::Earn(int seatId, int64_t coins, const char *by)
{
	Book &book = (*this)[seatId].book;
	book.won += coins;
	book.by[by] += coins;
	if(seatId == own)
		return server.books.Add(Books::COINS, coins);
	book.coins += coins;
	TellCoins(seatId);
}

void TableSeats::TellCoins(int seatId) const { server.Say("chg", {{"userId", UserOf(seatId)}, {"ud", {{"chip", BookOf(seatId).coins}}}}); }

void TableSeats::ForgetShots()
{
	for(const auto &[bullet, shot] : exchange((*this)[own].flying, {}))
		GiveBack(own, shot);
}

void TableSeats::FillEmpty(double now)
{
	for(int seatId = 1; seatId <= SEATS; ++seatId)
		if(double &until = (*this)[seatId].emptyUntil; until && now >= until) {
			BringGuest(seatId);
			server.Say("sit", {{"info", PlayerAt(seatId)}});
			HandOver({seatId});
		}
}

void TableSeats::LetOneGo(double now)
{
	constexpr double BETWEEN = 45, STAYS_EMPTY = 7;
	if(now < nextLeave)
		return;
	nextLeave = now + BETWEEN;
	const int seatId = (own + dice(SEATS - 1)) % SEATS + 1;
	Seat &seat = (*this)[seatId];
	if(seat.emptyUntil)
		return;
	server.Say("leave", {{"userId", UserOf(seatId)}, {"seatId", seatId}, {"isForce", false}});
	seat.emptyUntil = now + STAYS_EMPTY;
	seat.flying.clear();
}

// Robots change their mind every few seconds, and rest now and then.
void TableSeats::GiveOrders(double now)
{
	constexpr int SECONDS = 8;
	if(now < nextOrder)
		return;
	nextOrder = now + SECONDS;
	for(int seatId : Robots())
		if(dice(7))
			server.Say("game",
				{{"action", "send_robot_fire_msg"}, {"userId", UserOf(seatId)}, {"fire_type", dice(4) ? 0 : 1},
					{"fire_interval", SECONDS}});
		else
			server.Say("game", {{"action", "send_robot_stop_msg"}, {"userId", UserOf(seatId)}});
}
}
