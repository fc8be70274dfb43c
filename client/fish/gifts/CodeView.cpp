/*
 * Sends the trimmed text of the input field as a gift code. Blank input only brings a tip, and an
 * accepted code closes the window.
 */
#include "CodeView.h"

#include "GiftSender.h"
#include "client/View.h"
#include "client/ui/tips/MessageTip.h"
#include "engine/ui/InputField.h"

namespace Rivu {
void CodeView::OnBtnHuanqu()
{
	Text code = Texts::Trim(input->GetText());
	if(code.empty())
		return MessageTip::ShowText("兑换码不可为空");
	NetSender::CodeGift(code);
}

REFLECT(CodeView, WindowBase)
{
	FIELDS(input);
	METHODS(OnBtnHuanqu, OnBtnCancel);
	// After a wrong code the window stays open.
	ON_EVENT("evt_code_taken", CloseWindow);
}
}
