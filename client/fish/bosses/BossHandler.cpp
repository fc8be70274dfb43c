// Turns the server's boss messages into catches, rounds of the boss shows, and the look of the bosses.
#include "BossMessages.h"
#include "client/core/ItemId.h"
#include "client/fish/fishes/AreaCatch.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/table/DieReason.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/GodOfWealth.h"
#include "client/fish/table/TableEvents.h"
#include "client/fish/table/TableGains.h"
#include "client/net/NetCenter.h"
#include "client/platform/Utils.h"

namespace Rivu {
MESSAGE(TableAnnouncement, "boss_warning", "boss_clear", "boss_start", "tide_warning", "tide_clear", "tide_start")

namespace {
	// The items that a caught boss drops at once. The boss's show counts the coins later.
	SharedList<Obj<MsgCommonItem>> ItemsDroppedNow(const SharedList<Obj<MsgCommonItem>> &items, bool hasShow)
	{
		SharedList<Obj<MsgCommonItem>> droppedNow;
		for(const Obj<MsgCommonItem> &item : items) {
			auto dropped = New<MsgCommonItem>();
			dropped->itemId = item->itemId;
			if(!hasShow || item->itemId != CurrencyId::COINS) {
				dropped->itemCount = item->itemCount;
				dropped->evtId = item->evtId;
			}
			droppedNow.Add(dropped);
		}
		return droppedNow;
	}

	// Whether the boss's counter shows the coins of a round already.
	enum class RoundCoins { NEW, COUNTED };

	void ShowRound(const RoundCatchGain &msg, RoundCoins caughtCoins)
	{
		Raise(BossRound{.fishId = msg.fId, .round = msg.round, .gain = msg.chip});
		AreaCatch blast{.seatId = msg.seatId, .delay = 1, .bossId = msg.fId};
		for(auto [fishId, coins] : msg.catchFishes.coinsByFishId)
			blast.Catch(fishId, caughtCoins == RoundCoins::COUNTED ? 0 : coins);
	}
}

// Also removes the scheduled bosses of the same kind, so that none follows the one that was caught.
HANDLE("catch_boss", const MsgCatchBoss &msg)
{
	if(!Game::playing())
		return;

	Ref<FishView> boss = GameView::GetFishByFishId(msg.fId);
	Game::fishManager.DeleteByFishResId(Utils::GetFishResId(boss ? boss->fishResId : msg.fishResId));
	TableGains::HoldItems(msg.seatId, msg.items);

	Raise(FishCaught{
		.seatId = msg.seatId,
		.fishId = msg.fId,
		.items = ItemsDroppedNow(msg.items, bool(boss)),
		.weaponId = msg.weaponId,
		.isRecovery = !msg.rounds,
	});

	Raise(BossCaught{
		.seatId = msg.seatId,
		.fishId = msg.fId,
		.items = msg.items,
		.weaponId = msg.weaponId,
		.rounds = msg.rounds,
		.gain = msg.Coins(),
		.isCarrierBall = msg.isCarrierBall,
		.awakeRound = msg.awake_round,
		.maxRounds = msg.max_rounds,
	});

	GameView::FishDie(msg.fId, DieReason::CATCH, msg.seatId);
}

HANDLE("round_catch_gain", const MsgRoundCatchGain &msg) { ShowRound(msg, RoundCoins::NEW); }
// The phoenix show has already counted these coins.
HANDLE("fire_phoenix_dead", const MsgPhoenixExplode &msg) { ShowRound(msg, RoundCoins::COUNTED); }

HANDLE("killedFishes", const MsgKilledFishes &msg)
{
	Game::fishManager.DeleteByFishIds(msg.fishes);
	// Nobody has caught these fish: they flee.
	for(int fishId : msg.fishes)
		GameView::FishDie(fishId, DieReason::Run);
}

HANDLE("fortune_boss_update", const MsgFortuneBoss &msg)
{
	GodOfWealth::Grow({.level = msg.level, .value = msg.value, .maxValue = msg.maxValue});
}
}
