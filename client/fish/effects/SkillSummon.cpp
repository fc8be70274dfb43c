#include "SkillSummon.h"

#include "EventCenter.h"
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
	if(Ref<FishView> fish = GameView::FindFishView(born.fishId))
		fish->SummonAppare();
}

REFLECT(SkillSummon, Component)
{
	ON_EVENT("skill_summon", OnSummon);
	ON_EVENT("fish_new", OnFishNew);
}
}
