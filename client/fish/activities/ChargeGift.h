#pragma once

#include "ActivityBase.h"

namespace Rivu {
// A gift for those who have topped up enough while it runs.
class ChargeGift : public ActivityBase {
public:
	void Init(const Json &data) override;
	void OnBtnGet();
	void OnReward(Args);
	// The player has paid for something.
	void Ask(Args);

	Ref<Button> btnGet;
	Ref<Image> btnImage, slider, laser;
	Ref<Label> btnLabel, date, percent;

private:
	void Show(const char *words, bool isGrey);
};
}
