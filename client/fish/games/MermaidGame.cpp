/*
 * Runs a mini game in which the player turns over coins that hide mermaids, gold or witches. A
 * click only sends the coin's index; the coin turns when the answer reaches OnDrawn, which also
 * keeps the score and detects the end. Wins send coins flying to the score, which rolls up as they
 * arrive. A witch's coin raises an event through BreakHeart, and OnBreakHeart answers it by
 * breaking a heart. At the end, ShowEnd reveals the other coins and then the win.
 */
#include "MermaidGame.h"

#include "CoinStray.h"
#include "MiniGameSender.h"
#include "client/View.h"
#include "client/fish/effects/FlyingCoins.h"
#include "client/tables/Readable.h"
#include "client/ui/widgets/CountUpLabel.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr Vec2 SCORE_POINT{150, 150};

	// A coin drops, bounces once, rests for a moment, and flies.
	vector<FlyingCoins::Leg> CoinPath(Vec2 from, Vec2 to)
	{
		constexpr float FRAME_SECONDS = 1 / 30.f;
		// One for the whole path, so that all the steps below lean to the same side.
		const CoinStray stray;

		const Vec2 drop = from + Vec2{stray.Sideways(10), -50};
		const Vec2 deeper = drop + Vec2{stray.Sideways(40), -40};
		const Vec2 ground = deeper + Vec2{stray.Sideways(30), -30};
		const Vec2 bounce = ground + Vec2{stray.Sideways(20), 30};
		const Vec2 top = bounce + Vec2{stray.Sideways(10), 50};
		const Vec2 rest = top + Random::Offset({20, 20});

		// Each leg has its duration and its goal. The goal rest appears twice in a row, which
		// makes the coin wait there for 9 frames. The whole path takes 34 frames, about 1.13
		// seconds.
		return {
			{2 * FRAME_SECONDS, drop + Random::Offset({0, 20})},
			{FRAME_SECONDS, deeper + Random::Offset({10, 20})},
			{3 * FRAME_SECONDS, ground + Random::Offset({10, 20})},
			{2 * FRAME_SECONDS, bounce + Random::Offset({10, 20})},
			{5 * FRAME_SECONDS, rest, EaseType::ExpoIn},
			{9 * FRAME_SECONDS, rest},
			{12 * FRAME_SECONDS, to},
		};
	}
}

void MermaidCoin::OnBtnCoin()
{
	NetSender::MermaidDraw(to_string(idx), XiaoGeiMu::cardId());
	node->FindAbove<MiniGame>()->OnRequestSent();
}

void MermaidCoin::PlayMermaid(int64_t win) { Show("mermaid_coin_animate_mermaid", "mermaid", win); }
void MermaidCoin::PlayCoin(int64_t win) { Show("mermaid_coin_animate_gold", "mermaid_coin", win); }
void MermaidCoin::PlayWitch() { Show("mermaid_coin_animate_witch", "mermaid_witch", 0); }

void MermaidCoin::Show(const char *state, const char *sound, int64_t win)
{
	Audio::PlayEffect(sound);
	// A win of 0, as for the witch, leaves the label empty.
	textReward->text = win ? "+" + Readable::MoneyFormat(win, 7) : "";
	ani->Play(state);
}

void MermaidCoin::BreakHeart() { EventCenter::Trigger("mini_break_heart", {idx}); }

void MermaidGame::OnStart()
{
	textScore->Set(0);
	Run(&MermaidGame::Shimmer);
}

void MermaidGame::OnDisable() { Audio::StopEffect("mermaid_effect"); }

void MermaidGame::OnDrawn(const CardDrawn &drawn)
{
	enum { MERMAID = 1, COINS, WITCH };
	// Comes before the checks, so that an answer which is then ignored still counts as received.
	OnAnswer();
	const bool isOnBoard = drawn.loc >= 0 && drawn.loc < coins.Size();
	// An index outside the board would break coins.At. Refusing a coin that is already turned
	// keeps _coinFliped free of duplicates, and the comparison of sizes below relies on that.
	if(isEnd || !isOnBoard || IsFlipped(drawn.loc))
		return;

	curScore = drawn.totalWin;
	_coinFliped.push_back(drawn.loc);
	isEnd = drawn.IsLast() || ssize(_coinFliped) == coins.Size();
	HoldUntilEnd(drawn.win);

	Ref<MermaidCoin> coin = coins.At(drawn.loc);
	// A reward of another kind plays nothing, though its coin counts as turned over.
	if(drawn.reward == WITCH)
		coin->PlayWitch();
	else if(drawn.reward == MERMAID) {
		coin->PlayMermaid(drawn.win);
		FlyCoinsFrom(coin->node);
	}
	else if(drawn.reward == COINS) {
		coin->PlayCoin(drawn.win);
		FlyCoinsFrom(coin->node);
	}

	if(isEnd)
		ShowEnd();
}

