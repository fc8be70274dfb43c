/*
 * Draws the sign-in calendar from the state in Sign and sends the player's requests. Sign::days
 * counts the days already taken, so it is also the index of the next one: lower indexes are
 * masked, and that one can be tapped while canSign holds. A tap changes nothing here by itself;
 * the days are drawn again when the refresh event comes. The change to a new day requests the data
 * anew.
 */
#include "SignIn.h"

#include "Bag.h"
#include "GameRules.h"
#include "ItemId.h"
#include "Items.h"
#include "LobbySender.h"
#include "MessageTip.h"
#include "Obtain.h"
#include "Popup.h"
#include "Readable.h"
#include "Sign.h"
#include "View.h"

namespace Rivu {
void SignIn::OnStart()
{
	constexpr int DAYS_PER_ROW = 7;
	// Must come first, since both the marks on the days and the scrolling depend on the sought
	// day.
	FindSought();
	InitSignData();
	// Scrolls the current day's row to the top.
	int rows = std::max((buttons.Size() + DAYS_PER_ROW - 1) / DAYS_PER_ROW, 2),
		row = std::max(soughtDay < 0 ? Sign::days - !Sign::canSign : soughtDay, 0) / DAYS_PER_ROW;
	RebuildNow(days->content);
	// 1 is the top and 0 the bottom. With 31 buttons there are 5 rows; index 16 lies in row 2,
	// which gives 1 - 2/4 = 0.5. At least 2 rows are counted, to avoid a division by zero. Without
	// a sought day, the row is that of the next day, or of the last one taken if today's is gone.
	days->SetPosition({0, 1 - float(row) / float(rows - 1)});
}

void SignIn::FindSought()
{
	// Cleared as it is read, so that the wish counts for one opening only. 0 means that nothing is
	// sought.
	int thing = std::exchange(Sought::thing, 0);
	// Days already taken are passed over, and the first match ends the search.
	for(int i = Sign::days; thing && soughtDay < 0 && i < int(Sign::data.size()); ++i)
		if(Sign::data[size_t(i)].itemId == thing)
			soughtDay = i;
	if(soughtDay >= 0)
		MessageTip::Inst()->Show(Texts::Format(Config::Str("string_sign_brings"),
									 {soughtDay + 1, Config::Str(Config::GetItem(thing)->itemName)}),
			4);
}

void SignIn::InitSignData()
{
	signDay->text = std::to_string(Sign::days);
	btnSign->SetActive(Sign::canSign);
	for(int i = 0; i < buttons.Size(); ++i) {
		// Buttons beyond the month's data are hidden, and ShowDay, which reads the data by index,
		// is not called for them.
		buttons.At(i)->SetActive(size_t(i) < Sign::data.size());
		if(buttons.At(i)->IsActive())
			ShowDay(buttons.At(i), i);
	}
}

void SignIn::ShowDay(Ref<Node> button, int index)
{
	const SignInItemDate &day = Sign::data[size_t(index)];
	// A wing's count is in days, but the limit for a permanent one is in hours, hence the division
	// by 24 below.
	bool isReceived = index < Sign::days, isWing = ItemId::IsWing(day.itemId);
	Obj<Config::Item> item = Config::GetItem(day.itemId);
	button->Find("icon")->Get<Image>()->sprite = Asset::LoadSprite("atlas_icon", item ? item->icon : "");
	button->Find("count")->Get<LabelBase>()->text = !isWing ? "x" + Readable::FormatNumber(day.count)
		: day.count >= GameRules::PERMANENT_HOURS / 24
		? Config::Str("永久")
		: Texts::Format(Config::Str("string_Xtian2"), {day.count});
	button->Find("day")->Get<LabelBase>()->text = std::to_string(index + 1);
	button->Find("special")->SetActive(day.special);
	button->Get<Button>()->interactable = index == Sign::days && Sign::canSign;
	button->Find("today")->SetActive(index == Sign::days && Sign::canSign);
	button->Find("ribbon")->SetActive(day.double_value);
	button->Find("ribbon/vip")->Get<LabelBase>()->text = "VIP " + std::to_string(day.double_value) + " x2";
	button->Find("sought")->SetActive(index == soughtDay && !isReceived);
	button->Find("mask")->SetActive(isReceived);
	button->Find("check")->SetActive(isReceived);
}

void SignIn::OnBtnDay(int index)
{
	// Whether the day can be taken now is checked in OnBtnSign.
	if(index == Sign::days)
		OnBtnSign();
}

void SignIn::OnBtnSign()
{
	if(Sign::canSign)
		NetSender::Sign();
}

void SignIn::OnNextDay(Args) { NetSender::SignInInfo(); }

void SignIn::OnBtnVip() { Popup::Show("ui_lobby", "vip"); }

REFLECT(SignIn, WindowBase)
{
	FIELDS(days, buttons, signDay, btnSign);
	METHODS(OnBtnDay, OnBtnSign, OnBtnVip);
	ON_EVENT("evt_refresh_signin", OnRefreshSignin);
	ON_EVENT("NEXT_DAY_TRIGGER", OnNextDay);
}
}
