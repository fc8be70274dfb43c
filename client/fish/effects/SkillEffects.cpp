/*
 * Turns table events into seat signs, the ice effect and sounds. The sign is worked out anew from
 * the player's current state at each change, so no handler has to remember which sign was shown
 * before.
 */
#include "SkillEffects.h"

#include "GameEffect.h"
#include "WinPresentation.h"
#include "client/fish/table/Game.h"
#include "client/sound/Audio.h"

namespace Rivu {
void SkillEffects::OnLockSwitched(const LockSwitched &lock)
{
	// The sign of a fury stays.
	if(const PlayerInfo *player = Game::players.Get(lock.seatId); player && !player->isFury())
		UpdateSeatSign(lock.seatId);
	// Stands outside the check above, so a lock during a fury is still heard, though its sign is
	// not shown.
	if(lock.isOn)
		WinPresentation::PlaySound("lock", lock.seatId);
}

void SkillEffects::OnFurySwitched(const FurySwitched &fury) { UpdateSeatSign(fury.seatId); }
void SkillEffects::OnPlayerLeave(const PlayerLeft &player) { UpdateSeatSign(player.seatId); }

void SkillEffects::OnFreeze()
{
	GameEffect::FreezeEffect();
	Audio::PlayEffect("freeze");
}

void SkillEffects::OnUnfreeze() { GameEffect::UnFreezeEffect(); }

void SkillEffects::UpdateSeatSign(int seatId)
{
	// Without a player, as when the seat has no entry, the last branch takes the sign away.
	const PlayerInfo *player = Game::players.Get(seatId);
	if(player && player->isFury())
		GameEffect::FuryEffect(seatId);
	else if(player && player->isLocking())
		GameEffect::LockEffect(seatId);
	else
		GameEffect::UnLockEffect(seatId);
}

REFLECT(SkillEffects, Component)
{
	HEARS(LockSwitched, OnLockSwitched);
	HEARS(FurySwitched, OnFurySwitched);
	HEARS(PlayerLeft, OnPlayerLeave);
	HEARS(TableFrozen, OnFreeze);
	HEARS(TableUnfrozen, OnUnfreeze);
}
}
