#pragma once

#include "ActivityWindow.h"

namespace Rivu {
// The running activities with their remaining time.
class ActivityView : public ActivityWindow {
public:
	void OnStart() override;
	void OnJump(const Text &activity) override;
	// The notice board shares this window.
	void OnBtnNotice();
	void OnBtnNext();

	// The original of all tabs.
	Ref<Node> tab;
	// The notice board, and the button that opens it in place of the activities.
	Ref<Node> anchor_notice, btnNotice;
	// Leads to the next activity with something to claim. `allDone` stands there when there is none.
	Ref<Node> btnNext, allDone;
	Ref<ScrollView> scrollView;

protected:
	void SendRequest() override;
	Activity::Infos RunningActivities() const override;
	void ShowTabs() override;
	void ScrollToTab(int index) override;
	void ReportOpened(int index) const override;

private:
	void FillTab(Ref<SideTab> sideTab, int index);
	void ShowNextButton();

	std::vector<Ref<Node>> tabs;
};
}
