/*
 * Keeps the golden pig's state as the server's messages change it, and passes the news on as
 * events. The handlers store before they trigger, so listeners read the new values. A kill reward
 * becomes the last prize and also joins a queue, from which TakePrize serves each seat in order of
 * arrival. Scripts read the same state through the properties at the end.
 */
#include "GoldenPig.h"

#include "client/core/GameId.h"
#include "client/core/ItemId.h"
#include "client/core/Listen.h"
#include "client/core/RoomKind.h"
#include "client/messages/GameDataMessage.h"
#include "client/net/NetCenter.h"
#include "client/player/TableSeat.h"
#include "client/wallet/Wallet.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
namespace {
	// Scripts know the reels of the last prize as two lists.
	template <class T> SharedList<T> OfEachReel(T PigPrize::Reel::*value)
	{
		SharedList<T> values;
		for(const PigPrize::Reel &reel : GoldenPig::lastPrize().reels)
			values.Add(reel.*value);
		return values;
	}
}

// The pools and the reels of the last prize stay; only its amount and doubling are reset.
void GoldenPig::GoldenPigRelease()
{
	inGoldenPig = false;
	lastPrize.rewardChip = 0;
	lastPrize.isDoubled = false;
	unshownPrizes.clear();
}

void GoldenPig::OnGoldPigInfo(const PigBossInfo &msg)
{
	// This message can switch the pig on but not off: if `isOn` is false after a start, the pig
	// stays until OnGoldPigEnd or GoldenPigRelease.
	inGoldenPig |= msg.isOn;
	coLotteryPool = msg.lotteryPool;
}

void GoldenPig::OnGoldPigStart(const GameCoLotteryPool &msg)
{
	inGoldenPig = true;
	coLotteryPool = msg.lotteryPool;
}

void GoldenPig::OnGoldPigSlot(const PigBossKillReward &msg)
{
	constexpr float LONGEST_SHOW_SECONDS = 60;
	const bool isOwn = TableSeat::IsOwnSeat(msg.seatId);
	// Only the player's own reward is held back. Its hold id travels with the prize, and 0 tells
	// the show that there is nothing to pay out.
	lastPrize = PigPrize{msg, isOwn ? Wallet::HoldBack(CurrencyId::COINS, msg.rewardChip, LONGEST_SHOW_SECONDS) : 0};
	unshownPrizes.push_back(lastPrize);
}

PigPrize GoldenPig::TakePrize(int seatId)
{
	// With prizes queued for seats 2, 3 and 2, a call for seat 2 takes the first and leaves 3 and
	// 2.
	auto first = ranges::find(unshownPrizes, seatId, &PigPrize::seatId);
	if(first == unshownPrizes.end()) {
		// A copy, so that `lastPrize` keeps its seat and hold id for scripts.
		PigPrize repeated = lastPrize;
		repeated.seatId = seatId;
		// It pays nothing.
		repeated.holdId = 0;
		return repeated;
	}
	// Copied before the erase, which invalidates `first`.
	PigPrize prize = *first;
	unshownPrizes.erase(first);
	return prize;
}

int64_t GoldenPig::PoolOf(int roomKind)
{
	switch(roomKind) {
		case RoomKind::CORAL_GARDEN: return PoolAt(0);
		case RoomKind::SUNKEN_CITY: return PoolAt(1);
		default: return PoolAt(2);
	}
}

int64_t GoldenPig::PoolAt(int index)
{
	if(index < 0 || index >= coLotteryPool.Size())
		return 0;
	// Text that is no number, and a negative amount, count as 0.
	return max<int64_t>(Texts::ParseInt64(coLotteryPool.At(index)).value_or(0), 0);
}

// Forgets the pig of the last table.
LISTEN("evt_enter_scene") { GoldenPig::GoldenPigRelease(); }

HANDLE("game_data", const MsgGameData &msg)
{
	if(msg.gameId == HALL_GAME)
		GoldenPig::SetPoolsShown(msg.gdata.isShowLotteryPool);
}

HANDLE("goldenPigInfo", const MsgPigBossInfo &msg) { GoldenPig::OnGoldPigInfo(msg); }

HANDLE("game_gold_pig_start", const MsgPigBossStart &msg)
{
	GoldenPig::OnGoldPigStart(msg);
	EventCenter::Trigger("game_pig_ready");
}

HANDLE("game_gold_pig_end", const Json &)
{
	GoldenPig::OnGoldPigEnd();
	EventCenter::Trigger("pig_hide_title");
}

HANDLE("game_co_lottery_pool", const MsgGameCoLotteryPool &msg)
{
	GoldenPig::OnGoldPigLotteryPool(msg);
	EventCenter::Trigger("pig_lottery_pool");
}

HANDLE("game_golden_pig_kill_reward", const MsgPigBossKillReward &msg)
{
	// A refusal leaves the last prize, the queue and the banner as they are.
	if(msg.code)
		return;
	GoldenPig::OnGoldPigSlot(msg);
	EventCenter::Trigger("pig_hide_title");
}

HANDLE("game_get_golden_pig_lottery_record", const Json &msg)
{
	EventCenter::Trigger("golden_pig_record", {ReadAs<MsgAuPigBossUpdate>(msg.At("result"))});
}

REFLECT(GoldenPig, Shared)
{
	STATICS(inGoldenPig, isShowLotteryPool, goldPigState, coLotteryPool);
	AddStaticProperty("slotList", [] { return OfEachReel(&PigPrize::Reel::symbol); });
	AddStaticProperty("slotScore", [] { return OfEachReel(&PigPrize::Reel::coins); });
	STATIC_AS(slotRewardChip, lastPrize, rewardChip);
	AddStaticProperty("slotScoreDouble", [] { return GoldenPig::lastPrize().isDoubled ? 2 : 1; });
	STATIC_AS(goldPigEvtId, lastPrize, holdId);
}
}
