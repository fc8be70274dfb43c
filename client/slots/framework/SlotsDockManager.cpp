#include "Dock.h"
#include "Global.h"
#include "Slots.h"
#include "UI.h"

namespace NS_SLOTS {
// The side buttons of the slots hall and of a machine. They stand where the template has them, the columns clear of
// cameras and round corners.
class SlotsDockManager : public DockManager {
public:
	void Init() override
	{
		AddDocks(Global::currentScene);
		KeepClear({});
	}
	void KeepClear(Args)
	{
		for(const char *column : {"leftEdge", "left", "leftNext"})
			node->Find(column)->localPos.x = UI::leftSpace;
		for(const char *column : {"rightEdge", "right", "rightNext"})
			node->Find(column)->localPos.x = -UI::rightSpace;
	}
};
REFLECT(SlotsDockManager, DockManager) { HEARS("device_orientation", KeepClear); }
}
