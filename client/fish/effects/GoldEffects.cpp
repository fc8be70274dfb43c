#include "GoldEffects.h"

#include "FlyingCoins.h"
#include "LayerPart.h"
#include "SideButtons.h"
#include "WinPresentation.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/tables/FishTables.h"
#include "client/wallet/Wallet.h"
#include "engine/core/Maths.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float COIN_SIZE = 56;
	constexpr float COIN_SPEED = 600, PIE_SPEED = 800;

	constexpr int PIE_COINS = 20;
	constexpr float PIE_RADIUS = 185, INNER_PIE_RADIUS = 130;

	constexpr float FALL_SECONDS = 1.f / 6;
	constexpr float HOP_SECONDS = 4.f / 15;
	constexpr float BOUNCE_SECONDS = FALL_SECONDS + 2 * HOP_SECONDS;

	// How many of these coins fly: half of them where a weapon catches many fish at once, and half of those to a neighbour. All of them
	// would fill the table.
	int CountOf(int coins, const Catch &caught)
	{
		const bool isOneOfMany = caught.amountPlace == AmountPlace::IN_SUM || caught.amountPlace == AmountPlace::IN_TOTAL;
		const int share = (isOneOfMany ? 2 : 1) * (Game::IsOwnSeat(caught.seatId) ? 1 : 2);
		return (coins + share - 1) / share;
	}

	// Beside another sum or a card nothing is told there.
	bool IsBalanceInSight() { return !HidesWithSea::IsSeaHidden() && TableStage::HasRoomForPrize() && TableStage::IsMiddleEmpty(); }

	// The way of a coin: down, up and down, a little up until it leaves, then to the balance.
	vector<FlyingCoins::Leg> Bounce(Vec2 at, float restSeconds, Vec2 balance, float flightSeconds)
	{
		return {
			{FALL_SECONDS, at - Vec2{0, 60}},
			{HOP_SECONDS, at + Vec2{0, 5}, EaseType::SineInOut},
			{HOP_SECONDS, at - Vec2{0, 40}, EaseType::SineInOut},
			{restSeconds, at - Vec2{0, 20}},
			{flightSeconds, balance, EaseType::QuadIn, 0.8f},
		};
	}
}

void GameEffectGoldFly::Init(const Catch &newCatch)
{
	constexpr float FRAME_SECONDS = 1.f / 30;
	constexpr float REST_SECONDS = 1.f / 3;
	constexpr float FIRST_COIN_SECONDS = 5 * FRAME_SECONDS;
	constexpr float TEXT_SECONDS = 3.5f;
	// They lie as they have fallen, not in a grid.
	constexpr Vec2 STRAY{18, 30};
	SetCatch(newCatch);

	const Vec2 half = Position::SizeUI() * 0.5f;
	const Vec2 from = newCatch.fishPos, to = Target();
	const int fishValue = ToInt32(Config::fishes.Get(newCatch.fishResId, &Config::Fish::fishValue));
	const int count = CountOf(GetGoldFlyCount(float(fishValue)), newCatch);
	const int perRow = count > 5 ? (count + 1) / 2 : count;
	const float left = clamp(from.x - float(perRow - 1) * COIN_SIZE / 2, COIN_SIZE - half.x, half.x - float(perRow) * COIN_SIZE);
	// The upper limit follows from the width: coins may start above the screen.
	const float top = clamp(from.y + (count > 6 ? COIN_SIZE / 2 : COIN_SIZE), COIN_SIZE - half.y, half.x + COIN_SIZE * 3);
	const float flightSeconds = (to - from).Length() / COIN_SPEED;

	StyleCoins();

	for(int i = 0; i < count; ++i) {
		const int row = i / perRow, column = i % perRow;
		const float indent = row && count % 2 ? COIN_SIZE / 2 : 0;
		const Vec2 at = Vec2{left + indent + float(column) * COIN_SIZE, top - float(row) * COIN_SIZE + 20} + Random::Offset(STRAY);
		// The second row comes later, but leaves with the first.
		const float delay = row ? float(perRow) * FRAME_SECONDS : 0;
		coins->Add(FIRST_COIN_SECONDS + delay + float(2 * column) * FRAME_SECONDS, at, Bounce(at, REST_SECONDS - delay, to, flightSeconds));
	}

	const auto fishType = Config::fishes.Get(newCatch.fishResId, &Config::Fish::fishType, Config::Fish::SMALL);
	ShowAmount({from.x, top + (count > 5 ? COIN_SIZE : COIN_SIZE / 2)}, fishType != Config::Fish::SMALL);
	CallIn(&GameEffectGoldFly::Land, FIRST_COIN_SECONDS + BOUNCE_SECONDS + REST_SECONDS + flightSeconds);
	CallIn(&GameEffectGoldFly::DestroySelf, flightSeconds + TEXT_SECONDS);
}

