#include "NoticeQueue.h"
#include "UI.h"
#include "View.h"
#include "WinPanelPlaces.h"

namespace Rivu {
// News run between the upper seats: after what is told there of a catch, and what is won meanwhile keeps off them.
class TickerPlace : public NoticePlace {
public:
	bool IsFree() const override { return NoticePlace::IsFree() && WinPanelPlaces::IsFree(At(), node->Size()); }
	void OnFrame() override
	{
		if(told)
			WinPanelPlaces::Take(told, node->Size(), {At()});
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
