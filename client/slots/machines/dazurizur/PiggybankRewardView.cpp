/*
 * Shows the prize of a pig on a reel that stays closed until a tap, the timer of automatic spins,
 * or Finish opens it. The state goes from closed to rolling to shown and never back, and the frame
 * handler drives the reel only while it rolls. The prize is not drawn here: it comes in
 * bonus_multiple, and the random cards from the pool only pass by.
 */
#include "PiggybankRewardView.h"

#include "Random.h"
#include "SlotsEffect.h"
#include "SlotsUtils.h"
#include "View.h"

using namespace std;

namespace NS_PIGGYBANK {
namespace {
	// Seconds of full speed, then it slows down; in cards a second.
	constexpr float RUNS = 1.3f, FAST = 7, HURRY = 20, SLOW = 0.9f, SLOWS = 2;
	// Whoever lets it spin by itself need not tap.
	constexpr float BY_ITSELF = 2;

	// The larger the pig, the more jackpots go by.
	vector<Text> CardsFor(int cells)
	{
		vector<Text> cards{"1", "2", "3", "4", "5", "10", "15", "20", "25"};
		// Twelve cards in all. A name that stands twice goes by twice as often: with 4 cells, MINI
		// is 2 cards of 12.
		for(const char *more : cells == 4 ? vector{"MINI", "MINI", "25"} : cells == 6 ? vector{"MINI", "MINI", "MINOR"} : cells < 12 ? vector{"MINI", "MINOR", "MAJOR"} : vector{"MINOR", "MAJOR", "GRAND"})
			cards.push_back(more);
		return cards;
	}
}

void PiggybankRewardCell::UpdateUI(const Text &multiple)
{
	// The first bar stays the choice when no name matches, and only then is the text turned into
	// an amount.
	Ref<Node> shown = bars.At(0);
	for(Ref<Node> bar : bars) {
		bar->SetActive(false);
		if(bar->name == multiple)
			shown = bar;
	}
	shown->SetActive(true);
	goldTxt->text = shown == bars.At(0) ? SlotsUtils::FormatNum(PiggybankModel::Inst().GetPrize(multiple)) : multiple;
}

void PiggybankRewardView::OnCreate()
{
	// Needs w and h to be set already, and comes before the controller, whose symbol handler draws
	// from the pool and must not find it empty.
	pool = CardsFor(w * h);
	reel->CreateController({this, &PiggybankRewardView::OnPrizeStopped}, {this, &PiggybankRewardView::OnSymbolUpdate});
	reel->ColumnsObjects.At(0)->SetActive(false);
	if(SlotsModel::Inst().isAutoSpin)
		CallIn(&PiggybankRewardView::OnClickBtn, BY_ITSELF);
}

void PiggybankRewardView::OnSymbolUpdate(SymbolInfo info)
{
	// Row 0 of the result is where the reel lands. While the view is closed, even that row gets a
	// random card, so the prize does not show early.
	bool isPrize = info.ResultRowIndex == 0 && state != CLOSED;
	info.SymbolObj->Get<PiggybankRewardCell>()->UpdateUI(isPrize ? bonus_multiple : pool[size_t(Random::Range(0, int(pool.size())))]);
}

void PiggybankRewardView::OnClickBtn()
{
	// A second tap, the timer after a tap, and Finish on an open reel all end here, so the reel
	// starts once.
	if(state != CLOSED)
		return;
	state = ROLLING;
	closed->SetActive(false);
	reel->ColumnsObjects.At(0)->SetActive(true);
	MachineSound("EFFECT_TAP");
	MachineSound("EFFECT_PRIZE_ROLLS");
	reel->PlayRolling();
	reel->SetupResultDataOK();
	reel->LengthenRollingTime(RUNS);
}

void PiggybankRewardView::OnFrame()
{
	if(state != ROLLING)
		return;
	time += Time::FrameTime();
	// Full speed for 1.3 seconds, then a decay: 7 cards a second fall to about 2.6 at 1.8 seconds,
	// and to the floor of 0.9 at about 2.3. The floor keeps the reel moving until it lands.
	float speed = isHurrying ? HURRY : time < RUNS ? FAST : max(SLOW, FAST * exp((RUNS - time) * SLOWS));
	reel->ModifyRollingSpeed(reel->SymbolSize() * speed);
	reel->UpdateController(Time::FrameTime());
}

void PiggybankRewardView::OnPrizeStopped()
{
	state = SHOWN;
	SlotsEffect::ShakeFor(0.4f, 10);
	MachineSound("EFFECT_PRIZE_STOPS");
	node->Get<Animator>()->Play("won");
}

void PiggybankRewardView::Finish()
{
	// A reel that is still closed has to be opened and set rolling first, or there would be
	// nothing to stop. IsDone turns true only when the stop is reported.
	OnClickBtn();
	isHurrying = true;
	reel->StopRollingImmediately();
}

REFLECT(PiggybankRewardCell, Component) { FIELDS(goldTxt, bars); }
REFLECT(PiggybankRewardView, Component)
{
	FIELDS(w, h, reel, closed);
	METHODS(OnClickBtn);
}
}
