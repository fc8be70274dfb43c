// Turns the server's boss messages into catches, rounds of the boss shows, and the look of the bosses.
#include "AreaCatch.h"
#include "BossMessages.h"
#include "DieReason.h"
#include "EventCenter.h"
#include "Game.h"
#include "GameView.h"
#include "ItemId.h"
#include "NetCenter.h"
#include "Reflect.h"
#include "SpecialFishViews.h"
#include "Utils.h"

namespace Rivu {
MESSAGE(TableAnnouncement, "boss_warning", "boss_clear", "boss_start", "tide_warning", "tide_clear", "tide_start")

// No scheduled boss of the same kind follows.
HANDLE("catch_boss", const MsgCatchBoss &msg)
{
	if(!Game::playing)
		return;
	Ref<FishView> boss = GameView::inst ? GameView::inst->GetFishByFishId(msg.fId) : nullptr;
	Game::fishManager.DeleteByFishResId(Utils::GetFishResId(boss ? boss->fishResId : msg.fishResId));
	AreaCatch::HoldBack(msg.seatId, msg.items);
	// The boss show counts the coins later.
	List<Obj<MsgCommonItem>> burst;
	for(const Obj<MsgCommonItem> &item : msg.items) {
		auto seen = New<MsgCommonItem>();
		seen->itemId = item->itemId;
		if(!boss || item->itemId != ItemId::COIN) {
			seen->itemCount = item->itemCount;
			seen->evtId = item->evtId;
		}
		burst.Add(seen);
	}
	EventCenter::Trigger("catch_success", {DieReason::CATCH, msg.seatId, 0, msg.fId, ToVariant(burst), msg.weaponId, !msg.rounds});
	EventCenter::Trigger("catch_boss",
		{DieReason::CATCH, msg.seatId, 0, msg.fId, ToVariant(msg.items), msg.weaponId, msg.rounds, msg.gain, msg.isCarrierBall,
			msg.awake_round, msg.max_rounds});
	if(GameView::inst)
		GameView::inst->FishDie(msg.fId, DieReason::CATCH, msg.seatId);
}

namespace {
	void ShowRound(const RoundCatchGain &msg, bool isTold = false)
	{
		EventCenter::Trigger("boss_catch_round", {msg.fId, msg.round, msg.chip});
		AreaCatch blast{.seatId = msg.seatId, .delay = 1, .isRecovery = false, .bossId = msg.fId};
		for(auto [fishId, coins] : msg.catchFishes.items)
			blast.Catch(fishId, isTold ? 0 : coins);
	}
}

HANDLE("round_catch_gain", const MsgRoundCatchGain &msg) { ShowRound(msg); }
// The phoenix show has already counted these coins.
HANDLE("fire_phoenix_dead", const MsgPhoenixExplode &msg) { ShowRound(msg, true); }

// Removed by the server without a catch.
HANDLE("killedFishes", const MsgKilledFishes &msg)
{
	Game::fishManager.DeleteByFishIds(msg.fishes);
	if(GameView::inst)
		for(int fishId : msg.fishes)
			GameView::inst->FishDie(fishId, DieReason::Run);
}

HANDLE("fortune_boss_update", const MsgFortuneBoss &msg)
{
	FishView1512::knownLevel = msg.level;
	FishView1512::knownValue = msg.value;
	FishView1512::knownMaxValue = msg.maxValue;
	EventCenter::Trigger("god_of_wealth_up", {msg.level, msg.value, msg.maxValue});
}
}
