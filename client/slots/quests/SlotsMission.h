#pragma once

#include "Slots.h"
#include "WindowBase.h"

namespace NS_SLOTS {
// The missions: a page for the day and the week, one for the pigs.
class SlotsMission : public WindowBase {
public:
	void OnTab(int page);

	Ref<Toggle> toggle_dailytask, toggle_luckypiggy;
	Ref<Node> dailytask, luckypiggy;
};

// Missions come one after the other; their points open the chests of the week.
class SlotsDailyTask : public Component {
public:
	void OnEnable() override;
	void OnEventUpdateView(Args);
	void OnEventReceiveWeekReward(Args);
	void OnRewardFinish(Args);
	void OnBtnGift(int chest);
	void Tick();

	Ref<Lettering> time_left, week_time_left;
	// The cards.
	Ref<Node> content;
	Ref<Image> week_slider;
	Ref<Lettering> week_progress;
	Ref<Node> small_gift, big_gift;

private:
	void ShowWeek(int64_t points);
	void ShowChest(Ref<Node> chest, size_t tier, int64_t points) const;
};
}
