#pragma once

#include "Slots.h"
#include "SlotsMissionModel.h"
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
	void OnBtnSmallGift() { CollectChest(SlotsMissionModel::SMALL_CHEST); }
	void OnBtnBigGift() { CollectChest(SlotsMissionModel::BIG_CHEST); }
	void Tick();

	Ref<LabelBase> time_left, week_time_left;
	// The parent of the cards.
	Ref<Node> content;
	Ref<Image> week_slider;
	Ref<LabelBase> week_progress;
	// The chests of the week.
	Ref<Node> small_gift, big_gift;

private:
	static void CollectChest(SlotsMissionModel::Chest chest);
	void ShowWeek(int64_t points);
	static void ShowChest(Ref<Node> picture, SlotsMissionModel::Chest chest, int64_t points);
};
}
