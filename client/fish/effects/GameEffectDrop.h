#pragma once

#include "client/fish/table/DieReason.h"
#include "client/fish/table/TableEvents.h"
#include "client/messages/paid/MsgCommonItem.h"
#include "engine/scene/Component.h"

namespace Rivu {
struct Catch;

// One item of a catch, for later effects. Not a message of the server.
struct CatchSuccessMsg : Shared {
	Obj<MsgCommonItem> item;
	int fishId = 0, fishResId = 0;
	// Why the fish has gone.
	DieReason::Type reason = DieReason::NONE;
	int seatId = 0, weaponId = 0;
	// Whether the item flies to the seat, or to the counter of a show.
	bool isRecovery = true;
	Vec2 fishPos;
};

// Flies coins and items from a caught fish to the seat that has caught it.
class GameEffectDrop : public Component {
public:
	// Whether the fish table may use this `moneyEffect` code.
	static bool HasCoinEffect(int code);

	void OnEventCatchSuccess(const FishCaught &event);
	// Drops of a fish that survives the hit.
	void OnSurvivorDrop(const BeastPaid &event);
	// Catches of an explosion. Those of a flying drill go to OnEventLaserCatch.
	void OnEventSkillExplode(const FishExploded &exploded);
	void OnEventLaserCatch(const CaughtByDrill &event);
	// Items for the player from any point of the screen.
	void OnEventDrop(const RewardDropped &reward);
	void OnBossEnd() { EventCenter::Trigger("game_drop_boss_end"); }
	void DropCrystal(const Catch &caught, int itemId, int64_t count);

private:
	// Whether the fish was caught, or fights on.
	enum Outcome { CAUGHT, FIGHTS_ON };

	void DropNum(int seatId, Vec2 point, int64_t coins);
	void DropGold(Catch caught, const SharedList<int> &moneyEffect);
	void DropDiamond(const Catch &caught, int64_t count);
	void DropItem(const Catch &caught, int itemId, int64_t count);
	void DropLaser(const Catch &caught, int itemId, int64_t count);
	Routine DropCards(Catch caught, int itemId, int64_t count);
	Routine DropAfterReels(Catch caught, Obj<MsgCommonItem> item);
	void DropAll(const FishCaught &event, Outcome outcome);
	// Shows one item of a catch, whatever it is.
	void DropByKind(Catch caught, const MsgCommonItem &item);
	// Drops the item in the next frame, after all listeners have handled the catch.
	Routine DropBegin(Obj<CatchSuccessMsg> msg);
};
}
