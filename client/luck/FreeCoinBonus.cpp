/*
 * Opens the die or the wheel for a bonus whose result is already known, so both only play it out.
 * Each window copies the bonus in Init and sets timers that carry it on when nobody taps. The die
 * goes through the states of DiceWindow and answers its own request; the wheel holds its prize in
 * Init, turns to a segment with the right factor and then counts up.
 */
#include "FreeCoinBonus.h"

#include "client/View.h"
#include "client/rewards/GameReward.h"
#include "client/sound/LobbyMusic.h"
#include "client/ui/windows/Popup.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *BUNDLE = "ui_activity_daily_free_coin";
	constexpr const char *MUSIC = "activity_free_coin_bgm";
	// How long each window waits for a tap before it goes on by itself.
	constexpr float SPIN_DELAY_SECONDS = 10;
	constexpr float THROW_DELAY_SECONDS = 2;
	constexpr float COLLECT_DELAY_SECONDS = 30;

	// The calculation that both windows count up in their labels.
	template <class Window> vector<PrizeSumWindow::Line> LinesOf(const FreeCoinBonus &bonus, const Window &window)
	{
		// In the order of the sum: a base of 100, a factor of 3 and a VIP reward of 20 end in 320.
		// The total comes with the bonus and is not worked out here.
		return {
			{window.textBase, bonus.baseChip},
			{window.textDice, bonus.factor},
			{window.textVip, bonus.vipReward},
			{window.textGain, bonus.total},
		};
	}
}

bool OpenFreeCoinBonus(const FreeCoinBonus &bonus)
{
	if(bonus.type == FreeCoinBonus::DICE) {
		if(Ref<FreeCoinDiceSetData> window = Popup::Show<FreeCoinDiceSetData>(BUNDLE, "dice"))
			window->Init(bonus);
	}
	else if(bonus.type == FreeCoinBonus::WHEEL) {
		if(Ref<FreeCoinRouletteSetData> window = Popup::Show<FreeCoinRouletteSetData>(BUNDLE, "roulette"))
			window->Init(bonus);
	}
	else
		return false;
	return true;
}

void ShowMissingMarks(Ref<Node> marks, int missing)
{
	// At 0 the bonus is due, and the hint disappears.
	marks->Find("hint")->SetActive(missing > 0);
	marks->Find("hint")->Get<Label>()->text = Texts::Format(Config::Str("string_free_marks"), {missing});
}

void FreeCoinDiceSetData::Init(const FreeCoinBonus &paidBonus)
{
	constexpr float BUTTON_DELAY_SECONDS = 0.3f;
	node->Add<SpecialMusic>()->Play(MUSIC);
	// A copy, as OnShake reads it long after Init has returned.
	bonus = paidBonus;
	relic = bonus.relic;
	// The prize is already paid, so a player who leaves the window loses nothing.
	GameReward::ShowAfter(node, bonus.rewards);

	CallIn(&FreeCoinDiceSetData::UpdateButton, BUTTON_DELAY_SECONDS);
	// Throw acts only in the READY state, so this timer does nothing if the player has tapped
	// before.
	CallIn(&FreeCoinDiceSetData::Throw, THROW_DELAY_SECONDS);
	CallIn(&FreeCoinDiceSetData::Collect, COLLECT_DELAY_SECONDS);
}

// No request is needed, as the result is known. For a factor above 6 the die shows a 1.
void FreeCoinDiceSetData::OnShake()
{
	const int face = bonus.factor <= 6 ? bonus.factor : 1;
	// Called while the request is being sent. The state is THROWN afterwards, so RequestThrow ends
	// without its message of failure.
	ShowResult({face}, bonus.rewards, LinesOf(bonus, *this));
}

void FreeCoinRouletteSetData::OnStart()
{
	PrizeSumWindow::OnStart();
	for(int i = 0; i < factors.Size(); ++i) {
		// The segments are nodes named by their index from 0, the same index as in `factors`; one
		// that is missing is skipped.
		if(Ref<Node> segment = rouletteController->node->Find(to_string(i)))
			segment->Find("number")->Get<Label>()->text = "x" + to_string(factors.At(i));
	}
}

void FreeCoinRouletteSetData::Init(const FreeCoinBonus &paidBonus)
{
	node->Add<SpecialMusic>()->Play(MUSIC);
	bonus = paidBonus;
	relic = bonus.relic;
	// Held before the wheel turns, since OnRotateFinish only counts up what is held here.
	HoldPrize(bonus.rewards, LinesOf(bonus, *this));
	CallIn(&FreeCoinRouletteSetData::StartRotate, SPIN_DELAY_SECONDS);
	CallIn(&FreeCoinRouletteSetData::Collect, COLLECT_DELAY_SECONDS);
}

void FreeCoinRouletteSetData::StartRotate()
{
	// Both the button and the timer lead here, and only the first of them turns the wheel.
	if(exchange(hasStarted, true))
		return;

	btnStart->SetActive(false);
	Cancel(&FreeCoinRouletteSetData::StartRotate);

	vector<int> segments;
	for(int i = 0; i < factors.Size(); ++i) {
		// Several segments can bear the same factor: with 2, 5, 2, 10 and a factor of 2, the wheel
		// may stop at 0 or 2.
		if(factors.At(i) == bonus.factor)
			segments.push_back(i);
	}
	rouletteController->OnStartRotate(Random::Pick(segments, 0));
}

void FreeCoinRouletteSetData::OnRotateFinish() { CountUpLines(); }

REFLECT(DiceController, DiceCup) {}
REFLECT(FreeCoinDiceSetData, DiceWindow) { FIELDS(textBase, textDice, textVip, textGain); }

REFLECT(FreeCoinRouletteSetData, PrizeSumWindow)
{
	FIELDS(textBase, textDice, textVip, textGain, rouletteController, btnStart, factors);
	METHODS(StartRotate, OnRotateFinish);
}
}
