#include "NoticeQueue.h"
#include "Position.h"
#include "View.h"
#include "WinPanelPlaces.h"

namespace Rivu {
// A place whose notice keeps win panels and sums away.
class TableNoticePlace : public NoticePlace {
public:
	void OnFrame() override
	{
		if(notice)
			WinPanelPlaces::Reserve(notice, node->Size() * node->localScale.x, {At()});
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
