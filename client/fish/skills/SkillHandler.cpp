// Lock, fury, freeze and summon of all seats, as the server begins and ends them.
#include "EventCenter.h"
#include "Game.h"
#include "NetCenter.h"
#include "SkillId.h"
#include "SkillMessages.h"
#include "SkillRefusal.h"
#include "TableEvents.h"

namespace Rivu {
namespace {
	void SetTarget(const LockFish &msg)
	{
		if(PlayerInfo *player = Game::players.Get(msg.seatId)) {
			player->lockFishId = msg.fId;
			EventCenter::Trigger("battery_lock_fish", ToArgs(TargetLocked{.seatId = msg.seatId, .fishId = msg.fId}));
		}
	}

	// The table's time of a moment on the server's clock. Without one, the current time.
	double ToTableTime(double serverTime) { return serverTime > 0 ? serverTime - Game::startTime : Game::clock.Now(); }
}

// The returned item arrives with the regular balance update.
MESSAGE(MsgSkillReturn, "skill_return")

HANDLE("magicLamp", const MsgSummon &msg)
{
	if(msg.reason)
		SkillRefusal::ShowReason(SkillId::SUMMON, msg.seatId, msg.str);
	else if(Game::players.Get(msg.seatId))
		EventCenter::Trigger("skill_summon",
			ToArgs(FishSummoned{.seatId = msg.seatId, .groupId = msg.groupId, .isPaidInDiamonds = msg.isUseDiamond}));
}

HANDLE("focus_use", const MsgLockUse &msg)
{
	if(msg.reason > 0)
		return SkillRefusal::ShowReason(SkillId::LOCK, msg.seatId, msg.str);
	const PlayerInfo *player = Game::players.Get(msg.seatId);
	if(!player)
		return;
	Game::play.isSkillLock |= player->IsMe();
	EventCenter::Trigger("set_lock_stat", ToArgs(SkillSwitched{.seatId = msg.seatId, .isOn = true, .isPaidInDiamonds = msg.isUseDiamond}));
}

HANDLE("storm_use", const MsgLockUse &msg)
{
	if(msg.reason > 0)
		return SkillRefusal::ShowReason(SkillId::FURY, msg.seatId, msg.str);
	PlayerInfo *player = Game::players.Get(msg.seatId);
	if(!player)
		return;
	player->isFury = true;
	Game::play.isSkillFury |= player->IsMe();
	EventCenter::Trigger("set_fury_stat", ToArgs(SkillSwitched{.seatId = msg.seatId, .isOn = true, .isPaidInDiamonds = msg.isUseDiamond}));
}

HANDLE("focus_fish", const MsgLockFish &msg) { SetTarget(msg); }
HANDLE("storm_fish", const MsgLockFish &msg) { SetTarget(msg); }

// Keeps the target while a fury is still running.
HANDLE("focus_release", const MsgLockRelease &msg)
{
	PlayerInfo *player = Game::players.Get(msg.seatId);
	if(!player)
		return;
	if(player->IsMe())
		Game::play.isSkillLock = false;
	if(!player->isFury)
		player->lockFishId = 0;
	EventCenter::Trigger("set_lock_stat", ToArgs(SkillSwitched{.seatId = msg.seatId, .isOn = false}));
	EventCenter::Trigger("battery_unlock_fish", {msg.seatId});
}

HANDLE("storm_release", const MsgLockRelease &msg)
{
	PlayerInfo *player = Game::players.Get(msg.seatId);
	if(!player)
		return;
	player->lockFishId = 0;
	player->isFury = false;
	if(player->IsMe())
		Game::play.isSkillFury = false;
	EventCenter::Trigger("set_fury_stat", ToArgs(SkillSwitched{.seatId = msg.seatId, .isOn = false}));
	EventCenter::Trigger("battery_unlock_fish", {msg.seatId});
}

// A freeze applies to the whole table. A second one prolongs the first.
HANDLE("skill_freeze", const MsgFreeze &msg)
{
	if(msg.reason > 0)
		return SkillRefusal::ShowReason(SkillId::FREEZE, msg.seatId, msg.str);
	if(!Game::playing)
		return;
	Game::clock.Freeze(ToTableTime(msg.frozenTime));
	EventCenter::Trigger("evt_freeze",
		ToArgs(TableFrozen{.seatId = msg.seatId, .since = msg.frozenTime, .isPaidInDiamonds = msg.isUseDiamond}));
}

HANDLE("freeze_release", const MsgFreezeRelease &msg)
{
	if(!Game::playing || !Game::clock.IsFrozen())
		return;
	const double since = Game::startTime + Game::clock.FrozenSince();
	Game::clock.Unfreeze(ToTableTime(msg.releaseTime));
	EventCenter::Trigger("evt_unfreeze", ToArgs(TableUnfrozen{.since = since, .until = msg.releaseTime}));
}
}
