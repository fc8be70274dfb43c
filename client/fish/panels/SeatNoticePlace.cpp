#include "Game.h"
#include "GameView.h"
#include "NoticeQueue.h"
#include "Position.h"
#include "View.h"
#include "WinPanelPlaces.h"

namespace Rivu {
// A place that goes with the own seat, over the cannon or so far beside it.
class SeatNoticePlace : public NoticePlace {
public:
	void OnLayout() override
	{
		// The right seat has the way to a stronger cannon at its other side.
		constexpr float UPGRADE = 80;
		if(!Game::playing)
			return;
		int place = Position::GetRelativeSeat(Game::seatId);
		float seat = Position::GetSeatPositionUI(place).x;
		node->localPos.x = place == 2 ? seat - UPGRADE - beside : seat + beside;
	}

	// What is told there of a catch, at this or the next seat, is read first, and the Sea Beast is hunted first.
	bool IsFree() const override { return NoticePlace::IsFree() && !WinPanelPlaces::hunt && !(waitsForBoss && GameView::inst && GameView::inst->IsBossInScreen()) && WinPanelPlaces::IsFree({node->PosFromPivot().x, node->PosFromPivot().y}, node->Size() * node->localScale.x); }

	float beside = 0;
	// It is no time to read there while one is hunted.
	bool waitsForBoss = false;
};
REFLECT(SeatNoticePlace, NoticePlace) { FIELDS(beside, waitsForBoss); }
}
