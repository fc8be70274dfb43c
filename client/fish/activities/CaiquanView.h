#pragma once

#include "ActivityView.h"
#include "client/ui/Countdown.h"
#include "client/ui/SideTab.h"

namespace Rivu {
// The festival window: the player's progress, tasks that earn cookies, and items to buy with them.
class CaiquanView : public ActivityWindow {
public:
	void OnStart() override;

	// The progress, the tasks and the goods.
	Ref<SideTab> tab0, tab1, tab2;
	// The time until the festival ends.
	Ref<Countdown> time;

protected:
	void SendRequest() override;
	Activity::Infos RunningActivities() const override { return Activity::festivalActivities(); }
	void ShowTabs() override;
	void ReportOpened(int index) const override;
};

// The festival button; its icon follows the current festival.
class ThemeBtn : public Component {
public:
	void OnStart() override { ShowIcon(); }
	void OnUpdate(Args) { ShowIcon(); }
	void OnBtn();

	Ref<Image> icon;

private:
	void ShowIcon();
};
}
