#include "FocusAreas.h"
#include "TableNoticePlace.h"
#include "TablePrompt.h"
#include "client/View.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"

namespace Rivu {
// The place for short texts at the table. They wait until the panel that slides out there is back.
class TableTextPlace : public TableNoticePlace {
public:
	void OnStart() override { home = node->localPos.y; }

	// The player at the lower right has his balance below, with the coins that he wins counted above it.
	void OnLayout() override
	{
		constexpr float GAINS_HEIGHT = 84;
		if(Game::playing())
			node->localPos.y = home + (Position::GetOwnRelativeSeat() == Position::LOWER_RIGHT ? GAINS_HEIGHT : 0);
	}

	bool IsFree() const override
	{
		// A boss who comes there before the text has been read would have it on his cloud.
		constexpr double READING_SECONDS = 5;
		constexpr Vec2 MARGIN{100, 100};
		return NoticePlace::IsFree() && !TablePrompt::IsAnyAt(*node) && IsFreeOfWins() &&
			FocusAreas::CoveredBossWay(PlaceUI(), SizeUI() + MARGIN, READING_SECONDS) == 0;
	}

private:
	float home = 0;
};

REFLECT(TableTextPlace, TableNoticePlace) {}
}
