#pragma once

#include "Sandbox.h"
#include "Timetable.h"

namespace Rivu {
// The contest: a season whenever the timetable has one, each about another thing to collect. Rivals collect at a pace of their own,
// so that what they have follows from the time alone. `given seasonLength 180` makes seasons short, and one follows the other.
class Season {
public:
	explicit Season(Sandbox &server);

	// When one runs that is on now; `given activity competition` always.
	static std::optional<Timetable::Run> Now(const Sandbox &server);
	bool IsOpen() const { return ends; }
	// Whose things the game shows: those of the result that still waits, else today's.
	Text Holiday() const;
	// From that fish; 0 for a machine.
	void Collect(int fishId, int count);

	Json Base() const;
	Json Ranking() const;
	// How the last one has ended for a player who took part; none when he did not.
	Json Result();
	// All steps that he has reached, at once; none when there is nothing to have.
	Json TakeTaskReward();
	Json TakeRankReward();

private:
	struct Run {
		int32_t version = 0, count = 0;
		// That on which it began.
		Text holiday = "0";
		void Read(const Json &in) { READ(in, version, count, holiday); }
		Json Write() const { return {{"version", version}, {"count", count}, {"holiday", holiday}}; }
		// What is collected: on holidays something of their own.
		int Type() const { return holiday == "0" ? 1 + (version - 1) % 3 : 4; }
	};
	// Where he stands when that part of a season is over.
	Json Places(const Run &run, double share) const;
	Json OwnPlace(const Json &places) const;
	double Share() const;
	void Keep() const;
	// Their coins.
	int64_t TakeSteps();

	Sandbox &server;
	// 0 for both while there is none.
	double began = 0, ends = 0;
	Run run, last;
	// Of the next reward's things, and how many rewards he has had.
	int32_t spent = 0, taken = 0;
	// The last season's reward waits.
	bool isDue = false;
};
}
