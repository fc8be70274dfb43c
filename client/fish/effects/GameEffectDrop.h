#pragma once

#include "Component.h"
#include "MsgGiftItem.h"

namespace Rivu {
struct Catch;

// One thing that a catch has brought, for those who come later. No message of the server.
struct CatchSuccessMsg : Shared {
	Obj<MsgCommonItem> item;
	int fishId = 0, fishResId = 0, reason = 0, seatId = 0, weaponId = 0;
	// What the wallet waits for; set by whoever shows it.
	int evtId = 0;
	// To the seat, or to where a boss's show counts.
	bool isRecovery = true;
	Vec2 fishPos;
};

// Lets what a catch brings fly to whoever has caught it: coins in the fish's own ways, and everything else.
class GameEffectDrop : public Component {
public:
	// Whether the fish table's code for how coins come is one.
	static bool HasGoldEffect(int code);

	void OnEventCatchSuccess(Args args);
	// Out of one that fights on.
	void OnShaken(Args args);
	// By a blast, and by a drill on its way.
	void OnEventSkillExplode(Args args);
	void OnEventLaserCatch(Args args);
	// From anywhere on the screen, for the own player.
	void OnEventDrop(Args args);
	void OnBossBegin(Args);
	void OnBossEnd(Args);
	// While a boss has his show, what is dropped belongs to it.
	bool IsBossTime() const;
	void TellOfTorpedo();

	void DropNum(int seatId, Vec2 point, int64_t gold);
	void DropGold(Catch c, const List<int32_t> &moneyEffect);
	void DropDiamond(const Catch &c, int64_t count);
	void DropItem(const Catch &c, int itemId, int64_t count);
	void DropLaser(const Catch &c, int itemId, int64_t count);
	void DropCrystal(const Catch &c, int itemId, int64_t count);

private:
	Routine DropCards(Catch c, int itemId, int64_t count);
	void Bring(Args args, bool isShaken);
	bool Drop(Catch c, const MsgCommonItem &item);
	// In the next frame, when all who hear of the catch have done so.
	Routine DropBegin(Obj<CatchSuccessMsg> msg);

	double bossEndTime = 0;
	bool isTorpedoWaiting = false;
};
}