// The balance never grows in the middle of a show, where nobody sees why.
void GameEffectGoldFly::OnFrame()
{
	AmountLabel::OnFrame();
	wasSeen |= !HidesWithSea::IsSeaHidden();
	if(!HidesWithSea::IsSeaHidden() || !caught().holdId || caught().amountPlace == AmountPlace::IN_TOTAL || exchange(isPaidByShow, true))
		return;
	if(wasSeen)
		Wallet::Release(caught().holdId);
	else
		Run(&GameEffectGoldFly::PayInSight);
}

Routine GameEffectGoldFly::PayInSight()
{
	// What is told over the balance stays away for a moment after a show.
	constexpr float UNTIL_TOLD_SECONDS = 1.3f;
	Cancel(&GameEffectGoldFly::DestroySelf);
	// Who leaves before is told elsewhere.
	Wallet::HandTo(node, caught().holdId);
	do {
		co_await Until(&IsBalanceInSight);
		co_await Seconds(UNTIL_TOLD_SECONDS);
	} while(!IsBalanceInSight());
	Wallet::MarkSeenIn(node);
	Wallet::Release(caught().holdId);
	DestroySelf();
}

void GameEffectGoldFly::StyleCoins()
{
	coins->size *= WinPresentation::ScaleFor(caught().seatId);
	WinPresentation::LayBelowWords(coins->node);
	// Those of the last win never fly over the next boss's face. What a show throws belongs to it.
	if(!caught().gold || !caught().isRecovery)
		LayerPart::Mark(node, LayerPart::OF_SHOW);
}

int GameEffectGoldFly::GetGoldFlyCount(float fishValue)
{
	constexpr float GREAT_VALUE = 250;
	constexpr int MAX_COINS = 10;
	// The values of a fish above which one more coin flies.
	constexpr float VALUES_OF_MORE_COINS[] = {3, 6, 9, 12, 20, 50, 150};
	if(fishValue > GREAT_VALUE)
		return MAX_COINS;
	return 1 + int(ranges::count_if(VALUES_OF_MORE_COINS, [=](float value) { return fishValue > value; }));
}

Vec2 GameEffectGoldFly::Target() const
{
	if(!caught().isRecovery)
		return Position::GetBossScorePanelPositionUI(caught().seatId);
	return Position::GetPropertyPositionUI(Position::GetRelativeSeat(caught().seatId));
}

void GameEffectGoldFly::Land()
{
	WinPresentation::PlayOwnSound("gold_fly", caught().seatId);
	if(!isPaidByShow)
		Wallet::Release(caught().holdId);
}

void GameEffectGoldFlyFake::Init(const Catch &newCatch)
{
	Catch unpaid = newCatch;
	unpaid.gold = unpaid.holdId = 0;
	GameEffectGoldFly::Init(unpaid);
}

