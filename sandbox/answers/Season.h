#pragma once

#include "Sandbox.h"
#include "Timetable.h"

namespace Rivu {
// One season for the player.
struct SeasonRun {
	int32_t version = 0;
	// Things that the player has collected.
	int32_t count = 0;
	// The holiday on which the season began.
	Text holiday = "0";
	NOTED(version, count, holiday);
	// What is collected: on holidays something of their own.
	int Type() const { return holiday == "0" ? 1 + (version - 1) % 3 : 4; }
};

struct SeasonState {
	// Both 0 while there is no season.
	double began = 0, ends = 0;
	SeasonRun run, last;
	// How much of the count was used for steps, and how many steps were paid.
	int32_t spent = 0, taken = 0;
	// Whether the reward of the last season waits.
	bool isDue = false;
	NOTED(began, ends, run, last, spent, taken, isDue);
};

// The contest: a season whenever the timetable has one, each with another thing to collect. The rivals' scores follow from the time alone.
// `given seasonSeconds 180` makes seasons short, and one follows the other.
class Season {
public:
	// The present state, after a season that is over was settled, and the next one has begun.
	static Season Settle(Sandbox &server);

	// The present season; `given contest competition` opens one at any time.
	static std::optional<Timetable::Run> CurrentRun(const Sandbox &server);
	// The season whose things the client shows: that of an open result, else today's.
	Text Holiday() const;
	// `fishId` is 0 for a machine.
	void AddItems(int fishId, int count);

	Json SeasonInfo() const;
	Json Ranking() const;
	// The last result of a player who took part; none for others.
	Json Result() const;
	// Pays all steps that are reached; none when there is nothing to pay.
	Json ClaimTaskReward();
	Json ClaimRankReward();

private:
	explicit Season(Sandbox &server);
	void End();
	void Begin(const Timetable::Run &next);
	void Save() const;
	bool IsOpen() const { return state.ends; }
	bool HasAllSteps() const;
	// The list after that share of the season.
	Json Places(const SeasonRun &run, double share) const;
	static Json OwnPlace(const Json &places);
	double ElapsedShare() const;
	// Counts all steps that are reached as paid, and returns their diamonds.
	int64_t ClaimSteps();

	Sandbox &server;
	SeasonState state;
};
}
