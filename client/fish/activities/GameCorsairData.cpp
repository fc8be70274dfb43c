#include "GameCorsairData.h"

#include "EventCenter.h"
#include "ItemId.h"
#include "Items.h"
#include "NetCenter.h"
#include "Reflect.h"

using namespace std;

namespace Rivu {
using Data = GameCorsairData;

Text GameCorsairData::GetRewardIcon(const MsgCommonItem &item)
{
	static const std::map<int32_t, const char *> icons{
		{Money::COINS, "haidao_coin"}, {Money::DIAMONDS, "icon_diamond4"}, {Money::MEDALS, "icon_medal"}, {ItemId::FURY, "icon_fury_none"}};
	if(auto known = icons.find(item.itemId); known != icons.end())
		return known->second;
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
	Data::attackType = msg.attackType;
	Data::isDouble = msg.isDouble;
	Data::hitValue = msg.hitValue * (msg.isDouble ? 2 : 1);
	Data::leftBlood = msg.leftBlood;
	Data::rewardItems = msg.items;
	EventCenter::Trigger("corsair_hunting_attack");
}

// A pirate on another island is ignored.
HANDLE("game_get_pirate_mission", const MsgCorsairMap &msg)
{
	Data::level = msg.level;
	Data::mission = msg.mission;
	Data::pos = msg.pos;
	Data::score = msg.score;
	Data::map = List<int32_t>(msg.nodes);
	Data::totalGain = msg.totalGain;
	Data::levelGains = List<int64_t>(msg.levelGains);
	Data::leftSeconds = msg.leftSeconds;
	if(msg.isPirate) {
		Data::isOver = !msg.pirate || msg.pirate->isOver;
		if(!Data::isOver)
			Data::ReadFrom(*msg.pirate);
	}
	EventCenter::Trigger("corsair_update_map");
}

HANDLE("game_pirate_move", const MsgCorsairMove &msg)
{
	if(msg.code)
		return;
	Data::moveType = msg.moveType;
	Data::prePos = Data::pos;
	Data::nextPos = Data::pos = msg.nextPos;
	Data::rewardItems = msg.items;
	Data::dir = {msg.dirY, -msg.dirX};
	if(msg.pirate) {
		Data::ReadFrom(*msg.pirate);
		Data::isOver = msg.pirate->isOver;
	}
	EventCenter::Trigger("corsair_move");
}

HANDLE("game_notify_pirate_daily_reward", const MsgCorsairNotifyDailyReward &msg)
{
	Data::dailyRewardDayUseCount = msg.dayUseCount;
	Data::dailyRewardTotalCount = msg.totalCount;
	Data::alreadyGet = msg.recvFlag;
	Data::dailyRewardLeftSeconds = float(msg.leftSeconds);
	if(msg.items.Size())
		Data::dailyRewardItem = msg.items.At(0);
	EventCenter::Trigger("corsair_notify_daily_reward");
}

HANDLE("game_get_pirate_daily_reward", const MsgCorsairGetDailyReward &msg)
{
	if(msg.code)
		return;
	Data::rewardItems = msg.items;
	Data::alreadyGet = true;
	EventCenter::Trigger("corsair_get_daily_reward");
}

HANDLE("game_notify_pirate_info", const MsgCorsairNotifyItem &msg)
{
	Data::itemCount = msg.itemCount;
	Data::fishId = msg.fishId;
	Data::isShowTip = msg.isShowTip;
	Data::itemTotalCount = msg.itemTotalCount;
	Data::isGetItem = msg.isGetReward;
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
