#pragma once

#include "SeaBeastFight.h"
#include "TableFeature.h"

namespace Rivu {
// The visits of the Sea Beast, which all tables hunt together. It comes every half hour by the clock. Messages call it "big_nian".
class SeaBeastHunt : public TableFeature {
public:
	using TableFeature::TableFeature;
	void OnSitDown();
	void Update() override;
	void CountHit(int seatId, int fishId, int64_t cost);
	// Whether the beast is here, or comes within `seconds`.
	bool IsNear(double seconds) const { return phase != AWAY || (nextPhaseTime && *nextPhaseTime < server.Now() + seconds); }

	// Whether there is no time left for a boss or the Golden Pig.
	bool NeedsTable() const
	{
		constexpr double CLEAR_SECONDS = 40;
		return IsNear(CLEAR_SECONDS);
	}

	// The player has asked when the beast comes. A newcomer's first question of the day makes it come soon.
	void OnVisitTimeAsked();
	// The days of this season, and when the next visit begins.
	Json SeasonToJson() const;

private:
	// Each visit is announced (READY) before the beast comes. Clients know the numbers.
	enum Phase { AWAY, READY, HUNT };

	// The current hunt, or the last one.
	struct Hunt {
		int beastId = 0;
		SeaBeastFight fight{};
		// The beast's points that the client was told last.
		int64_t toldPoints = 0;
		double nextSyncTime = 0;
		// Whether the client was told that the hunt ends soon.
		bool isEndAnnounced = false;
	};

	// Sets when the beast comes to the new table. A hunt that has just begun elsewhere goes on here.
	void PlanVisit();
	void AnnounceVisit();
	void StartHunt(double secondsLeft);
	// Shows a hunt that has begun before the player came.
	void JoinHunt(double secondsSinceAnnouncement);
	void UpdateHunt(double now);
	// Chooses the seat that kills the beast. If the prize for the last blow is worth much more than the player's damage, a robot may get
	// it.
	int ChooseKiller(int seatId);
	// `killer` is the seat of the last blow; none when the beast gets away.
	void EndHunt(std::optional<int> killer);
	// Shows the hunt to a player who comes while it goes on.
	void SendHunt();
	// Tells what the seat has done, and pays the coins that fall for it.
	void PayReport(int seatId, int fishId, const SeaBeastFight::Report &report);
	// The time of the next of the visits that come every half hour.
	double NextScheduledVisit() const;
	// The start of the next visit that the player can see.
	double NextVisibleVisit() const;

	// Whether a visit of this table is planned or announced, and has not begun.
	bool IsVisitAhead() const { return phase != HUNT && nextPhaseTime > server.Now(); }

	Phase phase = AWAY;
	// When the next phase begins, on the server's clock; none at a table without visits.
	std::optional<double> nextPhaseTime;
	// The full minute in which the current or the last visit was announced.
	int64_t latestVisitTime = 0;
	Hunt hunt;
};
}
