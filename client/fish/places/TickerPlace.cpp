#include "TableNoticePlace.h"
#include "TableStage.h"
#include "WinPanelPlaces.h"
#include "client/View.h"
#include "client/fish/fishes/GameView.h"

namespace Rivu {
// The news ticker between the upper seats. It waits for win panels there, for the player's own prizes and goals, and makes way for a boss.
class TickerPlace : public TableNoticePlace {
public:
	bool IsFree() const override
	{
		if(TableStage::IsOwnPrizeShown() || NoticePlace::HasNotice(NoticePlace::GOAL))
			return false;
		return NoticePlace::IsFree() && !GameView::IsBossInScreen() && WinPanelPlaces::IsFree(PlaceUI(), SizeUI());
	}

	void OnFrame() override
	{
		TableNoticePlace::OnFrame();
		if(GameView::IsBossInScreen())
			MakeWay();
	}
};

REFLECT(TickerPlace, TableNoticePlace) {}
}
