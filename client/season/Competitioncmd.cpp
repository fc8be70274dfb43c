#include "Competitioncmd.h"

#include "Competitiondata.h"
#include "EventCenter.h"
#include "GameReward.h"
#include "ItemId.h"
#include "Items.h"
#include "Listen.h"
#include "MessageTip.h"
#include "NetCenter.h"
#include "NetSender.h"
#include "PendingRequest.h"
#include "PerPlayer.h"
#include "PopUpQueue.h"
#include "Popup.h"
#include "Where.h"

namespace Rivu {
using Data = Competitiondata;

namespace {
	PerPlayer<PendingRequest> finishReward;
	// Set after a refused reward, which may have been paid before.
	PerPlayer<bool> isInDoubt = false;

	void SendRequest(NetSender::Action action) { NetSender::SendFishMsg("cmp_rank", action); }

	void RequestSeason(NetSender::Action action, int32_t seasonVersion)
	{
		NetSender::SendFishMsg("cmp_rank", action, {{"seasonVersion", seasonVersion}});
	}

	// The content of an answer; null when the server has refused.
	Json Granted(const Json &msg)
	{
		int32_t code = 0;
		Json res;
		READ(msg.At("result"), code, res);
		return code ? Json() : res;
	}

	// A pinball ball does not go to the wallet; the pinball game shows it.
	bool ShowBall(const Json &rewards)
	{
		for(const Json &reward : rewards.Items())
			if(Config::GetItemId(reward.At("name").ToText()) == ItemId::GANGZHU) {
				NetSender::SendBallInkoHeatProInfo(false);
				return true;
			}
		return false;
	}

	void ShowRankReward(const Json &msg)
	{
		Json res = Granted(msg);
		if(!res) {
			isInDoubt = true;
			return Competitioncmd::getLastRankPop();
		}
		Json plain = Json::Array(), inChest = Json::Array();
		for(const Json &reward : res.At("rewards").Items())
			if(!reward.Has("content"))
				plain.Append(reward);
			else
				for(const Json &thing : reward.At("content").Items())
					inChest.Append(thing);
		// Shows all rewards in one window when they fit.
		constexpr int CELLS = 5;
		if(inChest.Size() && inChest.Size() + plain.Size() <= CELLS)
			for(const Json &reward : std::exchange(plain, Json::Array()).Items())
				inChest.Append(reward);
		Data::boxGift = PaidRewards(inChest);
		if(inChest.Size())
			GameReward::ShowAfter(Popup::Root(), Data::boxGift);
		EventCenter::Trigger(Data::GET_FINISH_RANK_REWARD);
		if(plain.Size())
			GameReward::ShowReward(PaidRewards(plain));
		if(inChest.Size())
			PopUpQueue::Add(PopUpQueue::REWARD, [] { Popup::Show(Data::GetPrefabBundleType(), "get_reward_kbx"); });
	}
}

void Competitioncmd::getBaseInfo()
{
	if(Data::leftSeconds < 1 || Data::leftSeconds > 5)
		SendRequest("competition_get_base_info");
}

void Competitioncmd::getRankInfo() { RequestSeason("competition_get_rank_info", Data::seasonVersion); }
void Competitioncmd::getDoneInfo() { RequestSeason("competition_get_done_info", Data::seasonVersion); }
void Competitioncmd::getLastDoneInfo() { SendRequest("competition_get_last_done_info"); }
void Competitioncmd::getLastRankPop() { SendRequest(NetSender::BestEffort("competition_last_rank_pop")); }
void Competitioncmd::getRuleDesc() { SendRequest("competition_get_rule_desc"); }

void Competitioncmd::getTaskReward() { RequestSeason(NetSender::OnceOnly("competition_get_task_reward"), Data::seasonVersion); }

bool Competitioncmd::getFinishReward()
{
	return finishReward.Send([] {
		if(Data::done.isLastDoneInfo)
			SendRequest(NetSender::OnceOnly("competition_get_last_rank_reward"));
		else
			RequestSeason(NetSender::OnceOnly("competition_get_curr_rank_reward"), Data::done.seasonVersion);
	});
}

HANDLE("cmp_rank_competition_get_base_info", const Json &msg)
{
	Json result = msg.At("result");
	if(!result || !result.Size()) {
		Data::status = Data::STATUS_UN_OPEN;
		return EventCenter::Trigger(Data::GET_BASE_INFO);
	}
	Data::parseBaseInfo(result);
	if(Data::status == Data::STATUS_OPEN)
		Competitioncmd::getRankInfo();
}

HANDLE("cmp_rank_competition_get_rank_info", const Json &msg)
{
	Json res = msg.At("result").At("res");
	if(res && res.Has("rewardCnt"))
		Data::parseRankInfo(res);
}

// Players without a rank in the finished season continue with the next one.
HANDLE("cmp_rank_competition_get_done_info", const Json &msg)
{
	if(Json res = Granted(msg))
		Data::parseDoneInfo(res, false);
	Competitioncmd::getBaseInfo();
}

HANDLE("cmp_rank_competition_get_last_done_info", const Json &msg)
{
	if(Json res = Granted(msg); res && !Popup::IsOpen("finish") && !Popup::IsOpen("get_reward"))
		Data::parseDoneInfo(res, true);
}

HANDLE("cmp_rank_competition_last_rank_pop", const Json &msg)
{
	int32_t code = 1;
	READ(msg.At("result"), code);
	if(!std::exchange(isInDoubt, false)) {
		if(!code)
			Competitioncmd::getLastDoneInfo();
		return;
	}
	if(!code)
		MessageTip::ShowText("string_lingqushibai");
	EventCenter::Trigger(Data::GET_REWARD_FAIL, {!code});
}

HANDLE("cmp_rank_competition_get_curr_rank_reward", const Json &msg) { ShowRankReward(msg); }
HANDLE("cmp_rank_competition_get_last_rank_reward", const Json &msg) { ShowRankReward(msg); }

HANDLE("cmp_rank_competition_get_task_reward", const Json &msg)
{
	Json res = Granted(msg);
	if(!res)
		return MessageTip::ShowText("string_lingqushibai");
	Competitioncmd::getRankInfo();
	if(ShowBall(res.At("rewards")))
		EventCenter::Trigger(Data::CLOSE_RANK_WND);
	else
		GameReward::ShowReward(PaidRewards(res.At("rewards")));
}

HANDLE("cmp_rank_competition_get_rule_desc", const Json &msg)
{
	if(Json res = Granted(msg))
		Data::parseRuleInfo(res);
}

LISTEN(Data::CD_TIME_OVER, Args)
{
	if(Where::IsPlaying())
		Competitioncmd::getDoneInfo();
	else
		Competitioncmd::getBaseInfo();
	NetSender::SendFishMsg("game", "new_activity");
}

// Sent when the player has taken a seat.
LISTEN("table_info", Args) { Competitioncmd::getLastRankPop(); }

// A season may begin with the new day, or after the pearl activity.
LISTEN("NEXT_DAY_TRIGGER", Args) { Competitioncmd::getBaseInfo(); }
LISTEN("evt_pearl_cd_zero", Args) { Competitioncmd::getBaseInfo(); }
}
