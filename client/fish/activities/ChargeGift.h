#pragma once

#include "ActivityBase.h"

namespace Rivu {
// A gift for players who have topped up enough during the activity.
class ChargeGift : public ActivityBase {
public:
	void Init(const Json &data) override;
	void OnBtnGet();
	// Tops up in the store.
	void OnBtnShop();
	void OnReward();
	void OnPurchase();

	Ref<Button> btnGet;
	// Shown in place of `btnGet` while something is missing.
	Ref<Node> btnShop;
	Ref<Image> btnImage, slider, laser;
	Ref<Label> btnLabel, date, percent;

private:
	// The button is grey while it can't be pressed.
	void WriteOnButton(const char *textKey);
};
}
