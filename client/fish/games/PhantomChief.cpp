/*
 * Plays the chest game: the chosen chest opens, then the others, then a wheel turns and the total
 * is shown. A tap only sends a request and starts the wait for the close button; the window moves
 * on when CardDrawn or ChestWheelSpun arrives. The first starts a routine that ends with the wheel
 * in view, the second sets timers for the rain of coins and the end.
 */
#include "PhantomChief.h"

#include "CoinStray.h"
#include "MiniGameSender.h"
#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/core/Numbers.h"
#include "client/fish/effects/FlyingCoins.h"
#include "client/ui/widgets/CountUpLabel.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
	// A coin leaps up, falls, and shrinks away on the ground.
	vector<FlyingCoins::Leg> RainPath(Vec2 from)
	{
		// Each point builds on the one before without its random offset, so the offsets don't add
		// up. The coin ends 185 to 230 below its start: 60 up, then 120, 120 to 145 and 5 to 25
		// down.
		const CoinStray stray;
		const Vec2 leap = from + Vec2{stray.Sideways(40), 50};
		const Vec2 top = leap + Vec2{stray.Sideways(30), 10};
		const Vec2 drop = top + Vec2{stray.Sideways(50), -120};
		const Vec2 deeper = drop + Vec2{stray.Sideways(20), -Random::Range(120.f, 145.f)};
		const Vec2 ground = deeper + Vec2{stray.Sideways(10), -Random::Range(5.f, 25.f)};

		return {
			{0.3f, leap + Random::Offset({0, 40})},
			{0.3f, top + Random::Offset({10, 10})},
			{0.3f, drop + Random::Offset({10, 10})},
			{0.3f, deeper + Random::Offset({20, 40})},
			{0.3f, ground + Random::Offset({10, 20})},
			{.seconds = 0.2f, .to = ground, .scale = 0},
		};
	}
}

void PhantomChiefBox::OnBtnBox()
{
	NetSender::OpenChest(idx);
	node->FindAbove<MiniGame>()->OnRequestSent();
}

void PhantomChiefBox::Open(int64_t coins, State state)
{
	textScore->text = "+" + Numbers::Format(coins);
	ani->SetInt("aniType", state);
}

void PhantomChief::OnStart() { Audio::PlayEffect("phantom_chief_on"); }
// XiaoGeiMuView starts this sound when it opens the window, so it has to stop with the window.
void PhantomChief::OnDisable() { Audio::StopEffect("phantom_chief_effect"); }

void PhantomChief::OnBtnStart()
{
	NetSender::PhantomChief();
	OnRequestSent();
}

void PhantomChief::OnDrawn(const CardDrawn &card)
{
	OnAnswer();
	// Whatever the answer says, the server has paid these coins.
	HoldUntilEnd(card.win);

	// The first chest ends the game. An answer with a win that does not end it is wrong, and is ignored.
	const bool isDecided = card.IsLast() || !card.win;
	if(isDecided && card.loc >= 0 && card.loc < boxes.Size())
		Run(&PhantomChief::OpenChests, card);
}

void PhantomChief::OnSpinOver(const ChestWheelSpun &spun)
{
	constexpr float RAIN_SECONDS = 10;
	// The turns in TurnWheelTo take 1 + 3.5 + 10 = 14.5 seconds, so the wheel has stopped when it
	// is hidden.
	constexpr float CLOSE_SECONDS = 15;

	OnAnswer();
	btnStart->node->SetActive(false);
	totalWin = spun.totalWin;
	BookUnshownWin(spun.win);

	Audio::PlayEffect("phantom_chief_spin");
	TurnWheelTo(spun.slot);
	CallIn(&PhantomChief::RainCoins, RAIN_SECONDS);
	CallIn(&PhantomChief::HideWheel, CLOSE_SECONDS);
}

void PhantomChief::HideWheel()
{
	ani->SetInt("aniType", HIDES_WHEEL);
	// ShowTotalWin switches off the window's children, so it waits until the closing clip is over.
	CallIn(&PhantomChief::ShowWin, ani->ClipLength("close"));
}

