/*
 * Takes the player from the offer through the purchase to the broken bank, with `stage` deciding
 * which taps and answers still count. The base class requests the content, sells it and fills the
 * labels from SlotsPiggyBankModel. The pig and the cat add their own way of breaking and closing.
 * Nothing is given out on the tap to buy: the stage moves on only when the purchase event arrives.
 */
#include "PiggyBankWindows.h"

#include "SlotsPiggyBankModel.h"
#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/core/Numbers.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/player/Where.h"
#include "client/rewards/GameReward.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/sound/SlotsAudio.h"
#include "client/store/CouponSale.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	// At a table, its own server has the bank.
	void Send(void (*toTable)(), void (*toHall)()) { Where::IsAtTable() ? toTable() : toHall(); }
}

void SlotsPiggyBankPanelBase::OnStart()
{
	// The window is drawn at once from what the model holds; OnContent draws it again when the
	// answer is there.
	RequestContent();
	SlotsAudio::PlayEffect("piggybank_enter");
	Init();
}

// Keeps the bought amount on the screen.
void SlotsPiggyBankPanelBase::OnContent()
{
	if(stage == OFFERED)
		Init();
}

void SlotsPiggyBankPanelBase::OnEvtBought()
{
	// Must come before Init, which then shows the paid coins and removes the marks of the cheaper
	// price.
	stage = BOUGHT;
	Init();
	// The next window begins with the next bank.
	RequestContent();
	// The reward waits for this window's node, so that it does not cover the breaking of the bank.
	GameReward::ShowAfter(node, SlotsPiggyBankModel::PaidCoins());
	anchor->SetActive(false);
	breakPanel->SetActive(true);
}

void SlotsPiggyBankPanelBase::OnBtnBuy()
{
	// Init hides the button for prices below 1; this check also stops a tap that comes after the
	// purchase.
	if(stage != OFFERED || SlotsPiggyBankModel::price() < 1)
		return;
	CouponSale::Offer({.order = &SlotsPiggyBankPanelBase::Buy,
						  .name = "string_piggybank",
						  .price = SlotsPiggyBankModel::price(),
						  .subject = {.picture = "pig"}},
		"string_xiaohaodianquanduihuan1");
}

// Static, so that the order depends on no window: only the player's place decides which server
// gets it.
void SlotsPiggyBankPanelBase::Buy() { Send(&SlotsMsgFactory::SlotsFishPiggyBankBuy, &SlotsMsgFactory::SlotsPiggyBankBuy); }

void SlotsPiggyBankPanelBase::RequestContent()
{
	Send(&SlotsMsgFactory::SlotsFishPiggyBankGetInfo, &SlotsMsgFactory::SlotsPiggyBankGetInfo);
}

void SlotsPiggyBankPanelBase::OnRulePanelOpen()
{
	SlotsAudio::PlayEffect("piggybank_rule");
	const bool isPig = SlotsPiggyBankModel::isShowType() == SlotsPiggyBankModel::PIG;
	Popup::Show("slots_piggy_bank", isPig ? "SlotsPigRulePanel" : "SlotsCatRulePanel");
}

void SlotsPiggyBankPanelBase::Init()
{
	// The stage counts as well as the price, so both marks go with the purchase even while the
	// model still has the first price.
	for(Ref<Node> mark : {oldPrice, firstTag})
		mark->SetActive(SlotsPiggyBankModel::price() == GameRules::FIRST_PIGGY_BANK_PRICE && stage == OFFERED);
	btnBuy->SetActive(SlotsPiggyBankModel::price() > 0);
	full->SetActive(SlotsPiggyBankModel::IsFull());
	price->text = Numbers::Format(SlotsPiggyBankModel::price());
	oldPriceTMP->text = Config::Str("string_piggybank_yuanjia") + " " + to_string(GameRules::PIGGY_BANK_PRICE);
	const int64_t saved = SlotsPiggyBankModel::coinNum();
	// After the purchase the model receives the next bank, so the amount is then taken from the
	// paid coins and no longer from the saved ones.
	coinNum->text = Numbers::Format(stage == OFFERED ? saved : CoinsOf(SlotsPiggyBankModel::PaidCoins()));
}

void SlotsPiggyBankPanelBase::Break(const Text &sound)
{
	stage = BROKEN;
	SlotsAudio::PlayEffect(sound);
	breakAnimator->Play("breakPanel_za");
}

void SlotsPiggyBankPigPanel::BreakPanelClick()
{
	constexpr float BREAK_SECONDS = 2;
	// Lets through one tap only: none before the purchase, and none after Break has set BROKEN, so
	// the coins are handed over once.
	if(stage != BOUGHT)
		return;
	HandTo(node, SlotsPiggyBankModel::PaidCoins());
	Break("piggybank_pig_broken");
	// The first call comes after 2 seconds and the others 1 second apart. countTime starts at 5,
	// so 4, 3, 2 and 1 are shown, and the fifth call closes the window 6 seconds after the tap.
	CallInAndEvery(&SlotsPiggyBankPigPanel::CountDown, BREAK_SECONDS, 1);
}

void SlotsPiggyBankPigPanel::CountDown()
{
	if(--countTime <= 0)
		return CloseWindow();
	timeCountDown->node->SetActive(true);
	timeCountDown->text = Texts::Format(Config::Str("string_Xmiaohoulingqu"), {countTime});
}

void SlotsPiggyBankPigPanel::Init()
{
	SlotsPiggyBankPanelBase::Init();
	// Copies the text that the base class has just set, so this line has to follow its Init.
	breakCoinNum->text = coinNum->text;
}

void SlotsPiggyBankCatPanel::GuideClick()
{
	constexpr float BREAK_SECONDS = 2;
	if(stage != BOUGHT)
		return;
	Break("piggybank_cat_broken");
	// The delay keeps the window open while the breaking is shown.
	CallIn(&SlotsPiggyBankCatPanel::CloseWindow, BREAK_SECONDS);
}

REFLECT(SlotsPiggyBankPanelBase, WindowBase)
{
	FIELDS(price, oldPriceTMP, coinNum, btnBuy, oldPrice, firstTag, full, breakPanel, breakAnimator);
	METHODS(OnBtnBuy, OnRulePanelOpen);
	ON_EVENT("evt_slots_piggy_bank_info", OnContent);
	ON_EVENT("evt_slots_piggy_bank_buy", OnEvtBought);
}

REFLECT(SlotsPiggyBankPigPanel, SlotsPiggyBankPanelBase)
{
	FIELDS(breakCoinNum, timeCountDown);
	METHODS(BreakPanelClick);
}

REFLECT(SlotsPiggyBankCatPanel, SlotsPiggyBankPanelBase) { METHODS(GuideClick); }
}
