/*
 * Keeps the beast's state from the server's messages and passes each change on as an event. A
 * visit goes from READY to HUNTED and back to NONE, whether the beast got away or was killed. Most
 * handlers store first and trigger afterwards, so that listeners find the new values. The end of a
 * hunt also works out the coins for the player's place, by which the later reward message is
 * recognized.
 */
#include "NianMonster.h"

#include "AreaCatch.h"
#include "DieReason.h"
#include "EventCenter.h"
#include "Game.h"
#include "GameReward.h"
#include "GameView.h"
#include "HandlerPlayerProperty.h"
#include "ItemId.h"
#include "Me.h"
#include "NetCenter.h"

using namespace std;

namespace Rivu {
// Keeps the whole list, but only the first three entries count for the total: 100, 200, 300 and
// 400 give 600. Negative entries count as 0. The upper limit of a quarter of the greatest value
// lets three of them be added without overflow.
void NianMonster::SetStages(const vector<int64_t> &stages)
{
	constexpr size_t LIVES = 3;
	stageHpInfo = List<int64_t>(stages);
	totalHp = 0;
	for(size_t i = 0; i < min(stages.size(), LIVES); ++i)
		totalHp += clamp<int64_t>(stages[i], 0, INT64_MAX / 4);
}

// The calendar in nextTime and openDateList stays.
void NianMonster::Destory()
{
	bigNianStat = NONE;
	bigNianLeftTs = 0;
	bigNianVersion.clear();
	ownCoins = 0;
	stageHpInfo = {};
	ransKeyList = {};
	bigMonsterRanks.clear();
}

// Forgets the beast of the last table.
HANDLE("table_info", const MsgTableInfo &) { NianMonster::Destory(); }

HANDLE("bigNianInfo", const MsgBigMonsterTableInfo &msg)
{
	NianMonster::bigNianHp = msg.bigNianHp;
	NianMonster::bigNianLeftTs = msg.bigNianLeftTs;
	NianMonster::bigNianOpen = msg.bigNianOpen;
	NianMonster::bigNianStat = msg.bigNianStat;
	NianMonster::bigNianVersion = msg.bigNianVersion;
	NianMonster::SetStages(msg.stageHpInfo);
	EventCenter::Trigger("big_monster_Info_ready");
}

HANDLE("game_get_bigNianInfo", const MsgBigMonsterInfo &msg)
{
	// An error code leaves the known season as it is, and no intro is triggered.
	if(msg.code)
		return;
	NianMonster::openDateList = List<Text>(msg.dayList);
	// An empty time does not overwrite the one known before.
	if(!msg.nextTs.empty())
		NianMonster::nextTime = msg.nextTs;
	EventCenter::Trigger("big_monster_intro", {msg.startDate, msg.endDate});
}

HANDLE("game_big_nian_rank_info", const MsgBigMonsterRankInfo &msg)
{
	NianMonster::bigMonsterRanks = msg.bigMonsterRanks;
	// Rebuilt along with the rankings, so that each key in the list leads to an entry of
	// bigMonsterRanks.
	NianMonster::ransKeyList = {};
	for(const auto &[hunt, ranking] : msg.bigMonsterRanks)
		NianMonster::ransKeyList.Add(hunt);
	EventCenter::Trigger("big_monster_history");
}

// Listeners of the event still see the old state.
HANDLE("game_big_nian_ready", const MsgBigMonsterReady &msg)
{
	NianMonster::bigNianVersion = msg.bigNianVersion;
	NianMonster::bigNianLeftTs = msg.leftTs;
	EventCenter::Trigger("big_monster_ready");
	NianMonster::bigNianStat = NianMonster::READY;
}

HANDLE("game_big_nian_start", const MsgBigMonsterStart &msg)
{
	NianMonster::bigNianStat = NianMonster::HUNTED;
	NianMonster::ownCoins = 0;
	NianMonster::SetStages(msg.stageHpInfo);
	// The hunt begins with full life. SetStages() must have run before, as it works out totalHp.
	NianMonster::bigNianHp = NianMonster::totalHp;
	NianMonster::bigNianLeftTs = msg.leftTs;
	EventCenter::Trigger("big_monster_start");
	EventCenter::Trigger("big_monster_hp");
}

HANDLE("game_big_nian_co_hp", const MsgBigMonsterCoHp &msg) { EventCenter::Trigger("big_monster_sync_hp", {msg.currentHp}); }

HANDLE("game_big_nian_lose_hp", const MsgBigMonsterLoseHp &msg)
{
	// Comes before the catcher is looked up, so the loss is told even when that player is not at
	// this table.
	EventCenter::Trigger("big_monster_update_hp", {msg.fishId, msg.catchUserId, msg.lose, msg.leftHp, ToVariant(msg.rewards)});
	// Ordinary bosses always have leftHp 0, and `lose` only when they are almost caught.
	if(Ref<FishNode> fish = msg.lose && !msg.leftHp && GameView::inst ? GameView::inst->GetFish(msg.fishId) : nullptr)
		fish->view->ShowAlmostCaught();
	const PlayerInfo *catcher = Game::players.Find(msg.catchUserId), *me = Game::players.Me();
	if(!catcher)
		return;
	// Only coins are added up; other items among the rewards do not count for ownCoins.
	if(catcher->IsMe())
		for(const Obj<MsgCommonItem> &item : msg.rewards)
			if(item->itemId == ItemId::COIN)
				NianMonster::ownCoins += item->itemCount;
	AreaCatch::HoldBack(catcher->seatId, msg.rewards);
	EventCenter::Trigger("big_monster_drop",
		{DieReason::CATCH, catcher->seatId, 0, msg.fishId, ToVariant(msg.rewards), me ? me->curWeapon.weaponId : 0, true});
}

HANDLE("game_big_nian_near_end", const MsgBigMonsterNearEnd &msg)
{
	if(msg.userId == Me::userId)
		EventCenter::Trigger("big_monster_near_end");
}

namespace {
	// The numbers match GOT_AWAY and KILLED of BigMonsterNews, 2 and 3.
	enum Tip { GOT_AWAY = 2, KILLED };

