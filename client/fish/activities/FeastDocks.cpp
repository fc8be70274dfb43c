// The buttons that open the feast window.
#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/models/Activity.h"
#include "client/models/Hall.h"
#include "client/models/SlotsLevelModel.h"
#include "client/names/Activities.h"
#include "client/player/Where.h"
#include "client/ui/docks/ActivityUtils.h"
#include "client/ui/docks/Dock.h"

namespace Rivu {
namespace {
	// Feasts by a word in the title that servers give to their activity. The button keeps its picture on all others.
	constexpr struct {
		const char *word, *picture;
	} FEAST_ICONS[] = {{"双旦", "snow-tree"}, {"小寒", "snowflake"}, {"大寒", "penguin"}};
}

// The button itself; its icon follows the current feast.
class ThemeBtn : public Component {
public:
	void OnStart() override { ShowIcon(); }

	void ShowIcon()
	{
		Obj<Activity::ActivityInfo> theme = Activity::config().Get(ActivityId::FEAST_TASKS);
		for(const auto &[word, picture] : FEAST_ICONS) {
			if(theme && Texts::Contains(theme->name, word)) {
				icon->sprite = picture;
				break;
			}
		}
	}

	void OnBtn() { ActivityUtils::PopActivity(ActivityId::FEAST_TASKS); }

	Ref<Image> icon;
};

// Appears with the feast.
class FeastDock : public Dock {
public:
	using Dock::Dock;
	using Kind = FeastDock;
	void OnStart() override { ShowDuringFeast(); }

	void ShowDuringFeast()
	{
		if(Hall::isShowCaiquan())
			ShowButton();
	}

protected:
	virtual void ShowButton() { Show(); }
};

// Hidden from new players at the slot machines.
class DockCaiquan : public FeastDock {
public:
	DockCaiquan() : FeastDock("slots_caiquan", "btnCaiquan", Right, 12) {}

protected:
	void ShowButton() override
	{
		pos = Where::IsInSlotsGame() ? Left : Right;
		const bool isTooEarly = Where::IsAtMachine() && NS_SLOTS::SlotsLevelModel::Level() < GameRules::FEAST_LEVEL;
		if(isTooEarly)
			Log::Info("在老虎机界面，等级小于20级不开启入口...");
		// Round, like the other buttons there.
		if(Where::IsAtMachine())
			bundleName = "slots_hall_ui";
		SetVisible(!isTooEarly);
	}
};

class DockSlotsHallCaiquan : public FeastDock {
public:
	DockSlotsHallCaiquan() : FeastDock("slots_hall_ui", "btnCaiquan", Left) {}
};

REFLECT(ThemeBtn, Component)
{
	FIELDS(icon);
	METHODS(OnBtn);
	ON_EVENT("evt_update_activity", ShowIcon);
}

REFLECT(FeastDock, Dock) { ON_EVENT("evt_caiquan_show", ShowDuringFeast); }
DOCK(DockCaiquan, "lobby", "slots_game") {}
DOCK(DockSlotsHallCaiquan, "slots_hall") {}
}
