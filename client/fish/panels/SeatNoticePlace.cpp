#include "Game.h"
#include "GameView.h"
#include "NoticeQueue.h"
#include "Position.h"
#include "View.h"
#include "WinPanelPlaces.h"

namespace Rivu {
// A place for notices at the own seat: over the cannon, or `beside` it.
class SeatNoticePlace : public NoticePlace {
public:
	void OnLayout() override
	{
		// The right seat has the upgrade button at its other side.
		constexpr float UPGRADE = 80;
		if(!Game::playing)
			return;
		int place = Position::GetRelativeSeat(Game::seatId);
		float seat = Position::GetSeatPositionUI(place).x;
		node->localPos.x = place == 2 ? seat - UPGRADE - beside : seat + beside;
	}

	// Notices wait for win panels at this or the next seat, and for the end of a Sea Beast hunt.
	bool IsFree() const override
	{
		return NoticePlace::IsFree() && !WinPanelPlaces::hunt && !(waitsForBoss && GameView::inst && GameView::inst->IsBossInScreen()) &&
			WinPanelPlaces::IsFree({node->PosFromPivot().x, node->PosFromPivot().y}, node->Size() * node->localScale.x);
	}

	float beside = 0;
	// Whether notices also wait until no boss is on the screen.
	bool waitsForBoss = false;
};
REFLECT(SeatNoticePlace, NoticePlace) { FIELDS(beside, waitsForBoss); }
}
