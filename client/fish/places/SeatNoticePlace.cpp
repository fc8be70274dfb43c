#include "TableNoticePlace.h"
#include "TableStage.h"
#include "client/View.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"

namespace Rivu {
// A place for notices at the player's seat: over the cannon, or beside it.
class SeatNoticePlace : public TableNoticePlace {
public:
	void OnLayout() override
	{
		if(!Game::playing())
			return;
		const Position::RelativeSeat relativeSeat = Position::GetOwnRelativeSeat();
		const float seatX = Position::GetSeatPositionUI(relativeSeat).x;
		const bool isBesideUpgrade = relativeSeat == Position::LOWER_RIGHT;
		node->localPos.x = isBesideUpgrade ? seatX - upgradeGap - distance : seatX + distance;
	}

	// Notices wait for win panels and flying prizes at this or the next seat, for bosses, and for the end of a Sea Beast hunt.
	bool IsFree() const override { return !TableStage::IsHuntRunning() && NoticePlace::IsFree() && IsFreeOfWins() && !IsOnBoss(); }

	// The distance from the cannon to the side.
	float distance = 0;
	// How much further away notices stand at the right seat, which has the upgrade button beside it.
	float upgradeGap = 80;

protected:
	float WinDistance() const override { return 25; }
};

REFLECT(SeatNoticePlace, TableNoticePlace) { FIELDS(distance, upgradeGap); }
}
