// A stronger cannon for coupons, with rewards on top, for a while.
#pragma once

#include "WeaponLevelUpGiftData.h"
#include "WindowBase.h"

namespace NS_SLOTS {
using namespace Rivu;

// Tells on the table how long it is still there.
class WeaponUpgradeGiftBtn : public Component {
public:
	void OnStart() override { CallEvery(&WeaponUpgradeGiftBtn::CountDown, 0, 1); }
	void OnClickGift();
	// Whether the player's cannon still gains by the gift.
	static bool IsUseful();

	Ref<Node> giftBtn;
	Ref<Lettering> timeText;

private:
	void CountDown();
};

class WeaponUpgradeGiftPanel : public WindowBase {
public:
	static void Open() { WeaponLevelUpGiftData::ShowOffer(); }
	void OnStart() override;
	void OnGetRewardBtnClick();
	void OnBtnClose();
	void OnGiftBuy(Args) { CloseWindow(); }

	// Which room its cannon opens.
	Ref<Lettering> opens;
	Ref<Lettering> newPriceContentText, newPriceText, oldPriceText, timeText, multipleText;
	// Each has an "iconImg" and a "numText".
	List<Ref<Node>> rewardsTrans;

private:
	void CountDown();

	WeaponLevelUpInfo::Info info;
};

// What a stronger cannon has opened, a word for each gift.
class WeaponUpgradeGiftUnlock : public WindowBase {
public:
	static void Open(int index);
	void Init(int index);
	void OnBtnClose();

	Ref<Lettering> multipeImg, hintImg, OKText;
};
}
