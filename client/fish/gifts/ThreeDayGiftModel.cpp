/*
 * Holds the state of the gift and a queue of other players' news. Apply turns the server's answer
 * into the fields that the window and the red dot read. AddNews fills the queue, TakeNews empties
 * it piece by piece, and ReqLedInfo asks for more when it runs low.
 */
#include "ThreeDayGiftModel.h"

#include "GiftSender.h"
#include "client/models/GameNotify.h"
#include "client/tables/Config.h"
#include "engine/core/Format.h"
#include "engine/core/Regex.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
namespace {
	// The `show_type` of the second design, in which the chest is a goddess's.
	constexpr int GODDESS_CHEST = 1;
}

void ThreeDayGiftModel::LedItem::Read(const Json &in) { READ(in, show_type, user_name, reward_name); }

Text ThreeDayGiftModel::LedItem::ToText() const
{
	// "5万金币": the server writes coins in units of ten thousand.
	static const Regex coins("(\\d+)万金币");
	// Works on a copy, so the stored name stays as the server sent it. "5万金币" becomes the
	// localized text with "5" in it; a name without the pattern goes through unchanged.
	Text reward = reward_name;
	if(auto found = coins.First(reward))
		reward = Texts::Format(Config::Str("string_Xwanjinbi"), {found->groups.At(1)});
	const char *text = show_type == GODDESS_CHEST ? "string_nvshenbaoxiang" : "string_kaifubaoxiang";
	return Texts::Format(Config::Str(text), {user_name, reward});
}

void ThreeDayGiftModel::Apply(const Info &msg)
{
	constexpr int CLAIMED = 1;
	// On an error code only canShow changes; the other fields keep their last values.
	gifts.canShow = !msg.code;
	if(!gifts.canShow)
		return;
	// The server counts the days from 0, the window from 1: its 0 becomes day 1.
	gifts.reward_day = msg.reward_day + 1;
	gifts.isRewardGeted = msg.today_state == CLAIMED;
	gifts.isEndorse = msg.show_type == GODDESS_CHEST;
}

void ThreeDayGiftModel::ReqLedInfo()
{
	constexpr size_t MIN_NEWS = 3;
	// Three pieces left still ask for more, four do not.
	if(ledItems.size() <= MIN_NEWS)
		NetSender::RequestThreeDayGiftNews();
}

Text ThreeDayGiftModel::TakeNews()
{
	if(ledItems.empty())
		return "";
	const Text news = ledItems.front().ToText();
	ledItems.pop_front();
	return news;
}

void ThreeDayGiftModel::ReqActInfo() { NetSender::RequestThreeDayGift(); }
void ThreeDayGiftModel::ReqGetReward() { NetSender::ClaimThreeDayGift(); }

LOCAL_RED_DOT("3day_gift") { return ThreeDayGiftModel::IsDue(); }

REFLECT(ThreeDayGiftModel, Shared)
{
	STATICS_OF(gifts, canShow, reward_day, isRewardGeted, isEndorse);
	STATICS(ReqActInfo, ReqGetReward, ReqLedInfo);
}
}
