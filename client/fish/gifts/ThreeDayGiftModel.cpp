#include "ThreeDayGiftModel.h"

#include "GiftSender.h"
#include "client/core/GameId.h"
#include "client/core/Listen.h"
#include "client/messages/GameDataMessage.h"
#include "client/models/GameNotify.h"
#include "client/net/NetCenter.h"
#include "client/tables/Config.h"
#include "engine/core/Format.h"
#include "engine/core/Regex.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
struct ThreeDayGiftModel::Info {
	int32_t code = 0, show_type = 0, reward_day = 0, today_state = 0;

	void Read(const Json &in)
	{
		READ_REQUIRED(in, code);
		READ(in, show_type, reward_day, today_state);
	}
};

namespace {
	// The `show_type` of the second design, in which the chest is a goddess's.
	constexpr int32_t GODDESS_CHEST = 1;

	struct Leds {
		vector<ThreeDayGiftModel::LedItem> msgs;
		void Read(const Json &in) { READ_REQUIRED(in, msgs); }
	};
}

void ThreeDayGiftModel::LedItem::Read(const Json &in) { READ(in, show_type, user_name, reward_name); }

Text ThreeDayGiftModel::LedItem::ToLine() const
{
	// "5万金币": the server writes coins in units of ten thousand.
	static const Regex coins("(\\d+)万金币");
	Text reward = reward_name;
	if(auto found = coins.First(reward))
		reward = Texts::Format(Config::Str("string_Xwanjinbi"), {found->groups.At(1)});
	const char *text = show_type == GODDESS_CHEST ? "string_nvshenbaoxiang" : "string_kaifubaoxiang";
	return Texts::Format(Config::Str(text), {user_name, reward});
}

void ThreeDayGiftModel::Apply(const Info &msg)
{
	constexpr int32_t COLLECTED = 1;
	gifts.canShow = !msg.code;
	if(!gifts.canShow)
		return;
	gifts.reward_day = msg.reward_day + 1;
	gifts.isRewardGeted = msg.today_state == COLLECTED;
	gifts.isEndorse = msg.show_type == GODDESS_CHEST;
}

void ThreeDayGiftModel::ReqActInfo() { NetSender::RequestThreeDayGift(); }
void ThreeDayGiftModel::ReqGetReward() { NetSender::ClaimThreeDayGift(); }

void ThreeDayGiftModel::ReqLedInfo()
{
	constexpr size_t MIN_LINES = 3;
	if(ledItems.size() <= MIN_LINES)
		NetSender::RequestThreeDayGiftLines();
}

Text ThreeDayGiftModel::TakeLine()
{
	if(ledItems.empty())
		return "";
	const Text line = ledItems.front().ToLine();
	ledItems.pop_front();
	return line;
}

HANDLE("game_data", const MsgGameData &msg)
{
	if(msg.gameId == FISH_GAME)
		ThreeDayGiftModel::ReqActInfo();
}

LISTEN("NEXT_DAY_TRIGGER", Args) { ThreeDayGiftModel::ReqActInfo(); }

LOCAL_RED_DOT("3day_gift") { return ThreeDayGiftModel::IsDue(); }

HANDLE("game_get_new_user_3day_gift_info", const Result<ThreeDayGiftModel::Info> &msg)
{
	ThreeDayGiftModel::Apply(msg);
	if(!msg.code)
		ThreeDayGiftModel::ReqLedInfo();
	EventCenter::Trigger("EVT_REFRESH_THREE_DAY_UI");
	GameNotify::Refresh();
}

HANDLE("game_get_new_user_3day_gift_leds", const Result<Leds> &msg) { ThreeDayGiftModel::AddNews(msg.msgs); }

REFLECT(ThreeDayGiftModel, Shared)
{
	STATICS_OF(gifts, canShow, reward_day, isRewardGeted, isEndorse);
	STATICS(ReqActInfo, ReqGetReward, ReqLedInfo);
}
}
