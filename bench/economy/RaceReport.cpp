/*
 * Plays treasure races in fresh sandboxes and prints, for two ways of firing, how often the player
 * or a neighbour wins, how long a race takes and how much the player catches. PrintRaces calls
 * PlayRace once per race, which passes the messages of a table player to a RaceWatcher. The
 * watcher learns the wanted kinds when a race is ready, and the result when it finishes. Those
 * kinds flow back into the player's habits while the race is still running.
 */
#include "HourReports.h"

#include "RichPlayer.h"
#include "client/core/CannonLevel.h"
#include "client/tables/Contests.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/table/TableRoom.h"

using namespace std;

namespace Rivu {
namespace {
	// Collects facts from the messages of a treasure race.
	struct RaceWatcher {
		set<int> wantedKinds;
		bool isOver = false;
		// The player who got the reward; NOBODY when the race ended without a winner.
		enum Winner { NOBODY, PLAYER, NEIGHBOUR };
		Winner winner = NOBODY;
		int caught = 0;
		// How long the race has lasted.
		int seconds = 0;

		void Read(const Json &message)
		{
			// After a finish nothing more is read, so a following race can't add to the counts.
			if(message.At("cmd").ToText() != "cmptt_task" || isOver)
				return;

			const Json result = message.At("result");
			const Text action = result.At("action").ToText();
			if(action == "ready") {
				for(auto [kind, count] : Config::treasureTaskConfig.At(result.At("taskId").As<int>()).Targets())
					wantedKinds.insert(kind);
			}
			if(action == "finish")
				ReadEnd(result);
		}

		void ReadEnd(const Json &result)
		{
			isOver = true;
			const Json ranks = result.At("ranks");
			if(!ranks)
				return;

			for(const auto &[place, seat] : ranks.Members()) {
				if(seat.At("uid").As<int64_t>() == Account::USER_ID) {
					for(const auto &[kind, count] : seat.At("catch").Members())
						caught += count.As<int>();
				}
			}

			if(result.At("reward").Size())
				winner = ranks.At("1").At("uid").As<int64_t>() == Account::USER_ID ? PLAYER : NEIGHBOUR;
		}
	};

	// A player who prefers the wanted fish hits some others by chance.
	RaceWatcher PlayRace(int roomId, int number, bool prefersWanted, mt19937 &rng)
	{
		constexpr double OTHER_FISH_SHARE = 0.08;
		constexpr double SECONDS_TO_RACE = 20;
		constexpr double START_SECONDS = 12;
		constexpr int MAX_SECONDS = 600;
		RaceWatcher race;
		Obj<Sandbox> server = NewServer();
		server->account.Write(Saved::BEST_CANNON, CannonLevel::X25000);
		server->account.Write(Saved::LAST_CANNON, TableRoom::ForRoom(roomId).lowestCannon + 4);
		server->account.Write(TestSettings::SECONDS_TO_RACE, SECONDS_TO_RACE);
		// Race 2 in room 3 gets the seed 3002 whichever way the player fires, so both ways start
		// from equal tables.
		server->StartAnew<TableServer>(1, unsigned(roomId * 1000 + number));

		TablePlayer player(*server);
		player.habits.usesItems = false;
		player.onMessage = [&](const Json &message) { race.Read(message); };
		if(prefersWanted) {
			player.habits.wants = [&](int kind) {
				// Until the race is ready the set is empty, and any fish will do.
				const bool isWanted = race.wantedKinds.empty() || race.wantedKinds.contains(kind);
				return isWanted || double(rng()) < OTHER_FISH_SHARE * double(mt19937::max());
			};
		}

		player.Sit(roomId);
		// These 32 seconds are not part of race.seconds, which counts from here on.
		player.Play(SECONDS_TO_RACE + START_SECONDS);
		do {
			player.Play(1);
			if(++race.seconds > MAX_SECONDS)
				throw Error("expected the end of a race in room " + to_string(roomId));
		} while(!race.isOver);
		return race;
	}
}

void PrintRaces(int roomId, int races)
{
	mt19937 rng{7};
	for(bool prefersWanted : {true, false}) {
		int won = 0, lost = 0, caught = 0;
		double seconds = 0;
		for(int number = 1; number <= races; ++number) {
			const RaceWatcher race = PlayRace(roomId, number, prefersWanted, rng);
			seconds += race.seconds;
			if(race.winner == RaceWatcher::PLAYER)
				++won;
			if(race.winner == RaceWatcher::NEIGHBOUR)
				++lost;
			caught += race.caught;
		}

		// Whole percentages are cut off: 2 wins in 3 races print as 66. Races without a winner
		// count in neither share, and races must not be 0.
		printf("%7d  %s: the player wins %d %%, a neighbour %d %%, after %.0f s, and catches %.1f\n", roomId,
			prefersWanted ? "fires for it" : "at any fish", won * 100 / races, lost * 100 / races, seconds / races, double(caught) / races);
	}
}
}
