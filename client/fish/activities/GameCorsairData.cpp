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

void GameCorsairData::Apply(const CorsairPirate &pirate)
{
	totalBlood = pirate.totalBlood;
	leftBlood = pirate.totalBlood - pirate.hurt;
	startTs = pirate.startTs;
	huntingLeftSeconds = pirate.leftSeconds;
	hitTimes = pirate.hitTimes;
	type = pirate.type;
	round = pirate.round;
}

void GameCorsairData::Apply(const CorsairHuntingAttack &msg)
{
	attackType = msg.attackType;
	isDouble = msg.isDouble;
	hitValue = msg.hitValue * (msg.isDouble ? 2 : 1);
	leftBlood = msg.leftBlood;
	rewardItems = msg.items;
}

void GameCorsairData::Apply(const CorsairMap &msg)
{
	level = msg.level;
	mission = msg.mission;
	pos = msg.pos;
	score = msg.score;
	map = List<int32_t>(msg.nodes);
	totalGain = msg.totalGain;
	levelGains = List<int64_t>(msg.levelGains);
	leftSeconds = msg.leftSeconds;

	// A pirate on another island is ignored.
	if(msg.isPirate) {
		isOver = !msg.pirate || msg.pirate->isOver;
		if(!isOver)
			Apply(*msg.pirate);
	}
}

void GameCorsairData::Apply(const CorsairMove &msg)
{
	moveType = msg.moveType;
	prePos = pos;
	nextPos = msg.nextPos;
	pos = msg.nextPos;
	rewardItems = msg.items;
	dir = {msg.dirY, -msg.dirX};
	if(msg.pirate) {
		Apply(*msg.pirate);
		isOver = msg.pirate->isOver;
	}
}

void GameCorsairData::Apply(const CorsairNotifyDailyReward &msg)
{
	dailyRewardDayUseCount = msg.dayUseCount;
	dailyRewardTotalCount = msg.totalCount;
	alreadyGet = msg.recvFlag;
	dailyRewardLeftSeconds = float(msg.leftSeconds);
	if(msg.items.Size())
		dailyRewardItem = msg.items.At(0);
}

void GameCorsairData::Apply(const CorsairGetDailyReward &msg)
{
	rewardItems = msg.items;
	alreadyGet = true;
}

void GameCorsairData::Apply(const CorsairNotifyItem &msg)
{
	itemCount = msg.itemCount;
	fishId = msg.fishId;
	isShowTip = msg.isShowTip;
	itemTotalCount = msg.itemTotalCount;
	isGetItem = msg.isGetReward;
}

HANDLE("game_attack_pirate", const MsgCorsairHuntingAttack &msg)
{
	if(msg.code)
		return;
	GameCorsairData::Apply(msg);
	EventCenter::Trigger("corsair_hunting_attack");
}

HANDLE("game_get_pirate_mission", const MsgCorsairMap &msg)
{
	GameCorsairData::Apply(msg);
	EventCenter::Trigger("corsair_update_map");
}

HANDLE("game_pirate_move", const MsgCorsairMove &msg)
{
	if(msg.code)
		return;
	GameCorsairData::Apply(msg);
	EventCenter::Trigger("corsair_move");
}

HANDLE("game_notify_pirate_daily_reward", const MsgCorsairNotifyDailyReward &msg)
{
	GameCorsairData::Apply(msg);
	EventCenter::Trigger("corsair_notify_daily_reward");
}

HANDLE("game_get_pirate_daily_reward", const MsgCorsairGetDailyReward &msg)
{
	if(msg.code)
		return;
	GameCorsairData::Apply(msg);
	EventCenter::Trigger("corsair_get_daily_reward");
}

HANDLE("game_notify_pirate_info", const MsgCorsairNotifyItem &msg)
{
	GameCorsairData::Apply(msg);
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
