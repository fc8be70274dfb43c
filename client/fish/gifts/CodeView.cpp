#include "CodeView.h"

#include "GiftSender.h"
#include "client/View.h"
#include "client/messages/LobbyMessages.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/rewards/GameReward.h"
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

HANDLE("user_fishExCode", const MsgCodeGift &msg)
{
	constexpr int32_t WRONG_CODE = 1;
	if(msg.code)
		MessageTip::ShowText(msg.code == WRONG_CODE ? "string_shuruduihuanmayouwu" : "string_ninyijingshiyongguozhegeduihuanmale");
	else {
		EventCenter::Trigger("evt_code_taken");
		GameReward::ShowReward(BookRewards(msg.items));
	}
}

REFLECT(CodeView, WindowBase)
{
	FIELDS(input);
	METHODS(OnBtnHuanqu, OnBtnCancel);
	ON_EVENT("evt_code_taken", OnTaken);
}
}
