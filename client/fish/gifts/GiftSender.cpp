/*
 * Builds the requests for gifts from a channel, a command and its parameters. The functions return
 * nothing, as the answers arrive in message handlers. Commands that claim or buy something are
 * wrapped in OnceOnly, while those that merely ask for information are not; a new request should
 * follow the same split.
 */
#include "GiftSender.h"

using namespace std;

namespace Rivu::NetSender {
namespace {
	// The `drawType` of requests to the growth fund.
	enum GrowthFundDraw { ONE_REWARD = 1, ALL_REWARDS };
}

REQUEST(CodeGift, Text code) { SendFishMsg("user", OnceOnly("fishExCode"), {{"giftsId", code}}); }
REQUEST(Sign) { SendHallMsg("month_checkin_fish", OnceOnly("checkin_new")); }
REQUEST(SendFestivalCheckIn) { SendFishMsg("game", "new_year_checkin_info"); }
REQUEST(SendFestivalCheckInReward, int day) { SendFishMsg("game", OnceOnly("new_year_checkin_reward"), {{"checkin_id", day}}); }
REQUEST(GetMemberReward) { SendFishMsg("game", OnceOnly("member_daily_reward")); }

void RequestGrowthGifts() { SendFishMsg("growth_gift", "info"); }
void BuyGrowthGift(int packageId) { SendFishMsg("growth_gift", OnceOnly("buy"), {{"packageId", packageId}}); }

REQUEST(GrowthGiftGet, int packageId, int levelId)
{
	SendFishMsg("growth_gift", OnceOnly("get"), {{"packageId", packageId}, {"levelId", levelId}});
}

REQUEST(GrowthBigGiftGet, int weaponId, GrowthFundGift gift)
{
	// The cannon's id travels as text, the other two values as numbers. The free gift of cannon 7
	// is sent as drawType 1, growRewardType 1 and wpId "7".
	SendGameMsg(OnceOnly("grow_up_fund_get_reward"), {{"drawType", ONE_REWARD}, {"growRewardType", gift}, {"wpId", to_string(weaponId)}});
}

// The same command with drawType 2 names neither a cannon nor a gift.
REQUEST(GrowthBigGiftGetAll) { SendFishMsg("game", OnceOnly("grow_up_fund_get_reward"), {{"drawType", ALL_REWARDS}}); }

void RequestDailyTasks() { SendFishMsg("daily_quest", "update"); }
void ClaimDailyTaskBox(int level) { SendFishMsg("daily_quest", OnceOnly("reward"), {{"rewardLevel", level}}); }

void RequestThreeDayGift() { SendFishMsg("game", "get_new_user_3day_gift_info"); }
void ClaimThreeDayGift() { SendFishMsg("game", OnceOnly("get_new_user_3day_gift_reward")); }
void RequestThreeDayGiftNews() { SendFishMsg("game", "get_new_user_3day_gift_leds"); }
}
