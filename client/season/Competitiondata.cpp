/*
 * Turns the server's season messages into per-player state and raises events, so that whoever
 * shows the season can redraw from the new values. Base info opens the season and starts a clock
 * that ticks each second; an empty answer closes the season. The ranking answer then refines the
 * rank and the progress, and a finished season's result is kept apart from the running one. State
 * is written before the event is raised, because listeners read it from here.
 */
#include "Competitiondata.h"

#include "client/core/EventCenter.h"
#include "client/core/Listen.h"
#include "client/models/GameNotify.h"
#include "client/models/SlotsLevelModel.h"
#include "client/net/MessageReading.h"
#include "client/player/Me.h"
#include "client/player/PlayerSetting.h"
#include "client/player/TableSeat.h"
#include "client/player/Where.h"
#include "client/tables/Weapons.h"
#include "engine/core/Format.h"
#include "engine/reflect/Reflect.h"
#include "engine/scene/Timers.h"
#include "engine/system/Settings.h"

using namespace std;

namespace Rivu {
namespace {
	// Raises CD_TIME_OVER at the end of a season, and repeats it until the server has sent the next state.
	struct SeasonClock : Shared {
		void Tick()
		{
			constexpr int RETRY_SECONDS = 5;
			// The clock removes itself once the season is no longer open, so closing or forgetting
			// a season need not stop it. At zero seconds left, the count runs 0, 1, 2 and so on:
			// the event comes on the first tick, then on the sixth and the eleventh.
			if(Competitiondata::status() != Competitiondata::STATUS_OPEN)
				Timers::Remove({this, &SeasonClock::Tick});
			else if(Competitiondata::season().leftSeconds)
				secondsSinceEnd = 0;
			else if(secondsSinceEnd++ % RETRY_SECONDS == 0)
				EventCenter::Trigger(Competitiondata::CD_TIME_OVER);
		}

		int secondsSinceEnd = 0;
	};

