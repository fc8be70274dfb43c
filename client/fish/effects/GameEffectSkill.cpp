#include "GameEffectSkill.h"

#include "GameEffect.h"
#include "OthersWins.h"
#include "client/core/EventCenter.h"
#include "client/fish/table/Game.h"
#include "client/sound/Audio.h"

namespace Rivu {
void GameEffectSkill::OnLockSwitched(const LockSwitched &lock)
{
	const PlayerInfo *player = Game::players.Get(lock.seatId);
	if(!player)
		return;
	if(lock.isOn) {
		GameEffect::LockEffect(lock.seatId);
		OthersWins::PlaySound("lock", lock.seatId);
	}
	else if(!player->isFury)
		GameEffect::UnLockEffect(lock.seatId);
}

void GameEffectSkill::OnFurySwitched(const FurySwitched &fury)
{
	if(fury.isOn)
		GameEffect::FuryEffect(fury.seatId);
	else
		GameEffect::UnFuryEffect(fury.seatId);
}

void GameEffectSkill::OnPlayerLeave(const PlayerLeft &player) { GameEffect::UnFuryEffect(player.seatId); }

void GameEffectSkill::OnFreeze(Args)
{
	GameEffect::FreezeEffect();
	Audio::PlayEffect("freeze");
}

void GameEffectSkill::OnUnfreeze(Args) { GameEffect::UnFreezeEffect(); }

REFLECT(GameEffectSkill, Component)
{
	HEARS(LockSwitched, OnLockSwitched);
	HEARS(FurySwitched, OnFurySwitched);
	HEARS(PlayerLeft, OnPlayerLeave);
	HEARS(TableFrozen, OnFreeze);
	HEARS(TableUnfrozen, OnUnfreeze);
}
}
