#include "SkillSummon.h"

#include "GameEffect.h"
#include "OthersWins.h"
#include "client/core/EventCenter.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/Track.h"
#include "client/fish/water/GameView.h"
#include "client/fish/water/Path.h"

using namespace std;

namespace Rivu {
void SkillSummon::OnSummon(const FishSummoned &summoned)
{
	const vector<Track::Wave> *waves = Track::GetWaves(summoned.groupId);
	const Path *path = waves && !waves->empty() ? Path::Get(waves->front().pathId) : nullptr;
	if(!path || !GameEffect::inst)
		return;
	const Vec2 from = Position::GetSeatPositionUI(Position::GetRelativeSeat(summoned.seatId));
	const Vec2 to = Position::View2UI(Position::ConvertPtView(Position::Design2View(path->SpotAt(0)->at)));
	GameEffect::inst->Summon(from, to, OthersWins::ScaleFor(summoned.seatId));
	summonPathList.push_back(waves->front().pathId);
}

void SkillSummon::OnFishNew(const FishBorn &born)
{
	const auto awaited = ranges::find(summonPathList, born.pathId);
	if(awaited == summonPathList.end())
		return;
	summonPathList.erase(awaited);
	if(Ref<FishView> fish = GameView::GetFishByFishId(born.fishId))
		fish->SummonAppare();
}

REFLECT(SkillSummon, Component)
{
	HEARS(FishSummoned, OnSummon);
	HEARS(FishBorn, OnFishNew);
}
}
