/*
 * Asks the player for an opinion and reports each answer through SlotsMsgFactory. A like swaps
 * content1 for content2 and keeps the window open; the way to the rating page does so too, until
 * gotoEvaluation tells OnAppPause that the visit is over.
 */
#include "SlotsEvaluation.h"

#include "client/View.h"
#include "client/account/SlotsFbFuncModel.h"
#include "client/platform/SDKInterface.h"
#include "client/player/Me.h"

namespace NS_SLOTS {
void SlotsEvaluation::OnStart()
{
	content1->SetActive(true);
	content2->SetActive(false);
	eval_text->text = Config::Str("string_apprate");
}

void SlotsEvaluation::OnAppPause(bool isAway)
{
	const TimeAway::Visit visit = gotoEvaluation.OnAppPause(isAway);
	if(visit == TimeAway::NONE)
		return;
	// Only a long visit is reported as a rating; a shorter one just closes the window.
	if(visit == TimeAway::LONG)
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
	// A second tap during the visit neither reports again nor opens the page twice.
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

REFLECT(SlotsEvaluation, WindowBase)
{
	FIELDS(content1, content2, eval_text);
	METHODS(OnBtnLater, OnBtnLike, OnBtnComplain, OnBtnRateNow, OnBtnClose);
}
}
