#include "TableNoticePlace.h"

#include "PassingPanels.h"
#include "WinPanelPlaces.h"
#include "client/View.h"
#include "client/fish/table/Position.h"

namespace Rivu {
void TableNoticePlace::OnFrame()
{
	if(!notice)
		return;
	WinPanelPlaces::Reserve(notice, ScreenSize() + Vec2{winDistance * 2, 0}, {ScreenPosition()});
	PassingPanels::OutdateAt(ScreenPosition(), ScreenSize());
}

bool TableNoticePlace::IsFreeOfWins() const
{
	return WinPanelPlaces::IsFree(ScreenPosition(), ScreenSize()) && PassingPanels::CoveredArea(ScreenPosition(), ScreenSize()) == 0;
}

Vec2 TableNoticePlace::ScreenPosition() const { return Position::GetNodePositionUI(*node); }
Vec2 TableNoticePlace::ScreenSize() const { return node->WholeSize() * node->localScale.x; }

REFLECT(TableNoticePlace, NoticePlace) {}
}
