/*
 * Shows what the piggy bank holds, sells it and lets the player break it. Opening the window
 * requests fresh data and draws the model's present values at once; the reply arrives as an event
 * and redraws them. A purchase is confirmed by an event too, which sets `purchased` and shows the
 * break panel. A tap there starts the subclass's own way of breaking, which ends by closing the
 * window.
 */
#include "MoneyBoxWindows.h"

#include "CouponSale.h"
#include "GameReward.h"
#include "GameRules.h"
#include "Numbers.h"
#include "Popup.h"
#include "SlotsMsgFactory.h"
#include "SlotsPiggyBankModel.h"
#include "TableSeat.h"
#include "View.h"
#include "Where.h"
#include "ZWAudio.h"

using namespace std;

namespace NS_SLOTS {
using Bank = SlotsPiggyBankModel;

void SlotsPiggyBankPanelBase::OnStart()
{
	if(Where::IsAtTable())
		SlotsMsgFactory::SlotsFishPiggyBankGetInfo(TableSeat::roomId, TableSeat::tableId, -1);
	else
		SlotsMsgFactory::SlotsPiggyBankGetInfo();
	ZWAudio::PlayEffect("piggybank_enter", "slots_audio");
	Init();
}

void SlotsPiggyBankPanelBase::Init()
{
	// The old price and the tag show only at the first-time price, and vanish with the purchase.
	for(Ref<Node> mark : {oldPrice, firstTag})
		mark->SetActive(Bank::price == GameRules::FIRST_MONEY_BOX_PRICE && !purchased);
	btnBuy->SetActive(Bank::price > 0);
	full->SetActive(Bank::isFull);
	price->text = Numbers::Format(Bank::price);
	oldPriceTMP->text = Config::Str("string_piggybank_yuanjia") + " " + to_string(GameRules::MONEY_BOX_PRICE);
	coinNum->text = Numbers::Format(Bank::coinNum);
}

// Keeps the bought amount on the screen.
void SlotsPiggyBankPanelBase::OnInfo(Args)
{
	if(!purchased)
		Init();
}

void SlotsPiggyBankPanelBase::OnBtnBuy()
{
	if(purchased || Bank::price < 1)
		return;
	// Buy is static and touches no panel; the window learns of the purchase through
	// evt_slots_piggy_bank_buy.
	CouponSale::Offer("string_piggybank", Bank::price, "string_xiaohaodianquanduihuan1", &SlotsPiggyBankPanelBase::Buy);
}

void SlotsPiggyBankPanelBase::Buy()
{
	if(Where::IsAtTable())
		SlotsMsgFactory::SlotsFishPiggyBankBuy(TableSeat::roomId, TableSeat::tableId, -1);
	else
		SlotsMsgFactory::SlotsPiggyBankBuy();
}

void SlotsPiggyBankPanelBase::OnEvtBought(Args)
{
	// Set before Init, which hides the marks of the first price by it. Info messages that come
	// while it is set are ignored by OnInfo.
	purchased = true;
	Init();
	GameReward::ShowAfter(node, Bank::won);
	anchor->SetActive(false);
	breakPanel->SetActive(true);
}

void SlotsPiggyBankPanelBase::Break(const Text &sound)
{
	// The tap handlers of both subclasses test this flag, so a second tap cannot start the ending
	// again.
	purchased = false;
	ZWAudio::PlayEffect(sound, "slots_audio");
	breakAnimator->Play("breakPanel_za");
}

void SlotsPiggyBankPanelBase::OnRulePanelOpen()
{
	ZWAudio::PlayEffect("piggybank_rule", "slots_audio");
	Popup::Show("slots_piggy_bank", Bank::isShowType ? "SlotsCatRulePanel" : "SlotsPigRulePanel");
}

void SlotsPiggyBankPigPanel::Init()
{
	// The base fills coinNum first, since its text is copied here.
	SlotsPiggyBankPanelBase::Init();
	breakCoinNum->text = coinNum->text;
}

void SlotsPiggyBankPigPanel::BreakPanelClick()
{
	if(!purchased)
		return;
	HoldFor(node, Bank::won);
	Break("piggybank_pig_broken");
	CallEvery(&SlotsPiggyBankPigPanel::Count, 2, 1);
}

void SlotsPiggyBankPigPanel::Count()
{
	// Starting from 5, the calls show 4, 3, 2 and 1, and the fifth closes the window.
	if(--countTime <= 0)
		return CloseWindow();
	timeCountDown->node->SetActive(true);
	timeCountDown->text = Texts::Format(Config::Str("string_Xmiaohoulingqu"), {countTime});
}

void SlotsPiggyBankCatPanel::GuideClick()
{
	if(!purchased)
		return;
	Break("piggybank_cat_broken");
	CallIn(&SlotsPiggyBankCatPanel::ShowCoins, 2);
}

void SlotsPiggyBankCatPanel::ShowCoins()
{
	GameReward::ShowReward(Bank::won);
	CloseWindow();
}

REFLECT(SlotsPiggyBankPanelBase, WindowBase)
{
	FIELDS(price, oldPriceTMP, coinNum, btnBuy, oldPrice, firstTag, full, breakPanel, breakAnimator);
	METHODS(OnBtnBuy, OnRulePanelOpen);
	ON_EVENT("evt_slots_piggy_bank_info", OnInfo);
	ON_EVENT("evt_slots_piggy_bank_buy", OnEvtBought);
}

REFLECT(SlotsPiggyBankPigPanel, SlotsPiggyBankPanelBase)
{
	FIELDS(breakCoinNum, timeCountDown);
	METHODS(BreakPanelClick);
}

REFLECT(SlotsPiggyBankCatPanel, SlotsPiggyBankPanelBase) { METHODS(GuideClick); }
}
