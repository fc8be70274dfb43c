/*
 * Every frame a live notice reserves its rectangle among the win panels and outdates passing
 * panels there. The queries measure the node's own place instead, for subclasses to decide when a
 * notice may come.
 */
#include "TableNoticePlace.h"

#include "FocusAreas.h"
#include "PassingPanels.h"
#include "WinPanelPlaces.h"
#include "client/View.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/table/Position.h"

namespace Rivu {
void TableNoticePlace::OnFrame()
{
	if(!notice || !notice->IsLive())
		return;
	const TableSpot taken = TakenSpot();
	// WinDistance counts on both sides: with 25, a notice 200 wide reserves 250.
	WinPanelPlaces::Reserve(notice, taken.size + Vec2{WinDistance() * 2, 0}, {taken.at});
	PassingPanels::OutdateAt(taken.at, taken.size);
}

bool TableNoticePlace::IsFree() const { return NoticePlace::IsFree() && GameView::GreatCatches().empty(); }

void TableNoticePlace::MakeWay()
{
	constexpr float FADE_SECONDS = 0.3f;
	// TickerPlace calls this every frame while a boss is in the screen; `leaving` keeps the fade
	// from starting anew.
	if(!notice || notice == leaving)
		return;
	leaving = notice;
	notice->GetOrAdd<CanvasGroup>();
	RunAction(notice, Sequence({CanvasGroupAlphaFadeTo(FADE_SECONDS, 0), RemoveSelf()}));
}

bool TableNoticePlace::IsOnBoss() const
{
	// What stands at his feet, or flies round him.
	constexpr Vec2 MARGIN{60, 120};
	return FocusAreas::CoveredBossArea(PlaceUI(), SizeUI() + MARGIN) > 0;
}

bool TableNoticePlace::IsOnGreatFishOrWin() const
{
	return FocusAreas::IsGreatFishAt(PlaceUI(), SizeUI(), 0) || FocusAreas::CoveredCatchArea(PlaceUI(), SizeUI()) > 0 || !IsFreeOfWins();
}

bool TableNoticePlace::IsFreeOfWins() const
{
	// No owner is passed, so the notice's own reservation counts here like a win panel, while
	// medals do not.
	return WinPanelPlaces::IsFree(PlaceUI(), SizeUI()) && PassingPanels::CoveredArea(PlaceUI(), SizeUI()) == 0;
}

Vec2 TableNoticePlace::PlaceUI() const { return Position::GetNodePositionUI(*node); }
Vec2 TableNoticePlace::SizeUI() const { return node->WholeSize() * node->localScale.x; }

REFLECT(TableNoticePlace, NoticePlace) {}
}
