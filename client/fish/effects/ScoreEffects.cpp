/*
 * Tells a win as a sum, on a panel above the winner's seat or as a number of its own, and pays
 * held-back coins. The wheels count through steps: OnFrame advances the count, and PayUpTo
 * releases the coins in proportion. GameEffectBigwin and GameEffectCarrierBallFloatNumber release
 * theirs only when the whole sum is shown. MarkWhole starts the reading time of a seat's prize;
 * one that has to make room before that is over raises WinHidden and goes. The event
 * "win_panels_clear" makes the wheels jump to their last step.
 */
#include "ScoreEffects.h"

#include "TableShake.h"
#include "WinPresentation.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/fish/places/PassingPanels.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEvents.h"
#include "client/tables/FishTables.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/scenes/SceneEffects.h"
#include "client/ui/widgets/CountUpLabel.h"
#include "client/wallet/Wallet.h"

using namespace std;

namespace Rivu {
namespace {
	// The wheel leaves the cannon visible. Notices wait for the player's own wheel.
	void PutAboveSeat(Ref<Node> wheel, int seatId)
	{
		// Others' with the winner's name.
		constexpr Vec2 OWN_SIZE{200, 216}, OTHERS_SIZE{150, 180};
		constexpr float OWN_HEIGHT = 235;
		// Clear of the cannon's wings.
		constexpr float OTHERS_HEIGHT = 215;
		constexpr float NAME_DISTANCE = 114;
		const bool isOthers = Game::IsOthersSeat(seatId);
		if(!isOthers)
			NoticeQueue::BlockWhileShown(wheel);
		const Position::RelativeSeat relativeSeat = Position::GetRelativeSeat(seatId);
		const Vec2 at = isOthers ? WinPanelPlaces::ReserveOverSeat(wheel, OTHERS_SIZE, relativeSeat, OTHERS_HEIGHT)
								 : WinPanelPlaces::ReserveOverSeat(wheel, OWN_SIZE, relativeSeat, OWN_HEIGHT);
		WinPresentation::PlaceWin(wheel, seatId, at);
		WinPresentation::ShowWinnersName(wheel, seatId, NAME_DISTANCE);
		// Another player's wheel neither marks a win nor outdates earlier sums.
		if(isOthers)
			return;
		WinPanelPlaces::MarkWin(wheel);
		// Earlier sums make way for this one.
		PassingPanels::OutdateAll();
	}

	// Only the first four digits of a rolling number change. Returns the value of the fourth. Smaller amounts roll as a whole.
	int64_t RollingUnit(int64_t amount, int minDigits)
	{
		constexpr int CHANGING_DIGITS = 4;
		const int digits = int(to_string(amount).size());
		// With minDigits 7, 1234567 has seven digits and rolls in units of 10^3 = 1000, while
		// 123456 rolls by 1. minDigits must be at least 4, or the exponent could fall below zero.
		return digits >= minDigits ? llround(pow(10, digits - CHANGING_DIGITS)) : 1;
	}

	void ShowFish(Ref<Node> wheel, int fishResId)
	{
		wheel->Find("icon")->Get<Image>()->sprite = Asset::LoadSprite("atlas_thumbnail", to_string(fishResId));
	}