// The witch's ink flies to a heart and breaks it. The second heart waits for the first.
void MermaidGame::OnBreakHeart(int coin)
{
	constexpr float SPLASH_SECONDS = 0.25f;
	constexpr float FLIGHT_SECONDS = 0.75f;
	constexpr float END_SECONDS = 1;
	// How long the first heart may still take.
	constexpr float FIRST_HEART_SECONDS = 1;
	constexpr Vec2 FIRST_HEART{-190, 150}, SECOND_HEART{-139, 150};

	// Counted before the ink is loaded, so the next witch goes to the second heart even if this
	// ink is missing.
	const bool isSecond = heartNum++ > 0;
	Ref<MermaidInk> ink = Asset::LoadPrefab<MermaidInk>(anchor, "ui_mini_game", "mermaid_witch_black");
	if(!ink)
		return;
	ink->node->localPos = coins.At(coin)->node->localPos;

	// Splash and flight take 0.25 + 0.75 = 1 second, so this wait is enough for the first heart.
	// If the second witch comes 0.4 seconds after the first, the hearts break at 1 and 2.4
	// seconds.
	const float wait = isSecond && !isHeartBreakEnd ? FIRST_HEART_SECONDS : 0;
	auto splash = [ink] { ink->ani->Play("mermaid_coin_animate_witch_black"); };
	auto breakHeart = [this, isSecond] {
		(isSecond ? heart2 : heart1)->ani->Play("mermaid_life");
		isHeartBreakEnd = true;
	};

	RunAction(ink->node,
		Sequence({
			DelayTime(wait),
			CallFunc(this, splash),
			DelayTime(SPLASH_SECONDS),
			MoveTo(FLIGHT_SECONDS, isSecond ? SECOND_HEART : FIRST_HEART),
			CallFunc(this, breakHeart),
			DelayTime(END_SECONDS),
			RemoveSelf(),
		}));
}

// Light runs over the coins that are still hidden, from corner to corner.
Routine MermaidGame::Shimmer()
{
	constexpr float STEP_SECONDS = 0.1f;
	// The indices run row by row over a board of four columns and three rows, so coins must hold
	// at least 12. One sweep takes 0.6 seconds.
	static const vector<vector<int>> DIAGONALS{{0}, {1, 4}, {2, 5, 8}, {3, 6, 9}, {7, 10}, {11}};
	// Drawn once, so the rhythm stays the same for the whole game.
	const float pause = 2 + float(Random::Range(0, 3));

	while(true) {
		for(const vector<int> &diagonal : DIAGONALS) {
			for(int index : diagonal) {
				if(!IsFlipped(index))
					coins.At(index)->ani->Play("mermaid_coin_standby");
			}
			co_await Seconds(STEP_SECONDS);
		}
		co_await Seconds(pause);
	}
}

void MermaidGame::FlyCoinsFrom(Ref<Node> coin)
{
	constexpr float ARRIVAL_SECONDS = 2;
	// Planned before the prefab is loaded, so the score rises even if the flying coins are
	// missing.
	CallIn(&MermaidGame::RollScore, ARRIVAL_SECONDS);
	Ref<Node> flyingCoins = Asset::LoadPrefab(anchor, "ui_mini_game", "mermaid_gold_fly");
	if(!flyingCoins)
		return;
	flyingCoins->Add<XiaoGeiMuGoldFly>()->Fly(coin->localPos.Flat(), SCORE_POINT);
}

void MermaidGame::RollScore()
{
	constexpr float COUNT_SECONDS = 2 / 3.f;
	// Reads the total at the time of the roll, not of the draw: if totals of 100 and 300 come one
	// second apart, the first roll already goes to 300.
	textScore->Roll(curScore, COUNT_SECONDS);
}

void MermaidGame::ShowEnd()
{
	constexpr float LOOK_SECONDS = 4, OTHERS_SECONDS = 2;
	// Shimmer has no end of its own, and its animation would play over what ShowOthers puts on the
	// coins.
	StopAll();
	rules->SetActive(false);
	// The player sees his last coin for 4 seconds, then the others for 2, and the win after 6.
	CallIn(&MermaidGame::ShowOthers, LOOK_SECONDS);
	CallIn(&MermaidGame::ShowWin, LOOK_SECONDS + OTHERS_SECONDS);
}

// The server does not tell what the other coins hide: they show an even mix of coins and mermaids.
void MermaidGame::ShowOthers()
{
	for(int i = 0; i < coins.Size(); ++i) {
		// On a board of 12 these are 0, 3, 4, 6, 8 and 9, which is half of them.
		const bool isMermaid = i % 3 == 0 || i % 4 == 0;
		if(!IsFlipped(i))
			coins.At(i)->ani->Play(isMermaid ? "mermaid_coin_other_mermaid" : "mermaid_coin_other_gold");
	}
}

void XiaoGeiMuGoldFly::Fly(Vec2 from, Vec2 to)
{
	constexpr int COIN_COUNT = 10;
	constexpr float DELAY_SECONDS = 0.75f;
	constexpr float INTERVAL_SECONDS = 0.04f;
	constexpr float LIFE_SECONDS = 3.5f;
	Ref<FlyingCoins> coin = node->FindFirst<FlyingCoins>();
	for(int i = 0; i < COIN_COUNT; ++i)
		coin->Add(DELAY_SECONDS + INTERVAL_SECONDS * float(i), from, CoinPath(from, to));
	// The first coin arrives after 0.75 + 1.13 = 1.88 seconds, close to ARRIVAL_SECONDS, and the
	// tenth after about 2.24. The node must outlive that.
	Destroy(node, LIFE_SECONDS);
}

REFLECT(MermaidCoin, Component)
{
	FIELDS(idx, ani, textReward);
	METHODS(OnBtnCoin, BreakHeart);
}

REFLECT(MermaidInk, Component) { FIELDS(ani); }
REFLECT(MermaidHeartBreak, Component) { FIELDS(ani); }

REFLECT(MermaidGame, MiniGame)
{
	FIELDS(coins, textScore, heart1, heart2);
	HEARS(CardDrawn, OnDrawn);
	// The idx that MermaidCoin::BreakHeart sends arrives as the handler's coin.
	ON_EVENT("mini_break_heart", OnBreakHeart);
}

REFLECT(XiaoGeiMuGoldFly, Component) {}
}
