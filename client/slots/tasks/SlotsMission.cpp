#include "SlotsMission.h"

#include "client/View.h"
#include "client/ui/docks/Dock.h"

namespace NS_SLOTS {
// The tab that is deselected calls this, too.
void SlotsMission::ShowPage(Ref<Toggle> tab, Ref<Node> page)
{
	if(!tab->IsOn() || page->IsActive())
		return;
	dailytask->SetActive(page == dailytask);
	luckypiggy->SetActive(page == luckypiggy);
}

REFLECT(SlotsMission, WindowBase)
{
	FIELDS(toggle_dailytask, toggle_luckypiggy, dailytask, luckypiggy);
	METHODS(OnBtnDailyTask, OnBtnLuckyPiggy);
}

// The button in the hall.
class DockMissions : public Rivu::Dock {
public:
	DockMissions() : Dock("slots_mission", "btnMissions", Bottom, 2) {}
	void OnStart() override { Show(); }
};

DOCK(DockMissions, "slots_hall") {}
}
