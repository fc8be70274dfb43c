#include "Competitiondata.h"

#include "EventCenter.h"
#include "GameReward.h"
#include "Global.h"
#include "Listen.h"
#include "Me.h"
#include "MessageTip.h"
#include "NetCenter.h"
#include "NetSender.h"
#include "Reflect.h"
#include "Settings.h"
#include "SlotsLevelModel.h"
#include "TableSeat.h"
#include "Weapons.h"

namespace Rivu {
using Data = Competitiondata;

bool Competitiondata::isCanShowByGameLogic()
{
	constexpr int32_t FIRST_MULTIPLE = 3000;
	if(status != STATUS_OPEN)
		return false;
	if(Global::currentScene == "slots_game")
		return NS_SLOTS::SlotsLevelModel::Level() >= userLevelLimit;
	if(TableSeat::playing)
		return TableSeat::HasActivities();
	return Config::weapons.Get(Me::weaponId, &Config::Weapon::multiple) >= FIRST_MULTIPLE;
}

void Competitiondata::Close()
{
	leftSeconds = {};
	status = UNKNOWN;
	EventCenter::Trigger(ACTIVITY_OVER);
}

void Competitiondata::ReadProgress(const Json &in)
{
	READ(in, progress, progressTarget, rankTableId, rankGroupId, rankInstanceId);
}

void Competitiondata::parseBaseInfo(const Json &result)
{
	int32_t code = 0;
	Json res;
	READ(result, code, res);
	if(code || !res || !res.Size())
		return Close();
	READ(result, userId);
	ReadMember(result, false, "user_level_limit", userLevelLimit);
	status = STATUS_OPEN;
	if(!showRankUI)
		oldRank = curRank;
	READ(res, curCnt, curRank, leftSeconds, showRankCnt, seasonVersion, type);
	ReadProgress(res);
	ReadMember(res, false, "finalRewards", finalRewardsInMainUi);
	if(!oldSeasonVersion)
		oldSeasonVersion = seasonVersion;
	EventCenter::Trigger(GET_BASE_INFO);
	updateRedPointStatus();
}

void Competitiondata::parseRankInfo(const Json &res)
{
	READ(res, rankList, taskReward, refreshInter, rewardCnt, getRewardYet, finalReward);
	ReadProgress(res);
	ReadMember(res, false, "selfInfo", selfRankInfo);
	EventCenter::Trigger(GET_RANK_INFO);
	if(showRankUI)
		oldRank = curRank;
	if(selfRankInfo)
		ReadMember(selfRankInfo, false, "rank", curRank);
	EventCenter::Trigger(UPDATE_RANK_INFO);
	updateRedPointStatus();
}

void Competitiondata::updateRedPointStatus()
{
	Settings::SetInt("game_competition", CanGetTaskReward());
	EventCenter::Trigger("game_notify");
}

void Competitioncmd::getBaseInfo()
{
	if(Data::leftSeconds < 1 || Data::leftSeconds > 5)
		NetSender::SendFishMsg("cmp_rank", "competition_get_base_info");
}

void Competitioncmd::getRankInfo() { NetSender::SendFishMsg("cmp_rank", "competition_get_rank_info", {{"seasonVersion", Data::seasonVersion}}); }
void Competitioncmd::getTaskReward() { NetSender::SendFishMsg("cmp_rank", "competition_get_task_reward", {{"seasonVersion", Data::seasonVersion}}); }

HANDLE("cmp_rank_competition_get_base_info", const Json &msg)
{
	Data::parseBaseInfo(msg.At("result"));
	if(Data::status == Data::STATUS_OPEN && Data::isStartNewSeason())
		Competitioncmd::getRankInfo();
}

HANDLE("cmp_rank_competition_get_rank_info", const Json &msg)
{
	Json res = msg.At("result").At("res");
	if(res && res.Has("rewardCnt"))
		Data::parseRankInfo(res);
}

HANDLE("cmp_rank_competition_get_task_reward", const Json &msg)
{
	int32_t code = 0;
	Json res;
	READ(msg.At("result"), code, res);
	if(code)
		return MessageTip::Tell("string_lingqushibai");
	Competitioncmd::getRankInfo();
	GameReward::ShowReward(PaidRewards(res.At("rewards")));
}

LISTEN(Data::CD_TIME_OVER, Args)
{
	Competitioncmd::getBaseInfo();
	NetSender::SendFishMsg("game", "new_activity");
}

LISTEN("user_logout", Args)
{
	Data::status = Data::UNKNOWN;
	Data::leftSeconds = {};
}

REFLECT(Competitiondata, Shared)
{
	STATICS(isCanShowByGameLogic, isCanShowRank, CanGetTaskReward, status, curCnt, curRank, seasonVersion, type, progress, progressTarget);
}
}
