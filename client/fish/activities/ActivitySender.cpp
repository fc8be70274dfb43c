/*
 * Builds the messages that the activities send to the server. Requests that claim, spend or play
 * something wrap their command in OnceOnly, while those that only fetch data pass the bare name; a
 * new request should follow the same split. Nothing is returned here: answers arrive separately,
 * as messages or events.
 */
#include "ActivitySender.h"

#include "client/net/CommonSender.h"

namespace Rivu::NetSender {
REQUEST(CorsairUpdateMap) { SendFishMsg("game", "get_pirate_mission"); }
REQUEST(CorsairMove) { SendFishMsg("game", OnceOnly("pirate_move")); }
REQUEST(CorsairHuntingAttack, int type) { SendFishMsg("game", OnceOnly("attack_pirate"), {{"attackType", type}}); }
REQUEST(CorsairGetDailyReward) { SendFishMsg("game", OnceOnly("get_pirate_daily_reward")); }
REQUEST(RequestMagicRewardList) { SendFishMsg("game", "get_magicbox_rewards"); }
// The magic box window sends this only while draws are left and no light is running.
REQUEST(RequestMagicSlotResult) { SendFishMsg("game", OnceOnly("magicbox_slot")); }
REQUEST(SendWarcraftInfo, bool isPop) { SendFishMsg("game", "get_season_card_info", {{"isPop", isPop}}); }
REQUEST(SendWarcraftFreeLottery) { SendFishMsg("game", OnceOnly("season_card_daily_free_lottery")); }
REQUEST(SendWarcraftExtendCardTime, int card_id) { SendFishMsg("game", OnceOnly("increase_season_card_time"), {{"card_id", card_id}}); }
REQUEST(SendWarcraftCardUpgrade, int card_id) { SendFishMsg("game", OnceOnly("upgrade_season_card"), {{"card_id", card_id}}); }
REQUEST(SendWarcraftRankList) { SendFishMsg("game", "get_season_card_rank_list"); }
REQUEST(SendWarcraftGetReward, int card_id) { SendFishMsg("game", OnceOnly("get_season_card_daily_reward"), {{"card_id", card_id}}); }
// The free coins go through SendGameMsg, without a module name; the answer is handled as
// "game_get_free_coin_info".
REQUEST(FreeCoinInfo) { SendGameMsg("get_free_coin_info"); }
REQUEST(FreeCoinGet, int type) { SendGameMsg(OnceOnly("get_free_coin_rewards"), {{"type", type}}); }
REQUEST(GetPushGiftInfo) { SendFishMsg("game", "push_gift_info"); }
// Sent by the button on the page and also by "collect all", through Gifts.
REQUEST(GetPushGiftReward) { SendFishMsg("game", OnceOnly("get_push_gift_reward")); }
// Goes to the module "activity_fish", unlike the other requests here, and names its activity in
// activityId.
void ClaimTopUpGift() { SendFishMsg("activity_fish", OnceOnly("reward"), {{"activityId", "charge"}}); }
void ClaimMonopolyTaskReward() { SendFishMsg("game", OnceOnly("monopoly_task_get")); }
REQUEST(SendCmtbMatchInfo) { SendFishMsg("game", "cmtb_match_info"); }
}
