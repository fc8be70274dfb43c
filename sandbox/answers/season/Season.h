#pragma once

#include "sandbox/Sandbox.h"
#include "sandbox/calendar/Timetable.h"

namespace Rivu {
// One season for the player.
struct SeasonRun {
	// What the best rival collects in three hours at a table.
	static constexpr double MAX_RIVAL_SCORE = 600;

	// The season's number, from 1 on.
	int version = 0;
	// Things that the player has collected.
	int itemCount = 0;
	// The holiday on which the season began.
	Holiday holiday = Holiday::NONE;
	// As much as the best rival can collect: less in a short season.
	double rivalScore = MAX_RIVAL_SCORE;
	SAVED(version, itemCount, holiday, rivalScore);

	bool IsOnHoliday() const { return holiday != Holiday::NONE; }

	// What is collected, by the numbers that clients know: usual things take turns, and holidays have their own.
	static constexpr int USUAL_TYPES = 3, HOLIDAY_TYPE = 4;
	int Type() const { return IsOnHoliday() ? HOLIDAY_TYPE : 1 + (version - 1) % USUAL_TYPES; }
};

struct SeasonState {
	int64_t startTime = 0;
	// None while there is no season.
	std::optional<int64_t> endTime{};
	SeasonRun run{}, lastRun{};
	// How many steps were paid.
	int paidSteps = 0;
	// Whether the reward for the rank in the last season waits.
	bool isRankRewardDue = false;
	SAVED(startTime, endTime, run, lastRun, paidSteps, isRankRewardDue);
};

namespace Saved {
	inline const SavedValue<SeasonState> SEASON{"season"};
}

// A season whenever the timetable has one, each with another thing to collect. The rivals' scores follow from the time alone.
// `given seasonSeconds 180` makes seasons short, and one follows the other. Messages call it a competition.
class Season {
public:
	// Pays for a season that is over, begins the next one, and returns the current state.
	static Season Settle(Sandbox &server);

	// When there is a season now; `given drops season` opens one at any time.
	static std::optional<Timetable::Run> ScheduledRun(const Sandbox &server);
	// The holiday whose things the client shows: that of an open result, else today's.
	static Holiday ShownHoliday(const Account &account, double now);
	// Adds things that a fish has dropped, or a spin at a machine.
	void AddItems(std::optional<int> fishId, int count);

	Json SeasonInfo() const;
	Json Ranking() const;
	// The last result of a player who took part; none for others.
	Json Result() const;
	// Pays all steps that are reached; none when there is nothing to pay.
	Json ClaimTaskReward();
	Json ClaimRankReward();

private:
	struct Place {
		int rank;
		int64_t userId, score;
	};

	explicit Season(Sandbox &server);
	void End();
	void Begin(const Timetable::Run &next);
	void Save() const;
	bool IsOpen() const { return state.endTime.has_value(); }
	bool HasAllSteps() const;
	// The collected things that no paid step has taken.
	int UnusedItems() const;
	// The list after that share of the season.
	std::vector<Place> Places(const SeasonRun &run, double share) const;
	static const Place &OwnPlace(const std::vector<Place> &places);
	Json PlaceToJson(const Place &place) const;
	Json PlacesToJson(const std::vector<Place> &places) const;
	// For the player's rank in the last season.
	Json LastRankRewards() const;
	double ElapsedShare() const;
	// Counts all steps that are reached as paid, and returns their diamonds.
	int64_t ClaimSteps();

	Sandbox &server;
	SeasonState state;
};
}
