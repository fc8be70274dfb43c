/*
 * Keeps the state of the corsair game and offers it to scripts. Each handler applies a server
 * message to the values of the player and then triggers an event, in this order, so that listeners
 * find the new values. The Apply overloads either replace a value as a whole or change single
 * fields, and whatever a message leaves out stays from before.
 */
#include "GameCorsairData.h"

#include "client/core/EventCenter.h"
#include "client/net/NetCenter.h"
#include "client/tables/Items.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
Text GameCorsairData::GetRewardIcon(const Obj<MsgCommonItem> &item)
{
	static const map<int, const char *> ICONS{
		{CurrencyId::COINS, "haidao_coin"},
		{CurrencyId::DIAMONDS, "icon_diamond4"},
		{CurrencyId::MEDALS, "icon_medal"},
		{ItemId::FURY, "icon_fury_none"},
	};
	// These pictures come before those of the item table, whose lookup falls back to "icon_gold5".
	if(auto icon = ICONS.find(item->itemId); icon != ICONS.end())
		return icon->second;
	return Config::items.Get(item->itemId, &Config::Item::icon, "icon_gold5");
}

void GameCorsairData::Apply(const CorsairPirate &pirate)
{
	// Replaces the whole hunt. The server sends the damage done so far, not the life left: 10000
	// in all with 2500 hurt leaves 7500.
	hunt = CorsairHunt{
		.isOver = pirate.isOver,
		.totalBlood = pirate.totalBlood,
		.leftBlood = pirate.totalBlood - pirate.hurt,
		.startTs = pirate.startTs,
		.leftSeconds = TimeLeft(pirate.leftSeconds),
		.hitTimes = pirate.hitTimes,
		.type = pirate.type,
		.round = pirate.round,
	};
}

void GameCorsairData::Apply(const CorsairHuntingAttack &msg)
{
	// The message gives the value of a single hit: a double hit of 300 is kept as 600. The life
	// left is taken as sent and not worked out from this.
	const int hits = msg.isDouble ? 2 : 1;
	lastHit = CorsairHit{.attackType = msg.attackType, .hitValue = msg.hitValue * hits, .isDouble = msg.isDouble};
	hunt.leftBlood = msg.leftBlood;
	rewardItems = msg.items;
}

void GameCorsairData::Apply(const CorsairMap &msg)
{
	island = CorsairIsland{
		.map = SharedList<int>(msg.nodes),
		.mission = msg.mission,
		.level = msg.level,
		.pos = msg.pos,
		.leftSeconds = TimeLeft(msg.leftSeconds),
		.score = msg.score,
		.totalGain = msg.totalGain,
		.levelGains = SharedList<int64_t>(msg.levelGains),
	};

	// A pirate on another island is ignored.
	if(!msg.isPirate())
		return;
	// A pirate still in the fight replaces the hunt. Otherwise only the flag changes, and the
	// other values stay those of the last pirate.
	if(msg.pirate && !msg.pirate->isOver)
		Apply(*msg.pirate);
	else
		hunt.isOver = true;
}

// Keeps the step for the page. A direction of (1, 0) from the server becomes (0, -1).
void GameCorsairData::Apply(const CorsairMove &msg)
{
	// The page's axes are turned by a quarter.
	lastStep = CorsairStep{.prePos = island.pos, .nextPos = msg.nextPos, .moveType = msg.moveType, .dir = {msg.dirY, -msg.dirX}};
	// Has to follow the step above, which takes its start from the old place: a move from 3 to 5
	// needs the 3.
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
	dailyTask.leftSeconds = TimeLeft(msg.leftSeconds);
	// An empty list keeps the item from before, so there is still one to show.
	if(msg.items.Size())
		dailyTask.item = msg.items.At(0);
}

void GameCorsairData::Apply(const CorsairGetDailyReward &msg)
{
	rewardItems = msg.items;
	// Set at once, without waiting for the next notice about the task.
	dailyTask.alreadyGet = true;
}

HANDLE("game_attack_pirate", const MsgCorsairHuntingAttack &msg)
{
	// A refusal leaves the state alone and triggers no event.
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
	STATICS(GetRewardIcon, RewardCount);

	STATICS_OF(island, map, mission, level, pos, score, totalGain, levelGains);
	// A TimeLeft is turned into a number at each read, so a script gets the value of that moment.
	AddStaticProperty("leftSeconds", [] { return int64_t(GameCorsairData::island().leftSeconds); });

	STATICS_OF(lastStep, prePos, nextPos, moveType, dir);

	STATICS_OF(hunt, isOver, totalBlood, leftBlood, startTs, hitTimes, type, round);
	AddStaticProperty("huntingLeftSeconds", [] { return int64_t(GameCorsairData::hunt().leftSeconds); });
	STATICS_OF(lastHit, attackType, hitValue, isDouble);

	// These get longer names of their own, as all the values share one set of names for the
	// scripts.
	STATIC_AS(dailyRewardTotalCount, dailyTask, totalCount);
	STATIC_AS(dailyRewardDayUseCount, dailyTask, dayUseCount);
	STATICS_OF(dailyTask, alreadyGet);
	AddStaticProperty("dailyRewardLeftSeconds", [] { return int64_t(GameCorsairData::dailyTask().leftSeconds); });
	STATIC_AS(dailyRewardItem, dailyTask, item);

	STATICS_OF(compasses, itemTotalCount, itemCount, fishId, isShowTip);
	// Worked out from the number that the last fish has dropped, not stored.
	AddStaticProperty("isGetItem", [] { return GameCorsairData::compasses().itemCount > 0; });
}
}
