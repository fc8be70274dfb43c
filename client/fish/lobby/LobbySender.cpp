/*
 * Builds the messages behind the buttons of the lobby's windows, one function per message, and
 * keeps no state. Most name a module, an action and the parameters; the answers are handled
 * elsewhere. Actions that claim, buy, use or give something are wrapped in OnceOnly, while plain
 * queries are not, and a new request should follow this division.
 */
#include "LobbySender.h"

using namespace std;

namespace Rivu::NetSender {
namespace {
	// The `drawType` of requests to the growth fund.
	enum GrowthFundDraw { ONE_REWARD = 1, ALL_REWARDS };
}

REQUEST(CodeGift, Text codeStr) { SendFishMsg("user", OnceOnly("fishExCode"), {{"giftsId", codeStr}}); }
REQUEST(Sign) { SendHallMsg("month_checkin_fish", OnceOnly("checkin_new")); }
REQUEST(SendFestivalCheckIn) { SendFishMsg("game", "new_year_checkin_info"); }
REQUEST(SendFestivalCheckInReward, int tag) { SendFishMsg("game", OnceOnly("new_year_checkin_reward"), {{"checkin_id", tag}}); }
REQUEST(GetMemberReward) { SendFishMsg("game", OnceOnly("member_daily_reward")); }
REQUEST(BagBuyItem, int count, int itemId) { SendFishMsg("item_fish", OnceOnly("buy"), {{"count", count}, {"itemId", itemId}}); }
REQUEST(BagItemRecycle, int count, int itemId) { SendFishMsg("item_fish", OnceOnly("recycle"), {{"count", count}, {"itemId", itemId}}); }

REQUEST(BagItemUseCard, int itemId, Text phoneNum)
{
	// The phone number goes into a nested object, not beside the item's id.
	SendFishMsg("item_fish", OnceOnly("exchange"), {{"itemId", itemId}, {"params", {{"phoneNumber", phoneNum}}}});
}

// Only asks. BagItemGive does not wait for the answer, so the caller has to keep the two in order.
REQUEST(BagVerifyUserId, int64_t toUserId) { SendHallMsg("game", "verifyUserId", {{"verifyUserId", toUserId}}); }

REQUEST(BagItemGive, int count, int itemId, int64_t toUserId)
{
	// The same amount is sent under two keys, which must stay equal.
	SendHallMsg("game", OnceOnly("present"), {{"count", count}, {"itemId", itemId}, {"itemCount", count}, {"toUserId", toUserId}});
}

REQUEST(RequestResolve, int itemId) { SendFishMsg("game", OnceOnly("crystalResolve"), {{"itemId", itemId}}); }
REQUEST(SendUseWingBox, int itemId) { SendFishMsg("game", OnceOnly("use_wing_box"), {{"itemId", itemId}}); }
REQUEST(ComboNbomb) { SendHallMsg("game", OnceOnly("synthetic_bomb")); }
REQUEST(WeaponUseFromBag, int itemId) { SendFishMsg("game", OnceOnly("batteryItemUse"), {{"itemId", itemId}}); }

REQUEST(BatteryUpgrade, int itemId, int gunId)
{
	SendFishMsg("game", OnceOnly("deal_new_battery_level_up"), {{"itemId", itemId}, {"rareGunId", gunId}});
}

void UseRelic(int itemId) { SendHallMsg("game", OnceOnly("use_artifact"), {{"itemId", itemId}}); }
// The bag has an action "buy" as well; the module's name tells the two apart.
void BuyGrowthGift(int packageId) { SendFishMsg("growth_gift", OnceOnly("buy"), {{"packageId", packageId}}); }

REQUEST(GrowthGiftGet, int packageId, int levelId)
{
	SendFishMsg("growth_gift", OnceOnly("get"), {{"packageId", packageId}, {"levelId", levelId}});
}

REQUEST(GrowthBigGiftGet, int weaponId, int type)
{
	// The cannon's id travels as text here, unlike the other ids in these requests.
	SendGameMsg(OnceOnly("grow_up_fund_get_reward"), {{"drawType", ONE_REWARD}, {"growRewardType", type}, {"wpId", to_string(weaponId)}});
}

// Needs neither cannon nor type, since ALL_REWARDS, which is 2, covers them all.
REQUEST(GrowthBigGiftGetAll) { SendFishMsg("game", OnceOnly("grow_up_fund_get_reward"), {{"drawType", ALL_REWARDS}}); }

void RequestDailyTasks() { SendFishMsg("daily_quest", "update"); }
void ClaimDailyTaskBox(int level) { SendFishMsg("daily_quest", OnceOnly("reward"), {{"rewardLevel", level}}); }

void RequestThreeDayGift() { SendFishMsg("game", "get_new_user_3day_gift_info"); }
void ClaimThreeDayGift() { SendFishMsg("game", OnceOnly("get_new_user_3day_gift_reward")); }
void RequestThreeDayGiftLines() { SendFishMsg("game", "get_new_user_3day_gift_leds"); }

REQUEST(SendGetAchievementInfo, int mainId, int subId, int activeSubId)
{
	// The keys belong to the protocol with the server, so they stay as they are even if the
	// parameters are renamed.
	SendFishMsg("game", "get_achievement_info", {{"main_id", mainId}, {"sub_id", subId}, {"active_sub_id", activeSubId}});
}

REQUEST(SendGetAchievementReward, int64_t achievementId, int mainId)
{
	SendFishMsg("game", OnceOnly("get_achievement_reward"), {{"achievement_id", achievementId}, {"main_id", mainId}});
}
}
