#pragma once

#include "ActivityWindow.h"
#include "client/ui/widgets/Countdown.h"
#include "client/ui/widgets/SideTab.h"

namespace Rivu {
// The feast window: the player's progress, tasks that earn cookies, and items to buy with them.
class CaiquanView : public ActivityWindow {
public:
	void OnStart() override;

	// The progress, the tasks and the goods.
	Ref<SideTab> tab0, tab1, tab2;
	// The time until the feast ends.
	Ref<Countdown> time;

protected:
	void SendRequest() override;
	Activity::Infos RunningActivities() const override { return Activity::feastActivities(); }
	void ShowTabs() override;
	void ReportOpened(int index) const override;
};
}