// Takes a copy of the event, because it still reads it seconds later, when the caller's reference
// may be gone.
Routine PhantomChief::OpenChests(CardDrawn chosen)
{
	constexpr float LOOK_SECONDS = 2, OTHERS_SECONDS = 4;
	rules->SetActive(false);
	boxes.At(chosen.loc)->Open(chosen.win, PhantomChiefBox::OPENS_CHOSEN);
	Audio::PlayEffect("phantom_chief_reward");
	co_await Seconds(LOOK_SECONDS);
	OpenOthers(chosen);
	co_await Seconds(OTHERS_SECONDS);
	// The sum starts at the chest's coins; RainCoins later rolls it to totalWin.
	textScore->Set(chosen.win);
	ani->SetInt("aniType", SHOWS_WHEEL);
}

// The highest prize that is left is in the last chest.
void PhantomChief::OpenOthers(const CardDrawn &chosen)
{
	vector<int> prizes(begin(GameRules::CHEST_COINS), end(GameRules::CHEST_COINS));
	erase(prizes, chosen.reward);
	// This relies on CHEST_COINS being in ascending order, and on a prize being left.
	const int highest = prizes.back();
	prizes.pop_back();

	Audio::PlayEffect("phantom_chief_reward");
	for(int i = 0; i < boxes.Size(); ++i) {
		if(i == chosen.loc)
			continue;
		// With chest 1 chosen and four prizes left, chests 0, 2 and 3 share the lower three at
		// random, and chest 4 finds the list empty and keeps the highest.
		int prize = highest;
		if(!prizes.empty()) {
			const auto drawn = prizes.begin() + Random::Range(0, int(prizes.size()));
			prize = *drawn;
			prizes.erase(drawn);
		}
		boxes.At(i)->Open(int64_t(prize) * XiaoGeiMu::multi(), PhantomChiefBox::OPENS_OTHER);
	}
}

void PhantomChief::TurnWheelTo(int slot)
{
	constexpr float SLOT_ANGLES[] = {300, 120, 240, 60, 180, 360}, FULL_TURN = 360;
	// The turns are relative and, apart from this angle, whole: 2 + 8 + 2. Slot 2 thus stops 240
	// degrees from where the wheel stood; slot 5, with 360, stops where an unknown slot does.
	const float angle = slot >= 0 && slot < int(size(SLOT_ANGLES)) ? SLOT_ANGLES[slot] : 0;
	RunAction(spin->node,
		Sequence({
			RotateBy(1, -2 * FULL_TURN)->Ease(EaseType::CubicIn),
			RotateBy(3.5f, -8 * FULL_TURN - angle),
			RotateBy(10, -2 * FULL_TURN)->Ease(EaseType::QuintOut),
		}));
}

void PhantomChief::RainCoins()
{
	constexpr float COUNT_SECONDS = 4 / 3.f;
	Audio::PlayEffect("phantom_chief_gold_fly");
	textScore->Roll(totalWin, COUNT_SECONDS);
	won->SetActive(true);
	// The rain falls behind the sum.
	if(Ref<Node> rain = Asset::LoadPrefab(part2, "ui_mini_game", "mermaid_gold_fly")) {
		rain->Add<PhantomChiefGoldRain>();
		rain->ToFirst();
	}
}

void PhantomChiefGoldRain::OnStart()
{
	constexpr int COIN_COUNT = 40;
	constexpr float INTERVAL_SECONDS = 0.1f, FALL_SECONDS = 2;
	constexpr Vec2 RAIN_START{35, 0};
	Ref<FlyingCoins> coin = node->FindFirst<FlyingCoins>();
	for(int i = 0; i < COIN_COUNT; ++i)
		coin->Add(float(i) * INTERVAL_SECONDS, RAIN_START, RainPath(RAIN_START));
	// The last coin starts after 3.9 seconds and takes 1.7, so it is done before the node goes at
	// 6 seconds.
	Destroy(node, float(COIN_COUNT) * INTERVAL_SECONDS + FALL_SECONDS);
}

REFLECT(PhantomChiefBox, Component)
{
	FIELDS(ani, idx, textScore);
	METHODS(OnBtnBox);
}

REFLECT(PhantomChief, MiniGame)
{
	FIELDS(boxes, textScore, part1, part2, won, spin, btnStart, ani);
	METHODS(OnBtnStart);
	HEARS(CardDrawn, OnDrawn);
	HEARS(ChestWheelSpun, OnSpinOver);
}

REFLECT(PhantomChiefGoldRain, Component) {}
}
