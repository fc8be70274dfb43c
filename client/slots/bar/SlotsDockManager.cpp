#include "client/View.h"
#include "client/core/Global.h"
#include "client/slots/messages/Slots.h"
#include "client/ui/docks/Dock.h"

namespace NS_SLOTS {
// The side buttons of the slots hall and of a machine. They stand where the template has them.
class SlotsDockManager : public DockManager {
public:
	void Init() override { AddDocks(Global::currentScene()); }
	const char *MoreBundle() const override { return "slots_hall_ui"; }
};

REFLECT(SlotsDockManager, DockManager) {}
}