	// The season's version is part of the key, so a new season finds no mark and the ranking can
	// open by itself again.
	PlayerSetting AutoShownSetting() { return {"AUTO_SHOW_RANK_", "_" + to_string(Competitiondata::season().seasonVersion)}; }
}

void SeasonStanding::Read(const Json &result)
{
	// Most values lie inside "res", but the level limit lies beside it in the outer message.
	const Json res = result.At("res");
	READ(res, seasonVersion, type, leftSeconds, curRank, curCnt, showRankCnt);
	ReadMember(res, "finalRewards", finalRewardsInMainUi);
	ReadMember(result, "user_level_limit", userLevelLimit);
}

void SeasonRankInfo::Read(const Json &in)
{
	READ(in, refreshInter, rewardCnt, rankList);
	ReadMember(in, "getRewardYet", claimedRewards);
	// After the last reward, the server names no next one.
	taskReward = {};
	READ(in, taskReward);
	ReadMember(in, "selfInfo", selfRankInfo);
}

bool Competitiondata::isCanShowByGameLogic()
{
	if(status != STATUS_OPEN)
		return false;
	if(Where::IsAtMachine())
		return NS_SLOTS::SlotsLevelModel::Level() >= season.userLevelLimit;
	if(Where::IsAtTable())
		return TableSeat::HasDrops();
	return CanCollectAtTables();
}

bool Competitiondata::CanCollectAtTables()
{
	constexpr int MIN_MULTIPLE = 3000;
	return Config::weapons.Get(Me::weaponId(), &Config::Weapon::multiple) >= MIN_MULTIPLE;
}

bool Competitiondata::CanAutoShowRank() { return isCanShowRank() && !AutoShownSetting().GetInt(); }
void Competitiondata::MarkAutoShown() { AutoShownSetting().SetInt(1); }

void Competitiondata::parseBaseInfo(const Json &result)
{
	// Taken before Read overwrites it, to tell a new season from a repeated message. A new one
	// clears the ranking, so that an old rank from the last season can't pass for a change of
	// rank.
	const int lastSeason = season.seasonVersion;
	int code = 0;
	Json res;
	READ(result, code, res);

	// A refused request says nothing about the season.
	if(code)
		return;
	// A successful answer without content means that no season is running.
	if(!res || res.IsEmpty())
		return Close();

	// The clock needs the open status, or its first tick would remove it.
	status = STATUS_OPEN;
	season.Read(result);
	rewardProgress.Read(res);
	if(season.seasonVersion != lastSeason)
		ranking = {};
	StartClock();
	EventCenter::Trigger(GET_BASE_INFO);
	updateRedPointStatus();
}

void Competitiondata::parseRankInfo(const Json &res)
{
	ranking.Read(res);
	rewardProgress.Read(res);
	// The ranking names the player's rank too, so the season's copy follows it. Without an own
	// entry the earlier rank stays.
	if(ranking.selfRankInfo)
		season.curRank = ranking.selfRankInfo->rank;
	EventCenter::Trigger(GET_RANK_INFO);
	EventCenter::Trigger(UPDATE_RANK_INFO);
	updateRedPointStatus();
}

void Competitiondata::parseDoneInfo(const Json &res, EndedWhen endedWhen)
{
	// Type and version start from the current season and stay so where the message names no
	// finished one.
	SeasonResult result;
	result.isLastDoneInfo = endedWhen == BEFORE_THIS_LOGIN;
	result.type = season.type;
	result.seasonVersion = season.seasonVersion;

	ReadRequiredMember(res, "canGetReward", result.CanGetReward);
	ReadRequiredMember(res, "rankList", result.doneRankList);
	ReadRequiredMember(res, "selfInfo", result.selfDoneRankInfo);
	ReadMember(res, "finishType", result.type);
	ReadMember(res, "finishSeasonVersion", result.seasonVersion);

	endedSeason = result;
	EventCenter::Trigger(GET_DONE_INFO);
}

void Competitiondata::parseRuleInfo(const Json &res)
{
	ReadRequiredMember(res, "rule", ruleInfo.Mutable());
	EventCenter::Trigger(GET_RULE_INFO);
}

void Competitiondata::SetNotOpen()
{
	status = STATUS_UN_OPEN;
	EventCenter::Trigger(GET_BASE_INFO);
}

void Competitiondata::Close()
{
	ForgetSeason();
	EventCenter::Trigger(ACTIVITY_OVER);
}

void Competitiondata::ForgetSeason()
{
	// Version, rank and ranking stay, so that the next base info can still tell whether it is
	// about the same season.
	season.leftSeconds = {};
	status = UNKNOWN;
}

void Competitiondata::CountCollected(int count)
{
	season.curCnt += count;
	// Progress stops at the target: 95 of 100 and 10 more give 100. The season's own count has no
	// such cap, as it decides on the entry into the ranking.
	rewardProgress.progress = min(rewardProgress.progress + float(count), rewardProgress.progressTarget);
}

int Competitiondata::GetBoxId(int rank)
{
	constexpr int LAST_IN_FIRST = 3, LAST_IN_SECOND = 7;
	// Rank 3 gives chest 1, ranks 4 and 7 give chest 2, rank 8 gives chest 3.
	if(rank <= LAST_IN_FIRST)
		return 1;
	return rank <= LAST_IN_SECOND ? 2 : 3;
}

void Competitiondata::StartClock()
{
	// Each base info that opens a season comes by here. A second timer would make the clock count
	// twice as fast.
	const Callback<void()> tick{&Service<SeasonClock>(), &SeasonClock::Tick};
	if(!Timers::Has(tick))
		Timers::AddWithoutOwner(tick, 1);
}

void Competitiondata::updateRedPointStatus()
{
	// The game itself reads no such setting: it is there for scripts that releases bring along.
	Settings::SetInt("game_competition", CanGetTaskReward());
	GameNotify::Refresh();
}

LISTEN("user_logout") { Competitiondata::ForgetSeason(); }

REFLECT(Competitiondata, Shared)
{
	STATICS(isCanShowByGameLogic, isCanShowRank, CanGetTaskReward, status);
	STATICS_OF(season, seasonVersion, type, curRank, curCnt);
	STATICS_OF(rewardProgress, progress, progressTarget);
}
}
