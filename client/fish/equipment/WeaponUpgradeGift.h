// A limited offer: a stronger cannon with extra rewards, for coupons.
#pragma once

#include "client/core/Namespaces.h"
#include "client/store/offers/WeaponLevelUpGiftData.h"
#include "client/ui/windows/WindowBase.h"

namespace NS_SLOTS {
// The gift's button at the table, with the remaining time.
class WeaponUpgradeGiftBtn : public Component {
public:
	void OnStart() override { CallNowAndEvery(&WeaponUpgradeGiftBtn::CountDown, 1); }
	void OnClickGift();
	// Whether the gift's cannon is no weaker than the player's best.
	static bool IsUseful();

	Ref<Node> giftBtn;
	Ref<LabelBase> timeText;

private:
	void CountDown();
};

// The window that sells the gift.
class WeaponUpgradeGiftPanel : public WindowBase {
public:
	void OnStart() override;
	void OnGetRewardBtnClick();
	void OnBtnClose();

	// The room that its cannon unlocks.
	Ref<LabelBase> unlockedRoom;
	Ref<Image> cannonPicture;
	Ref<LabelBase> newPriceContentText, newPriceText, oldPriceText, timeText, multipleText;
	// Each has an "iconImg" and a "numText".
	SharedList<Ref<Node>> rewardsTrans;

private:
	void CountDown();

	CannonOffers::Info info;
};

// Announces what a stronger cannon has unlocked, with a text for each UpgradeGift.
class WeaponUpgradeGiftUnlock : public WindowBase {
public:
	static void Open(UpgradeGift gift);
	void Init(UpgradeGift gift);
	void OnBtnClose();

	Ref<LabelBase> multipeImg, hintImg, OKText;
};
}
