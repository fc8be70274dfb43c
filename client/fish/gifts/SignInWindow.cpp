/*
 * Draws the calendar from Sign and sends the sign-in. Sign::days() is both the number of claimed
 * days and the index of the next one: after 5 days, cells 0 to 4 are claimed and cell 5 is next.
 * The window marks nothing as signed itself; it redraws on "evt_refresh_signin" and requests a new
 * calendar when the day changes.
 */
#include "SignInWindow.h"

#include "GiftSender.h"
#include "Sign.h"
#include "client/View.h"
#include "client/fish/equipment/WayToGet.h"
#include "client/models/Bag.h"
#include "client/net/CommonSender.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Items.h"
#include "client/tables/Readable.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
void SignInDay::ShowDay(int dayIndex, bool isWanted)
{
	const SignInItemDate &data = Sign::data()[dayIndex];
	const bool isClaimed = dayIndex < Sign::days();
	// Once today is signed, the next index means tomorrow, so canSign must hold as well.
	const bool isToday = dayIndex == Sign::days() && Sign::canSign();
	Obj<Config::Item> item = Config::GetItem(data.itemId);
	icon->sprite = ItemPicture::Of(data.itemId);
	count->text = Readable::FormatItemCount(data.itemId, data.count);
	day->text = to_string(dayIndex + 1);

	special->SetActive(data.special);
	node->Get<Button>()->interactable = isToday;
	today->SetActive(isToday);
	ribbon->SetActive(data.double_value);
	vip->text = Readable::Vip(data.double_value) + " x2";
	wanted->SetActive(isWanted && !isClaimed);
	mask->SetActive(isClaimed);
	check->SetActive(isClaimed);
}

void SignIn::OnStart()
{
	constexpr int DAYS_PER_ROW = 7;
	// Must precede InitSignData, which passes wantedDay on to the cells.
	MarkWantedDay();
	InitSignData();
	// Scrolls the row of that day to the top.
	const int today = Sign::days() - (Sign::canSign() ? 0 : 1);
	// With no wanted day, this is the day due now or else the last one signed; max turns -1 into
	// 0.
	const int day = wantedDay.value_or(max(today, 0));
	// Rounds up, so 30 cells make 5 rows. At least 2 keeps the division below from dividing by
	// zero.
	const int rows = max((buttons.Size() + DAYS_PER_ROW - 1) / DAYS_PER_ROW, 2);
	RebuildLayout(days->content);
	// Day index 15 lies in row 2 of 5, which gives 1 - 2/4 = 0.5.
	days->SetPosition({0, 1 - float(day / DAYS_PER_ROW) / float(rows - 1)});
}

void SignIn::OnNextDay() { NetSender::SignInInfo(); }

void SignIn::OnBtnDay(int index)
{
	if(index == Sign::days())
		SignToday();
}

void SignIn::OnBtnVip() { Popup::Show("ui_lobby", "vip"); }

void SignIn::SignToday()
{
	if(Sign::canSign())
		NetSender::Sign();
}

void SignIn::InitSignData()
{
	signDay->text = to_string(Sign::days());
	btnSign->SetActive(Sign::canSign());
	later->SetActive(!Sign::canSign());
	for(int i = 0; i < buttons.Size(); ++i) {
		const bool isInPeriod = i < ssize(Sign::data());
		buttons.At(i)->SetActive(isInPeriod);
		// An empty wantedDay equals no index, so no cell is marked.
		if(isInPeriod)
			buttons.At(i)->Get<SignInDay>()->ShowDay(i, i == wantedDay);
	}
}

void SignIn::MarkWantedDay()
{
	constexpr float READ_SECONDS = 4;
	const optional<int> itemId = WantedItem::Take();
	if(!itemId)
		return;

	// Starts at the first unclaimed day and stops at the first match, so the nearest day that
	// brings the item wins.
	for(int day = Sign::days(); !wantedDay && day < ssize(Sign::data()); ++day) {
		if(Sign::data()[day].itemId == itemId)
			wantedDay = day;
	}
	if(!wantedDay)
		return;

	const Text name = Config::ItemName(*itemId);
	MessageTip::ShowPlain(Texts::Format(Config::Str("string_sign_brings"), {*wantedDay + 1, name}), READ_SECONDS);
}

REFLECT(SignInDay, Component) { FIELDS(icon, count, day, vip, special, today, ribbon, wanted, mask, check); }

REFLECT(SignIn, WindowBase)
{
	FIELDS(days, buttons, signDay, btnSign, later);
	METHODS(OnBtnDay, OnBtnSign, OnBtnVip);
	ON_EVENT("evt_refresh_signin", InitSignData);
	ON_EVENT("NEXT_DAY_TRIGGER", OnNextDay);
}
}
