// Lock, fury, freeze and summon of all seats, as the server begins and ends them.
#include "SkillMessages.h"
#include "client/core/EventCenter.h"
#include "client/core/SkillId.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/SkillRefusal.h"
#include "client/fish/table/TableEvents.h"
#include "client/net/NetCenter.h"

namespace Rivu {
namespace {
	// Lock and fury share this, since a player has one target for both. If nobody sits at the
	// seat, no event is raised either.
	void SetTarget(const LockFish &msg)
	{
		if(PlayerInfo *player = Game::players.Get(msg.seatId)) {
			player->Lock(msg.fId);
			Raise(TargetLocked{.seatId = msg.seatId, .fishId = msg.fId});
		}
	}

	// The player's state changes before the event goes out, so a listener that reads it finds the
	// new value.
	void SwitchLock(PlayerInfo &player, const SkillSwitched &lock)
	{
		player.SwitchLock(lock.isOn);
		Raise(LockSwitched{lock});
	}

	void SwitchFury(PlayerInfo &player, const SkillSwitched &fury)
	{
		player.SwitchFury(fury.isOn);
		Raise(FurySwitched{fury});
	}

	// The table's time of a moment on the server's clock. Without one, the current time.
	double ToTableTime(double serverTime) { return serverTime > 0 ? Game::clock.FromServer(serverTime) : Game::clock.Now(); }
}

// The returned item arrives with the regular balance update.
MESSAGE(MsgSkillReturn, "skill_return")

HANDLE("magicLamp", const MsgSummon &msg)
{
	if(msg.reason)
		ReportSkillRefusal(msg.seatId, SkillId::SUMMON, msg.str);
	else if(Game::players.Get(msg.seatId)) {
		// A summon changes no state of the player here; the rest is up to the listeners of the
		// event.
		Raise(FishSummoned{.seatId = msg.seatId, .groupId = msg.groupId, .isPaidInDiamonds = msg.isUseDiamond});
	}
}

// A refusal is reported before the seat is looked up. A success for a seat without a player is
// dropped without an event.
HANDLE("focus_use", const MsgLockUse &msg)
{
	if(msg.reason > 0)
		ReportSkillRefusal(msg.seatId, SkillId::LOCK, msg.str);
	else if(PlayerInfo *player = Game::players.Get(msg.seatId))
		SwitchLock(*player, {.seatId = msg.seatId, .isOn = true, .isPaidInDiamonds = msg.isUseDiamond});
}

HANDLE("storm_use", const MsgLockUse &msg)
{
	if(msg.reason > 0)
		ReportSkillRefusal(msg.seatId, SkillId::FURY, msg.str);
	else if(PlayerInfo *player = Game::players.Get(msg.seatId))
		SwitchFury(*player, {.seatId = msg.seatId, .isOn = true, .isPaidInDiamonds = msg.isUseDiamond});
}

HANDLE("focus_fish", const MsgLockFish &msg) { SetTarget(msg); }
HANDLE("storm_fish", const MsgLockFish &msg) { SetTarget(msg); }

HANDLE("focus_release", const MsgLockRelease &msg)
{
	PlayerInfo *player = Game::players.Get(msg.seatId);
	if(!player)
		return;
	// A fury that is still running keeps the target.
	if(!player->isFury())
		player->LoseTarget();
	// The event goes out even if a fury keeps the target, so a listener has to test for the fury
	// itself, as SkillLock::OnLockSwitched does.
	SwitchLock(*player, {.seatId = msg.seatId, .isOn = false});
	EventCenter::Trigger("battery_unlock_fish", {msg.seatId});
}

HANDLE("storm_release", const MsgLockRelease &msg)
{
	PlayerInfo *player = Game::players.Get(msg.seatId);
	if(!player)
		return;
	// Unlike the end of a lock, this drops the target even if a lock still runs. For the player's
	// own seat, SkillLock then requests its chosen fish again.
	player->LoseTarget();
	SwitchFury(*player, {.seatId = msg.seatId, .isOn = false});
	EventCenter::Trigger("battery_unlock_fish", {msg.seatId});
}

HANDLE("skill_freeze", const MsgFreeze &msg)
{
	if(msg.reason > 0)
		return ReportSkillRefusal(msg.seatId, SkillId::FREEZE, msg.str);
	if(!Game::playing())
		return;
	// The whole table freezes. A second freeze prolongs the first.
	Game::clock.Freeze(ToTableTime(msg.frozenTime));
	// The event carries the server's time as it came, which may be 0, while the clock has got the
	// converted one.
	Raise(TableFrozen{.seatId = msg.seatId, .freezeTime = msg.frozenTime, .isPaidInDiamonds = msg.isUseDiamond});
}

HANDLE("freeze_release", const MsgFreezeRelease &msg)
{
	// Read before Unfreeze, because the event below still needs the start. A release while nothing
	// is frozen is dropped.
	const std::optional<double> freezeStart = Game::clock.FreezeStart();
	if(!Game::playing() || !freezeStart)
		return;
	Game::clock.Unfreeze(ToTableTime(msg.releaseTime));
	// The start is converted back, so that both times in the event are on the server's clock.
	Raise(TableUnfrozen{.freezeTime = Game::clock.ToServer(*freezeStart), .releaseTime = msg.releaseTime});
}
}
