/*
 * Turns table events into signs at the seats, the freeze effect and sounds. The handlers for lock,
 * fury and leaving keep no state: they let ShowSign read the seat's current flags in
 * Game::players, so these must be up to date when the event arrives.
 */
#include "GameEffectSkill.h"

#include "GameEffect.h"
#include "OthersWins.h"
#include "client/core/EventCenter.h"
#include "client/fish/table/Game.h"
#include "client/sound/Audio.h"

namespace Rivu {
void GameEffectSkill::OnLockSwitched(const LockSwitched &lock)
{
	// The sign of a fury stays.
	if(const PlayerInfo *player = Game::players.Get(lock.seatId); player && !player->isFury)
		ShowSign(lock.seatId);
	if(lock.isOn)
		OthersWins::PlaySound("lock", lock.seatId);
}

void GameEffectSkill::OnFurySwitched(const FurySwitched &fury) { ShowSign(fury.seatId); }
void GameEffectSkill::OnPlayerLeave(const PlayerLeft &player) { ShowSign(player.seatId); }

void GameEffectSkill::OnFreeze(Args)
{
	GameEffect::FreezeEffect();
	Audio::PlayEffect("freeze");
}

void GameEffectSkill::OnUnfreeze(Args) { GameEffect::UnFreezeEffect(); }

void GameEffectSkill::ShowSign(int seatId)
{
	// Fury is asked first, so it wins over a lock. A seat without a player falls to the last
	// branch, which removes the sign.
	const PlayerInfo *player = Game::players.Get(seatId);
	if(player && player->isFury)
		GameEffect::FuryEffect(seatId);
	else if(player && player->isLocking)
		GameEffect::LockEffect(seatId);
	else
		GameEffect::UnLockEffect(seatId);
}

REFLECT(GameEffectSkill, Component)
{
	HEARS(LockSwitched, OnLockSwitched);
	HEARS(FurySwitched, OnFurySwitched);
	HEARS(PlayerLeft, OnPlayerLeave);
	HEARS(TableFrozen, OnFreeze);
	HEARS(TableUnfrozen, OnUnfreeze);
}
}
