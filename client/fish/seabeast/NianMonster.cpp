#include "NianMonster.h"

#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/core/ServerClock.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/table/DieReason.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/TableEvents.h"
#include "client/fish/table/TableGains.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/rewards/GameReward.h"
#include "client/tables/Config.h"
#include "client/wallet/HeldGains.h"
#include "engine/core/Format.h"

using namespace std;

namespace Rivu {
namespace {
	// The beast has got away or is dead: tells the table, and removes its title, its life and the fish itself.
	void EndHunt(const MsgBigMonsterEnd &msg, BigMonsterNews::Kind outcome)
	{
		const bool isKilled = outcome == BigMonsterNews::KILLED;
		NianMonster::Apply(msg);
		Raise(BigMonsterNews{
			.kind = outcome,
			.ranking = msg.rankInfo,
			.ownDamage = msg.mineDamage,
			.startDate = msg.startDate,
			.endDate = msg.endDate,
		});
		EventCenter::Trigger("big_monster_del_title");
		EventCenter::Trigger("big_monster_del_hp");

		const PlayerInfo *killer = Game::players.Find(msg.catchUserId);
		if(isKilled && killer) {
			Raise(BossCaught{.seatId = killer->seatId, .fishId = msg.fishId, .weaponId = killer->curWeapon().weaponId});
		}
		GameView::FishDie(msg.fishId, isKilled ? DieReason::CATCH : DieReason::Run);
	}
}

int64_t BigMonsterHunt::TotalHp() const
{
	// Keeps the sum within the range of numbers.
	constexpr int64_t MAX_LIFE = INT64_MAX / 4;
	int64_t total = 0;
	for(int life = 0; life < min(stageHpInfo.Size(), LIVES); ++life)
		total += clamp<int64_t>(stageHpInfo.At(life), 0, MAX_LIFE);
	return total;
}

void NianMonster::Apply(const BigMonsterTableInfo &msg)
{
	hunt.bigNianOpen = msg.bigNianOpen;
	hunt.bigNianStat = BigMonsterHunt::Phase(msg.bigNianStat);
	hunt.bigNianLeftTs = TimeLeft(msg.bigNianLeftTs);
	hunt.bigNianVersion = msg.bigNianVersion;
	hunt.bigNianHp = msg.bigNianHp;
	hunt.stageHpInfo = List<int64_t>(msg.stageHpInfo);
}

void NianMonster::Apply(const BigMonsterInfo &msg)
{
	openDateList = List<Text>(msg.dayList);
	if(!msg.nextTs.empty())
		nextTime = msg.nextTs;
	openTime = FormatSeason(msg.startDate, msg.endDate);
}

void NianMonster::Apply(const BigMonsterRankInfo &msg) { bigMonsterRanks = msg.bigMonsterRanks; }

void NianMonster::Apply(const BigMonsterReady &msg)
{
	hunt.bigNianVersion = msg.bigNianVersion;
	hunt.bigNianLeftTs = TimeLeft(msg.leftTs);
}

void NianMonster::Apply(const BigMonsterStart &msg)
{
	hunt.bigNianStat = BigMonsterHunt::HUNTED;
	hunt.bigNianLeftTs = TimeLeft(msg.leftTs);
	hunt.stageHpInfo = List<int64_t>(msg.stageHpInfo);
	hunt.bigNianHp = hunt.TotalHp();
	hunt.ownCoins = 0;
}

void NianMonster::Apply(const BigMonsterLoseHp &msg)
{
	// Ordinary bosses always have leftHp 0. The beast's death has a message of its own.
	if(msg.leftHp > 0)
		LowerLife(msg.leftHp);
	if(msg.catchUserId != Me::userId)
		return;
	for(const Obj<MsgCommonItem> &item : msg.rewards) {
		if(item->itemId == ItemId::COIN)
			hunt.ownCoins += item->itemCount;
	}
}

void NianMonster::Apply(const BigMonsterEnd &msg)
{
	nextTime = msg.nextTs;
	hunt.bigNianStat = BigMonsterHunt::NONE;
	ownReward = OwnHuntReward();
	if(optional<int> rank = msg.rankInfo->RankOf(Me::userId)) {
		for(const NianReward &reward : msg.rankInfo->RewardsOf(*rank))
			ownReward.coins += reward.coins;
	}
}

void NianMonster::Destory()
{
	hunt = BigMonsterHunt();
	bigMonsterRanks.clear();
}

Text NianMonster::FormatSeason(const Text &startDate, const Text &endDate)
{
	const DateTime first = ServerClock::GetDateTime(startDate);
	const DateTime last = ServerClock::GetDateTime(endDate);
	return Texts::Format(Config::Str("string_huodongshijian1"), {first.month, first.day, last.month, last.day});
}

List<Text> NianMonster::ransKeyList()
{
	List<Text> hunts;
	for(const auto &[hunt, ranking] : bigMonsterRanks)
		hunts.Add(hunt);
	return hunts;
}

bool NianMonster::IsClaimed() { return ownReward.isClaimed; }

void NianMonster::MarkClaimed(Ref<Node> view)
{
	ownReward.isClaimed = true;
	ownReward.view = view;
}

// Rewards that have waited since an earlier hunt have another sum: the ranking has not shown them.
Ref<Node> NianMonster::FindRewardView(const Rewards &paid) { return CoinsOf(paid) == ownReward.coins ? ownReward.view : nullptr; }

// Forgets the beast of the last table.
HANDLE("table_info", const MsgTableInfo &) { NianMonster::Destory(); }

HANDLE("bigNianInfo", const MsgBigMonsterTableInfo &msg)
{
	NianMonster::Apply(msg);
	EventCenter::Trigger("big_monster_Info_ready");
}

HANDLE("game_get_bigNianInfo", const MsgBigMonsterInfo &msg)
{
	if(msg.code)
		return;
	NianMonster::Apply(msg);
	Raise(BigMonsterSeasonTold{.startDate = msg.startDate, .endDate = msg.endDate});
}

HANDLE("game_big_nian_rank_info", const MsgBigMonsterRankInfo &msg)
{
	NianMonster::Apply(msg);
	EventCenter::Trigger("big_monster_history");
}

HANDLE("game_big_nian_ready", const MsgBigMonsterReady &msg)
{
	NianMonster::Apply(msg);
	EventCenter::Trigger("big_monster_ready");
	NianMonster::MarkReady();
}

HANDLE("game_big_nian_start", const MsgBigMonsterStart &msg)
{
	NianMonster::Apply(msg);
	EventCenter::Trigger("big_monster_start");
	EventCenter::Trigger("big_monster_hp");
}

HANDLE("game_big_nian_co_hp", const MsgBigMonsterCoHp &msg)
{
	NianMonster::Apply(msg);
	EventCenter::Trigger("big_monster_sync_hp", {msg.currentHp});
}

HANDLE("game_big_nian_lose_hp", const MsgBigMonsterLoseHp &msg)
{
	NianMonster::Apply(msg);
	Raise(BigMonsterHurt{
		.fishId = msg.fishId,
		.userId = msg.catchUserId,
		.lost = msg.lose,
		.left = msg.leftHp,
		.items = msg.rewards,
	});

	// Ordinary bosses always have leftHp 0, and `lose` only when they are almost caught.
	const bool isAlmostCaught = msg.lose && !msg.leftHp;
	if(Ref<FishView> fish = GameView::GetFishByFishId(msg.fishId); fish && isAlmostCaught)
		fish->ShowAlmostCaught();

	const PlayerInfo *catcher = Game::players.Find(msg.catchUserId);
	const PlayerInfo *me = Game::players.Me();
	if(!catcher)
		return;

	TableGains::HoldItems(catcher->seatId, msg.rewards);
	Raise(BeastPaid{{
		.seatId = catcher->seatId,
		.fishId = msg.fishId,
		.items = msg.rewards,
		.weaponId = me ? me->curWeapon().weaponId : 0,
	}});
}

HANDLE("game_big_nian_near_end", const MsgBigMonsterNearEnd &msg)
{
	if(msg.userId == Me::userId)
		EventCenter::Trigger("big_monster_near_end");
}

HANDLE("game_big_nian_end", const MsgBigMonsterEnd &msg) { EndHunt(msg, BigMonsterNews::GOT_AWAY); }

HANDLE("game_big_nian_dead", const MsgBigMonsterEnd &msg) { EndHunt(msg, BigMonsterNews::KILLED); }

HANDLE("game_server_big_nian_get_reward", const MsgBigMonsterGetReward &msg)
{
	if(msg.code || msg.userId != Me::userId)
		return;
	const Rewards paid = BookRewards(msg.rewards);
	Ref<Node> rewardView = NianMonster::FindRewardView(paid);
	if(!rewardView)
		return GameReward::ShowReward(paid);
	HandTo(rewardView, paid);
	HeldGains::MarkSeenIn(rewardView);
}

REFLECT(NianMonster, Shared)
{
	STATICS(nextTime, openTime, openDateList);
	STATICS_OF(hunt, bigNianOpen, bigNianStat, bigNianVersion, bigNianHp, stageHpInfo);
	AddStaticProperty("bigNianLeftTs", [] { return int64_t(NianMonster::hunt().bigNianLeftTs); });
	AddStaticProperty("totalHp", [] { return NianMonster::hunt().TotalHp(); });
}
}
