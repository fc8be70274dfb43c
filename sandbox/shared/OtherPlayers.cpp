#include "OtherPlayers.h"

#include "client/core/GameRules.h"
#include "sandbox/account/Account.h"
#include "sandbox/account/VipStatus.h"

using namespace std;

namespace Rivu {
namespace {
	// A number between 0 and 1, always the same for a run, a player and a purpose.
	double FixedChance(int64_t run, int player, int purpose)
	{
		auto mixed = uint64_t((run * 1009 + player) * 101 + purpose + 1) * 0x9E37'79B9'7F4A'7C15u;
		mixed = (mixed ^ mixed >> 31) * 0xBF58'476D'1CE4'E5B9u;
		return double((mixed ^ mixed >> 29) >> 11) / double(uint64_t(1) << 53);
	}

	// The part of the final score that a rival has when `share` of the run is over. Rivals play in a few visits, not evenly.
	double PlayedShare(int64_t run, int rival, double share)
	{
		constexpr int VISITS = 5;
		// The part of the whole run that a visit lasts.
		constexpr double VISIT_LENGTH = 0.1;
		double played = 0, all = 0;
		for(int visit = 0; visit < VISITS; ++visit) {
			const double weight = 0.3 + FixedChance(run, rival, 2 * visit + 1);
			const double visitStart = (visit + FixedChance(run, rival, 2 * visit + 2)) / VISITS * (1 - VISIT_LENGTH);
			played += weight * clamp((share - visitStart) / VISIT_LENGTH, 0.0, 1.0);
			all += weight;
		}
		return played / all;
	}

	// A row for each robot, a column for each seat: no two at a table have the same name.
	const Text NAMES[OtherPlayers::ROBOTS_PER_SEAT][GameRules::SEATS] = {
		{"Captain Lin", "Momo", "Jonas", "Pearl"},
		{"Old Sailor", "Suki", "Bruno", "Coral"},
		{"Marlene", "Tom87", "Aisha", "Big Al"},
		{"Nemo22", "Greta", "Lucky Lou", "Ines"},
		{"Rafael", "Saltydog", "Mei", "Hank"},
		{"Yuki", "Pedro", "GoldenNet", "Anja"},
		{"Skipper", "Lola", "Dave M", "Noor"},
		{"Emil", "Kraken9", "Rosa", "Uncle Bo"},
		{"Tilda", "Marco", "Sea Witch", "Kenji"},
		{"Priya", "Barnacle", "Oskar", "Luz"},
		{"Mike90", "Fatima", "Blue Fin", "Henri"},
		{"Hook", "Carla", "Tariq", "Pixie"},
		{"Dolores", "Reel Deal", "Sven", "Amy K"},
		{"Zoe", "Ivan", "Tidal", "Grandma Jo"},
		{"Joao", "Minnow", "Elif", "Duke"},
		{"Sandy", "Viktor", "LilWave", "Chen"},
		{"Harpoon", "Nadia", "Pablo", "Starfish"},
		{"Birgit", "Ace", "Leila", "Finn"},
		{"Koi", "Walter", "Stormy", "Ana B"},
		{"Otto", "Jade", "Rusty", "Samira"},
	};
}

optional<OtherPlayers::SeatedRobot> OtherPlayers::FindSeatedRobot(int64_t userId)
{
	const int64_t offset = userId - FIRST_ID;
	const int64_t seatId = offset % IDS_PER_ROBOT;
	if(offset <= 0 || seatId < 1 || seatId > GameRules::SEATS)
		return {};
	return SeatedRobot{.seatId = int(seatId), .robot = int(offset / IDS_PER_ROBOT % ROBOTS_PER_SEAT)};
}

Text OtherPlayers::NameOf(const Account &account, int64_t userId)
{
	const int64_t number = userId - Account::USER_ID;
	Text name;
	if(number > 0 && number <= PLAYERS_ELSEWHERE)
		name = "Player" + to_string(number + 1);
	else if(const optional<SeatedRobot> seated = FindSeatedRobot(userId))
		name = NAMES[seated->robot][seated->seatId - 1];
	return !name.empty() && name == account.Read(Saved::NAME) ? name + " B" : name;
}

optional<int64_t> OtherPlayers::UserIdOf(const Account &account, const Text &name)
{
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

OtherPlayers::Profile OtherPlayers::ProfileOf(const Account &account, int64_t userId)
{
	if(userId == Account::USER_ID)
		return {account.Read(Saved::NAME), VipStatus(account).level};
	return {NameOf(account, userId), VipLevelOf(userId)};
}

vector<OtherPlayers::Rival> OtherPlayers::Rivals(const Competition &competition)
{
	// One rival in ELSEWHERE_ONE_IN sits at no table. RANK_SPREAD says how far their strengths stray from an even row.
	constexpr int ELSEWHERE_ONE_IN = 6;
	constexpr double RANK_SPREAD = 2;
	const auto &[run, rivalCount, bestScore, leastScore, elapsedShare] = competition;

	vector<Rival> rivals;
	for(int i = 0; i < rivalCount; ++i) {
		// Nobody competes twice: 11 has no divisor in common with the 80 robots, nor 7 with the 100 players elsewhere.
		const int64_t atTable = (i * 11 + run * 7) % (ROBOTS_PER_SEAT * GameRules::SEATS);
		const int64_t elsewhere = (i * 7 + run * 13) % PLAYERS_ELSEWHERE;
		const bool isElsewhere = i % ELSEWHERE_ONE_IN == ELSEWHERE_ONE_IN - 1;
		const int seatId = int(atTable % GameRules::SEATS) + 1;
		const int robot = int(atTable / GameRules::SEATS);
		const int64_t id = isElsewhere ? Account::USER_ID + 1 + elsewhere : UserIdAt(seatId, robot);

		// The rival's rank, from 0 for the best to 1 for the last.
		const double rank = min((i + RANK_SPREAD * FixedChance(run, i, 0)) / rivalCount, 1.0);
		const double strength = pow(leastScore / bestScore, rank);
		rivals.push_back({.id = id, .score = int64_t(bestScore * strength * PlayedShare(run, i, elapsedShare))});
	}
	return rivals;
}

double OtherPlayers::RivalStrength(int64_t run) { return FixedChance(run, -1, 0); }
}
