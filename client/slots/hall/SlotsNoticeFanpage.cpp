#include "SlotsNoticeFanpage.h"

#include "client/View.h"
#include "client/account/SlotsFbFuncModel.h"
#include "client/core/Global.h"
#include "client/core/WrappedValue.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/rewards/GameReward.h"
#include "client/slots/framework/SlotsMsgCenter.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/ui/tips/MessageTip.h"

namespace NS_SLOTS {
void SlotsNoticeFanpage::OnAppPause(bool isAway)
{
	if(!gotoFanpage.IsOn())
		return;
	if(isAway)
		return gotoFanpage.Begin();
	const bool hasVisited = gotoFanpage.End();
	if(SlotsFbFuncModel::fanpageState)
		MessageTip::ShowText("string_ninyijinglingquguogairenwudejianglile");
	else if(hasVisited)
		SlotsMsgFactory::GetFanPageReward();
	else
		MessageTip::ShowText("string_notfocus");
}

void SlotsNoticeFanpage::OnBtnGotoFanpage()
{
	if(gotoFanpage.IsOn())
		return;
	gotoFanpage.Begin();
	App::OpenUrl(Global::fanPageUrl());
}

void SlotsNoticeFanpage::OnReward(Args args)
{
	ShowButtonOrThanks();
	GameReward::ShowReward(Unwrap<Rewards>(args.At(0)));
}

void SlotsNoticeFanpage::ShowButtonOrThanks()
{
	clickBtn->SetActive(!SlotsFbFuncModel::fanpageState);
	notClick->SetActive(SlotsFbFuncModel::fanpageState);
	tips->SetActive(SlotsFbFuncModel::fanpageState);
}

HANDLE("game_attention_reward_do_attention", const Json &msg)
{
	if(SlotsMsgCenter::ReportRefusal(msg, {{-2, "string_ninyijinglingquguogairenwudejianglile"}, {-1, "string_fail_exception"}}))
		return;
	SlotsFbFuncModel::MarkFansGiftClaimed();
	EventCenter::Trigger("evt_fanpage_get_reward", {Wrap(ReadAndBookRewards(SlotsDataParser::JArrayObj(msg.At("result"), "rewards")))});
}

REFLECT(SlotsNoticeFanpage, WindowBase)
{
	FIELDS(clickBtn, notClick, tips);
	METHODS(OnBtnGotoFanpage);
	ON_EVENT("evt_fanpage_get_reward", OnReward);
}
}