	// Both ends of a hunt come through here. The claim and the prize are reset before
	// "big_monster_tips", so that its listeners meet the values of this hunt.
	void End(const MsgBigMonsterEnd &msg, Tip tip)
	{
		NianMonster::nextTime = msg.nextTs;
		NianMonster::bigNianStat = NianMonster::NONE;
		NianMonster::isClaimed = false;
		NianMonster::prizeCoins = 0;
		// Places count from 1 and 0 means none, so place 1 reads ranks[0]. Its rewards are added
		// up: 500 and 200 coins make 700. Without a place, prizeCoins stays 0.
		if(int place = msg.rankInfo->PlaceOf(Me::userId))
			for(const NianReward &reward : msg.rankInfo->ranks[size_t(place - 1)].rewards)
				NianMonster::prizeCoins += reward.coins;
		EventCenter::Trigger("big_monster_tips", {tip, msg.rankInfo, msg.mineDamage, msg.startDate, msg.endDate});
		EventCenter::Trigger("big_monster_del_title");
		EventCenter::Trigger("big_monster_del_hp");
		// Only a kill by a player who is still at this table counts as a caught boss.
		if(const PlayerInfo *killer = tip == KILLED ? Game::players.Find(msg.catchUserId) : nullptr)
			EventCenter::Trigger("catch_boss",
				{DieReason::CATCH, killer->seatId, 0, msg.fishId, nullptr, killer->curWeapon.weaponId, 0, 0});
		// The fish leaves in either case, as caught or as escaped.
		if(GameView::inst)
			GameView::inst->FishDie(msg.fishId, tip == KILLED ? DieReason::CATCH : DieReason::Run);
	}
}

HANDLE("game_big_nian_end", const MsgBigMonsterEnd &msg) { End(msg, GOT_AWAY); }
HANDLE("game_big_nian_dead", const MsgBigMonsterEnd &msg) { End(msg, KILLED); }

HANDLE("game_server_big_nian_get_reward", const MsgBigMonsterGetReward &msg)
{
	int64_t coins = 0;
	// Items other than coins add nothing to the sum that is compared with the prize.
	for(const MsgGiftItem &item : msg.rewards)
		coins += item._id == Money::COINS ? item._count : 0;
	// The ranking has told the prize of this hunt. Rewards that have waited since an earlier one come with it.
	if(!NianMonster::prizeTeller || coins != NianMonster::prizeCoins)
		return GameReward::ShowReward(msg.rewards);
	// Reached only when the sum is exactly the prize and a node is there to show it. With a prize
	// of 700, a message with 1000 coins goes to the reward window instead.
	HoldFor(NianMonster::prizeTeller, msg.rewards);
	HandlerPlayerProperty::MarkTold(NianMonster::prizeTeller);
}

REFLECT(NianMonster, Shared)
{
	STATICS(bigNianOpen, bigNianStat, bigNianLeftTs, bigNianVersion, bigNianHp, totalHp, stageHpInfo, nextTime, openTime, openDateList);
}
}
