#include "NoticeQueue.h"
#include "Position.h"
#include "View.h"
#include "WinPanelPlaces.h"

namespace Rivu {
// The news ticker between the upper seats. It waits for win panels there, and keeps new ones away while it runs.
class TickerPlace : public NoticePlace {
public:
	bool IsFree() const override { return NoticePlace::IsFree() && WinPanelPlaces::IsFree(At(), node->Size()); }

	void OnFrame() override
	{
		if(notice)
			WinPanelPlaces::Reserve(notice, node->Size(), {At()});
	}

private:
	Vec2 At() const { return Position::GetNodePositionUI(*node); }
};

REFLECT(TickerPlace, NoticePlace) {}
}
