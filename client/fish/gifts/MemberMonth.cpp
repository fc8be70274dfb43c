/*
 * Fills the month card's offer and its daily gift window from Me::monthCard(), and lets the button
 * choose between gift and offer. The offer first starts as an OfferWindow, then sets its texts for
 * a member or a newcomer and requests the coin bonus. That bonus comes later, through
 * "buy_gold_addition".
 */
#include "MemberMonth.h"

#include "GiftSender.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/player/Me.h"
#include "client/store/StoreSender.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
void MemberMonth::OnStart()
{
	OfferWindow::OnStart();
	if(Me::monthCard().isMember)
		textDes->text = Texts::Format(Config::Str("string_guizuyuekashengyu1"), {Me::monthCard().remainDays});
	btnText->text = Config::Str(Me::monthCard().isMember ? "string_xufei" : "string_mashanggoumai");
	if(ani)
		ani->SetBool("isMember", Me::monthCard().isMember);
	NetSender::RequestCoinBonus();
}

void MemberMonth::OnCoinBonusPaid(int ratio)
{
	// Without a bonus the label is left as it is; a ratio of 15 shows "15%".
	if(ratio < 1)
		return;
	artifactAddition->SetActive(true);
	artifactAddition->FindFirst<LabelBase>()->text = to_string(ratio) + "%";
}

void MemberMonth::ShowAmounts(const Rewards &items)
{
	// Positions within items; AMOUNTS is 3, the number needed. With fewer items or labels, nothing
	// is written.
	enum { COINS_NOW, DAILY_COINS, DAILY_DIAMONDS, AMOUNTS };
	if(items.Size() < AMOUNTS || amounts.Size() < 2)
		return;
	auto amount = [&items](int i) { return Numbers::Format(items.At(i)._count); };
	amounts.At(0)->text = Texts::Format(Config::Str("string_member_now"), {amount(COINS_NOW)});
	amounts.At(1)->text = Texts::Format(Config::Str("string_member_daily"), {amount(DAILY_COINS), amount(DAILY_DIAMONDS)});
}

void MemberMonthBtn::OnBtn()
{
	// A member without a gift due gets the offer too, where the button text then speaks of
	// renewal.
	if(Me::monthCard().canCheckin)
		Popup::Show("ui_shop", "member_reward");
	else
		OnClick();
}

void MemberMonthReward::OnStart() { textDes->text = Texts::Format(Config::Str("string_guizuyuekashengyu3"), {Me::monthCard().remainDays}); }

void MemberMonthReward::OnBtnReceive()
{
	NetSender::GetMemberReward();
	// Closes without waiting for the server's answer.
	CloseWindow();
}

REFLECT(MemberMonth, OfferWindow)
{
	FIELDS(artifactAddition, btnText, textDes, ani);
	ON_EVENT("noble_gift_buy", OnBought);
	ON_EVENT("buy_gold_addition", OnCoinBonusPaid);
}

REFLECT(MemberMonthBtn, PopupButton) { METHODS(OnBtn); }
REFLECT(MemberWeek, WindowBase) {}

REFLECT(MemberMonthReward, WindowBase)
{
	FIELDS(textDes);
	METHODS(OnBtnReceive);
}
}
