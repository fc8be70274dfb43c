#pragma once

#include "Slots.h"
#include "WindowBase.h"

namespace NS_SLOTS {
// The missions: a page for the day and the week, one for the pigs.
class SlotsMission : public WindowBase {
public:
	void OnBtnDailyTask() { ShowPage(toggle_dailytask, dailytask); }
	void OnBtnLuckyPiggy() { ShowPage(toggle_luckypiggy, luckypiggy); }

	Ref<Toggle> toggle_dailytask, toggle_luckypiggy;
	Ref<Node> dailytask, luckypiggy;

private:
	void ShowPage(Ref<Toggle> tab, Ref<Node> page);
};

// Missions come one after the other; their points open the chests of the week.
class SlotsDailyTask : public Component {
public:
	void OnEnable() override;
	void OnEventUpdateView(Args);
	void OnEventReceiveWeekReward(Args);
	void OnRewardFinish(Args);
	void OnBtnSmallGift() { CollectChest(1); }
	void OnBtnBigGift() { CollectChest(2); }
	void Tick();

	Ref<LabelBase> time_left, week_time_left;
	// The parent of the cards.
	Ref<Node> content;
	Ref<Image> week_slider;
	Ref<LabelBase> week_progress;
	Ref<Node> small_gift, big_gift;

private:
	void CollectChest(int chest);
	void ShowWeek(int64_t points);
	void ShowChest(Ref<Node> chest, size_t tier, int64_t points) const;
};
}
