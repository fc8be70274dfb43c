/*
 * Opens the fan page and decides, when the player returns, whether to request the gift. The button
 * begins a visit in gotoFanpage, OnAppPause judges how long it lasted, and the reward arrives at
 * OnReward as an event.
 */
#include "SlotsNoticeFanpage.h"

#include "client/View.h"
#include "client/account/SlotsFbFuncModel.h"
#include "client/core/Global.h"
#include "client/rewards/GameReward.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/ui/tips/MessageTip.h"

namespace NS_SLOTS {
void SlotsNoticeFanpage::OnAppPause(bool isAway)
{
	const TimeAway::Visit visit = gotoFanpage.OnAppPause(isAway);
	// Pauses that complete no visit are ignored.
	if(visit == TimeAway::NONE)
		return;
	// Comes first, so that a player who already has the gift does not request it again, however
	// long the visit.
	if(SlotsFbFuncModel::fanpageState())
		MessageTip::ShowText("string_ninyijinglingquguogairenwudejianglile");
	else if(visit == TimeAway::LONG)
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

void SlotsNoticeFanpage::OnReward(const Rewards &rewards)
{
	// Reads fanpageState, so the model must be up to date before the event is triggered.
	ShowButtonOrThanks();
	GameReward::ShowReward(rewards);
}

void SlotsNoticeFanpage::ShowButtonOrThanks()
{
	clickBtn->SetActive(!SlotsFbFuncModel::fanpageState());
	notClick->SetActive(SlotsFbFuncModel::fanpageState());
	tips->SetActive(SlotsFbFuncModel::fanpageState());
}

REFLECT(SlotsNoticeFanpage, WindowBase)
{
	FIELDS(clickBtn, notClick, tips);
	METHODS(OnBtnGotoFanpage);
	ON_EVENT("evt_fanpage_get_reward", OnReward);
}
}
