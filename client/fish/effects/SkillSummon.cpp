#include "SkillSummon.h"

#include "Audio.h"
#include "EventCenter.h"
#include "Game.h"
#include "GameEffect.h"
#include "GameView.h"
#include "OthersWins.h"
#include "Path.h"
#include "Position.h"
#include "TableEvents.h"
#include "Track.h"

using namespace std;

namespace Rivu {
void SkillSummon::OnSummon(Args args)
{
	auto summoned = ReadArgs<FishSummoned>(args);
	const vector<Track::Wave> *waves = Track::GetWaves(summoned.groupId);
	const Path *path = waves && !waves->empty() ? Path::Get(waves->front().pathId) : nullptr;
	if(!path || !GameEffect::inst)
		return;
	const Vec2 from = Position::GetSeatPositionUI(Position::GetRelativeSeat(summoned.seatId));
	const Vec2 to = Position::View2UI(Position::ConvertPtView(Position::Design2View(path->SpotAt(0)->at)));
	GameEffect::inst->Summon(from, to, OthersWins::ScaleFor(summoned.seatId));
	summonPathList.push_back(waves->front().pathId);
}

void SkillSummon::OnFishNew(Args args)
{
	auto born = ReadArgs<FishBorn>(args);
	if(summonPathList.empty() || born.pathId != summonPathList.front())
		return;
	summonPathList.pop_front();
	if(Ref<FishView> fish = GameView::inst->GetFishByFishId(born.fishId))
		fish->SummonAppare();
}

void GameEffectSkill::OnLockSwitched(Args args)
{
	auto lock = ReadArgs<SkillSwitched>(args);
	const PlayerInfo *player = Game::players.Get(lock.seatId);
	if(!GameEffect::inst || !player)
		return;
	if(lock.isOn) {
		GameEffect::inst->LockEffect(lock.seatId);
		OthersWins::PlaySound("lock", lock.seatId);
	}
	else if(!player->isFury)
		GameEffect::inst->UnLockEffect(lock.seatId);
}

void GameEffectSkill::OnFurySwitched(Args args)
{
	if(!GameEffect::inst)
		return;
	if(auto fury = ReadArgs<SkillSwitched>(args); fury.isOn)
		GameEffect::inst->FuryEffect(fury.seatId);
	else
		GameEffect::inst->UnFuryEffect(fury.seatId);
}

void GameEffectSkill::OnPlayerLeave(Args args)
{
	if(GameEffect::inst)
		GameEffect::inst->UnFuryEffect(ReadArgs<PlayerLeft>(args).seatId);
}

void GameEffectSkill::OnFreeze(Args)
{
	if(GameEffect::inst)
		GameEffect::inst->FreezeEffect();
	Audio::PlayEffect("freeze");
}

void GameEffectSkill::OnUnfreeze(Args)
{
	if(GameEffect::inst)
		GameEffect::inst->UnFreezeEffect();
}

REFLECT(SkillSummon, Component)
{
	ON_EVENT("skill_summon", OnSummon);
	ON_EVENT("fish_new", OnFishNew);
}

REFLECT(GameEffectSkill, Component)
{
	ON_EVENT("set_lock_stat", OnLockSwitched);
	ON_EVENT("set_fury_stat", OnFurySwitched);
	ON_EVENT("player_leave", OnPlayerLeave);
	ON_EVENT("evt_freeze", OnFreeze);
	ON_EVENT("evt_unfreeze", OnUnfreeze);
}
}
