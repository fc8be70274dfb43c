#pragma once

#include "SlotsDailyDashModel.h"
#include "engine/scene/Component.h"
#include "engine/ui/Touch.h"

namespace NS_SLOTS {
// Explains the reward at that point by the text with this key.
struct DashRewardTip {
	static constexpr const char *EVENT = "evt_daily_dash_item_tips_show";
	Vec3 point;
	Text key;
};

// A reward of the track. A tap takes it once it is reached; a longer press explains it.
class SlotsDailyDashPassRewardItem : public Component, public PressHooks {
public:
	using ItemType = DashRewardClaimed::ItemType;
	using enum DashRewardClaimed::ItemType;
	void SetRewardItemData(const SlotsDailyDashPassReward &item, ItemType itemType);
	void OnBtnCollect();
	void OnEvtDailyDashGetPassReward(const DashRewardClaimed &claimed);
	void OnPointerDown(const Pointer &) override;
	void OnPointerUp(const Pointer &) override;
	void OnPointerExit(const Pointer &) override;

	// The backgrounds of both rows.
	Ref<Node> paid_bg, free_bg;
	// The light of a reward that can be claimed.
	Ref<Node> Img_can_claim;
	Ref<Image> Img_item_icon;
	Ref<Node> Go_suo, Go_complete, Go_mask;
	Ref<LabelBase> Text_count;

private:
	SlotsDailyDashPassReward curItem;
	ItemType item_type = PAID;
	// The reward is reached and not yet claimed.
	bool isCanCollect = false;
};

// A step of the track, with its part of the bar between both rewards.
class DashStepColumn : public Component {
public:
	// Half of the way between two steps lies in each one's column.
	Ref<Image> before, after;
	// Shown once the step is reached.
	Ref<Node> reached;
	Ref<Label> points;
	Ref<SlotsDailyDashPassRewardItem> paid, free;
};

// The track: one column per step, with the reward of the pass above and the free one below.
class SlotsDailyDashRewards : public Component {
public:
	void OnEnable() override;
	void OnEvtGetPassInfo() { ShowTrack(); }
	void OnEvtBuyPass();
	void OnBtnFortunejar();
	// Writes the points, whole ones without decimals.
	static Text FormatPoints(float points);

	Ref<LabelBase> Text_points;
	Ref<ScrollView> track;
	Ref<LongList> RT_content;
	// The coins in the jar.
	Ref<LabelBase> TMP_coin_count;
	// The lock for players without the pass.
	Ref<Node> Go_suo;

private:
	void ShowTrack();
	void ShowStep(int index, Ref<Node> column);
	void MoveContentOffset();
	// The first step with a reward that can be claimed.
	std::optional<int> FirstDue() const;

	// The track has slid to its first place.
	bool isPlaced = false;
};
}
