#pragma once

#include "SlotsAccumulateChargeModel.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/ui/tips/ActivityTips.h"

namespace NS_SLOTS {
// A tier of the top-up rewards: a sum of coupons to buy, and what it brings.
class AccumulateChargeItem : public Component {
public:
	using Tier = AccumulateChargeRewardItem;
	void SetItemContent(const Tier &tier);
	// Shows how many coupons are missing.
	void SetItemDesc(int count);
	void OnNoGetBtnClick();
	void OnGoBtnClick();
	void OnGetBtnClick();

	Ref<Label> rechargeTMP, progressTMP, target;
	Ref<Image> fillImg;
	Ref<Node> noGetBtn, goBtn, getBtn, getDoneImg;
	SharedList<Ref<Image>> icons;
	SharedList<Ref<Label>> counts;
	SharedList<Ref<ActivityTipsPointer>> tips;

private:
	int id = 0;
	Tier::State state = Tier::CLOSED;
};

// Top-up rewards, a page of the Events window: gifts for the sum of all purchases within some days.
class AccumulateChargeMain : public Component {
public:
	void OnEnable() override;
	void ShowTiers();
	void OnReward(const Rewards &rewards);
	void OnRewardSeen();
	void OnCoupons();
	void OnGetAllBtnClick();

	Ref<Label> activityTimeTMP;
	Ref<Node> content, getAllBtn;
	// The rewards of the last tier, in the picture above all.
	SharedList<Ref<Image>> bestIcons;
	SharedList<Ref<Label>> bestCounts;

private:
	void ShowBest(const AccumulateChargeItem::Tier &tier);
	// Adds the first tiers, the claimed ones last.
	void AddTiers(size_t count);
	Ref<AccumulateChargeItem> AddTier(const AccumulateChargeItem::Tier &tier);
	void UpdateWhenOver();

	// The reward has balls for the ball game, which has to be told.
	bool isShowbBllinko = false;
};
}
