/*
 * Presents a bonus that has already been paid, as a die or a wheel. FreeCoinGain::Show opens the
 * window for the type and hands itself to Init, which keeps the gain, starts the music and sets
 * timers that play on without the player. The outcome is known from the start, so the throw and
 * the spin only lead up to gain.factor. Both windows end their music in OnDestroy, which also
 * covers a player who leaves early.
 */
#include "FreeCoinBonus.h"

#include "GameReward.h"
#include "Popup.h"
#include "Random.h"
#include "SlotsAudio.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *BUNDLE = "ui_activity_daily_free_coin";
	constexpr const char *MUSIC = "activity_free_coin_bgm";
	// Without a tap the wheel turns, the dice are thrown and the prize is collected after these times.
	constexpr float SPIN_SECONDS = 10, THROW_SECONDS = 2, COLLECT_SECONDS = 30;
}

void RouletteController::OnStartRotate(int index)
{
	NS_SLOTS::SlotsAudio::PlayEffect("wheel_spin");
	PlayRotate();
	SetResultAngle(float(index) * angleInterval);
}

// The pointer is bent further by a faster wheel.
void RouletteController::OnFrame()
{
	constexpr float MAX_POINTER_ANGLE = 32;
	// How fast the pointer swings back, in degrees a second.
	constexpr float RETURN_SPEED = 260;
	// Must be read before the base class turns the wheel.
	const float lastAngle = RotateTemplate->localEuler.z;
	SlotsRotateController::OnFrame();
	// The angle falls as the wheel turns; adding 360 handles the wrap, so going from 5 to 355
	// counts as 10 degrees.
	const float turned = fmod(lastAngle - RotateTemplate->localEuler.z + 360, 360.f);
	auto segmentAt = [](float angle) { return floor(angle / angleInterval + 0.5f); };
	pointerAngle = max(0.f, pointerAngle - RETURN_SPEED * Time::FrameTime());
	// Borders lie halfway between places. From 15 to 5 degrees the wheel passes the one at 11.25,
	// and the pointer goes to 8 + 20 * sqrt(10 / 22.5), about 21 degrees. Subtracting turned, not
	// reading the new angle, keeps the wrap from 0 to 360 from counting as a border.
	if(turned > 0 && segmentAt(lastAngle - turned) != segmentAt(lastAngle))
		pointerAngle = min(MAX_POINTER_ANGLE, 8 + 20 * sqrt(turned / angleInterval));
	needleTran->localEuler.z = pointerAngle;
}

bool FreeCoinGain::Show(int type) const
{
	if(type == DICE) {
		if(Ref<FreeCoinDiceSetData> window = Popup::Show<FreeCoinDiceSetData>(BUNDLE, "dice"))
			window->Init(*this);
	}
	else if(type == WHEEL) {
		if(Ref<FreeCoinRouletteSetData> window = Popup::Show<FreeCoinRouletteSetData>(BUNDLE, "roulette"))
			window->Init(*this);
	}
	else
		return false;
	return true;
}

void FreeCoinGain::ShowMissing(Ref<Node> marks, int32_t missing)
{
	marks->Find("hint")->SetActive(missing > 0);
	marks->Find("hint")->Get<Label>()->text = Texts::Format(Config::Str("string_free_marks"), {missing});
}

// The prize is already paid, so a player who leaves the window loses nothing.
void FreeCoinDiceSetData::Init(const FreeCoinGain &paid)
{
	EventCenter::Trigger("special_game_music_begin", {MUSIC});
	// Kept before the timers start, as SendRequest takes the result from it.
	gain = paid;
	relic = gain.relic;
	GameReward::ShowAfter(node, gain.rewards);
	CallIn(&FreeCoinDiceSetData::UpdateButton, 0.3f);
	// Goes the same way as a tap, so it does nothing once the player has thrown.
	CallIn(&FreeCoinDiceSetData::Throw, THROW_SECONDS);
	CallIn(&PrizeSumWindow::OnBtnCollect, COLLECT_SECONDS);
}

void FreeCoinDiceSetData::SendRequest()
{
	// Nothing is sent: the answer is at hand. A factor above 6 has no face, so the die shows 1
	// while the line still tells the real factor.
	ShowResult({gain.factor <= 6 ? gain.factor : 1}, gain.rewards,
		{{textBase, gain.baseChip}, {textDice, gain.factor}, {textVip, gain.vipReward}, {textGain, gain.gain}});
}

void FreeCoinDiceSetData::OnDestroy()
{
	DiceWindow::OnDestroy();
	EventCenter::Trigger("special_game_music_end", {MUSIC});
}

void FreeCoinRouletteSetData::OnStart()
{
	PrizeSumWindow::OnStart();
	for(int i = 0; i < factors.Size(); ++i)
		if(Ref<Node> place = rouletteController->node->Find(to_string(i)))
			place->Find("number")->Get<Label>()->text = "x" + to_string(factors.At(i));
}

void FreeCoinRouletteSetData::Init(const FreeCoinGain &paid)
{
	EventCenter::Trigger("special_game_music_begin", {MUSIC});
	gain = paid;
	relic = gain.relic;
	HoldPrize(gain.rewards, {{textBase, gain.baseChip}, {textDice, gain.factor}, {textVip, gain.vipReward}, {textGain, gain.gain}});
	CallIn(&FreeCoinRouletteSetData::StartRotate, SPIN_SECONDS);
	CallIn(&PrizeSumWindow::OnBtnCollect, COLLECT_SECONDS);
}

void FreeCoinRouletteSetData::StartRotate()
{
	// The button doubles as the mark that the wheel has not been turned, so a tap and the timer
	// cannot both start it.
	if(!btnStart->IsActive())
		return;
	btnStart->SetActive(false);
	Cancel(&FreeCoinRouletteSetData::StartRotate);
	vector<int> segments;
	for(int i = 0; i < factors.Size(); ++i)
		if(factors.At(i) == gain.factor)
			segments.push_back(i);
	// Several places may bring the same factor, and one of them is drawn: with factors 2, 5, 2, 3
	// and a gain of 2, place 0 or 2.
	rouletteController->OnStartRotate(segments.empty() ? 0 : segments[size_t(Random::Range(0, int(segments.size())))]);
}

void FreeCoinRouletteSetData::OnRotateFinish() { CountUpLines(); }

void FreeCoinRouletteSetData::OnDestroy()
{
	PrizeSumWindow::OnDestroy();
	EventCenter::Trigger("special_game_music_end", {MUSIC});
}

REFLECT(DiceController, DiceCup) {}
REFLECT(RouletteController, NS_SLOTS::SlotsRotateController) { FIELDS(needleTran); }
REFLECT(FreeCoinDiceSetData, DiceWindow) { FIELDS(textBase, textDice, textVip, textGain); }

REFLECT(FreeCoinRouletteSetData, PrizeSumWindow)
{
	FIELDS(textBase, textDice, textVip, textGain, rouletteController, btnStart, factors);
	METHODS(StartRotate, OnRotateFinish);
}
}
