/*
 * Steps the bet down or up, or jumps to the highest one that the player can pay for a number of
 * spins. The bet itself is kept by the model, whose events update the text, while the methods here
 * refresh the buttons after a change. At the highest bet, plus and max no longer raise it but name
 * the next locked one, if there is one. Both ways of raising end in OnRaised.
 */
#include "SlotsGameUIBottomBet.h"

#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/core/Numbers.h"
#include "client/player/Me.h"
#include "client/player/PlayerSetting.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/sound/SlotsAudio.h"
#include "client/ui/notices/TextNotice.h"
#include "engine/ui/LastTap.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	const PlayerSetting HAS_RAISED{"kShowBetChangeAdd"};
}

void SlotsGameUIBottomBet::OnBtnSub()
{
	SlotsModel::Inst().SetBetPower(BetStep::LOWER);
	ShowBetButtons();
	SlotsAudio::PlayEffect("bet_1");
	// Tells scripts that the player has lowered the bet.
	EventCenter::Trigger("evt_pearl_del");
}

void SlotsGameUIBottomBet::OnBtnAdd()
{
	if(SlotsModel::Inst().IsMaxBetPower())
		return ShowNextBet();
	SlotsModel::Inst().SetBetPower(BetStep::HIGHER);
	OnRaised();
}

// The highest bet that the player can pay BET_UNLOCK_SPINS times, then MIN_SPINS times. Higher ones need the plus button.
void SlotsGameUIBottomBet::OnBtnMaxBet()
{
	constexpr int MIN_SPINS = 10;
	SlotsModel &model = SlotsModel::Inst();
	if(model.IsMaxBetPower())
		return ShowNextBet();

	const int64_t currentBet = model.GetBetPower();
	// The first pass that finds more than the present bet wins, so this button can't lower it.
	// With 20,000 coins the MIN_SPINS pass looks for the highest bet up to 20,000 / 10 = 2,000. If
	// the bet is 2,000 already, the loop ends and the hint below appears.
	for(int spins : {GameRules::BET_UNLOCK_SPINS, MIN_SPINS}) {
		if(int64_t affordable = model.bets().HighestFor(Me::gold() / spins); affordable > currentBet) {
			model.ChangeBet(affordable);
			// A double tap must not go on to the next bet.
			LastTap::OnMeaningChanged();
			return OnRaised();
		}
	}
	ShowHint(Texts::Format(Config::Str("string_bet_dear"), {MIN_SPINS}));
}

void SlotsGameUIBottomBet::ShowBetButtons()
{
	const SlotsModel &model = SlotsModel::Inst();
	const bool enabled = model.CanBet();
	auto show = [](Ref<Button> button, bool isOn) { button->node->Get<CanvasGroup>()->alpha = isOn ? 1 : 0.6f; };
	Btn_sub->interactable = enabled && !model.IsMinBetPower();
	// While a level can open more bets, a tap tells which.
	const bool canRaise = enabled && (!model.IsMaxBetPower() || model.bets().HasLocked());
	Btn_add->interactable = canRaise;
	Btn_maxBet->interactable = canRaise;
	show(Btn_sub, Btn_sub->interactable);
	// The look differs from the function here: at the highest bet both buttons are dimmed to 0.6,
	// but still take a tap while locked bets remain.
	for(Ref<Button> button : {Btn_add, Btn_maxBet})
		show(button, enabled && !model.IsMaxBetPower());
}

// True as long as the stored setting is 0; OnRaised sets it to 1.
bool SlotsGameUIBottomBet::CheckShowHand() { return !HAS_RAISED.GetInt(); }

void SlotsGameUIBottomBet::ShowBet() { Text_totalBet->text = Numbers::Format(SlotsModel::Inst().GetBetPower()); }

void SlotsGameUIBottomBet::ShowNextBet()
{
	const SlotsModel &model = SlotsModel::Inst();
	if(!model.bets().HasLocked())
		return;
	const int64_t next = model.bets().NextLocked();
	// For a next bet of 1,000 the hint names 1,000 times BET_UNLOCK_SPINS coins, the same multiple
	// that OnBtnMaxBet tries first.
	const Text neededCoins = Numbers::Format(next * GameRules::BET_UNLOCK_SPINS);
	ShowHint(Texts::Format(Config::Str("string_bet_highest"), {Numbers::Format(next), neededCoins}));
}

void SlotsGameUIBottomBet::ShowHint(const Text &text)
{
	hintPlace->Clear();
	Ref<TextNotice> words = Asset::LoadPrefab<TextNotice>(hintPlace->node, "ui_base", "text_notice");
	if(!words)
		return;
	// The hint belongs to the bet of this moment, which is captured by value. The condition fails
	// once the bet changes or betting is closed.
	words->Show(text,
		[bet = SlotsModel::Inst().GetBetPower()] { return SlotsModel::Inst().CanBet() && SlotsModel::Inst().GetBetPower() == bet; });
	hintPlace->notice = words->node;
}

void SlotsGameUIBottomBet::OnRaised()
{
	ShowBetButtons();
	HAS_RAISED.SetInt(1);
	HandObj->SetActive(false);

	const bool isMax = SlotsModel::Inst().IsMaxBetPower();
	// The effect may be null, and is then left out; the sound still tells that the bet is the
	// highest.
	if(isMax && Go_maxBetEffectObj)
		Restart(Go_maxBetEffectObj);
	SlotsAudio::PlayEffect(isMax ? "bet_max" : "bet_2");
	// Tells scripts that the player has raised the bet.
	EventCenter::Trigger("evt_pearl_sub");
}

REFLECT(SlotsGameUIBottomBet, Component)
{
	FIELDS(Text_totalBet, Btn_sub, Btn_add, Btn_maxBet, Go_maxBetEffectObj, HandObj, hintPlace);
	METHODS(OnBtnSub, OnBtnAdd, OnBtnMaxBet);
	ON_EVENT("evt_bet_power_changed", ShowBet);
	ON_EVENT("evt_change_bet_ok", ShowBet);
	ON_EVENT("EVT_SLOTS_GUIDE_CHANGE_BET", OnGuideChangeBet);
}
}
