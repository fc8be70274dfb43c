/*
 * Builds each request as an action with its parameters and hands it to SendFishMsg or SendHallMsg.
 * Actions that change what the player owns are wrapped in OnceOnly, while the two queries,
 * verifyUserId and get_achievement_info, are not.
 */
#include "CollectionSender.h"

namespace Rivu::NetSender {
REQUEST(BagItemRecycle, int count, ServerItemId itemId)
{
	SendFishMsg("item_fish", OnceOnly("recycle"), {{"count", count}, {"itemId", itemId}});
}

REQUEST(BagItemUseCard, int itemId, Text phoneNumber)
{
	// The phone number sits one level deeper, under params, while the card's id stays beside it at
	// the top.
	SendFishMsg("item_fish", OnceOnly("exchange"), {{"itemId", itemId}, {"params", {{"phoneNumber", phoneNumber}}}});
}

REQUEST(BagVerifyUserId, int64_t toUserId) { SendHallMsg("game", "verifyUserId", {{"verifyUserId", toUserId}}); }

REQUEST(BagItemGive, int count, ServerItemId itemId, int64_t toUserId)
{
	// The amount goes out under two names: giving 5 items sends 5 as count and 5 as itemCount.
	SendHallMsg("game", OnceOnly("present"), {{"count", count}, {"itemId", itemId}, {"itemCount", count}, {"toUserId", toUserId}});
}

REQUEST(RequestResolve, ServerItemId itemId) { SendFishMsg("game", OnceOnly("crystalResolve"), {{"itemId", itemId}}); }
REQUEST(SendUseWingBox, ServerItemId itemId) { SendFishMsg("game", OnceOnly("use_wing_box"), {{"itemId", itemId}}); }
REQUEST(ComboNbomb) { SendHallMsg("game", OnceOnly("synthetic_bomb")); }
REQUEST(WeaponUseFromBag, ServerItemId itemId) { SendFishMsg("game", OnceOnly("batteryItemUse"), {{"itemId", itemId}}); }

REQUEST(BatteryUpgrade, int itemId, int skinId)
{
	// The skin travels as rareGunId, the name that RareCannonUpgraded also reads.
	SendFishMsg("game", OnceOnly("deal_new_battery_level_up"), {{"itemId", itemId}, {"rareGunId", skinId}});
}

void UseRelic(ServerItemId itemId) { SendHallMsg("game", OnceOnly("use_artifact"), {{"itemId", itemId}}); }

REQUEST(SendGetAchievementInfo, int mainId, int subId, int activeSubId)
{
	SendFishMsg("game", "get_achievement_info", {{"main_id", mainId}, {"sub_id", subId}, {"active_sub_id", activeSubId}});
}

REQUEST(SendGetAchievementReward, int64_t achievementId, int mainId)
{
	SendFishMsg("game", OnceOnly("get_achievement_reward"), {{"achievement_id", achievementId}, {"main_id", mainId}});
}
}
