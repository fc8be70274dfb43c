#include "FocusAreas.h"
#include "TableNoticePlace.h"
#include "TablePrompt.h"
#include "client/View.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"

namespace Rivu {
// The place for short texts at the table: beside the player's own cannon, towards the middle. They wait while a panel asks for something.
class TableTextPlace : public TableNoticePlace {
public:
	void OnLayout() override
	{
		constexpr float FROM_CANNON = 165;
		if(!Game::playing())
			return;
		const Position::RelativeSeat seat = Position::GetOwnRelativeSeat();
		node->localPos.x = Position::GetSeatPositionUI(seat).x + (Position::IsAtLeft(seat) ? FROM_CANNON : -FROM_CANNON);
	}

	bool IsFree() const override
	{
		// A boss who comes there before the text has been read would have it on his cloud.
		constexpr double READING_SECONDS = 5;
		constexpr Vec2 MARGIN{100, 100};
		return NoticePlace::IsFree() && !TablePrompt::IsAnyDue() && IsFreeOfWins() &&
			FocusAreas::CoveredBossWay(PlaceUI(), SizeUI() + MARGIN, READING_SECONDS) == 0;
	}
};

REFLECT(TableTextPlace, TableNoticePlace) {}
}
