#include "Lottery.h"

#include "client/core/ItemId.h"
#include "client/core/Listen.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/TableEvents.h"
#include "client/messages/GameDataMessage.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/tables/FishTables.h"
#include "client/tables/Lotteries.h"
#include "client/ui/tips/MessageTip.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
namespace {
	// Lasers add up; of several entries with coins, the last one counts.
	int64_t ValueOf(const SharedList<Obj<MsgCommonItem>> &caught)
	{
		int64_t value = 0, coins = 0;
		for(const Obj<MsgCommonItem> &item : caught) {
			if(ItemId::IsLaser(item->itemId))
				value += clamp<int64_t>(item->itemCount, 0, 1'000'000) * GameRules::LASER_LOTTERY_VALUES[item->itemId - ItemId::LASER1];
			else if(item->itemId == CurrencyId::COINS)
				coins = max<int64_t>(item->itemCount, 0);
		}
		return value + coins;
	}

	// Bosses count when their show is over.
	PerPlayer<map<int, int64_t>> sharesOfBosses;
	// The catch that was counted last.
	PerPlayer<int> lastFishId = 0;

	// Notes the catch. False if it is counted already: messages may come twice.
	bool MarkCounted(int fishId) { return exchange<int>(lastFishId, fishId) != fishId; }

	// The coins that the catch adds to the pool. None if the player did not catch it, or the fish has another type.
	template <class Caught> optional<int64_t> ShareOf(const Caught &caught, Config::Fish::Type fishType)
	{
		Ref<FishView> fish = GameView::GetFishByFishId(caught.fishId);
		const bool isOwnCatch = caught.reason == DieReason::CATCH && Game::IsOwnSeat(caught.seatId);
		if(!isOwnCatch || !fish || caught.items.IsEmpty())
			return nullopt;
		if(Config::fishes.Get(fish->fishResId, &Config::Fish::fishType) != fishType)
			return nullopt;
		return ValueOf(caught.items) / GameRules::LOTTERY_DIVISOR;
	}
}

void Lottery::Apply(const GameData &msg)
{
	if(msg.gameId != FISH_GAME)
		return;
	lotteryFishNum = msg.gdata.lotteryFishNum;
	lotteryPool = msg.gdata.lotteryPool;
	// A draw whose answer was lost is no longer offered.
	EventCenter::Trigger("evt_lottery_drawn");
}

void Lottery::AddFish(int64_t share)
{
	++lotteryFishNum;
	lotteryPool += share;
	EventCenter::Trigger("evt_lottery_fish");
}

void Lottery::EmptyPool()
{
	lotteryPool = 0;
	lotteryFishNum = 0;
	EventCenter::Trigger("evt_lottery_drawn");
}

int Lottery::GetCurLotteryGrade(int64_t pool) { return Config::GetLotteryGrade(float(pool)); }

int Lottery::GetCurGradeThreshold(int grade)
{
	return grade < 1 ? 0 : Config::GetLotteryThreshold(min(grade, Config::GetLastLotteryGrade()));
}

LISTEN_TO(const FishCaught &caught)
{
	const optional<int64_t> share = ShareOf(caught, Config::Fish::BONUS);
	if(share && MarkCounted(caught.fishId))
		Lottery::AddFish(*share);
}

LISTEN_TO(const BossCaught &caught)
{
	const optional<int64_t> share = ShareOf(caught, Config::Fish::BOSS);
	if(share && MarkCounted(caught.fishId))
		sharesOfBosses.try_emplace(caught.fishId, *share);
}

LISTEN_TO(const BossShowOver &over)
{
	if(auto boss = sharesOfBosses.extract(over.fishId))
		Lottery::AddFish(boss.mapped());
}

// Bosses count now: their shows are cut off. Fish ids begin anew.
LISTEN("evt_enter_scene")
{
	for(auto [fishId, share] : exchange<map<int, int64_t>>(sharesOfBosses, {}))
		Lottery::AddFish(share);
	lastFishId = 0;
}

HANDLE("lottery_task", const MsgLotteryTask &msg)
{
	// The draw may have been paid before: what it needs is asked for again.
	if(msg.reason) {
		MessageTip::ShowText("string_fail_notconform");
		return NetSender::RequestGameData();
	}
	if(msg.userId != Me::userId())
		return Raise(LotteryDrawnByOthers{.seatId = msg.seatId, .grade = msg.reward->level, .prize = msg.reward->prize});
	// The window has the prize before it hears that the pool is empty.
	Raise(LotteryDrawn{.seatId = msg.seatId, .reward = msg.reward, .userId = msg.userId});
	Lottery::EmptyPool();
}

HANDLE("game_data", const MsgGameData &msg) { Lottery::Apply(msg); }

REFLECT(Lottery, Shared) { STATICS(lotteryNeedFish, lotteryFishNum, lotteryPool, GetCurLotteryGrade, GetCurGradeThreshold); }
}
