#include "CaiquanView.h"

#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/models/Hall.h"
#include "client/models/SlotsLevelModel.h"
#include "client/net/CommonSender.h"
#include "client/platform/BI.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/ui/docks/ActivityName.h"
#include "client/ui/docks/ActivityUtils.h"
#include "client/ui/docks/Dock.h"

using namespace std;

namespace Rivu {
namespace {
	// Feasts by a word in the title that servers give to their activity. The button keeps its picture on all others.
	constexpr struct {
		const char *word, *picture;
	} FEAST_ICONS[] = {{"双旦", "snow-tree"}, {"小寒", "snowflake"}, {"大寒", "penguin"}};
}

// The back key does nothing here, since the player may be choosing a prize.
void CaiquanView::OnStart()
{
	ActivityWindow::OnStart();
	DelBackKey();
}

void CaiquanView::SendRequest() { NetSender::RequestFeastActivities(); }

void CaiquanView::ShowTabs()
{
	int64_t end = 0;
	for(auto [tab, id] : {pair(tab0, "theme_schedule"), {tab1, ActivityId::FEAST_TASKS}, {tab2, ActivityId::FEAST_SHOP}}) {
		const optional<int> index = Activity::IndexOf(activities, id);
		tab->node->SetActive(index.has_value());
		if(!index)
			continue;
		ShowTab(tab, *index);
		end = max(end, activities.At(*index)->end);
	}
	time->StartUntil(end, {this, &ActivityWindow::OnTimeOver});
}

// Reports the tab by its position in the list, whichever tab that is.
void CaiquanView::ReportOpened(int index) const
{
	static constexpr const char *TAB_NAMES[] = {"task", "shop", "progress"};
	if(index < int(size(TAB_NAMES)))
		BI::Report(POP_SHOW_WINDOW, {{"view_name", "lottery_ticket_center"}, {"tap_name", TAB_NAMES[index]}});
}

void ThemeBtn::OnBtn() { ActivityUtils::PopActivity(ActivityId::FEAST_TASKS); }

void ThemeBtn::ShowIcon()
{
	Obj<Activity::ActivityInfo> theme = Activity::config().Get(ActivityId::FEAST_TASKS);
	for(const auto &[word, picture] : FEAST_ICONS) {
		if(theme && Texts::Contains(theme->name, word)) {
			icon->sprite = picture;
			break;
		}
	}
}

// Hidden from new players at the slot machines.
class DockCaiquan : public Dock {
public:
	DockCaiquan() : Dock("slots_caiquan", "btnCaiquan", Right, 12) {}
	void OnStart() override { ShowDuringFeast(); }
	void OnOpened(Args) { ShowDuringFeast(); }

private:
	void ShowDuringFeast()
	{
		if(!Hall::isShowCaiquan)
			return;
		pos = Where::IsAmongSlots() ? Left : Right;
		const bool isTooEarly = Where::IsAtMachine() && NS_SLOTS::SlotsLevelModel::Level() < GameRules::FEAST_LEVEL;
		if(isTooEarly)
			Log::Info("在老虎机界面，等级小于20级不开启入口...");
		// Round, like the other buttons there.
		if(Where::IsAtMachine())
			bundleName = "slots_hall_ui";
		SetVisible(!isTooEarly);
	}
};

class DockSlotsHallCaiquan : public Dock {
public:
	DockSlotsHallCaiquan() : Dock("slots_hall_ui", "btnCaiquan", Left) {}
	void OnStart() override { ShowDuringFeast(); }
	void OnOpened(Args) { ShowDuringFeast(); }

private:
	void ShowDuringFeast()
	{
		if(Hall::isShowCaiquan)
			Show();
	}
};

REFLECT(CaiquanView, ActivityWindow)
{
	FIELDS(tab0, tab1, tab2, time);
	ON_EVENT("on_click_caiquan", OnSelect);
}

REFLECT(ThemeBtn, Component)
{
	FIELDS(icon);
	METHODS(OnBtn);
	ON_EVENT("evt_update_activity", OnUpdate);
}

DOCK(DockCaiquan, "lobby", "slots_game") { ON_EVENT("evt_caiquan_show", OnOpened); }
DOCK(DockSlotsHallCaiquan, "slots_hall") { ON_EVENT("evt_caiquan_show", OnOpened); }
}