void GameEffectGoldPie::Init(const Catch &newCatch, float runDelayTime)
{
	constexpr float BURST_SECONDS = 0.2f, REST_SECONDS = 1.f / 6, TEXT_SECONDS = 3;
	constexpr float HEAD_HEIGHT = 130, EDGE_DISTANCE = 110;
	// Out of a fish that fights on, and to neighbours, they stream one after another, from behind its body to the balance.
	constexpr float HIDDEN_RING_SCALE = 0.4f, STREAM_SECONDS = 0.8f;
	SetCatch(newCatch);
	if(newCatch.isFishAlive)
		runDelayTime = 0;
	const Vec2 from = newCatch.fishPos, to = Target();
	const bool isStream = newCatch.isFishAlive || !Game::IsOwnSeat(newCatch.seatId);
	const int count = CountOf(PIE_COINS, newCatch);
	float shortest = numeric_limits<float>::max();
	float longest = 0;

	// The coins burst out of the fish into a ring, whose middle is free for the sum.
	for(int i = 0; i < count; ++i) {
		const Vec2 offset = Vec2{i % 2 ? INNER_PIE_RADIUS : PIE_RADIUS, 0}.Rotated(360.f / float(count) * float(i));
		const Vec2 at = from + offset * (isStream ? HIDDEN_RING_SCALE : 1) + Random::Offset({12, 12});
		const float flightSeconds = (to - at).Length() / PIE_SPEED;
		shortest = min(shortest, flightSeconds);
		longest = max(longest, flightSeconds);
		vector<FlyingCoins::Leg> legs{{BURST_SECONDS, at, EaseType::QuadOut}};
		if(isStream)
			legs.push_back({flightSeconds, to, EaseType::QuadIn, 0.8f});
		else
			ranges::move(Bounce(at, REST_SECONDS, to, flightSeconds), back_inserter(legs));
		const float turn = isStream ? STREAM_SECONDS * float(i) / float(count) : 0;
		coins->Add(runDelayTime + turn, from, std::move(legs));
	}

	StyleCoins();
	light->localPos = from;
	light->SetActive(false);
	CallIn(&GameEffectGoldPie::ShowLight, runDelayTime);

	// The sum stands above the head of a fish that fights on.
	Vec2 textPoint = from;
	if(newCatch.isFishAlive)
		textPoint.y = min(from.y + HEAD_HEIGHT, Position::SizeUI().y / 2 - EDGE_DISTANCE);
	ShowAmount(textPoint, !newCatch.isFishAlive);

	const float restSeconds = isStream ? 0 : BOUNCE_SECONDS + REST_SECONDS;
	CallIn(&GameEffectGoldPie::Land, runDelayTime + BURST_SECONDS + restSeconds + shortest);
	CallIn(&GameEffectGoldPie::DestroySelf, BURST_SECONDS + longest + TEXT_SECONDS);
}

// The light comes with the coins: until then the fish is solid.
void GameEffectGoldPie::ShowLight() { light->SetActive(Game::IsOwnSeat(caught().seatId) && !caught().isFishAlive && TableStage::IsFree()); }

void GameEffectGoldPie::Hide()
{
	GameEffectGoldFly::Hide();
	Cancel(&GameEffectGoldPie::ShowLight);
	light->GetOrAdd<CanvasGroup>();
	RunAction(light, CanvasGroupAlphaFadeTo(0.3f, 0));
}

void GameEffectGoldNum::Play(int seatId, Vec2 at, int64_t coins)
{
	constexpr float OWN_SIZE = 46, OTHERS_SIZE = 26;
	constexpr float SHOWN_SECONDS = 2.2f;

	Ref<Node> label = gold_text->node;
	gold_text->text = "+" + Numbers::Format(coins);
	gold_text->fontSize = Game::IsOwnSeat(seatId) ? OWN_SIZE : OTHERS_SIZE;
	if(!Game::IsOwnSeat(seatId))
		WinPresentation::MakeSilver(gold_text);
	label->localPos = at;
	label->localScale = {0.1f, 0.1f, 1};

	Obj<GAction> pop = Sequence({ScaleTo(0.12f, 1.5f), ScaleTo(0.12f, 0.9f), ScaleTo(0.12f, 1)});
	Obj<GAction> appear = Spawn({MoveBy(1, {0, 40}), pop});
	Obj<GAction> disappear = Spawn({MoveBy(0.5f, {0, 10}), FadeTo(0.25f, 0)});
	RunAction(label, Sequence({appear, disappear}));
	Destroy(node, SHOWN_SECONDS);
}

