#include "FocusAreas.h"
#include "TableNoticePlace.h"
#include "TableStage.h"
#include "client/View.h"
#include "client/fish/table/Position.h"

namespace Rivu {
// A place between the lower cannons for what concerns the player alone. Notices wait for win panels and flying prizes there, for bosses and
// their announcements, and for the end of a show or a Sea Beast hunt.
class OwnNoticePlace : public TableNoticePlace {
public:
	bool IsFree() const override
	{
		const bool isTableBusy = !TableStage::IsFree() || TableStage::IsHuntRunning() || TableStage::IsSceneShown();
		return !isTableBusy && NoticePlace::IsFree() && IsFreeOfWins() && !IsOnBoss();
	}
};

// The same for a card with gifts.
class SeatNoticePlace : public OwnNoticePlace {
public:
	// Nobody reads a card in a fight, or beside a wheel.
	bool IsFree() const override { return OwnNoticePlace::IsFree() && TableStage::HasRoomForCard() && !FocusAreas::IsBossFought(); }

protected:
	float WinDistance() const override { return 25; }
	// The card folds into a strip.
	TableSpot TakenSpot() const override { return {.at = Position::GetNodePositionUI(*notice), .size = notice->size * node->localScale.x}; }
};

REFLECT(OwnNoticePlace, TableNoticePlace) {}
REFLECT(SeatNoticePlace, OwnNoticePlace) {}
}
