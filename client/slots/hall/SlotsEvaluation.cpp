#include "SlotsEvaluation.h"

#include "client/View.h"
#include "client/account/SlotsFbFuncModel.h"
#include "client/core/Listen.h"
#include "client/net/NetCenter.h"
#include "client/platform/SDKInterface.h"
#include "client/player/Me.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/slots/framework/SlotsMsgCenter.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/windows/Popup.h"

namespace NS_SLOTS {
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

LISTEN("evt_opinion_wanted", Args)
{
	PopUpQueue::Add(PopUpQueue::NEWS, [] { Popup::Show("slots_evaluation", "evaluation"); });
}

HANDLE("game_success_five_star", const Json &msg)
{
	if(!SlotsMsgCenter::ReportRefusal(msg, {{3, "string_fail_received"}}))
		SlotsFbFuncModel::StopAsking();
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
}
