// The server's answers about the gifts that a new player gets on three days.
#include "GiftSender.h"
#include "ThreeDayGiftModel.h"
#include "client/core/EventCenter.h"
#include "client/core/GameId.h"
#include "client/core/Listen.h"
#include "client/messages/GameDataMessage.h"
#include "client/messages/paid/PaidMessage.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/models/GameNotify.h"
#include "client/net/NetCenter.h"
#include "client/rewards/GameReward.h"

using namespace std;

namespace Rivu {
namespace {
	struct GiftNews {
		vector<ThreeDayGiftModel::LedItem> msgs;
		void Read(const Json &in) { READ_REQUIRED(in, msgs); }
	};

	struct ThreeDayGiftPaid : PaidMessage {
		void Read(const Json &in) { ReadPaid(in, "rewards"); }
	};
}

HANDLE("game_data", const MsgGameData &msg)
{
	if(msg.gameId == FISH_GAME)
		NetSender::RequestThreeDayGift();
}

LISTEN("NEXT_DAY_TRIGGER") { NetSender::RequestThreeDayGift(); }

HANDLE("game_get_new_user_3day_gift_info", const Result<ThreeDayGiftModel::Info> &msg)
{
	// The model must take the answer before the event, because the window redraws from it. Errors
	// come this way too, so that the refresh below sees canShow turned off.
	ThreeDayGiftModel::Apply(msg);
	if(!msg.code)
		ThreeDayGiftModel::ReqLedInfo();
	EventCenter::Trigger("EVT_REFRESH_THREE_DAY_UI");
	GameNotify::Refresh();
}

HANDLE("game_get_new_user_3day_gift_leds", const Result<GiftNews> &msg) { ThreeDayGiftModel::AddNews(msg.msgs); }

HANDLE("game_get_new_user_3day_gift_reward", const Result<ThreeDayGiftPaid> &msg)
{
	// A refused claim leaves the model as it was; the event just redraws the window.
	if(msg.code)
		return EventCenter::Trigger("EVT_REFRESH_THREE_DAY_UI");
	// Has to precede the reward window: ThreeDayGift::OnRewardClose closes the gift window only if
	// isRewardGeted is set. The request at the end then fetches the server's own state to replace
	// this local mark.
	ThreeDayGiftModel::MarkClaimed();
	GameReward::ShowReward(BookRewards(msg.items), msg.artifactAddition);
	NetSender::RequestThreeDayGift();
}
}
