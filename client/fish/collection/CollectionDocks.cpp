// The buttons of the relics and the achievements, beside the lobby or a table.
#include "Achievement.h"
#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/models/Bag.h"
#include "client/models/Hall.h"
#include "client/names/Activities.h"
#include "client/net/CommonSender.h"
#include "client/ui/docks/Dock.h"

namespace Rivu {
// Appears with the activity or the first relic in the bag, and stays.
class DockArtifact : public Dock {
public:
	DockArtifact() : Dock("ui_artifact", "btn", Bottom) {}

	// Only a dock that is still hidden asks for the open activities; the relics are requested
	// either way.
	void OnStart() override
	{
		ShowIfOwned();
		if(!visible)
			NetSender::RequestOpenActivities();
		NetSender::RequestRelics();
	}

	void OnChange() { ShowIfOwned(); }

private:
	void ShowIfOwned()
	{
		const bool hasRelic = Bag::Count(ItemId::RELIC_BELL) || Bag::Count(ItemId::RELIC_BASIN) || Bag::Count(ItemId::RELIC_WING);
		// Testing visible first keeps Show from running again on each later event, and nothing
		// here hides the dock.
		if(!visible && (hasRelic || Hall::IsOpen(ActivityId::RELICS)))
			Show();
	}
};

class DockLobbyAchievement : public Dock {
public:
	DockLobbyAchievement() : Dock("ui_achievement", "btnAchievementLobby", Bottom) {}
	// Decided once, at the start: this dock listens to no event that could change it later.
	void OnStart() override { SetVisible(Achievement::isShowAchievement()); }
};

class DockGameUIAchievement : public Dock {
public:
	DockGameUIAchievement() : Dock("ui_achievement", "btnAchievement", Right) {}
	void OnStart() override { SetVisible(Achievement::isShowAchievement()); }
	// Shows the button without asking isShowAchievement again, so the event can bring it up after
	// OnStart has left it hidden.
	void OnOpened() { Show(); }
};

DOCK(DockArtifact, "lobby")
{
	// ShowIfOwned depends on both the activities and the bag, so it has to run again when either
	// changes.
	ON_EVENT("evt_new_activity_update", OnChange);
	ON_EVENT("item_list_recive", OnChange);
	ON_EVENT("bag_item_change", OnChange);
}

DOCK(DockLobbyAchievement, "lobby") {}
DOCK(DockGameUIAchievement, "game") { ON_EVENT("show_achievement_btn", OnOpened); }
}
