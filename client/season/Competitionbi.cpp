#include "Competitionbi.h"

#include "BI.h"
#include "Competitiondata.h"
#include "Settings.h"

using namespace std;

namespace Rivu {
namespace {
	enum : int32_t {
		BI_ACTIVE_OPEN_RANK = 120301,
		BI_ACTIVE_CLOSE_RANK,
		BI_ACTIVE_SCROLL_RANK,
		BI_GET_TASK_REWARD,
		BT_GET_RANK_REWARD,
		BI_ACTIVE_OPEN_BOX = 120307,
		BI_ACTIVE_PREVIEW_BOX_REWARD = 120307,
		BI_AUTO_OPEN_BOX,
		BI_AUTO_OPEN_RANK = 120310
	};

	constexpr const char *parSeasonVersion = "proj_season_version";
	constexpr const char *parCurRank = "proj_user_rank";
	constexpr const char *parHasReward = "proj_has_reward";

	void Report(int32_t eventId, initializer_list<Variant> values)
	{
		Args args{"proj_rank_table_id", Competitiondata::rankTableId, "proj_rank_group_id", Competitiondata::rankGroupId,
			"proj_rank_instance_id", Competitiondata::rankInstanceId};
		for(const Variant &value : values)
			args.Add(value);
		BI::ReportBi(eventId, args);
	}

	int32_t HasReward() { return Competitiondata::progress >= Competitiondata::progressTarget; }
}

void Competitionbi::activeOpenRank()
{
	Report(BI_ACTIVE_OPEN_RANK,
		{parSeasonVersion, Competitiondata::seasonVersion, parCurRank, Competitiondata::curRank, parHasReward, HasReward()});
}

void Competitionbi::autoOpenRank(const Text &reason)
{
	Report(BI_AUTO_OPEN_RANK,
		{parSeasonVersion, Competitiondata::seasonVersion, parCurRank, Competitiondata::curRank, "proj_reason", reason, parHasReward,
			HasReward()});
}

void Competitionbi::activeCloseRank(double seconds)
{
	Report(BI_ACTIVE_CLOSE_RANK,
		{parSeasonVersion, Competitiondata::seasonVersion, parCurRank, Competitiondata::curRank, parHasReward, HasReward(),
			"proj_time_elapsed", floor(seconds * 1000)});
}

void Competitionbi::scrollRankBI()
{
	Report(BI_ACTIVE_SCROLL_RANK, {parSeasonVersion, Competitiondata::seasonVersion, parCurRank, Competitiondata::curRank});
}

void Competitionbi::getTaskRewardBI(const Text &type)
{
	Text key = Texts::Format("FIRST_COLLECT_REWARD_{0}_{1}", Competitiondata::userId, Competitiondata::seasonVersion);
	if(Settings::GetInt(key))
		return Report(BI_GET_TASK_REWARD, {parCurRank, Competitiondata::curRank, parSeasonVersion, Competitiondata::seasonVersion});
	Settings::SetInt(key, 1);
	Report(BI_GET_TASK_REWARD,
		{"porj_user_button", type, parCurRank, Competitiondata::curRank, parSeasonVersion, Competitiondata::seasonVersion});
}

void Competitionbi::getRankRewardBI(const SeasonResult &season)
{
	Report(BT_GET_RANK_REWARD, {parSeasonVersion, season.seasonVersion, parCurRank, season.Rank()});
}

void Competitionbi::previewBoxRewardBI()
{
	Report(BI_ACTIVE_PREVIEW_BOX_REWARD, {parSeasonVersion, Competitiondata::seasonVersion, parCurRank, Competitiondata::curRank});
}

void Competitionbi::manualOpenBoxBI(const SeasonResult &season)
{
	Report(BI_ACTIVE_OPEN_BOX, {parSeasonVersion, season.seasonVersion, parCurRank, season.Rank()});
}

void Competitionbi::autoOpenBoxBI(const SeasonResult &season)
{
	Report(BI_AUTO_OPEN_BOX, {parSeasonVersion, season.seasonVersion, parCurRank, season.Rank()});
}
}
