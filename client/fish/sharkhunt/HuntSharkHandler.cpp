// The server's messages about the shark hunt: its state is noted, then the views are told. Scripts send some of the requests.
#include "ActivityHuntShark.h"
#include "HuntSharkSender.h"
#include "client/core/EventCenter.h"
#include "client/core/Raise.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/rewards/GameReward.h"
#include "client/rewards/Gifts.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/tips/MessageTip.h"

using namespace std;

namespace Rivu {
namespace {
	// The volley and the daily torpedoes can both be refused with this code, so their two tables
	// of texts share it.
	constexpr int HUNT_IS_OVER = 99;

	// Tells why the server has refused, and unlocks the window for another try.
	void ShowRefusal(int reason, const map<int, const char *> &textKeys)
	{
		// A reason without an entry gets the general text, so an empty table is enough for a
		// caller whose refusals have no words of their own.
		auto explanation = textKeys.find(reason);
		MessageTip::ShowText(explanation == textKeys.end() ? "string_neibucuowu" : explanation->second);
		EventCenter::Trigger("evt_activity_unlock");
	}
}

HANDLE("chg", const MsgChg &msg) { ActivityHuntShark::ChangeData(msg); }

HANDLE("game_enterCNYDefend", const MsgNewYearBattle &msg)
{
	ActivityHuntShark::Apply(msg);
	EventCenter::Trigger("update_new_year_data");
}

HANDLE("game_getCNYRank", const MsgSeckillingRank &msg)
{
	ActivityHuntShark::Apply(msg);
	EventCenter::Trigger("update_ranking_data");
}

HANDLE("game_getCNYSingleDamageRank", const MsgHeroRankData &msg)
{
	ActivityHuntShark::Apply(msg.res);
	EventCenter::Trigger("activity_cnysingdamagerank");
}

HANDLE("game_hitNian", const MsgNewYearHitNian &msg)
{
	constexpr int NO_TORPEDOES = 1, NO_DIAMONDS = 2;
	// A refusal brings no rewards, so it has to leave before anything is booked or raised.
	if(msg.reason) {
		return ShowRefusal(msg.reason,
			{{NO_TORPEDOES, "string_daojushuliangbugou"}, {NO_DIAMONDS, "string_zuanshibuzu"},
				{HUNT_IS_OVER, "string_buzaihuodongshijiannei"}});
	}
	SharkHit hit{.rewards = New<WrappedValue<Rewards>>(BookRewards(msg.rwx)), .damage = msg.damage};
	// The addition is optional. Without it `relic` stays empty.
	if(msg.artifactAddition)
		hit.relic = New<WrappedValue<MsgArtifactAddition>>(*msg.artifactAddition);
	Raise(hit);
}

HANDLE("game_getFirecracker", const MsgGetFireCracker &msg)
{
	constexpr int CLAIMED_TODAY = 1;
	if(msg.reason)
		return ShowRefusal(msg.reason, {{CLAIMED_TODAY, "string_jinriyilingquguopaozhu"}, {HUNT_IS_OVER, "string_buzaihuodongshijiannei"}});
	// The counts in this answer are not applied here. The whole state is requested instead, and
	// comes in through `game_enterCNYDefend`, which also tells the views.
	NetSender::RequestSharkHunt();
}

HANDLE("game_buyFirecrackerByConch", const Json &msg)
{
	int code = 0;
	READ_REQUIRED(msg.At("result"), code);
	// No reason has its own text here, so a refusal shows the general one.
	if(code)
		return ShowRefusal(code, {});
	EventCenter::Trigger("get_fire_result");
	NetSender::RequestSharkHunt();
}

GIFT("dbs_charge") { Gifts::ClaimAfter("dbs_charge", &NetSender::RequestTorpedoGift); }

HANDLE("game_dbs_get_info_by_charge", const MsgHuntSharkChargeInfo &msg)
{
	EventCenter::Trigger("evt_hunt_torpedoes", {Wrap<HuntSharkChargeInfo>(msg)});
	// The window has its numbers by now, whether or not a claim follows. `TakeClaim` stands first,
	// so it is called for each answer, even when there is nothing to receive.
	if(Gifts::TakeClaim("dbs_charge") && msg.can_receive_nums > 0)
		NetSender::ClaimTorpedoGift();
}

HANDLE("game_dbs_get_reward_by_charge", const MsgHuntSharkChargeReward &msg)
{
	// Sent before the code is looked at, so that the window's numbers are renewed after a refusal
	// too.
	NetSender::RequestTorpedoGift();
	if(msg.code)
		return MessageBox::ShowText("string_lingqushibai");
	GameReward::ShowReward(BookRewards(msg.rewards));
	NetSender::RequestSharkHunt();
}
}