void GameEffectGoldExplode::OnStart()
{
	constexpr int COIN_COUNT = 50;
	constexpr float FLIGHT_SECONDS = 1.5f;
	constexpr float MAX_DELAY_SECONDS = 1;
	constexpr float REST_SECONDS = 1.5f;
	constexpr float LAST_SCALE = 3;
	constexpr Vec2 FLIGHT_DISTANCE{1300, 0};
	for(int i = 0; i < COIN_COUNT; ++i) {
		const float delay = Random::Range(0.f, MAX_DELAY_SECONDS);
		coins->Add(delay, {}, {{FLIGHT_SECONDS, FLIGHT_DISTANCE.Rotated(Random::Range(0.f, 360.f)), EaseType::Linear, LAST_SCALE}});
	}
	Destroy(node, MAX_DELAY_SECONDS + FLIGHT_SECONDS + REST_SECONDS);
}

void GameEffectExplodeFlash::OnStart()
{
	Obj<GAction> disappear = Spawn({ScaleTo(1.f / 6, 0.1f), FadeTo(1.f / 6, 0)});
	RunAction(node, Sequence({ScaleTo(0.1f, 1.5f), disappear, RemoveSelf()}));
}

void GameEffectGoldEruptionFall::OnStart()
{
	constexpr int COIN_COUNT = 40;
	constexpr float SHOWN_SECONDS = 5;

	// Each coin falls, springs up at the side, and flies on. `stray` is the largest random distance from that path.
	struct Hop {
		float seconds;
		Vec2 offset, stray;
	};

	constexpr Hop HOPS[] = {
		{.seconds = 0.2f, .offset = {0, -40}, .stray = {0, 40}},
		{.seconds = 0.2f, .offset = {20, -20}, .stray = {10, 10}},
		{.seconds = 0.2f, .offset = {10, 20}, .stray = {10, 10}},
		{.seconds = 0.2f, .offset = {0, 70}, .stray = {20, 40}},
		{.seconds = 0.3f, .offset = {-20, 0}, .stray = {10, 20}},
	};

	for(int i = 0; i < COIN_COUNT; ++i) {
		const float side = Random::Range(0, 2) ? 1 : -1;
		Vec2 at = fromPos;
		vector<FlyingCoins::Leg> legs;
		for(const Hop &hop : HOPS) {
			at = at + Vec2{hop.offset.x * side, hop.offset.y};
			legs.push_back({hop.seconds, at + Random::Offset(hop.stray)});
		}
		legs.push_back({0.4f, destPos, EaseType::QuadIn});
		coins->Add(float(i) / 30, fromPos, legs);
	}

	Destroy(node, SHOWN_SECONDS);
}

REFLECT(GameEffectGoldFly, AmountLabel) { FIELDS(coins); }
REFLECT(GameEffectGoldFlyFake, GameEffectGoldFly) {}
REFLECT(GameEffectGoldPie, GameEffectGoldFly) { FIELDS(light); }
REFLECT(GameEffectGoldNum, Component) { FIELDS(gold_text); }
REFLECT(GameEffectGoldExplode, Component) { FIELDS(coins); }
REFLECT(GameEffectExplodeFlash, Component) {}
REFLECT(GameEffectGoldEruptionFall, Component) { FIELDS(coins, fromPos, destPos); }
}
