// The server's answers about the season, and what the client asks for by itself.
#include "Competitioncmd.h"
#include "Competitiondata.h"
#include "SeasonMessages.h"
#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/core/Listen.h"
#include "client/core/PerPlayer.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/player/Where.h"
#include "client/rewards/GameReward.h"
#include "client/tables/Items.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
namespace {
	// Set after a refused reward, which may have been paid before.
	PerPlayer<bool> isRewardInDoubt = false;

	// The content of an answer; null when the server has refused.
	Json ContentOf(const Json &msg)
	{
		int code = 0;
		Json res;
		READ(msg.At("result"), code, res);
		return code ? Json() : res;
	}

	bool HasPinball(const Json &rewards)
	{
		for(const Json &reward : rewards.Items()) {
			if(Config::GetItemId(reward.At("name").ToText()) == ItemId::GANGZHU)
				return true;
		}
		return false;
	}

	// The reward for a rank: what the player gets at once, and what is in a chest.
	struct RankReward {
		Json plain = Json::Array();
		Json inChest = Json::Array();

		explicit RankReward(const Json &rewards)
		{
			for(const Json &reward : rewards.Items()) {
				if(reward.Has("content"))
					Append(inChest, reward.At("content"));
				else
					plain.Append(reward);
			}
		}

		// One window then shows all.
		void PutAllInChestIfRoom()
		{
			constexpr int CHEST_CELLS = 5;
			if(inChest.Size() && inChest.Size() + plain.Size() <= CHEST_CELLS)
				Append(inChest, exchange(plain, Json::Array()));
		}

	private:
		static void Append(Json &list, const Json &rewards)
		{
			for(const Json &reward : rewards.Items())
				list.Append(reward);
		}
	};

	void ShowRankReward(const Json &msg)
	{
		Json res = ContentOf(msg);
		if(!res) {
			isRewardInDoubt = true;
			return Competitioncmd::getLastRankPop();
		}

		RankReward reward(res.At("rewards"));
		reward.PutAllInChestIfRoom();
		Competitiondata::SetBoxGift(ReadAndBookRewards(reward.inChest));
		if(reward.inChest.Size())
			GameReward::ShowAfter(Popup::Root(), Competitiondata::boxGift());
		EventCenter::Trigger(Competitiondata::GET_FINISH_RANK_REWARD);
		if(reward.plain.Size())
			GameReward::ShowReward(ReadAndBookRewards(reward.plain));
		if(reward.inChest.Size())
			PopUpQueue::Add(PopUpQueue::REWARD, [] { Popup::Show(Competitiondata::GetPrefabBundleType(), "get_reward_kbx"); });
	}
}

HANDLE("cmp_rank_competition_get_base_info", const Json &msg)
{
	Json result = msg.At("result");
	if(!result || result.IsEmpty())
		return Competitiondata::SetNotOpen();
	Competitiondata::parseBaseInfo(result);
	if(Competitiondata::status() == Competitiondata::STATUS_OPEN)
		Competitioncmd::getRankInfo();
}

HANDLE("cmp_rank_competition_get_rank_info", const Json &msg)
{
	Json res = msg.At("result").At("res");
	if(res && res.Has("rewardCnt"))
		Competitiondata::parseRankInfo(res);
}

// Players without a rank in the finished season continue with the next one.
HANDLE("cmp_rank_competition_get_done_info", const Json &msg)
{
	if(Json res = ContentOf(msg))
		Competitiondata::parseDoneInfo(res, Competitiondata::IN_THIS_LOGIN);
	Competitioncmd::getBaseInfo();
}

HANDLE("cmp_rank_competition_get_last_done_info", const Json &msg)
{
	if(Json res = ContentOf(msg); res && !Popup::IsOpen("finish") && !Popup::IsOpen("get_reward"))
		Competitiondata::parseDoneInfo(res, Competitiondata::BEFORE_THIS_LOGIN);
}

HANDLE("cmp_rank_competition_last_rank_pop", const Json &msg)
{
	int code = 1;
	READ(msg.At("result"), code);
	if(!exchange(isRewardInDoubt, false)) {
		if(!code)
			Competitioncmd::getLastDoneInfo();
		return;
	}
	const bool canRetry = !code;
	if(canRetry)
		MessageTip::ShowText("string_lingqushibai");
	EventCenter::Trigger(Competitiondata::GET_REWARD_FAIL, {canRetry});
}

HANDLE("cmp_rank_competition_get_curr_rank_reward", const Json &msg) { ShowRankReward(msg); }

HANDLE("cmp_rank_competition_get_last_rank_reward", const Json &msg) { ShowRankReward(msg); }

HANDLE("cmp_rank_competition_get_task_reward", const Json &msg)
{
	Json res = ContentOf(msg);
	if(!res)
		return MessageTip::ShowText("string_lingqushibai");
	Competitioncmd::getRankInfo();
	if(!HasPinball(res.At("rewards")))
		return GameReward::ShowReward(ReadAndBookRewards(res.At("rewards")));
	// A ball does not go to the wallet; the pinball game shows it.
	NetSender::RequestProPinball();
	EventCenter::Trigger(Competitiondata::CLOSE_RANK_WND);
}

HANDLE("cmp_rank_competition_get_rule_desc", const Json &msg)
{
	if(Json res = ContentOf(msg))
		Competitiondata::parseRuleInfo(res);
}

HANDLE("cmp_rank_competition_drop_info", const MsgCompetitionDrop &msg)
{
	Competitiondata::CountCollected(msg.Count);
	Raise(PropsDropped{.fishId = msg.FishId, .count = msg.Count, .item = msg.Name});
}

LISTEN(Competitiondata::CD_TIME_OVER, Args)
{
	if(Where::IsPlaying())
		Competitioncmd::getDoneInfo();
	else
		Competitioncmd::getBaseInfo();
	NetSender::RequestOpenActivities();
}

// Sent when the player has taken a seat.
LISTEN("table_info") { Competitioncmd::getLastRankPop(); }

// A season may begin with the new day, or after the pearl activity.
LISTEN("NEXT_DAY_TRIGGER") { Competitioncmd::getBaseInfo(); }

LISTEN("evt_pearl_cd_zero") { Competitioncmd::getBaseInfo(); }
}
