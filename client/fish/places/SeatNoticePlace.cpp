#include "FocusAreas.h"
#include "TableNoticePlace.h"
#include "TableStage.h"
#include "client/View.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"

namespace Rivu {
// A place for what concerns the player alone. Notices wait for win panels and flying prizes there, for bosses and their announcements, and
// for the end of a show or a Sea Beast hunt.
class OwnNoticePlace : public TableNoticePlace {
public:
	bool IsFree() const override
	{
		const bool isTableBusy = !TableStage::IsFree() || TableStage::IsHuntRunning() || TableStage::IsSceneShown();
		return !isTableBusy && NoticePlace::IsFree() && IsFreeOfWins() && !IsOnBoss();
	}
};

// The same beside the player's cannon.
class SeatNoticePlace : public OwnNoticePlace {
public:
	void OnLayout() override
	{
		// The right seat has the upgrade button beside it.
		constexpr float UPGRADE_GAP = 80;
		if(!Game::playing())
			return;
		const Position::RelativeSeat relativeSeat = Position::GetOwnRelativeSeat();
		const float seatX = Position::GetSeatPositionUI(relativeSeat).x;
		node->localPos.x = relativeSeat == Position::LOWER_RIGHT ? seatX - UPGRADE_GAP - distance : seatX + distance;
	}

	// Nobody reads a card in a fight.
	bool IsFree() const override { return OwnNoticePlace::IsFree() && !FocusAreas::IsBossFought(); }

	// The distance from the cannon to the side.
	float distance = 0;

protected:
	float WinDistance() const override { return 25; }
};

REFLECT(OwnNoticePlace, TableNoticePlace) {}
REFLECT(SeatNoticePlace, OwnNoticePlace) { FIELDS(distance); }
}
