/*
 * Fills the table's messages from JSON. READ takes members that are named like their fields, and
 * ReadMember those whose JSON name differs. Objects whose member names are ids are walked by hand
 * into maps.
 */
#include "TableMessages.h"

#include "client/net/MessageReading.h"
#include "client/tables/Items.h"

using namespace std;

namespace Rivu {
void TableInfo::Player::WingInfo::Read(const Json &in)
{
	READ(in, dress);
	const Json secondsLeft = in.At("remain_seconds");
	// Cleared even if the member is no object, so that a message read twice keeps no old wings.
	remain_seconds.clear();
	if(secondsLeft.IsObject()) {
		// The names are wing ids as text: {"3": 60} sets entry 3 to 60. A wing without a value
		// still gets an entry, of 0.
		for(const auto &[wing, seconds] : secondsLeft.Members())
			ReadValue(seconds ? seconds : Json(0), remain_seconds[int(Texts::ToInt64(wing))]);
	}
}

void TableInfo::Player::Read(const Json &in)
{
	READ(in, uid, sid, nm, uLv, gLv, gLvNow, chip, dmd, bkrpt, crgId, charm, sex, vipLv, purl, dressWing, focus, inviter_id, leftBullet,
		score, dailyTask);
	READ(in, wingInfo);
	ReadMember(in, "rareGunLevelInfo", rareGunDict);
}

void TableInfo::Read(const Json &in)
{
	READ(in, gameId, roomId, tableId, seatId, seatNum, minGunLevel, isMatch, isRtMatch, matchType, tStartTime, frozen, frozenSeconds,
		frozenTime);
	READ_REQUIRED(in, nowServerTime, players, gunUp, groups);
	READ(in, bigNianOpen, bigNianStat, bigNianLeftTs, bigNianVersion, bigNianHp, stageHpInfo, goldenPigInfo, dragonKingPunishChips,
		isUnionRooms, mbPrmtTs, isNewUserGuideFinish, activity_icon_show);
	ReadMember(in, "allMiniGameSids", allXiaoGeiMuSids);
	ReadMember(in, "new_user_task_info", newUserMissionInfo);
	ReadMember(in, "cmTbMatch", cmTBMatch);
}

// All members besides coins and diamonds are items.
void LevelGain::Gain::Read(const Json &in)
{
	READ(in, chip, dmd);
	items.clear();
	// Takes just the names that begin with "item:", so chip and dmd, which were read above, do not
	// turn up again as items.
	for(const auto &[name, count] : in.Members()) {
		if(name.starts_with("item:"))
			ReadValue(count, items[Config::GetItemId(name)]);
	}
}
}
