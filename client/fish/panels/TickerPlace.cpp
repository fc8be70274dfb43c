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
		WinPanelPlaces::Reserve(notice, size, {At()});
		PassingPanels::OutdateAt(At(), size);
	}

protected:
	Vec2 At() const { return Position::GetNodePositionUI(*node); }
};

// The news ticker between the upper seats. It waits for win panels there.
class TickerPlace : public TableNoticePlace {
public:
	bool IsFree() const override { return NoticePlace::IsFree() && WinPanelPlaces::IsFree(At(), node->Size()); }
};

REFLECT(TableNoticePlace, NoticePlace) {}
REFLECT(TickerPlace, TableNoticePlace) {}
}
