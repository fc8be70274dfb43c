#pragma once

#include "MsgWeaponPrivilege.h"
#include "client/core/TimeLeft.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
class ActivityTipsPointer;

// The window that sells the pack beside the abilities of strong cannons.
class WeaponPromotion : public WindowBase {
public:
	// `timeLeft`: until the pack is no longer sold.
	void SetData(const MsgWeaponPrivilege &msg, TimeLeft timeLeft);
	void OnBtnBuy();

	Ref<LabelBase> value, time, price;
	SharedList<Ref<Image>> icons;
	SharedList<Ref<LabelBase>> counts;
	SharedList<Ref<ActivityTipsPointer>> pointer;

private:
	void Tick();

	TimeLeft saleTimeLeft;
	// In coupons.
	int nPrice = 0;
	Text prodId;
};
}
