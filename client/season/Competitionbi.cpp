/*
 * Builds the season's analytics reports and hands them to BI. Report starts every one with the
 * three ids from the current reward progress, then appends the parts that the caller chose. A part
 * is a flat list in which keys and values alternate. Reports about a given SeasonResult take
 * season and rank from it, the others from the current season.
 */
#include "Competitionbi.h"

#include "Competitiondata.h"
#include "client/platform/BI.h"
#include "client/player/PlayerSetting.h"
#include "engine/core/Format.h"

using namespace std;

namespace Rivu {
namespace {
	// The numbers of the events, as the analytics know them. Two share one, and some have another meaning in BIEvents, too.
	enum : int {
		BI_ACTIVE_OPEN_RANK = 120301,
		BI_ACTIVE_CLOSE_RANK = 120302,
		BI_ACTIVE_SCROLL_RANK = 120303,
		BI_GET_TASK_REWARD = 120304,
		BT_GET_RANK_REWARD = 120305,
		// Opening a box and previewing its reward send the same number with the same keys, so the
		// number alone does not tell them apart.
		BI_ACTIVE_OPEN_BOX = 120307,
		BI_ACTIVE_PREVIEW_BOX_REWARD = 120307,
		BI_AUTO_OPEN_BOX = 120308,
		BI_AUTO_OPEN_RANK = 120310,
	};

	constexpr const char *parRankTableId = "proj_rank_table_id";
	constexpr const char *parRankGroupId = "proj_rank_group_id";
	constexpr const char *parRankInstanceId = "proj_rank_instance_id";
	constexpr const char *parSeasonVersion = "proj_season_version";
	constexpr const char *parCurRank = "proj_user_rank";
	constexpr const char *parHasReward = "proj_has_reward";
	constexpr const char *parTimeElapsed = "proj_time_elapsed";
	constexpr const char *parProjReason = "proj_reason";
	// The analytics spell it so.
	constexpr const char *parUserButtonType = "porj_user_button";

	// Each part of a report is a list of keys with their values.
	void Report(int eventId, initializer_list<Args> parts)
	{
		Args report{parRankTableId, Competitiondata::rewardProgress().rankTableId, parRankGroupId,
			Competitiondata::rewardProgress().rankGroupId, parRankInstanceId, Competitiondata::rewardProgress().rankInstanceId};
		for(const Args &part : parts) {
			// Flattens the parts into one list. A part with an odd number of entries would shift
			// all keys and values after it.
			for(const Variant &value : part)
				report.Add(value);
		}
		BI::ReportBi(eventId, report);
	}

	Args SeasonAndRank(int seasonVersion, int rank) { return {parSeasonVersion, seasonVersion, parCurRank, rank}; }
	// For a result that is passed in, which need not belong to the season that runs now.
	Args SeasonAndRank(const SeasonResult &season) { return SeasonAndRank(season.seasonVersion, season.Rank()); }
	Args CurrentSeasonAndRank() { return SeasonAndRank(Competitiondata::season().seasonVersion, Competitiondata::season().curRank); }

	// Sent as 1 or 0, not as a boolean.
	Args HasReward() { return {parHasReward, int(Competitiondata::rewardProgress().IsReached())}; }
}

void Competitionbi::activeOpenRank() { Report(BI_ACTIVE_OPEN_RANK, {CurrentSeasonAndRank(), HasReward()}); }

void Competitionbi::autoOpenRank(const Text &reason)
{
	Report(BI_AUTO_OPEN_RANK, {CurrentSeasonAndRank(), Args{parProjReason, reason}, HasReward()});
}

void Competitionbi::activeCloseRank(double seconds)
{
	// Whole milliseconds, rounded down: 2.3456 seconds are sent as 2345.
	Report(BI_ACTIVE_CLOSE_RANK, {CurrentSeasonAndRank(), HasReward(), Args{parTimeElapsed, floor(seconds * 1000)}});
}

void Competitionbi::scrollRankBI() { Report(BI_ACTIVE_SCROLL_RANK, {CurrentSeasonAndRank()}); }

void Competitionbi::getTaskRewardBI(const Text &type)
{
	const Args rankAndSeason{parCurRank, Competitiondata::season().curRank, parSeasonVersion, Competitiondata::season().seasonVersion};
	// The season's version is part of the setting's name, with "_7" at the end for version 7, so a
	// new season starts without the mark.
	const PlayerSetting hasCollected{"FIRST_COLLECT_REWARD_", "_" + to_string(Competitiondata::season().seasonVersion)};
	if(hasCollected.GetInt())
		return Report(BI_GET_TASK_REWARD, {rankAndSeason});
	// Marked before the report goes out, so the next reward of this season takes the short form
	// above.
	hasCollected.SetInt(1);
	Report(BI_GET_TASK_REWARD, {Args{parUserButtonType, type}, rankAndSeason});
}

void Competitionbi::getRankRewardBI(const SeasonResult &season) { Report(BT_GET_RANK_REWARD, {SeasonAndRank(season)}); }
void Competitionbi::previewBoxRewardBI() { Report(BI_ACTIVE_PREVIEW_BOX_REWARD, {CurrentSeasonAndRank()}); }
void Competitionbi::manualOpenBoxBI(const SeasonResult &season) { Report(BI_ACTIVE_OPEN_BOX, {SeasonAndRank(season)}); }
void Competitionbi::autoOpenBoxBI(const SeasonResult &season) { Report(BI_AUTO_OPEN_BOX, {SeasonAndRank(season)}); }
}
