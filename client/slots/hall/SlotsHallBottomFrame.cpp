/*
 * Runs the row of buttons at the bottom of the hall: spreads them over the width, opens their
 * windows and fetches what they need. The relics button depends on an activity, so the row is
 * arranged at the start and again when the activities change. The ranking button is likewise
 * checked at the start and with new hall data.
 */
#include "SlotsHallBottomFrame.h"

#include "SlotsRankingModel.h"
#include "client/View.h"
#include "client/models/Hall.h"
#include "client/names/Activities.h"
#include "client/net/CommonSender.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace NS_SLOTS {
void SlotsHallBottomFrame::OnStart()
{
	Arrange();
	RequestRelics();
	NetSender::RequestMagicInfo();
	AllowRanking();
}

void SlotsHallBottomFrame::OnActivities()
{
	Arrange();
	RequestRelics();
}

void SlotsHallBottomFrame::OnMailView() { Popup::Show("slots_mail", "mail"); }

void SlotsHallBottomFrame::OnBtnInbox()
{
	// Only asks for the mail; the window opens in OnMailView, on "popup_mail_view".
	NetSender::RequestMailInfo();
	MessageTip::ShowWhenSlow("message_list");
}

void SlotsHallBottomFrame::OnBtnVIP() { Popup::Show("slots_vip", "Vip"); }

void SlotsHallBottomFrame::OnBtnRanking() { Popup::Show("slots_ranking", "Ranking"); }

void SlotsHallBottomFrame::Arrange()
{
	constexpr float ENDS_WIDTH = 480;
	if(!bottom_3)
		return;

	const bool hasRelics = Hall::IsOpen(ActivityId::RELICS);
	bottom_8->SetActive(hasRelics);
	deviding_5->SetActive(hasRelics);

	// The buttons share the width between the parts at both ends.
	const int count = hasRelics ? 6 : 5;
	// At a width of 1280, five buttons get a step of (1280 - 480) / 5 = 160 and stand at -320,
	// -160, 0, 160 and 320, centred on 0.
	const float step = ceil((node->WholeSize().x - ENDS_WIDTH) / float(count));
	const float first = -step * float(count - 1) / 2;
	const Ref<Node> buttons[] = {bottom_3, bottom_4, bottom_5, bottom_6, bottom_7, bottom_8};
	const Ref<Node> lines[] = {deviding_1, deviding_2, deviding_3, deviding_4, deviding_5};

	for(int i = 0; i < count; ++i) {
		buttons[i]->localPos.x = first + step * float(i);
		// A line stands halfway to the next button, so the last button has none.
		if(i + 1 < count)
			lines[i]->localPos.x = first + step * (float(i) + 0.5f);
	}
}

void SlotsHallBottomFrame::AllowRanking()
{
	if(Ref<Button> ranking = bottom_5->FindFirst<Button>())
		ranking->interactable = SlotsRankingModel::RankingSystemOpen();
}

void SlotsHallBottomFrame::RequestRelics()
{
	// The order matters: the flag is set only while relics are open, so an early call does not use
	// up the single request.
	if(Hall::IsOpen(ActivityId::RELICS) && !exchange(hasRequestedRelics, true))
		NetSender::RequestRelics();
}

REFLECT(SlotsHallBottomFrame, Component)
{
	FIELDS(bottom_3, bottom_4, bottom_5, bottom_6, bottom_7, bottom_8, deviding_1, deviding_2, deviding_3, deviding_4, deviding_5);
	METHODS(OnBtnBag, OnBtnInbox, OnBtnVIP, OnBtnRanking);
	ON_EVENT("popup_mail_view", OnMailView);
	ON_EVENT("evt_new_activity_update", OnActivities);
	ON_EVENT("evt_hall_data", AllowRanking);
}
}
