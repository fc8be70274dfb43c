#pragma once

#include "Component.h"
#include "SlotsDailyDashModel.h"
#include "Touch.h"

namespace NS_SLOTS {
// One reward of the track. A tap takes it once it is reached; a finger that stays is told what it is.
class SlotsDailyDashPassRewardItem : public Component, public PressHooks {
public:
	enum ItemType { FREE, PAID };
	void SetRewardItemData(const SlotsDailyDashPassReward &item, int32_t itemType);
	void OnBtnCollect();
	void OnEvtDailyDashGetPassReward(Args args);
	void OnPointerDown(const Pointer &) override;
	void OnPointerUp(const Pointer &) override;
	void OnPointerExit(const Pointer &) override;

	// The grounds of both rows, and the light of what can be taken.
	Ref<Node> paid_bg, free_bg, Img_can_claim;
	Ref<Image> Img_item_icon;
	Ref<Node> Go_suo, Go_complete, Go_mask;
	Ref<Lettering> Text_count;

private:
	SlotsDailyDashPassReward curItem;
	int32_t item_type = PAID;
	bool isCanCollect = false;
};

// The track: a step a column, with the pass's reward above it and the one for everybody below.
class SlotsDailyDashRewards : public Component {
public:
	void OnEnable() override;
	void OnEvtGetPassInfo(Args);
	void OnEvtBuyPass(Args);
	void OnBtnFortunejar();
	// Without a fraction that is none.
	static Text Points(float points);

	Ref<Lettering> Text_points;
	Ref<ScrollView> track;
	Ref<LongList> RT_content;
	// The jar: what is in it, and whether the player will get it.
	Ref<Lettering> TMP_coin_count;
	Ref<Node> Go_suo;

private:
	void ShowStep(int index, Ref<Node> column);
	void MoveContentOffset();
	// The first step of which something can be taken, or -1.
	int FirstDue() const;

	bool isPlaced = false;
};
}
