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
	const vector<Track::Wave> *waves = Track::GetWaves(args.At(1).ToText());
	const Path *path = waves && !waves->empty() ? Path::Get(waves->front().pathId) : nullptr;
	if(!path || !GameEffect::inst)
		return;
	Vec2 dest = Position::View2UI(Position::ConvertPtView(Position::Design2View(path->SpotAt(0)->at)));
	int seatId = args.At(0).As<int>();
	GameEffect::inst->Summon(Position::GetSeatPositionUI(Position::GetRelativeSeat(seatId)), dest, OthersWins::ScaleFor(seatId));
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

void GameEffectSkill::OnSetLockStat(Args args)
{
	int seatId = args.At(0).As<int>();
	const PlayerInfo *player = Game::players.Get(seatId);
	if(!GameEffect::inst || !player)
		return;
	if(args.At(1).As<bool>()) {
		GameEffect::inst->LockEffect(seatId);
		OthersWins::IsOthers(seatId) ? Audio::PlaySoftly("lock") : void(Audio::PlayEffect("lock"));
	}
	else if(!player->isFury)
		GameEffect::inst->UnLockEffect(seatId);
}

void GameEffectSkill::OnSetFuryStat(Args args)
{
	if(!GameEffect::inst)
		return;
	int seatId = args.At(0).As<int>();
	args.At(1).As<bool>() ? GameEffect::inst->FuryEffect(seatId) : GameEffect::inst->UnFuryEffect(seatId);
}

void GameEffectSkill::OnPlayerLeave(Args args)
{
	if(GameEffect::inst)
		GameEffect::inst->UnFuryEffect(args.At(1).As<int>());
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
	ON_EVENT("set_lock_stat", OnSetLockStat);
	ON_EVENT("set_fury_stat", OnSetFuryStat);
	ON_EVENT("player_leave", OnPlayerLeave);
	ON_EVENT("evt_freeze", OnFreeze);
	ON_EVENT("evt_unfreeze", OnUnfreeze);
}
}
