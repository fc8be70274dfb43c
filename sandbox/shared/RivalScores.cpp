#include "RivalScores.h"

#include "OtherPlayers.h"
#include "client/core/GameRules.h"
#include "sandbox/account/Account.h"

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
}

vector<RivalScores::Rival> RivalScores::Rivals() const
{
	// One rival in ELSEWHERE_ONE_IN sits at no table. RANK_SPREAD says how far their strengths stray from an even row.
	constexpr int ELSEWHERE_ONE_IN = 6;
	constexpr double RANK_SPREAD = 2;

	vector<Rival> rivals;
	for(int i = 0; i < rivalCount; ++i) {
		// Nobody competes twice: 11 has no divisor in common with the 80 robots, nor 7 with the 100 players elsewhere.
		const int64_t atTable = (i * 11 + run * 7) % (OtherPlayers::ROBOTS_PER_SEAT * GameRules::SEATS);
		const int64_t elsewhere = (i * 7 + run * 13) % OtherPlayers::PLAYERS_ELSEWHERE;
		const bool isElsewhere = i % ELSEWHERE_ONE_IN == ELSEWHERE_ONE_IN - 1;
		const int seatId = int(atTable % GameRules::SEATS) + 1;
		const int robot = int(atTable / GameRules::SEATS);
		const int64_t id = isElsewhere ? Account::USER_ID + 1 + elsewhere : OtherPlayers::UserIdAt(seatId, robot);

		// The rival's rank, from 0 for the best to 1 for the last.
		const double rank = min((i + RANK_SPREAD * FixedChance(run, i, 0)) / rivalCount, 1.0);
		const double strength = pow(leastScore / bestScore, rank);
		rivals.push_back({.id = id, .score = int64_t(bestScore * strength * PlayedShare(run, i, elapsedShare))});
	}
	return rivals;
}

double RivalScores::RivalStrength(int64_t run) { return FixedChance(run, -1, 0); }
}
