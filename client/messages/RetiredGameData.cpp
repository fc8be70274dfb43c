/*
 * Copies members of a JSON object into the structs of the header, group by group; nested objects
 * are read by their own types. READ takes the key from the field's name, so ReadMember stands
 * where key and field are spelled differently. Only the rewards for returning players are reworked
 * on the way: names become table ids, and the crystals of a day shrink to one entry.
 */
#include "RetiredGameData.h"

#include "client/core/ItemId.h"
#include "client/messages/paid/KeepFirstCrystals.h"
#include "client/net/MessageReading.h"
#include "client/tables/Items.h"

using namespace std;

namespace Rivu {
void RetiredGameData::CardBookSendCardInfo::Read(const Json &in)
{
	READ(in, send_open_state);
	ReadMember(in, "product_descs", productDescs);
}

void RetiredGameData::HighVipBack::RewardItem::Read(const Json &in)
{
	READ(in, count);
	// The message gives a name, not a number, so the id has to come from the item table.
	itemId = Config::GetItemId(in.At("name").ToText());
}

void RetiredGameData::HighVipBack::Read(const Json &in)
{
	READ(in, uidType, is_login_first, leftSeconds, dayIndex);
	// The keys are day numbers as text, "1" to "7", so both maps start at 1 and have no entry 0.
	for(int day = 1; day <= DAYS; ++day) {
		ReadRequiredMember(in.At("days"), to_string(day), days[day]);
		ReadRequiredMember(in.At("rewards"), to_string(day), rewards[day]);
		// This must come before the filter below, which compares with CRYSTALS alone and would
		// miss coloured and raw crystals.
		for(RewardItem &item : rewards[day]) {
			if(ItemId::IsCrystal(item.itemId) || item.itemId == ItemId::CRYSTAL_RAW)
				item.itemId = ItemId::CRYSTALS;
		}
		// Later crystals are dropped, not added up: entries of 3 and 5 leave one entry of 3. Other
		// items keep their order.
		KeepFirstCrystals(rewards[day], [](const RewardItem &item) { return item.itemId == ItemId::CRYSTALS; });
	}
}

void RetiredGameData::Read(const Json &in)
{
	// Sharing and friends.
	READ(in, shareInfo, sharePointIds, jjjShare, signShare, BIShareState, newshareCount, curDayShareCount, isnewshare);
	READ(in, wx_share_multi_boss, wx_share_multi_caishen, unionId, canChatWithFriends);

	// The account.
	READ(in, headUrl, authType, gzh, nslogin, game_adult, new_certification, certificationStatus);
	READ(in, login_auth_tip, recharge_auth_tip, login_out_show, newVersionNotify, zw_customer_service);

	// Offers and gifts.
	READ(in, firstRecharge, limitTimeInfo, memCard, isConchStore, newFreeGold, newUser3GiftDays, isShowGrowUPFund);
	READ(in, hasGotEveryDayReward, isRewardedWeekGift, canGetComeBackReward, hasLoginFromMyCollectGames);
	ReadMember(in, "high_vip_come_back_info", highVipBack);

	// Card books and lotteries.
	READ(in, card_book_icon, card_book_season_open, is_show_cardbook_reward_in_lottery_task);
	READ(in, conch_lottery_icon, luckyTurntableTimes);
	ReadMember(in, "card_book_send_card_info", shopSendCardInfo);

	// Guides.
	READ(in, isShowGuideFlow, isNeedNewUserGuide, is_need_new_user_guide, is_need_lottery_guide, novice_activity_flag);

	// Events.
	READ(in, isShowTravel, isShowTravelAll, isShowMap, unLockMap, isShowCmtbMatch, bigNianType, activityCheckin, defFood, foods);

	// Levels and relics.
	READ(in, openUserUpgrade, master_point, betTimes, gain, artifact, artifactAddUp, pieceCnt, pieceAddUp);
}
}
