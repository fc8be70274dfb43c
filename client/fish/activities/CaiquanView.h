#pragma once

#include "ActivityView.h"
#include "Countdown.h"
#include "SideTab.h"

namespace Rivu {
// The festival's window: how far the player is, tasks that earn cookies, and what these buy.
class CaiquanView : public ActivityWindow {
public:
	void OnStart() override;

	Ref<SideTab> tab0, tab1, tab2;
	// Until all of it is over.
	Ref<Countdown> time;

protected:
	void Ask() override;
	Activity::Infos Running() const override { return Activity::themes; }
	void ShowTabs() override;
	void Report(int index) const override;
};
}
