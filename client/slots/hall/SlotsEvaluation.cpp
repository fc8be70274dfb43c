#include "SlotsEvaluation.h"

#include "client/View.h"
#include "client/account/SlotsFbFuncModel.h"
#include "client/core/Global.h"
#include "client/core/Listen.h"
#include "client/core/WrappedValue.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/platform/SDKInterface.h"
#include "client/player/Me.h"
#include "client/rewards/GameReward.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/slots/framework/SlotsMsgCenter.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"

namespace NS_SLOTS {
bool TimeAway::End()
{
	constexpr double MIN_SECONDS = 5;
	const double secondsAway = Time::RealTime() - *leaveTime;
	leaveTime.reset();
	return secondsAway >= MIN_SECONDS;
}

void SlotsEvaluation::OnStart()
{
	content1->SetActive(true);
	content2->SetActive(false);
	eval_text->text = Config::Str("string_apprate");
}

void SlotsEvaluation::OnAppPause(bool isAway)
{
	if(!gotoEvaluation.IsOn())
		return;
	if(isAway)
		return gotoEvaluation.Begin();
	if(gotoEvaluation.End())
		SlotsMsgFactory::RequestEvaluation(SlotsMsgFactory::HAS_RATED);
	CloseWindow();
}

void SlotsEvaluation::OnBtnLike()
{
	SlotsMsgFactory::RequestEvaluation(SlotsMsgFactory::LIKES);
	content1->SetActive(false);
	content2->SetActive(true);
}

void SlotsEvaluation::OnBtnComplain()
{
	SDKInterface::Inst().ShowElva("0", Me::vip().level);
	SendAnswer(SlotsMsgFactory::COMPLAINS);
}

void SlotsEvaluation::OnBtnRateNow()
{
	if(gotoEvaluation.IsOn())
		return;
	gotoEvaluation.Begin();
	SlotsMsgFactory::RequestEvaluation(SlotsMsgFactory::GOES_TO_RATE);
	App::OpenUrl(SlotsFbFuncModel::evaluation().url);
}

void SlotsEvaluation::SendAnswer(SlotsMsgFactory::RatingAnswer answer)
{
	SlotsMsgFactory::RequestEvaluation(answer);
	CloseWindow();
}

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

LISTEN("evt_opinion_wanted", Args)
{
	PopUpQueue::Add(PopUpQueue::NEWS, [] { Popup::Show("slots_evaluation", "evaluation"); });
}

HANDLE("game_success_five_star", const Json &msg)
{
	if(!SlotsMsgCenter::ReportRefusal(msg, {{3, "string_fail_received"}}))
		SlotsFbFuncModel::StopAsking();
}

HANDLE("game_attention_reward_do_attention", const Json &msg)
{
	if(SlotsMsgCenter::ReportRefusal(msg, {{-2, "string_ninyijinglingquguogairenwudejianglile"}, {-1, "string_fail_exception"}}))
		return;
	SlotsFbFuncModel::MarkFansGiftClaimed();
	EventCenter::Trigger("evt_fanpage_get_reward", {Wrap(ReadAndBookRewards(SlotsDataParser::JArrayObj(msg.At("result"), "rewards")))});
}

LISTEN("evt_big_win_end", Args args)
{
	if(SlotsModel::Inst().IsMegaWin(args.At(0).As<int64_t>()))
		SlotsFbFuncModel::PopUpEvaluation();
}

LISTEN("lottery_result_end", Args) { SlotsFbFuncModel::PopUpEvaluation(); }
LISTEN("great_moment", Args) { SlotsFbFuncModel::PopUpEvaluation(); }

REFLECT(SlotsEvaluation, WindowBase)
{
	FIELDS(content1, content2, eval_text);
	METHODS(OnBtnLater, OnBtnLike, OnBtnComplain, OnBtnRateNow, OnBtnClose);
}

REFLECT(SlotsNoticeFanpage, WindowBase)
{
	FIELDS(clickBtn, notClick, tips);
	METHODS(OnBtnGotoFanpage);
	ON_EVENT("evt_fanpage_get_reward", OnReward);
}
}
