#pragma once

#include "TableFeature.h"

namespace Rivu {
// The race for the treasure: it ends when a player has caught all that is asked for, or when the time is over; then the best one wins.
class TreasureRace : public TableFeature {
public:
	using TableFeature::TableFeature;
	void OnSitDown();
	void Update() override;
	void CountCatch(int seatId, int kind);

private:
	struct Racer {
		int seatId;
		int64_t userId;
		std::map<int, int> caught = {};
	};

	struct Race {
		int taskId = 0;
		double startTime = 0;
		// None while the race is only announced.
		std::optional<double> endTime{};
		// How many fish of each kind have to be caught.
		std::map<int, int> targets{};
		// The best one first.
		std::vector<Racer> racers{};
		// The shots and catches of each seat before the race.
		std::map<int, TableSeats::Stats> statsBefore{};
		// Whether somebody has caught something since the last list of ranks.
		bool hasNewRanks = false;
		double nextRanksTime = 0, nextFishTime = 0;
	};

	void Send(const char *action, Json more);
	bool TryReserveTable();
	int ChooseTask();
	void Announce();
	void Start();
	void UpdateRace(double now);
	// How many fish of the task were caught.
	int CaughtCount(const Racer &racer) const;
	void RemoveAbsentRacers();
	Json Ranks() const;
	// Sends some fish that the player still needs.
	void SendWanted();
	void End();
	// The price of a seat's shots in this race, on average.
	int64_t AverageShotCost(int seatId);
	// The winner's prize: coins, or items for a player who has fired with a strong cannon.
	Json DrawPrize(int seatId);
	void PayPrize(const Json &prize);

	// When the next race is announced; none at a table without races.
	std::optional<double> nextRaceTime;
	// How many races there were: the tasks of a room take turns.
	size_t raceCount = 0;
	// The race from its announcement to its end.
	std::optional<Race> race;
};
}
