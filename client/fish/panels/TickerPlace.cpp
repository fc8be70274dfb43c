#include "GameView.h"
#include "NoticeQueue.h"
#include "PassingPanels.h"
#include "Position.h"
#include "View.h"
#include "WinPanelPlaces.h"

namespace Rivu {
// A place whose notice keeps win panels and sums away.
class TableNoticePlace : public NoticePlace {
public:
	void OnFrame() override
	{
		if(!notice)
			return;
		const Vec2 size = node->Size() * node->localScale.x;
		WinPanelPlaces::Reserve(notice, size, {ScreenPosition()});
		PassingPanels::OutdateAt(ScreenPosition(), size);
	}

protected:
	Vec2 ScreenPosition() const { return Position::GetNodePositionUI(*node); }
};

// The news ticker between the upper seats. It waits for win panels there, and makes way for a boss.
class TickerPlace : public TableNoticePlace {
public:
	bool IsFree() const override
	{
		return NoticePlace::IsFree() && !IsBossHere() && WinPanelPlaces::IsFree(ScreenPosition(), node->Size());
	}

	void OnFrame() override
	{
		constexpr float FADE_SECONDS = 0.5f;
		TableNoticePlace::OnFrame();
		if(notice && notice != leaving && IsBossHere()) {
			leaving = notice;
			notice->GetOrAdd<CanvasGroup>();
			RunAction(notice, Sequence({CanvasGroupAlphaFadeTo(FADE_SECONDS, 0), RemoveSelf()}));
		}
	}

private:
	static bool IsBossHere() { return GameView::inst && GameView::inst->IsBossInScreen(); }

	Ref<Node> leaving;
};

REFLECT(TableNoticePlace, NoticePlace) {}
REFLECT(TickerPlace, TableNoticePlace) {}
}
