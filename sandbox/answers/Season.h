#pragma once

#include "Sandbox.h"
#include "Timetable.h"

namespace Rivu {
// The contest: a season whenever the timetable has one, each with another thing to collect. The rivals' scores follow from the time alone.
// `given seasonLength 180` makes seasons short, and one follows the other.
class Season {
public:
	explicit Season(Sandbox &server);

	// The present season; `given activity competition` opens one at any time.
	static std::optional<Timetable::Run> CurrentRun(const Sandbox &server);
	bool IsOpen() const { return ends; }
	// The season whose things the client shows: that of an open result, else today's.
	Text Holiday() const;
	// `fishId` is 0 for a machine.
	void AddItems(int fishId, int count);

	Json SeasonInfo() const;
	Json Ranking() const;
	// The last result of a player who took part; none for others.
	Json Result();
	// Pays all steps that are reached; none when there is nothing to pay.
	Json ClaimTaskReward();
	Json ClaimRankReward();

private:
	struct Run {
		int32_t version = 0, count = 0;
		// The holiday on which the season began.
		Text holiday = "0";
		void Read(const Json &in) { READ(in, version, count, holiday); }
		Json Write() const { return {{"version", version}, {"count", count}, {"holiday", holiday}}; }
		// What is collected: on holidays something of their own.
		int Type() const { return holiday == "0" ? 1 + (version - 1) % 3 : 4; }
	};
	// The list after that share of the season.
	Json Places(const Run &run, double share) const;
	Json OwnPlace(const Json &places) const;
	double ElapsedShare() const;
	void Save() const;
	// The diamonds of all steps that are reached.
	int64_t ClaimSteps();

	Sandbox &server;
	// Both 0 while there is no season.
	double began = 0, ends = 0;
	Run run, last;
	// How much of the count was used for steps, and how many steps were paid.
	int32_t spent = 0, taken = 0;
	// Whether the reward of the last season waits.
	bool isDue = false;
};
}
