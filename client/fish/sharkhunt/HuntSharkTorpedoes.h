// Where the torpedoes for the shark hunt come from: fish drop some, and others are a gift for coupons that were bought during it.
#pragma once

#include "client/ui/windows/WindowBase.h"

namespace Rivu {
struct HuntSharkChargeInfo;

// The window that shows where to get torpedoes.
class HuntSharkGetTorpedo : public WindowBase {
public:
	void OnStart() override;
	void OnVipChanged();
	void OnInfo(const HuntSharkChargeInfo &info);
	void OnBtnGet();
	void OnBtnTopUp();
	void OnBtnFish();

	Ref<Label> fishCoins, couponCount, btnClaim;
	Ref<Button> btnGet;
};

// A torpedo has dropped at the table.
class HuntSharkDropTorpedo : public WindowBase {
public:
	void OnBtnOK();
};
}
