#pragma once

#include "client/ui/windows/WindowBase.h"

namespace NS_SLOTS {
// The missions: a page for the daily tasks, one for the pigs.
class SlotsMission : public WindowBase {
public:
	void OnBtnDailyTask() { ShowPage(toggle_dailytask, dailytask); }
	void OnBtnLuckyPiggy() { ShowPage(toggle_luckypiggy, luckypiggy); }

	Ref<Toggle> toggle_dailytask, toggle_luckypiggy;
	Ref<Node> dailytask, luckypiggy;

private:
	void ShowPage(Ref<Toggle> tab, Ref<Node> page);
};
}
