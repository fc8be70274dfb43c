/*
 * Keeps the state of the contest in statics, fills them from the server's answers and triggers the
 * events on which the views redraw. Base info opens or closes the contest and, for a new season,
 * leads to a request for rank info. When the countdown ends, a player at a table or machine asks
 * for the final result, which opens the finish window, while others ask for base info again.
 * Rewards are requested separately, and shown when their answers arrive.
 */
#include "Competitiondata.h"

#include "EventCenter.h"
#include "GameReward.h"
#include "Global.h"
#include "Listen.h"
#include "Me.h"
#include "MessageTip.h"
#include "NetCenter.h"
#include "NetSender.h"
#include "OfOnePlayer.h"
#include "Popup.h"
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
	// The place decides the rule: a machine goes by the player's level, a table by its own
	// activities, and anywhere else by the cannon, where a multiple of 2999 hides the contest and
	// 3000 shows it.
	if(Global::currentScene == "slots_game")
		return NS_SLOTS::SlotsLevelModel::Level() >= userLevelLimit;
	if(TableSeat::playing)
		return TableSeat::HasActivities();
	return Config::weapons.Get(Me::weaponId, &Config::Weapon::multiple) >= FIRST_MULTIPLE;
}

void Competitiondata::Close()
{
	// The state is cleared before the event, so its listeners already find the contest closed.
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
	// A refusal and an absent or empty res are treated alike: there is no contest.
	if(code || !res || !res.Size())
		return Close();
	READ(result, userId);
	ReadMember(result, false, "user_level_limit", userLevelLimit);
	status = STATUS_OPEN;
	// The old rank has to be saved before the next READ overwrites curRank: with 12 stored and 9
	// arriving, oldRank becomes 12. While showRankUI is set, parseRankInfo does this instead.
	if(!showRankUI)
		oldRank = curRank;
	READ(res, curCnt, curRank, leftSeconds, showRankCnt, seasonVersion, type);
	ReadProgress(res);
	ReadMember(res, false, "finalRewards", finalRewardsInMainUi);
	// The first answer makes both versions equal. Later ones leave oldSeasonVersion alone, so a
	// new season makes the two differ.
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
	// Goes out before the ranks move, while UPDATE_RANK_INFO follows once oldRank and curRank are
	// set.
	EventCenter::Trigger(GET_RANK_INFO);
	if(showRankUI)
		oldRank = curRank;
	if(selfRankInfo)
		ReadMember(selfRankInfo, false, "rank", curRank);
	EventCenter::Trigger(UPDATE_RANK_INFO);
	updateRedPointStatus();
}

void Competitiondata::parseDoneInfo(const Json &res, bool isLast)
{
	// Starts from an empty result, so nothing of an earlier season remains. The current type and
	// season stand in until the answer names those that finished.
	done = {};
	done.isLastDoneInfo = isLast;
	done.type = type;
	done.seasonVersion = seasonVersion;
	ReadMember(res, true, "canGetReward", done.CanGetReward);
	ReadMember(res, true, "rankList", done.doneRankList);
	ReadMember(res, true, "selfInfo", done.selfDoneRankInfo);
	ReadMember(res, false, "finishType", done.type);
	ReadMember(res, false, "finishSeasonVersion", done.seasonVersion);
	EventCenter::Trigger(GET_DONE_INFO);
	Popup::Show(GetPrefabBundleType(), "finish");
}

void Competitiondata::End()
{
	// Cleared before the event because getBaseInfo, which a listener may call, sends nothing with
	// 1 to 5 seconds left.
	leftSeconds = {};
	EventCenter::Trigger(CD_TIME_OVER);
}

Text Competitiondata::PropIcon(int32_t type)
{
	static constexpr const char *ICONS[] = {"season-bag", "season-tomato", "season-carambola", "icon-pearl"};
	// Types count from 1, so 3 gives season-carambola. Anything outside 1 to 4, such as 0 or 5,
	// gets the first icon.
	return ICONS[type >= 1 && type <= 4 ? type - 1 : 0];
}

void Competitiondata::updateRedPointStatus()
{
	Settings::SetInt("game_competition", CanGetTaskReward());
	EventCenter::Trigger("game_notify");
}

void Competitioncmd::getBaseInfo()
{
	// Holds the request back in the last seconds of a season: 3 sends nothing, 0 and 6 do.
	if(Data::leftSeconds < 1 || Data::leftSeconds > 5)
		NetSender::SendFishMsg("cmp_rank", "competition_get_base_info");
}

void Competitioncmd::getRankInfo() { NetSender::SendFishMsg("cmp_rank", "competition_get_rank_info", {{"seasonVersion", Data::seasonVersion}}); }
void Competitioncmd::getTaskReward() { NetSender::SendFishMsg("cmp_rank", "competition_get_task_reward", {{"seasonVersion", Data::seasonVersion}}); }

void Competitioncmd::getDoneInfo() { NetSender::SendFishMsg("cmp_rank", "competition_get_done_info", {{"seasonVersion", Data::seasonVersion}}); }
void Competitioncmd::getLastDoneInfo() { NetSender::SendFishMsg("cmp_rank", "competition_get_last_done_info"); }
void Competitioncmd::getLastRankPop() { NetSender::SendFishMsg("cmp_rank", "competition_last_rank_pop"); }

