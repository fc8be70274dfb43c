#pragma once

#include "SlotsDailyDashRewards.h"
#include "client/slots/messages/Slots.h"
#include "client/ui/windows/WindowBase.h"

namespace NS_SLOTS {
// The daily dash: a page for the tasks, and one for the track of rewards that their points reach.
class SlotsDailyDashMain : public WindowBase {
public:
	// The pages by the numbers of their tabs.
	enum Page { TASKS, REWARDS };

	void OnStart() override;
	void OnTab(int tab);
	void OnBtnPass();
	void OnBtnRule();
	void OnBtnMask() { HideRewardDescriptions(); }

	void ShowState();
	// The pass or the jar has paid.
	void OnPaid(const Rewards &rewards);
	void OnRewardClaimed(const DashRewardClaimed &claimed);
	void OnAnimEnd();
	void OnTipsShow(const DashRewardTip &tip);
	void OnTipsHide() { Go_Tips->SetActive(false); }

	Ref<Toggle> troggler_mission, troggler_rewards;
	Ref<Node> Go_mission, Go_rewards;
	Ref<LabelBase> text_time;
	// Explains a reward while a finger is on it.
	Ref<Node> Go_Tips;
	Ref<LabelBase> TMP_desc;
	Ref<Node> Go_btn_get, Go_has_get;
	Ref<Node> Go_red_dot;
	Ref<LabelBase> Go_red_dot_text;

private:
	static void HideRewardDescriptions();
	void ShowPage(Page page);
	void Tick();
};
}
