/*
 * Rolls the prize of one pig and shows it. A tap, the timer of automatic spins or Finish starts
 * the reel; OnFrame drives it at the pace that Speed gives, and OnPrizeStopped ends it. The state
 * only moves forward, from CLOSED through ROLLING or STOPPING to SHOWN, and bonus_multiple has to
 * be set before the roll starts.
 */
#include "PiggybankRewardView.h"

#include "client/View.h"
#include "client/slots/framework/MachineSounds.h"
#include "client/slots/framework/SlotsEffect.h"
#include "client/slots/framework/SlotsUtils.h"
#include "engine/core/Random.h"

using namespace std;

namespace NS_PIGGYBANK {
namespace {
	// Speeds in cards per second.
	constexpr float FULL_SPEED = 7;
	constexpr float STOPPING_SPEED = 20;
	constexpr float MIN_SPEED = 0.9f;
	constexpr float FULL_SPEED_SECONDS = 1.3f;
	// How fast the speed then decays.
	constexpr float SLOWDOWN_RATE = 2;
	// During automatic spins the prize rolls without a tap.
	constexpr float AUTO_TAP_SECONDS = 2;

	// The larger the pig, the more jackpots go by.
	vector<Text> CardsFor(int cells)
	{
		vector<Text> cards{"1", "2", "3", "4", "5", "10", "15", "20", "25"};
		auto add = [&cards](initializer_list<Text> more) { cards.insert(cards.end(), more); };
		if(cells == 4)
			add({"MINI", "MINI", "25"});
		else if(cells == 6)
			add({"MINI", "MINI", "MINOR"});
		else if(cells < 12)
			add({"MINI", "MINOR", "MAJOR"});
		else
			add({"MINOR", "MAJOR", "GRAND"});
		return cards;
	}
}

void PiggybankRewardCell::UpdateUI(const Text &multiple)
{
	// The first bar, the one with an amount, stays chosen when no bar bears the name of the prize.
	Ref<Node> shown = bars.At(0);
	for(Ref<Node> bar : bars) {
		bar->SetActive(false);
		if(bar->name == multiple)
			shown = bar;
	}
	shown->SetActive(true);
	goldTxt->text = shown == bars.At(0) ? SlotsUtils::FormatNum(PiggybankModel::Inst().GetPrize(multiple)) : "";
}

void PiggybankRewardView::OnCreate()
{
	pool = CardsFor(w * h);
	reel->CreateController({this, &PiggybankRewardView::OnPrizeStopped}, {this, &PiggybankRewardView::OnSymbolUpdate});
	reel->ColumnsObjects.At(0)->SetActive(false);
	if(SlotsModel::Inst().IsAutoSpin())
		CallIn(&PiggybankRewardView::OnClickBtn, AUTO_TAP_SECONDS);
}

void PiggybankRewardView::OnSymbolUpdate(SymbolInfo info)
{
	const bool isPrize = info.ResultRowIndex == 0 && state != CLOSED;
	info.SymbolObj->Get<PiggybankRewardCell>()->UpdateUI(isPrize ? bonus_multiple : Random::Pick(pool));
}

void PiggybankRewardView::OnClickBtn()
{
	// Also lets the timer of automatic spins run out without effect when the player has tapped
	// first.
	if(state != CLOSED)
		return;

	state = ROLLING;
	closed->SetActive(false);
	reel->ColumnsObjects.At(0)->SetActive(true);
	MachineSounds::Play("EFFECT_TAP");
	MachineSounds::Play("EFFECT_PRIZE_ROLLS");
	reel->PlayRolling();
	// The prize is known beforehand, so the result is reported ready as soon as the reel turns.
	reel->SetupResultDataOK();
	reel->LengthenRollingTime(FULL_SPEED_SECONDS);
}

float PiggybankRewardView::Speed() const
{
	if(state == STOPPING)
		return STOPPING_SPEED;
	if(rollingSeconds < FULL_SPEED_SECONDS)
		return FULL_SPEED;
	// Half a second after full speed ends this gives 7 * exp(-1), about 2.6 cards per second. The
	// minimum takes over after about one second and keeps the reel from creeping to a halt between
	// cards.
	return max(MIN_SPEED, FULL_SPEED * exp((FULL_SPEED_SECONDS - rollingSeconds) * SLOWDOWN_RATE));
}

void PiggybankRewardView::OnFrame()
{
	if(state != ROLLING && state != STOPPING)
		return;
	rollingSeconds += Time::StepTime();
	// Speed counts cards, so the size of a card turns it into a distance per second.
	reel->ModifyRollingSpeed(reel->SymbolSize() * Speed());
	reel->UpdateController(Time::StepTime());
}

void PiggybankRewardView::OnPrizeStopped()
{
	state = SHOWN;
	SlotsEffect::ShakeFor({.seconds = 0.4f, .strength = 10});
	MachineSounds::Play("EFFECT_PRIZE_STOPS");
	node->Get<Animator>()->Play("won");
}

void PiggybankRewardView::Finish()
{
	if(state == SHOWN)
		return;
	// Starts a reel that is still closed and does nothing otherwise. STOPPING has to be set after
	// this call, which may set ROLLING, and before the stop, so that SHOWN from OnPrizeStopped
	// isn't overwritten.
	OnClickBtn();
	state = STOPPING;
	reel->StopRollingImmediately();
}

REFLECT(PiggybankRewardCell, Component) { FIELDS(goldTxt, bars); }

REFLECT(PiggybankRewardView, Component)
{
	FIELDS(w, h, reel, closed);
	METHODS(OnClickBtn);
}
}