void Competitioncmd::getFinishReward()
{
	// The season comes from the stored result and not from Data::seasonVersion, which may have
	// moved on to the next season by now.
	if(Data::done.isLastDoneInfo)
		NetSender::SendFishMsg("cmp_rank", "competition_get_last_rank_reward");
	else
		NetSender::SendFishMsg("cmp_rank", "competition_get_curr_rank_reward", {{"seasonVersion", Data::done.seasonVersion}});
}

namespace {
	// None when the server has refused.
	Json Granted(const Json &msg)
	{
		// A refusal becomes an empty Json, so callers need to test only one value.
		int32_t code = 0;
		Json res;
		READ(msg.At("result"), code, res);
		return code ? Json() : res;
	}

	void TakeRankReward(const Json &msg)
	{
		Json res = Granted(msg);
		if(!res) {
			MessageTip::Tell("string_lingqushibai");
			return EventCenter::Trigger(Data::GET_REWARD_FAIL);
		}
		Json all = Json::Array();
		bool hasChest = false;
		// Puts the content of chests and the single rewards into one flat list: a chest with two
		// things and one plain reward make three entries.
		for(const Json &reward : res.At("rewards").Items()) {
			bool isChest = reward.Has("content");
			hasChest |= isChest;
			for(const Json &thing : isChest ? reward.At("content").Items() : List<Json>{reward})
				all.Append(thing);
		}
		// Stored before the chest's window is opened. If there is no chest, or the window does not
		// open, the exchange below takes the gift out again and shows it the plain way.
		Data::boxGift = PaidRewards(all);
		EventCenter::Trigger(Data::GET_FINISH_RANK_REWARD);
		if(!hasChest || !Popup::Show(Data::GetPrefabBundleType(), "get_reward_kbx"))
			GameReward::ShowReward(std::exchange(Data::boxGift, {}));
	}
}

HANDLE("cmp_rank_competition_get_curr_rank_reward", const Json &msg) { TakeRankReward(msg); }
HANDLE("cmp_rank_competition_get_last_rank_reward", const Json &msg) { TakeRankReward(msg); }

// Whoever has no place in the season that is over goes on with the next.
HANDLE("cmp_rank_competition_get_done_info", const Json &msg)
{
	if(Json res = Granted(msg))
		Data::parseDoneInfo(res, false);
	else
		Competitioncmd::getBaseInfo();
}

HANDLE("cmp_rank_competition_get_last_done_info", const Json &msg)
{
	// The last season's result does not open over a finish window that is already there.
	if(Json res = Granted(msg); res && !Popup::IsOpen("finish"))
		Data::parseDoneInfo(res, true);
}

HANDLE("cmp_rank_competition_last_rank_pop", const Json &msg)
{
	// Starts at 1, so an answer without a code counts as a refusal.
	int32_t code = 1;
	READ(msg.At("result"), code);
	if(!code)
		Competitioncmd::getLastDoneInfo();
}

HANDLE("cmp_rank_competition_get_base_info", const Json &msg)
{
	Data::parseBaseInfo(msg.At("result"));
	if(Data::status == Data::STATUS_OPEN && Data::isStartNewSeason())
		Competitioncmd::getRankInfo();
}

HANDLE("cmp_rank_competition_get_rank_info", const Json &msg)
{
	Json res = msg.At("result").At("res");
	// An answer without rewardCnt is dropped, and the rankings shown so far stay.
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
	// Rank info carries taskReward, so it is requested again after the reward has been taken.
	Competitioncmd::getRankInfo();
	GameReward::ShowReward(PaidRewards(res.At("rewards")));
}

LISTEN(Data::CD_TIME_OVER, Args)
{
	// At a table or machine the player gets the result of the season; if that is refused, its
	// handler falls back to base info.
	if(TableSeat::playing || Global::currentScene == "slots_game")
		Competitioncmd::getDoneInfo();
	else
		Competitioncmd::getBaseInfo();
	NetSender::SendFishMsg("game", "new_activity");
}

LISTEN("table_info", Args) { Competitioncmd::getLastRankPop(); }

// Unlike Close, this triggers no event. With leftSeconds empty, the next Competitionbtn to start
// requests base info.
LISTEN("user_logout", Args)
{
	Data::status = Data::UNKNOWN;
	Data::leftSeconds = {};
}

OF_ONE_PLAYER(Data::status, Data::userId, Data::curCnt, Data::oldRank, Data::curRank, Data::showRankCnt, Data::leftSeconds, Data::userLevelLimit, Data::seasonVersion,
	Data::oldSeasonVersion, Data::progress, Data::progressTarget, Data::rankList, Data::selfRankInfo, Data::taskReward, Data::finalReward)

REFLECT(Competitiondata, Shared)
{
	STATICS(isCanShowByGameLogic, isCanShowRank, CanGetTaskReward, status, curCnt, curRank, seasonVersion, type, progress, progressTarget);
}
}
