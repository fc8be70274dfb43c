#pragma once

#include "SlotsMissionModel.h"
#include "engine/scene/Component.h"

namespace NS_SLOTS {
// A chest of the week, with the points that open it.
class WeekChest : public Component {
public:
	void Show(const WeekTask &chest, int64_t points);

	Ref<Label> text;
	// Shines when the chest can be opened.
	Ref<Node> light;
	Ref<Node> done;
	Ref<Button> button;
	Ref<Animator> anim;
};

// The page of the daily tasks, whose points open the chests of the week.
class SlotsDailyTask : public Component {
public:
	void OnEnable() override;
	void OnEventUpdateView();
	void OnEventReceiveWeekReward();
	void OnRewardFinish();
	void OnBtnSmallGift() { ClaimChest(SlotsMissionModel::SMALL_CHEST); }
	void OnBtnBigGift() { ClaimChest(SlotsMissionModel::BIG_CHEST); }

	Ref<LabelBase> time_left, week_time_left;
	// The parent of the cards.
	Ref<Node> content;
	Ref<Image> week_slider;
	Ref<LabelBase> week_progress;
	Ref<WeekChest> small_gift, big_gift;

private:
	void Tick();
	static void ClaimChest(SlotsMissionModel::Chest chest);
	void ShowWeek();
};
}