	Text PrizeNameOf(int fishResId) { return Config::Str(Config::fishes.Get(fishResId, &Config::Fish::prizeName)); }
}

void SeatPrize::OnPlayerLeave(const PlayerLeft &player)
{
	if(player.seatId == seatId)
		Destroy(node);
}

void SeatPrize::TellIfHidden()
{
	if(IsRead() || !WinPanelPlaces::HasMadeRoom(node))
		return;
	// The place is given up before anybody hears of the hidden win.
	WinPanelPlaces::Release(node);
	Raise(WinHidden{.seatId = seatId, .coins = coins});
	Destroy(node);
}

void SeatPrize::SetWin(int newSeatId, int64_t newCoins)
{
	seatId = newSeatId;
	coins = newCoins;
}

void SeatPrize::StandAboveSeat(const Catch &caught)
{
	SetWin(caught.seatId, caught.gold);
	PutAboveSeat(node, seatId);
}

void SeatPrize::HoldUntilTold(int holdId)
{
	if(holdId)
		Wallet::HandTo(node, holdId);
}

void SeatPrize::PayUpTo(int64_t amount)
{
	if(amount <= paid)
		return;
	// The share is of what is still held, not of the whole. With 1000 coins and 200 paid, an
	// amount of 600 releases 400 / 800, half of the rest. As long as no amount exceeds `coins`,
	// the check above also keeps the divisor from being zero.
	Wallet::ReleaseFrom(node, double(amount - paid) / double(coins - paid));
	paid = amount;
}

void SeatPrize::MarkWhole()
{
	wholeTime = Time::GameTime();
	if(Game::IsOwnSeat(seatId))
		WinPanelPlaces::MarkWin(node);
}

bool SeatPrize::IsRead() const
{
	constexpr double READING_SECONDS = 1.2;
	// A sum that still counts has no wholeTime and does not pass as read.
	return wholeTime && Time::GameTime() > *wholeTime + READING_SECONDS;
}

void GameEffectTurntable::Play(const Catch &caught, vector<int64_t> steps)
{
	// One for each number of steps. They tell when to roll on.
	constexpr const char *CLIPS[] = {"ui_turntable_anim", "ui_turntable_double_anim", "ui_turntable_triple_anim"};
	constexpr float READING_SECONDS = 1.9f;
	StandAboveSeat(caught);
	ShowFish(node, caught.fishResId);
	HoldUntilTold(caught.holdId);

	nameText->text = PrizeNameOf(caught.fishResId);
	if(Game::IsOthersSeat(seatId()))
		GiveSumThePlate();
	// The last steps are kept, so the final sum survives: {10, 20, 30, 40} becomes {20, 30, 40}.
	// `steps` must not be empty, as its first element is shown next.
	if(steps.size() > size(CLIPS))
		steps.erase(steps.begin(), steps.end() - size(CLIPS));
	Show(steps[0]);
	const char *clip = CLIPS[steps.size() - 1];
	ani->Play(clip);
	scores = std::move(steps);
	// A single step never rolls, so its coins are held until End.
	if(scores().size() == 1)
		MarkWhole();
	CallIn(&GameEffectTurntable::End, ani->ClipLength(clip) + READING_SECONDS);
}

// Another player's wheel is too small for a name.
void GameEffectTurntable::GiveSumThePlate()
{
	constexpr Vec2 PLATE_RIM{25, 14};
	constexpr float TEXT_SIZE = 46;
	const Ref<Node> plate = node->Find("plate");
	nameText->node->SetActive(false);
	numberText->node->localPos = plate->localPos;
	numberText->node->size = plate->size - PLATE_RIM * 2;
	numberText->fontSize = TEXT_SIZE;
}

void GameEffectTurntable::OnFrame()
{
	if(rolling.IsOver())
		return;
	rolling.Advance();
	Show(rolling.CurrentAmount());
	PayUpTo(rolling.CurrentAmount());
	// Between two steps the count rests until Roll is called again.
	if(rolling.IsOver() && step + 1 == scores().size())
		MarkWhole();
}

void GameEffectTurntable::EndCount()
{
	if(step + 1 == scores().size() && rolling.IsOver())
		return;
	// With `step` at the last index, later calls of Roll do nothing.
	step = scores().size() - 1;
	rolling = {};
	Show(scores().back());
	PayUpTo(scores().back());
	MarkWhole();
}

void GameEffectTurntable::Roll()
{
	if(step + 1 >= scores.size())
		return;
	// The unit comes from the final sum, so the first roll moves in the same units as the last.
	rolling = {.from = scores[step], .to = scores[step + 1], .seconds = floatNumberTime, .unit = RollingUnit(scores.back(), 7)};
	++step;
	TableShake::ShakeLightly();
}

void GameEffectTurntable::End()
{
	Wallet::ReleaseFrom(node);
	RunAction(node, Sequence({ScaleTo(0.2f, 1.2f), ScaleTo(0.2f, 0), RemoveSelf()}));
}

void GameEffectTurntable::Show(int64_t amount) { numberText->text = Numbers::Format(amount); }

void GameEffectFloatTurntable::Play(const Catch &caught, vector<int64_t> steps, SumStyle style)
{
	// The first step ends shortly before its number is complete.
	constexpr float FIRST_STEP_SECONDS = 1.2f;
	constexpr double FIRST_STEP_SHARE = 0.8;
	// `steps` is read here before it is moved away. For a first step of 10000 the count runs to
	// 8000 in 1.2 seconds, then SetStep jumps to the full number.
	if(style == SumStyle::COUNTS_UP)
		rolling = {.to = int64_t(double(steps[0]) * FIRST_STEP_SHARE), .seconds = FIRST_STEP_SECONDS};
	scores = std::move(steps);
	StandAboveSeat(caught);
	HoldUntilTold(caught.holdId);
	ShowFish(node, caught.fishResId);
	textBlur->color.a = 0;
	if(style == SumStyle::WHOLE)
		SetStep();
	else
		Glitter();
}

void GameEffectFloatTurntable::OnFrame()
{
	if(rolling.IsOver())
		return;
	rolling.Advance();
	if(rolling.IsOver())
		return SetStep();
	text->text = Numbers::Format(rolling.CurrentAmount());
	PayUpTo(rolling.CurrentAmount());
}

void GameEffectFloatTurntable::EndCount()
{
	if(changeOver())
		return;
	rolling = {};
	// SetStep shows the step at `count`, so this goes straight to the last one.
	count = scores().size() - 1;
	SetStep();
}

void GameEffectFloatTurntable::SetStep()
{
	// NumberFlash and TextBlur read scores[count], so both must run before `count` moves on.
	// Afterwards it is the index of the next step.
	NumberFlash();
	TextBlur();
	Glitter();
	PayUpTo(scores[count]);
	++count;
	if(changeOver()) {
		MarkWhole();
		DisappareFlash();
	}
}

void GameEffectFloatTurntable::RollToNextStep()
{
	constexpr float STEP_SECONDS = 1;
	// This comes 0.7 seconds after SetStep, when `count` is already one further: the step on show
	// is count - 1. If EndCount has come in between, nothing rolls.
	if(!changeOver())
		rolling = {.from = scores[count - 1], .to = scores[count], .seconds = STEP_SECONDS};
}

// Behind the wheel and its digits.
void GameEffectFloatTurntable::Glitter()
{
	if(Ref<Node> sparks = Asset::LoadPrefab(node, "effect", "ui_dazhuanpan_lizi01"))
		sparks->ToFirst();
}

void GameEffectFloatTurntable::NumberFlash()
{
	text->text = Numbers::Format(scores[count]);
	text->node->localScale = {1.2f, 1.2f, 1};
	RunAction(text->node, Sequence({ScaleTo(0.7f, 1), CallFunc(this, &GameEffectFloatTurntable::RollToNextStep)}));
}

void GameEffectFloatTurntable::TextBlur()
{
	textBlur->text = Numbers::Format(scores[count]);
	textBlur->color.a = 1;
	textBlur->node->localScale = {1, 1, 1};
	RunAction(textBlur->node, Spawn({ScaleTo(0.4f, 1.4f), FadeTo(0.4f, 0)}));
}

void GameEffectFloatTurntable::DisappareFlash()
{
	constexpr float READING_SECONDS = 1.2f, COINS_SECONDS = 1.4f;
	CallIn(&GameEffectFloatTurntable::DisplayGoldEffect03, READING_SECONDS);
	// The coins are loaded only when the reading time is over, so they are not among these
	// children and do not shrink with them. The node stays 1.4 seconds longer for them.
	for(Ref<Node> child : node->Children())
		RunAction(child, Sequence({DelayTime(READING_SECONDS), ScaleTo(0.08f, 1.2f), ScaleTo(0.15f, 0)}));
	Destroy(node, READING_SECONDS + COINS_SECONDS);
}

void GameEffectFloatTurntable::DisplayGoldEffect03()
{
	Wallet::ReleaseFrom(node);
	Asset::LoadPrefab(node, "effect", "e_jinbi_03");
}

void GameEffectGoldScroll::Play(const Catch &caught)
{
	constexpr float SHOWN_SECONDS = 4;
	gold = caught.gold;
	StandAboveSeat(caught);
	nameText->text = PrizeNameOf(caught.fishResId);
	numberText->text = Numbers::Format(gold);
	// Nothing counts here: the sum is whole from the start.
	MarkWhole();
	Destroy(node, SHOWN_SECONDS);
}

void GameEffectBigwin::Play(int64_t newGain, int holdId, SumStyle style)
{
	constexpr float READING_SECONDS = 4, SECOND_READING_SECONDS = 2.5f;
	gain = newGain;
	evtId = holdId;
	Audio::PlayEffect(sound);
	Destroy(node, durTime + READING_SECONDS);
	if(style == SumStyle::WHOLE) {
		ShowGain();
		CallIn(&GameEffectBigwin::Close, SECOND_READING_SECONDS);
	}
	else
		counting = {.to = gain, .seconds = durTime, .unit = RollingUnit(gain, 5)};
	// The window never opens without a number.
	OnFrame();
}

void GameEffectBigwin::OnFrame()
{
	// Once the count is over this returns, so ShowGain is not called again in each frame.
	if(counting.IsOver())
		return;
	counting.Advance();
	if(counting.IsOver())
		ShowGain();
	else
		text->text = Numbers::Format(counting.CurrentAmount());
}

void GameEffectBigwin::ShowGain()
{
	text->text = Numbers::Format(gain);
	Wallet::Release(evtId);
}

void GameEffectBigwin::Close()
{
	// First the figures go, then the night over the table.
	constexpr float CLOSING_SECONDS = 0.75f, NIGHT_SECONDS = 0.4f;
	Ref<Animator> animator = node->Get<Animator>();
	// The clip starts at a fraction of its length: with one of 3 seconds, 1 - 0.75 / 3 = 0.75, so
	// only its last 0.75 seconds play.
	animator->Play("show", 0, 1 - CLOSING_SECONDS / animator->ClipLength("show"));
	// The blur is turned off 0.75 - 0.4 = 0.35 seconds from now.
	if(Ref<BlurTrigger> blur = node->Get<BlurTrigger>())
		CallIn([blur] { blur->SetEnabled(false); }, CLOSING_SECONDS - NIGHT_SECONDS);
}

void GameEffectCarrierBallFloatNumber::Play(int64_t gain, int holdId)
{
	constexpr float COUNT_SECONDS = 2.5f;
	evtId = holdId;
	counting = {.to = gain, .seconds = COUNT_SECONDS, .unit = RollingUnit(gain, 5)};
}

void GameEffectCarrierBallFloatNumber::OnFrame()
{
	if(counting.IsOver())
		return;

	counting.Advance();
	// Zero is not written: the label keeps its text until the count has left it.
	if(const int64_t amount = counting.CurrentAmount())
		text->text = Numbers::Format(amount);
	if(!counting.IsOver())
		return;
	const float size = CountUpLabel::PulseScale(*text);
	text->node->localScale = text->node->localScale * size;
	// Scaling by the inverse brings the label back to the size it had: a pulse of 1.25 is followed
	// by a factor of 0.8.
	RunAction(text->node, ScaleBy(1, 1 / size));
	Wallet::Release(evtId);
}

REFLECT(SeatPrize, Component)
{
	HEARS(PlayerLeft, OnPlayerLeave);
	ON_EVENT("win_panels_moved", TellIfHidden);
}

REFLECT(SeatPrizePanel, SeatPrize) { FIELDS(numberText, nameText); }

REFLECT(GameEffectTurntable, SeatPrizePanel)
{
	FIELDS(ani);
	METHODS(Roll);
	ON_EVENT("win_panels_clear", EndCount);
}

REFLECT(GameEffectFloatTurntable, SeatPrize)
{
	FIELDS(text, textBlur);
	ON_EVENT("win_panels_clear", EndCount);
}

REFLECT(GameEffectGoldScroll, SeatPrizePanel) {}
REFLECT(GameEffectBigwin, Component) { FIELDS(text, sound); }
REFLECT(GameEffectCarrierBallFloatNumber, Component) { FIELDS(text); }
}
