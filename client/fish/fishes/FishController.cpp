/*
 * Derives a fish's place from the clock rather than from frame steps, so skipped frames cause no
 * drift. Init comes first; CalcTransform then stores what Pos, Angle and Heading return, while
 * PosIn looks ahead and stores nothing.
 */
#include "FishController.h"

#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"

using namespace std;

namespace Rivu {
void FishController::Init(const FishWave &arrival)
{
	path = Path::Get(arrival.pathId);
	moveType = FishType::GetMoveType(arrival.fishResId);
	fishEnterTime = arrival.enterTime;
}

bool FishController::CalcTransform()
{
	optional<Path::Spot> spot = path ? path->SpotAt(PathTime()) : nullopt;
	// Without a spot, the last place and heading are kept.
	if(!spot)
		return false;
	pos = Position::Design2View(spot->at);
	heading = spot->angle;
	return true;
}

optional<Vec2> FishController::PosIn(double seconds) const
{
	const optional<Path::Spot> spot = path ? path->SpotAt(PathTime() + seconds) : nullopt;
	return spot ? optional(Position::Design2View(spot->at)) : nullopt;
}

void FishController::RunAway() { fleeTime = Game::clock.FishTime(); }

float FishController::Angle() const
{
	if(moveType == FishType::TurnAndRotate)
		return heading;
	// A heading of 120 turns the picture by 180, one of 45 leaves it at 0.
	const bool looksBack = moveType == FishType::TurnNotRotate && abs(heading) >= 90;
	return looksBack ? 180 : 0;
}

double FishController::PathTime() const
{
	constexpr double FLEEING_SPEED = 4;
	const double now = Game::clock.FishTime();
	if(!fleeTime)
		return now - fishEnterTime;
	// Continues from the moment of fleeing without a jump: entered at 10, fled at 15, now 17 gives
	// 5 + 2 * 4 = 13.
	return *fleeTime - fishEnterTime + (now - *fleeTime) * FLEEING_SPEED;
}
}
