#include "NoticeQueue.h"
#include "UI.h"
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
	Vec2 At() const
	{
		Vec3 at = UI::canvas->ToLocal(node->WorldPos());
		return {at.x, at.y};
	}
};

REFLECT(TickerPlace, NoticePlace) {}
}
