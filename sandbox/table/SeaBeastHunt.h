#pragma once

#include "SeaBeastRanking.h"
#include "TableFeature.h"

namespace Rivu {
// The Sea Beast, which all tables hunt together. It comes every half hour by the clock. Messages call it "big_nian".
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
	// The rankings of all hunts of a day; `day` is written like 20300317.
	Json RankingsOf(const Text &day);
	Json SeasonToJson() const;
	// Pays all hunts since the last call; none when there is nothing to pay.
	Json ClaimReward();
	// By rank, before any damage is known. Rank 0 is the last blow.
	static Json PromisedRewards(const Account &account);

private:
	// Each visit is announced (READY) before the beast comes. Clients know the numbers.
	enum Phase { AWAY, READY, HUNT };

	// The hits of a seat since the last message about them.
	struct SeatHits {
		int64_t damage = 0;
		double coinsToDrop = 0;
		double lastReportTime = 0;
		int reportCount = 0;
	};

	// The current hunt, or the last one.
	struct Hunt {
		int beastId = 0;
		// The points of one life. The beast has several, one after the other.
		int64_t lifeHp = 0;
		int64_t hp = 0, sentHp = 0;
		double nextSyncTime = 0;
		// Whether the client was told that the hunt ends soon.
		bool isEndAnnounced = false;
		std::map<int, SeatHits> unreportedHits{};
		// Seats may change hands during a hunt.
		SeaBeastRanking::DamageByUser damage{};
	};

	// Pays by letter for a hunt that the player's account knows of and that has not ended here: the server has stopped in the middle of it,
	// or the player is back too late.
	void PayInterruptedHunt();
	// Sets when the beast comes to the new table. A hunt that has just begun elsewhere goes on here.
	void PlanVisit();
	void AnnounceVisit();
	void StartHunt(double secondsLeft);
	Json LivesToJson() const;
	void JoinHunt(double secondsSinceAnnouncement);
	void UpdateHunt(double now);
	int ChooseKiller(int seatId);
	// `killer` is the seat of the last blow; none when the beast gets away.
	void EndHunt(std::optional<int> killer);
	// Shows the hunt to a player who comes while it goes on.
	void SendHunt();
	// Tells the seat's hits since the last message, and pays the coins that they bring.
	void SettleHits(int seatId, int fishId, int64_t coins);
	// Keeps the rewards until they are claimed or mailed.
	void KeepReward(std::optional<int> rank, bool isKiller);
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
