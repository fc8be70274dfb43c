#include "GameEffectSkill.h"

#include "Audio.h"
#include "EventCenter.h"
#include "Game.h"
#include "GameEffect.h"
#include "OthersWins.h"
#include "TableEvents.h"

namespace Rivu {
void GameEffectSkill::OnLockSwitched(Args args)
{
	auto lock = ReadArgs<SkillSwitched>(args);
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

void GameEffectSkill::OnFurySwitched(Args args)
{
	if(auto fury = ReadArgs<SkillSwitched>(args); fury.isOn)
		GameEffect::FuryEffect(fury.seatId);
	else
		GameEffect::UnFuryEffect(fury.seatId);
}

void GameEffectSkill::OnPlayerLeave(Args args) { GameEffect::UnFuryEffect(ReadArgs<PlayerLeft>(args).seatId); }

void GameEffectSkill::OnFreeze(Args)
{
	GameEffect::FreezeEffect();
	Audio::PlayEffect("freeze");
}

void GameEffectSkill::OnUnfreeze(Args) { GameEffect::UnFreezeEffect(); }

REFLECT(GameEffectSkill, Component)
{
	ON_EVENT("set_lock_stat", OnLockSwitched);
	ON_EVENT("set_fury_stat", OnFurySwitched);
	ON_EVENT("player_leave", OnPlayerLeave);
	ON_EVENT("evt_freeze", OnFreeze);
	ON_EVENT("evt_unfreeze", OnUnfreeze);
}
}
