/*
 * Turns the server's messages into one shared state, from which windows, scripts and requests
 * read. A visit runs from READY through HUNTED to NONE; its start refills the life points, and
 * later hits can only lower them. The end of a hunt leaves a fresh, unclaimed reward, whose coin
 * sum later tells whether a payment belongs to it.
 */
#include "NianMonster.h"

#include "client/core/ItemId.h"
#include "client/core/ServerClock.h"
#include "client/player/Me.h"
#include "client/tables/Config.h"
#include "engine/core/Format.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
// Starts one past `life`, so -1 sums all lives. With lives of 100, 200 and 300, HpAfter(0) is 500
// and HpAfter(2) is 0. A negative entry counts as 0.
int64_t BeastHunt::HpAfter(int life) const
{
	// Keeps the sum within the range of numbers.
	constexpr int64_t MAX_LIFE = INT64_MAX / 4;
	int64_t total = 0;
	while(++life < min(stageHpInfo.Size(), LIVES))
		total += clamp<int64_t>(stageHpInfo.At(life), 0, MAX_LIFE);
	return total;
}

// With lives of 100, 200 and 300 and 450 points left, one life is gone: 450 is within HpAfter(0) =
// 500, but above HpAfter(1) = 300. The result stops at 2, even at 0 points, and is 0 while the
// list is too short.
int BeastHunt::LostLives() const
{
	int lost = 0;
	while(lost < LIVES - 1 && stageHpInfo.Size() >= LIVES && bigNianHp <= HpAfter(lost))
		++lost;
	return lost;
}

void NianMonster::Apply(const BigMonsterTableInfo &msg)
{
	hunt.bigNianOpen = msg.bigNianOpen;
	hunt.bigNianStat = BeastHunt::Phase(msg.bigNianStat);
	hunt.bigNianLeftTs = TimeLeft(msg.bigNianLeftTs);
	hunt.bigNianVersion = msg.bigNianVersion;
	hunt.bigNianHp = msg.bigNianHp;
	hunt.stageHpInfo = SharedList<int64_t>(msg.stageHpInfo);
}

void NianMonster::Apply(const BigMonsterInfo &msg)
{
	// First, since it refuses dates that are no numbers.
	openTime = FormatSeason(msg.startDate, msg.endDate);
	openDateList = SharedList<Text>(msg.dayList);
	if(!msg.nextTs.empty())
		nextTime = msg.nextTs;
}

void NianMonster::Apply(const BigMonsterRankInfo &msg) { bigMonsterRanks = msg.bigMonsterRanks; }

void NianMonster::Apply(const BigMonsterReady &msg)
{
	hunt.bigNianVersion = msg.bigNianVersion;
	hunt.bigNianLeftTs = TimeLeft(msg.leftTs);
}

void NianMonster::Apply(const BigMonsterStart &msg)
{
	hunt.bigNianStat = BeastHunt::HUNTED;
	hunt.bigNianLeftTs = TimeLeft(msg.leftTs);
	hunt.stageHpInfo = SharedList<int64_t>(msg.stageHpInfo);
	// Needs the new stageHpInfo, so it comes after it. It is assigned directly, since LowerLife
	// would keep the low value of the last hunt.
	hunt.bigNianHp = hunt.TotalHp();
	hunt.ownCoins = 0;
}

void NianMonster::Apply(const BigMonsterLoseHp &msg)
{
	// Ordinary bosses always have leftHp 0. The beast's death has a message of its own.
	if(msg.leftHp > 0)
		LowerLife(msg.leftHp);
	if(msg.catchUserId != Me::userId())
		return;
	for(const Obj<MsgCommonItem> &item : msg.rewards) {
		if(item->itemId == CurrencyId::COINS)
			hunt.ownCoins += item->itemCount;
	}
}

void NianMonster::Apply(const BigMonsterEnd &msg)
{
	nextTime = msg.nextTs;
	hunt.bigNianStat = BeastHunt::NONE;
	// A new record also forgets the old claim and its view.
	ownReward = OwnHuntReward();
	if(optional<int> rank = msg.rankInfo->RankOf(Me::userId())) {
		for(const NianReward &reward : msg.rankInfo->RewardsOf(*rank))
			ownReward.coins += reward.coins;
	}
}

void NianMonster::Destory()
{
	// The season, the next visit and the player's reward outlast the change of table.
	hunt = BeastHunt();
	bigMonsterRanks.clear();
}

Text NianMonster::FormatSeason(const Text &startDate, const Text &endDate)
{
	if(startDate.empty() || endDate.empty())
		return "";
	const DateTime first = ServerClock::GetDateTime(startDate);
	const DateTime last = ServerClock::GetDateTime(endDate);
	return Texts::Format(Config::Str("string_huodongshijian1"), {first.month, first.day, last.month, last.day});
}

Text NianMonster::FormatNextTime() { return nextTime().empty() ? "" : ServerClock::GetDateTime(nextTime()).Format("HH:mm"); }

SharedList<Text> NianMonster::ransKeyList()
{
	// The map sorts its keys as text, which is also the order of time for numbers of equal length.
	SharedList<Text> hunts;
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

REFLECT(NianMonster, Shared)
{
	STATICS(nextTime, openTime, openDateList);
	STATICS_OF(hunt, bigNianOpen, bigNianStat, bigNianVersion, bigNianHp, stageHpInfo);
	AddStaticProperty("bigNianLeftTs", [] { return int64_t(NianMonster::hunt().bigNianLeftTs); });
	AddStaticProperty("totalHp", [] { return NianMonster::hunt().TotalHp(); });
}
}
