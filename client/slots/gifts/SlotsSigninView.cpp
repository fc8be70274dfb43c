/*
 * Decides which window the hall queues for the daily dice: the free dice, the golden dice, the
 * last offer or the gifts. The first hall data starts the chain, and later steps come as events
 * from the dice windows and from the answer about the paid throw. Windows are queued, not opened
 * directly.
 */
#include "SlotsSigninView.h"

#include "SlotsSigninModel.h"
#include "client/View.h"
#include "client/core/EventCenter.h"
#include "client/core/GameRules.h"
#include "client/player/Me.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/store/offers/SlotsPopGifts.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	void QueueWindow(const char *window)
	{
		// The lambda keeps only the pointer and runs later, so the name must be a string literal
		// or live as long.
		PopUpQueue::Add(PopUpQueue::HALL_GREETING, [window] { Popup::Show("slots_sign_in", window); });
	}

	// Opens the window again for a throw whose purchase was confirmed after the window had closed.
	void QueueBoughtThrow()
	{
		if(!Popup::IsOpen("slots_sign_in_paid"))
			QueueWindow("slots_sign_in_paid");
	}
}

// The hall's data tells what dice there are today.
void SlotsSigninView::OnHallData()
{
	// Hall data can come repeatedly, but only the first one per component starts the chain.
	if(!exchange(hasQueuedFirstWindow, true))
		ShowFirstWindow();
}

void SlotsSigninView::ShowSigninPaid()
{
	// Asked when the event arrives, so once the paid throw is booked and the flag cleared, the
	// same event leads to the gifts.
	if(SlotsSigninModel::pay_flag())
		QueueWindow("slots_sign_in_paid");
	else
		ShowGifts();
}

void SlotsSigninView::OnBought() { QueueBoughtThrow(); }

void SlotsSigninView::OnPaidInfo()
{
	if(SlotsSigninModel::paidInfo().HasThrow())
		QueueBoughtThrow();
}

void SlotsSigninView::RemoveSigninPaid() { QueueWindow("slots_sign_in_back"); }

void SlotsSigninView::OpenDiceOrGifts() { EventCenter::Trigger("evt_signin_show_paid"); }

void SlotsSigninView::OfferGoldenDice()
{
	// When the golden dice are done for today, this leads on to the gifts. With the dice still
	// open but too few coupons, it only sends a request; OnPaidInfo then queues the window if the
	// answer tells of a bought throw.
	if(!SlotsSigninModel::pay_flag() || Me::conch() >= GameRules::GOLDEN_DICE_PRICE)
		OpenDiceOrGifts();
	else
		SlotsMsgFactory::RequestSigninPaidInfo();
}

void SlotsSigninView::ShowFirstWindow()
{
	if(SlotsSigninModel::free_flag())
		QueueWindow("slots_sign_in_free");
	else
		OfferGoldenDice();
}

void SlotsSigninView::ShowGifts()
{
	PopUpQueue::Add(PopUpQueue::OFFER, [] { SlotsPopGifts::CheckAndShowGift("login"); });
}

REFLECT(SlotsSigninView, Component)
{
	ON_EVENT("evt_hall_data", OnHallData);
	ON_EVENT("evt_signin_show_paid", ShowSigninPaid);
	ON_EVENT("evt_on_productdelivery", OnBought);
	ON_EVENT("evt_signin_get_paid_info", OnPaidInfo);
	ON_EVENT("evt_signin_remove_paid", RemoveSigninPaid);
}
}
