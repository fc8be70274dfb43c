#pragma once

#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// Redeems a card for phone credit.
class BagUseCard : public WindowBase {
public:
	void SetData(int itemId);
	void OnBtnOK();

	Ref<InputField> phoneNum;

private:
	int64_t cardId = 0;
};
}
