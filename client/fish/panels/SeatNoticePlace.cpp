#include "AttentionCue.h"
#include "Game.h"
#include "GameView.h"
#include "NoticeQueue.h"
#include "PassingPanels.h"
#include "Position.h"
#include "TableStage.h"
#include "View.h"
#include "WinPanelPlaces.h"

namespace Rivu {
// A place for notices at the player's seat: over the cannon, or beside it.
class SeatNoticePlace : public NoticePlace {
public:
	void OnLayout() override
	{
		if(!Game::playing)
			return;
		const Position::RelativeSeat relativeSeat = Position::GetOwnRelativeSeat();
		const float seatX = Position::GetSeatPositionUI(relativeSeat).x;
		const bool isBesideUpgrade = relativeSeat == Position::LOWER_RIGHT;
		node->localPos.x = isBesideUpgrade ? seatX - upgradeWidth - distance : seatX + distance;
	}

	// Notices wait for win panels and flying prizes at this or the next seat, and for the end of a Sea Beast hunt.
	bool IsFree() const override
	{
		const bool isBossHere = GameView::inst && GameView::inst->IsBossInScreen();
		if(TableStage::IsHuntRunning() || (waitsForBoss && isBossHere))
			return false;
		const Vec3 at = node->PosFromPivot();
		const Vec2 point{at.x, at.y};
		const Vec2 size = node->Size() * node->localScale.x;
		return NoticePlace::IsFree() && WinPanelPlaces::IsFree(point, size) && PassingPanels::CoveredArea(point, size) == 0;
	}

	// The distance from the cannon to the side.
	float distance = 0;
	// How much further away notices stand at the right seat, which has the upgrade button beside it.
	float upgradeWidth = 80;
	// Whether notices also wait until no boss is on the screen.
	bool waitsForBoss = false;
};

REFLECT(SeatNoticePlace, NoticePlace) { FIELDS(distance, upgradeWidth, waitsForBoss); }

// The place for a few words at the table. They wait until the panel that slides out there is back.
class TableWordsPlace : public NoticePlace {
public:
	bool IsFree() const override { return NoticePlace::IsFree() && !AttentionCue::IsAnyAt(*node); }
};

REFLECT(TableWordsPlace, NoticePlace) {}
}
