/*
 * Gives the other players their ids, names and VIP levels without saving anything about them: all
 * of it is computed from the id. Robots have ids made of seat and number, which FindSeatedRobot
 * takes apart again to find the name in a table. UserIdOf goes the other way by trying each id
 * through NameOf.
 */
#include "OtherPlayers.h"

#include "client/core/GameRules.h"
#include "sandbox/account/Account.h"
#include "sandbox/account/VipStatus.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int64_t FIRST_ID = 20000, IDS_PER_ROBOT = 10;

	struct SeatedRobot {
		int seatId, robot;
	};

	// None for an id that no robot has.
	optional<SeatedRobot> FindSeatedRobot(int64_t userId)
	{
		// For id 20032 the offset is 32: the last digit gives seat 2, the rest gives robot 3.
		const int64_t offset = userId - FIRST_ID;
		const int64_t seatId = offset % IDS_PER_ROBOT;
		if(offset <= 0 || seatId < 1 || seatId > GameRules::SEATS)
			return {};
		// The remainder keeps the number within the rows of NAMES.
		return SeatedRobot{.seatId = int(seatId), .robot = int(offset / IDS_PER_ROBOT % OtherPlayers::ROBOTS_PER_SEAT)};
	}

	// A row for each robot, a column for each seat: no two at a table have the same name.
	const Text NAMES[OtherPlayers::ROBOTS_PER_SEAT][GameRules::SEATS] = {
		{"Captain Lin", "Momo", "Jonas", "Pearl"},
		{"Old Sailor", "Suki", "Bruno", "Coral"},
		{"Marlene", "Tom87", "Aisha", "Big Al"},
		{"Nils22", "Greta", "Lucky Lou", "Ines"},
		{"Rafael", "Saltydog", "Mei", "Hank"},
		{"Yuki", "Pedro", "GoldenNet", "Anja"},
		{"Skipper", "Lola", "Dave M", "Noor"},
		{"Emil", "Kraken9", "Rosa", "Uncle Bo"},
		{"Tilda", "Marco", "Sea Witch", "Kenji"},
		{"Priya", "Barney", "Oskar", "Luz"},
		{"Mike90", "Fatima", "Bluebell", "Henri"},
		{"Hook", "Carla", "Tariq", "Pixie"},
		{"Dolores", "Reel Deal", "Sven", "Amy K"},
		{"Zoe", "Ivan", "Tidal", "Grandma Jo"},
		{"Joao", "Minna", "Elif", "Duke"},
		{"Sandy", "Viktor", "LilWave", "Chen"},
		{"Harpoon", "Nadia", "Pablo", "Stella"},
		{"Birgit", "Ace", "Leila", "Finn"},
		{"Kai", "Walter", "Stormy", "Ana B"},
		{"Otto", "Jade", "Rusty", "Samira"},
	};
}

int64_t OtherPlayers::UserIdAt(int seatId, int robot) { return FIRST_ID + seatId + IDS_PER_ROBOT * robot; }

OtherPlayers::Profile OtherPlayers::ProfileOf(const Account &account, int64_t userId)
{
	if(userId == Account::USER_ID)
		return {account.Read(Saved::NAME), VipStatus(account).level};
	return {NameOf(account, userId), VipLevelOf(userId)};
}

Text OtherPlayers::NameOf(const Account &account, int64_t userId)
{
	const int64_t number = userId - Account::USER_ID;
	Text name;
	// The player himself counts as the first, so the names run from Player2 to Player101.
	if(number > 0 && number <= PLAYERS_ELSEWHERE)
		name = "Player" + to_string(number + 1);
	else if(const optional<SeatedRobot> seated = FindSeatedRobot(userId))
		name = NAMES[seated->robot][seated->seatId - 1];
	// If the player is called Momo, the robot Momo becomes "Momo B". An unknown id keeps its empty
	// name even when the player's name is empty.
	return !name.empty() && name == account.Read(Saved::NAME) ? name + " B" : name;
}

optional<int64_t> OtherPlayers::UserIdOf(const Account &account, const Text &name)
{
	// Names are compared as NameOf returns them, with the added " B", so the player's own name
	// finds nobody.
	for(int64_t id = Account::USER_ID + 1; id <= Account::USER_ID + PLAYERS_ELSEWHERE; ++id) {
		if(NameOf(account, id) == name)
			return id;
	}
	for(int robot = 0; robot < ROBOTS_PER_SEAT; ++robot) {
		for(int seatId = 1; seatId <= GameRules::SEATS; ++seatId) {
			if(NameOf(account, UserIdAt(seatId, robot)) == name)
				return UserIdAt(seatId, robot);
		}
	}
	return {};
}

// RANKED holds no ids; they are computed for the comparison, so seat 1 with robot 3 is 20031.
bool OtherPlayers::IsRanked(int64_t userId) { return ranges::count(RANKED, userId, &Ranked::UserId); }
}
