/*
 * Declares the window whose input field supplies the code to redeem.
 */
#pragma once

#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// Redeems a gift code.
class CodeView : public WindowBase {
public:
	void OnBtnHuanqu();
	void OnBtnCancel() { CloseWindow(); }

	Ref<InputField> input;
};
}
