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
	static const map<int32_t, const char *> ICONS{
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
	hunt = CorsairHunt{
		.isOver = pirate.isOver,
		.totalBlood = pirate.totalBlood,
		.leftBlood = pirate.totalBlood - pirate.hurt,
		.startTs = pirate.startTs,
		.leftSeconds = pirate.leftSeconds,
		.hitTimes = pirate.hitTimes,
		.type = pirate.type,
		.round = pirate.round,
	};
}

void GameCorsairData::Apply(const CorsairHuntingAttack &msg)
{
	const int hits = msg.isDouble ? 2 : 1;
	lastHit = CorsairHit{.attackType = msg.attackType, .hitValue = msg.hitValue * hits, .isDouble = msg.isDouble};
	hunt.leftBlood = msg.leftBlood;
	rewardItems = msg.items;
}

void GameCorsairData::Apply(const CorsairMap &msg)
{
	island = CorsairIsland{
		.map = List<int32_t>(msg.nodes),
		.mission = msg.mission,
		.level = msg.level,
		.pos = msg.pos,
		.leftSeconds = msg.leftSeconds,
		.score = msg.score,
		.totalGain = msg.totalGain,
		.levelGains = List<int64_t>(msg.levelGains),
	};

	// A pirate on another island is ignored.
	if(!msg.isPirate)
		return;
	if(msg.pirate && !msg.pirate->isOver)
		Apply(*msg.pirate);
	else
		hunt.isOver = true;
}

void GameCorsairData::Apply(const CorsairMove &msg)
{
	lastStep = CorsairStep{.prePos = island.pos, .nextPos = msg.nextPos, .moveType = msg.moveType, .dir = {msg.dirY, -msg.dirX}};
	island.pos = msg.nextPos;
	rewardItems = msg.items;
	if(msg.pirate)
		Apply(*msg.pirate);
}

void GameCorsairData::Apply(const CorsairNotifyDailyReward &msg)
{
	dailyTask.totalCount = msg.totalCount;
	dailyTask.dayUseCount = msg.dayUseCount;
	dailyTask.alreadyGet = msg.recvFlag;
	dailyTask.leftSeconds = float(msg.leftSeconds);
	if(msg.items.Size())
		dailyTask.item = msg.items.At(0);
}

void GameCorsairData::Apply(const CorsairGetDailyReward &msg)
{
	rewardItems = msg.items;
	dailyTask.alreadyGet = true;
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
	STATICS(RewardCount);

	AddStatic("map", &GameCorsairData::island.map);
	AddStatic("mission", &GameCorsairData::island.mission);
	AddStatic("level", &GameCorsairData::island.level);
	AddStatic("pos", &GameCorsairData::island.pos);
	AddStatic("leftSeconds", &GameCorsairData::island.leftSeconds);
	AddStatic("score", &GameCorsairData::island.score);
	AddStatic("totalGain", &GameCorsairData::island.totalGain);
	AddStatic("levelGains", &GameCorsairData::island.levelGains);

	AddStatic("prePos", &GameCorsairData::lastStep.prePos);
	AddStatic("nextPos", &GameCorsairData::lastStep.nextPos);
	AddStatic("moveType", &GameCorsairData::lastStep.moveType);
	AddStatic("dir", &GameCorsairData::lastStep.dir);

	AddStatic("isOver", &GameCorsairData::hunt.isOver);
	AddStatic("totalBlood", &GameCorsairData::hunt.totalBlood);
	AddStatic("leftBlood", &GameCorsairData::hunt.leftBlood);
	AddStatic("startTs", &GameCorsairData::hunt.startTs);
	AddStatic("huntingLeftSeconds", &GameCorsairData::hunt.leftSeconds);
	AddStatic("hitTimes", &GameCorsairData::hunt.hitTimes);
	AddStatic("type", &GameCorsairData::hunt.type);
	AddStatic("round", &GameCorsairData::hunt.round);
	AddStatic("attackType", &GameCorsairData::lastHit.attackType);
	AddStatic("hitValue", &GameCorsairData::lastHit.hitValue);
	AddStatic("isDouble", &GameCorsairData::lastHit.isDouble);

	AddStatic("dailyRewardTotalCount", &GameCorsairData::dailyTask.totalCount);
	AddStatic("dailyRewardDayUseCount", &GameCorsairData::dailyTask.dayUseCount);
	AddStatic("alreadyGet", &GameCorsairData::dailyTask.alreadyGet);
	AddStatic("dailyRewardLeftSeconds", &GameCorsairData::dailyTask.leftSeconds);
	AddStatic("dailyRewardItem", &GameCorsairData::dailyTask.item);

	AddStatic("itemTotalCount", &GameCorsairData::compasses.itemTotalCount);
	AddStatic("itemCount", &GameCorsairData::compasses.itemCount);
	AddStatic("fishId", &GameCorsairData::compasses.fishId);
	AddStatic("isGetItem", &GameCorsairData::compasses.isGetReward);
	AddStatic("isShowTip", &GameCorsairData::compasses.isShowTip);
}
}
