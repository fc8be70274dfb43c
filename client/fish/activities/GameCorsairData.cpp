#include "GameCorsairData.h"

#include "EventCenter.h"
#include "ItemId.h"
#include "Items.h"
#include "NetCenter.h"
#include "Reflect.h"

using namespace std;

namespace Rivu {

Text GameCorsairData::GetRewardIcon(const MsgCommonItem &item)
{
	static const std::map<int32_t, const char *> ICONS{
		{Money::COINS, "haidao_coin"},
		{Money::DIAMONDS, "icon_diamond4"},
		{Money::MEDALS, "icon_medal"},
		{ItemId::FURY, "icon_fury_none"},
	};
	if(auto icon = ICONS.find(item.itemId); icon != ICONS.end())
		return icon->second;
	return Config::items.Get(item.itemId, &Config::Item::icon, "icon_gold5");
}

void GameCorsairData::ReadFrom(const CorsairPirate &pirate)
{
	totalBlood = pirate.totalBlood;
	leftBlood = pirate.totalBlood - pirate.hurt;
	startTs = pirate.startTs;
	huntingLeftSeconds = pirate.leftSeconds;
	hitTimes = pirate.hitTimes;
	type = pirate.type;
	round = pirate.round;
	pirateRewardItems = pirate.pirateItems;
}

HANDLE("game_attack_pirate", const MsgCorsairHuntingAttack &msg)
{
	if(msg.code)
		return;
	GameCorsairData::attackType = msg.attackType;
	GameCorsairData::isDouble = msg.isDouble;
	GameCorsairData::hitValue = msg.hitValue * (msg.isDouble ? 2 : 1);
	GameCorsairData::leftBlood = msg.leftBlood;
	GameCorsairData::rewardItems = msg.items;
	EventCenter::Trigger("corsair_hunting_attack");
}

// A pirate on another island is ignored.
HANDLE("game_get_pirate_mission", const MsgCorsairMap &msg)
{
	GameCorsairData::level = msg.level;
	GameCorsairData::mission = msg.mission;
	GameCorsairData::pos = msg.pos;
	GameCorsairData::score = msg.score;
	GameCorsairData::map = List<int32_t>(msg.nodes);
	GameCorsairData::totalGain = msg.totalGain;
	GameCorsairData::levelGains = List<int64_t>(msg.levelGains);
	GameCorsairData::leftSeconds = msg.leftSeconds;
	if(msg.isPirate) {
		GameCorsairData::isOver = !msg.pirate || msg.pirate->isOver;
		if(!GameCorsairData::isOver)
			GameCorsairData::ReadFrom(*msg.pirate);
	}
	EventCenter::Trigger("corsair_update_map");
}

HANDLE("game_pirate_move", const MsgCorsairMove &msg)
{
	if(msg.code)
		return;
	GameCorsairData::moveType = msg.moveType;
	GameCorsairData::prePos = GameCorsairData::pos;
	GameCorsairData::nextPos = GameCorsairData::pos = msg.nextPos;
	GameCorsairData::rewardItems = msg.items;
	GameCorsairData::dir = {msg.dirY, -msg.dirX};
	if(msg.pirate) {
		GameCorsairData::ReadFrom(*msg.pirate);
		GameCorsairData::isOver = msg.pirate->isOver;
	}
	EventCenter::Trigger("corsair_move");
}

HANDLE("game_notify_pirate_daily_reward", const MsgCorsairNotifyDailyReward &msg)
{
	GameCorsairData::dailyRewardDayUseCount = msg.dayUseCount;
	GameCorsairData::dailyRewardTotalCount = msg.totalCount;
	GameCorsairData::alreadyGet = msg.recvFlag;
	GameCorsairData::dailyRewardLeftSeconds = float(msg.leftSeconds);
	if(msg.items.Size())
		GameCorsairData::dailyRewardItem = msg.items.At(0);
	EventCenter::Trigger("corsair_notify_daily_reward");
}

HANDLE("game_get_pirate_daily_reward", const MsgCorsairGetDailyReward &msg)
{
	if(msg.code)
		return;
	GameCorsairData::rewardItems = msg.items;
	GameCorsairData::alreadyGet = true;
	EventCenter::Trigger("corsair_get_daily_reward");
}

HANDLE("game_notify_pirate_info", const MsgCorsairNotifyItem &msg)
{
	GameCorsairData::itemCount = msg.itemCount;
	GameCorsairData::fishId = msg.fishId;
	GameCorsairData::isShowTip = msg.isShowTip;
	GameCorsairData::itemTotalCount = msg.itemTotalCount;
	GameCorsairData::isGetItem = msg.isGetReward;
	EventCenter::Trigger("corsair_notify_info");
}

REFLECT(GameCorsairData, Shared)
{
	STATICS(map, mission, level, pos, prePos, nextPos, moveType, leftSeconds, score, totalGain, levelGains, dir, isOver, totalBlood,
		leftBlood, startTs, huntingLeftSeconds, hitTimes, type, round, attackType, hitValue, isDouble, RewardCount);
	STATICS(dailyRewardTotalCount, dailyRewardDayUseCount, alreadyGet, dailyRewardLeftSeconds, dailyRewardItem, itemTotalCount, itemCount,
		fishId, isGetItem, isShowTip);
}
}
