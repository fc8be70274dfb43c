#include "Competitiondata.h"

#include "EventCenter.h"
#include "HolidaySkinModel.h"
#include "Listen.h"
#include "Me.h"
#include "PopUpQueue.h"
#include "Popup.h"
#include "Reflect.h"
#include "Settings.h"
#include "Slots.h"
#include "SlotsLevelModel.h"
#include "TableSeat.h"
#include "Timers.h"
#include "Weapons.h"
#include "Where.h"

namespace Rivu {
using Data = Competitiondata;

namespace {
	// Raises CD_TIME_OVER at the end of a season, and repeats it until the server has sent the next state.
	struct SeasonClock : Shared {
		void Tick()
		{
			constexpr int RETRY_SECONDS = 5;
			if(Data::status != Data::STATUS_OPEN)
				Timers::Remove({this, &SeasonClock::Tick});
			else if(Data::leftSeconds)
				waited = 0;
			else if(waited++ % RETRY_SECONDS == 0)
				EventCenter::Trigger(Data::CD_TIME_OVER);
		}

		int waited = 0;
	};

	void ShowRanking()
	{
		if(!Data::isCanShowRank())
			return;
		Data::isAutoShowRank = true;
		Popup::Show(Data::GetPrefabBundleType(), "rank");
	}

	// At a machine, the result waits for the spin to end.
	void ShowResult()
	{
		if(Where::IsAtMachine() && NS_SLOTS::Slots::IsBusy())
			PopUpQueue::Add(PopUpQueue::RESULT, &ShowResult);
		else if(Data::done.selfDoneRankInfo)
			Popup::Show(Data::GetPrefabBundleType(), "finish");
	}
}

int32_t SeasonResult::Rank() const
{
	int32_t rank = 0;
	if(selfDoneRankInfo)
		ReadMember(selfDoneRankInfo, "rank", rank);
	return rank;
}

bool Competitiondata::CanCollectAtTables()
{
	constexpr int32_t MIN_MULTIPLE = 3000;
	return Config::weapons.Get(Me::weaponId, &Config::Weapon::multiple) >= MIN_MULTIPLE;
}

bool Competitiondata::isCanShowByGameLogic()
{
	if(status != STATUS_OPEN)
		return false;
	if(Where::IsAtMachine())
		return NS_SLOTS::SlotsLevelModel::Level() >= userLevelLimit;
	if(Where::IsAtTable())
		return TableSeat::HasActivities();
	return CanCollectAtTables();
}

bool Competitiondata::CanAutoShowRank()
{
	Text key = Texts::Format("AUTO_SHOW_RANK_{0}_{1}", userId, seasonVersion);
	if(!isCanShowRank() || Settings::GetInt(key))
		return false;
	Settings::SetInt(key, 1);
	return true;
}

void Competitiondata::Close()
{
	leftSeconds = {};
	status = UNKNOWN;
	EventCenter::Trigger(ACTIVITY_OVER);
}

void Competitiondata::ReadProgress(const Json &in) { READ(in, progress, progressTarget, rankTableId, rankGroupId, rankInstanceId); }

void Competitiondata::parseBaseInfo(const Json &result)
{
	int32_t code = 0, before = seasonVersion;
	Json res;
	READ(result, code, res);
	// A refused request says nothing about the season.
	if(code)
		return;
	if(!res || !res.Size())
		return Close();
	READ(result, userId);
	ReadMember(result, "user_level_limit", userLevelLimit);
	status = STATUS_OPEN;
	READ(res, curCnt, curRank, leftSeconds, showRankCnt, seasonVersion, type);
	ReadProgress(res);
	ReadMember(res, "finalRewards", finalRewardsInMainUi);
	if(seasonVersion != before) {
		oldRank = -1;
		getRewardYet = 0;
		rankList = selfRankInfo = taskReward = finalReward = Json();
	}
	if(Callback<void()> tick{&Service<SeasonClock>(), &SeasonClock::Tick}; !Timers::Has(tick))
		Timers::Add(tick, 1);
	EventCenter::Trigger(GET_BASE_INFO);
	updateRedPointStatus();
	// At a machine, the window could cover automatic spins.
	if(std::exchange(isBaseInfoForDropOnPos, false) && !Where::IsAtMachine() && CanAutoShowRank())
		PopUpQueue::Add(PopUpQueue::NEWS, &ShowRanking);
}

void Competitiondata::parseRankInfo(const Json &res)
{
	READ(res, rankList, refreshInter, rewardCnt, getRewardYet, finalReward);
	// Missing after the last reward.
	taskReward = res.At("taskReward");
	ReadProgress(res);
	ReadMember(res, "selfInfo", selfRankInfo);
	if(selfRankInfo)
		ReadMember(selfRankInfo, "rank", curRank);
	EventCenter::Trigger(GET_RANK_INFO);
	EventCenter::Trigger(UPDATE_RANK_INFO);
	updateRedPointStatus();
}

void Competitiondata::parseDoneInfo(const Json &res, bool isLast)
{
	SeasonResult result;
	result.isLastDoneInfo = isLast;
	result.type = type;
	result.seasonVersion = seasonVersion;
	ReadRequiredMember(res, "canGetReward", result.CanGetReward);
	ReadRequiredMember(res, "rankList", result.doneRankList);
	ReadRequiredMember(res, "selfInfo", result.selfDoneRankInfo);
	ReadMember(res, "finishType", result.type);
	ReadMember(res, "finishSeasonVersion", result.seasonVersion);
	done = result;
	EventCenter::Trigger(GET_DONE_INFO);
	PopUpQueue::Add(PopUpQueue::RESULT, &ShowResult);
}

void Competitiondata::parseRuleInfo(const Json &res)
{
	ReadRequiredMember(res, "rule", ruleInfo);
	EventCenter::Trigger(GET_RULE_INFO);
}

void Competitiondata::Collect(int32_t count)
{
	curCnt += count;
	progress = std::min<float>(progress + float(count), progressTarget);
	isBaseInfoForDropOnPos = true;
	EventCenter::Trigger(UPDATE_RANK_INFO);
}

Text Competitiondata::PropIcon(int32_t type)
{
	static constexpr const char *ICONS[] = {"season-bag", "season-tomato", "season-carambola"};
	if(type != 4)
		return ICONS[type >= 1 && type <= 3 ? type - 1 : 0];
	Text holiday = HolidaySkinModel::CompetitionType();
	return holiday == "_christmas" ? "snow-bell" : holiday == "_All_Saints_Day" ? "pumpkin" : "icon-pearl";
}

Text Competitiondata::TypeKey(int32_t type) { return std::to_string(type) + (type == 4 ? HolidaySkinModel::CompetitionType() : ""); }
Text Competitiondata::PropName(int32_t type) { return Config::Str("string_prop_name" + TypeKey(type)); }

void Competitiondata::updateRedPointStatus()
{
	Settings::SetInt("game_competition", CanGetTaskReward());
	EventCenter::Trigger("game_notify");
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
