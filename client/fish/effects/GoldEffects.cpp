#include "GoldEffects.h"

#include "FlyingCoins.h"
#include "OthersWins.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/fish/places/PassingPanels.h"
#include "client/fish/places/TableFaces.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEvents.h"
#include "client/wallet/HeldGains.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float COIN_SIZE = 56;
	constexpr float COIN_SPEED = 600, PIE_SPEED = 800;
	// The text size of the player's own amounts beside a greater one.
	constexpr float BESIDE_SIZE = 30;

	constexpr int PIE_COINS = 20;
	constexpr float PIE_RADIUS = 185, INNER_PIE_RADIUS = 130;

	Vec2 RandomOffset(float x, float y) { return {Random::Range(-x, x), Random::Range(-y, y)}; }

	constexpr float FALL_SECONDS = 1.f / 6;
	constexpr float HOP_SECONDS = 4.f / 15;
	constexpr float BOUNCE_SECONDS = FALL_SECONDS + 2 * HOP_SECONDS;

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

void GameEffectGoldFly::Init()
{
	constexpr float FRAME_SECONDS = 1.f / 30;
	constexpr float REST_SECONDS = 1.f / 3;
	constexpr float FIRST_COIN_SECONDS = 5 * FRAME_SECONDS;
	constexpr float MAX_TEXT_SECONDS = 3.5f;

	const Vec2 half = Position::SizeUI() * 0.5f;
	const int count = GetGoldFlyCount(float(fishValue));
	const int perRow = count > 5 ? (count + 1) / 2 : count;
	const float left = clamp(ptFrom.x - float(perRow - 1) * COIN_SIZE / 2, COIN_SIZE - half.x, half.x - float(perRow) * COIN_SIZE);
	// The upper limit follows from the width: coins may start above the screen.
	const float top = clamp(ptFrom.y + (count > 6 ? COIN_SIZE / 2 : COIN_SIZE), COIN_SIZE - half.y, half.x + COIN_SIZE * 3);
	const float flightSeconds = (ptTo - ptFrom).Length() / COIN_SPEED;

	coins->size *= OthersWins::ScaleFor(seatId);

	for(int i = 0; i < count; ++i) {
		const int row = i / perRow, column = i % perRow;
		const float indent = row && count % 2 ? COIN_SIZE / 2 : 0;
		const Vec2 at{left + indent + float(column) * COIN_SIZE, top - float(row) * COIN_SIZE + 20};
		// The second row comes later, but leaves with the first.
		const float delay = row ? float(perRow) * FRAME_SECONDS : 0;
		coins->Add(FIRST_COIN_SECONDS + delay + float(2 * column) * FRAME_SECONDS, at,
			Bounce(at, REST_SECONDS - delay, ptTo, flightSeconds));
	}

	if(gold > 0)
		ShowAmount(gold, {ptFrom.x, top + (count > 5 ? COIN_SIZE : COIN_SIZE / 2)}, fishType != Config::Fish::SMALL);
	CallIn(&GameEffectGoldFly::Land, FIRST_COIN_SECONDS + BOUNCE_SECONDS + REST_SECONDS + flightSeconds);
	CallIn(&GameEffectGoldFly::DestroySelf, flightSeconds + MAX_TEXT_SECONDS + goldDelayTime);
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

void GameEffectGoldFly::Land()
{
	OthersWins::PlayOwnSound("gold_fly", seatId);
	HeldGains::Release(evtId);
}

void GameEffectGoldFly::ShowAmount(int64_t amount, Vec2 at, bool isValuable)
{
	constexpr float OTHERS_SPEED = 1.5f;
	const bool isOwn = Game::IsOwnSeat(seatId);

	auto findOther = [this](auto canGrow) -> Ref<GameEffectGoldFly> {
		for(Ref<GameEffectGoldFly> other : node->Parent()->FindAll<GameEffectGoldFly>()) {
			if(other->seatId == seatId && other->isRecovery == isRecovery && canGrow(*other))
				return other;
		}
		return nullptr;
	};

	if(amountPlace == AmountPlace::IN_TOTAL)
		return;
	isLarge = isValuable || IsAreaCatch();
	if(!isLarge) {
		if(Ref<GameEffectGoldFly> other = findOther([at](const GameEffectGoldFly &label) { return label.IsNewAmountNear(at); })) {
			other->PlaceText(other->shown->coins + amount, other->shown->wantedPoint);
			return;
		}
	}

	StyleText();
	const bool hasRoomNearby = !IsAreaCatch() && PlaceText(amount, at, NEARBY);
	if(!hasRoomNearby) {
		if(!isRecovery)
			return;
		if(Ref<GameEffectGoldFly> sum = findOther([](const GameEffectGoldFly &label) { return label.IsGrowingSum(); }))
			return sum->AddToSum(amount);
		PlaceText(amount, at);
	}

	if(shown) {
		shown->appearTime = Time::GameTime();
		shown->isSum = !hasRoomNearby;
	}
	Ref<Animator> animator = node->Get<Animator>();
	animator->Play(isOwn && isLarge ? "high" : "low");
	animator->speed = isOwn ? 1 : OTHERS_SPEED;
}

void GameEffectGoldFly::Hide() { RunAction(gold_text->node, FadeTo(0.15f, 0)); }

void GameEffectGoldFly::OnFrame()
{
	// The sum of a weapon that still strikes stays for so long after each catch, even when a show begins.
	constexpr double GROWTH_SECONDS = 0.7;
	if(!shown)
		return;
	ShrinkBesideWheel();
	const bool isGrowing = IsAreaCatch() && Time::GameTime() < shown->appearTime + GROWTH_SECONDS;
	if(PassingPanels::IsOvertaken(node) || (!isGrowing && PassingPanels::IsOutdated(node))) {
		shown.reset();
		Hide();
	}
}

// A wheel has come after the amount: only the wheel's sum stays large.
void GameEffectGoldFly::ShrinkBesideWheel()
{
	constexpr float SIZE_PER_SECOND = 150;
	if(gold_text->fontSize > BESIDE_SIZE && Game::IsOwnSeat(seatId) && TableStage::IsOwnWheelShown())
		gold_text->fontSize = max(gold_text->fontSize - SIZE_PER_SECOND * Time::FrameTime(), BESIDE_SIZE);
}

// Another player's amounts are small and silver. Coins of a boss's round stay gold, but pale.
void GameEffectGoldFly::StyleText()
{
	constexpr float LARGE_SIZE = 60;
	constexpr float PLAIN_SIZE = 41;
	constexpr float OTHERS_SIZE = 26;
	constexpr float COUNTED_SIZE = 22;
	constexpr float COUNTED_ALPHA = 0.7f;

	if(Game::IsOwnSeat(seatId)) {
		// Only one sum at a time is large. Others are small beside it.
		const bool isBeside = TableStage::IsOwnWheelShown() || !TableStage::IsMiddleEmpty();
		const float aloneSize = isLarge ? LARGE_SIZE : PLAIN_SIZE;
		gold_text->fontSize = isBeside ? BESIDE_SIZE : aloneSize;
		gold_text->color.a = 1;
	}
	else if(isRecovery) {
		gold_text->fontSize = OTHERS_SIZE;
		OthersWins::MakeSilver(gold_text);
	}
	else {
		gold_text->fontSize = COUNTED_SIZE;
		gold_text->color.a = COUNTED_ALPHA;
	}
}

bool GameEffectGoldFly::IsNewAmountNear(Vec2 at) const
{
	// An amount is new for this long: the player cannot have read it yet.
	constexpr double NEW_SECONDS = 0.2;
	constexpr Vec2 MAX_DISTANCE{220, 110};
	if(!shown || isLarge || Time::GameTime() > shown->appearTime + NEW_SECONDS)
		return false;
	const Vec2 offset = at - shown->wantedPoint;
	return abs(offset.x) <= MAX_DISTANCE.x && abs(offset.y) <= MAX_DISTANCE.y;
}

bool GameEffectGoldFly::IsGrowingSum() const
{
	constexpr double GROWTH_SECONDS = 1.5;
	return shown && shown->isSum && Time::GameTime() <= shown->appearTime + GROWTH_SECONDS;
}

void GameEffectGoldFly::AddToSum(int64_t amount)
{
	constexpr float COINS_SECONDS = 5;
	// The sum stays as long as the weapon strikes.
	if(IsAreaCatch()) {
		shown->appearTime = Time::GameTime();
		CallOnceIn(&GameEffectGoldFly::DestroySelf, COINS_SECONDS);
	}
	const Vec3 at = gold_text->node->localPos;
	PlaceText(shown->coins + amount, {at.x, at.y});
	node->Get<Animator>()->Play("more");
}

bool GameEffectGoldFly::PlaceText(int64_t amount, Vec2 at, Reach reach)
{
	constexpr float MAX_SCALE = 1.2f;
	constexpr Vec2 GAP{0, 8}, GAP_TO_WHEEL{70, 80};
	constexpr float READING_SECONDS = 2.4f;
	Text before = exchange(gold_text->text, Numbers::Format(amount));
	const bool isOwn = Game::IsOwnSeat(seatId);
	const Vec2 gap = isOwn && TableStage::IsOwnWheelShown() ? GAP_TO_WHEEL : GAP;
	const Vec2 size = Vec2{gold_text->PreferredWidth(), gold_text->fontSize} * MAX_SCALE + gap;

	optional<Vec2> point;
	if(reach == NEARBY)
		point = WinPanelPlaces::PlacePassingNear(node, at, size, READING_SECONDS, isOwn);
	else
		point = WinPanelPlaces::PlacePassing(node, at, size, READING_SECONDS, isOwn);

	if(!point) {
		shown.reset();
		gold_text->text = before;
		return false;
	}

	if(isOwn && isLarge && !IsAreaCatch())
		TableStage::BeginReading(READING_SECONDS);
	if(!shown)
		shown = ShownAmount();
	shown->coins = amount;
	shown->wantedPoint = at;
	gold_text->node->localPos = *point;
	return true;
}

void GameEffectGoldFlyFake::Init()
{
	const int64_t share = exchange(gold, 0);
	GameEffectGoldFly::Init();
	if(share)
		Raise(CoinsCounted{.coins = share, .bossId = bossId});
}

void GameEffectGoldPie::OnStart()
{
	constexpr float BURST_SECONDS = 0.2f, REST_SECONDS = 1.f / 6, MAX_TEXT_SECONDS = 3;
	constexpr float HEAD_HEIGHT = 130, EDGE_DISTANCE = 110;
	float shortest = numeric_limits<float>::max();
	float longest = 0;

	// They burst out of the fish into a ring, whose middle is free for the sum.
	for(int i = 0; i < PIE_COINS; ++i) {
		const Vec2 offset = Vec2{i % 2 ? INNER_PIE_RADIUS : PIE_RADIUS, 0}.Rotated(360.f / PIE_COINS * float(i));
		Vec2 at = ptFrom + offset + RandomOffset(12, 12);
		if(isFishAlive)
			at = TableFaces::BesideBoss(at, ptTo);
		const float flightSeconds = (ptTo - at).Length() / PIE_SPEED;
		shortest = min(shortest, flightSeconds);
		longest = max(longest, flightSeconds);
		vector<FlyingCoins::Leg> legs = Bounce(at, REST_SECONDS, ptTo, flightSeconds);
		legs.insert(legs.begin(), {BURST_SECONDS, at, EaseType::QuadOut});
		coins->Add(runDelayTime, ptFrom, std::move(legs));
	}

	coins->size *= OthersWins::ScaleFor(seatId);
	light->localPos = ptFrom;
	light->SetActive(false);
	CallIn(&GameEffectGoldPie::ShowLight, runDelayTime);

	// The sum stands above the head of a fish that fights on.
	Vec2 textPoint = ptFrom;
	if(isFishAlive)
		textPoint.y = min(ptFrom.y + HEAD_HEIGHT, Position::SizeUI().y / 2 - EDGE_DISTANCE);
	if(gold > 0)
		ShowAmount(gold, textPoint, !isFishAlive);

	CallIn(&GameEffectGoldPie::Land, runDelayTime + BURST_SECONDS + BOUNCE_SECONDS + REST_SECONDS + shortest);
	CallIn(&GameEffectGoldPie::DestroySelf, BURST_SECONDS + longest + MAX_TEXT_SECONDS + goldDelayTime);
}

// The light comes with the coins: until then the fish is solid.
void GameEffectGoldPie::ShowLight() { light->SetActive(Game::IsOwnSeat(seatId) && !isFishAlive && TableStage::IsFree()); }

void GameEffectGoldPie::Hide()
{
	GameEffectGoldFly::Hide();
	Cancel(&GameEffectGoldPie::ShowLight);
	light->GetOrAdd<CanvasGroup>();
	RunAction(light, CanvasGroupAlphaFadeTo(0.3f, 0));
}

void GameEffectGoldNum::OnStart()
{
	constexpr float OWN_SIZE = 46, OTHERS_SIZE = 26;
	constexpr float SHOWN_SECONDS = 2.2f;

	Ref<Node> label = gold_text->node;
	gold_text->text = "+" + Numbers::Format(gold);
	gold_text->fontSize = Game::IsOwnSeat(seatId) ? OWN_SIZE : OTHERS_SIZE;
	if(!Game::IsOwnSeat(seatId))
		OthersWins::MakeSilver(gold_text);
	label->localPos = pt;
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
	node->localPos = pt;
	for(int i = 0; i < COIN_COUNT; ++i) {
		const float delay = Random::Range(0.f, MAX_DELAY_SECONDS);
		coins->Add(delay, {}, {{FLIGHT_SECONDS, FLIGHT_DISTANCE.Rotated(Random::Range(0.f, 360.f)), EaseType::Linear, LAST_SCALE}});
	}
	Destroy(node, MAX_DELAY_SECONDS + FLIGHT_SECONDS + REST_SECONDS);
}

void GameEffectExplodeFlash::OnStart()
{
	node->localPos = pt;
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
			legs.push_back({hop.seconds, at + RandomOffset(hop.stray.x, hop.stray.y)});
		}
		legs.push_back({0.4f, destPos, EaseType::QuadIn});
		coins->Add(float(i) / 30, fromPos, legs);
	}

	Destroy(node, SHOWN_SECONDS);
}

REFLECT(GameEffectGoldFly, Component) { FIELDS(coins, gold_text); }
REFLECT(GameEffectGoldFlyFake, GameEffectGoldFly) {}
REFLECT(GameEffectGoldPie, GameEffectGoldFly) { FIELDS(light); }
REFLECT(GameEffectGoldNum, Component) { FIELDS(gold_text); }
REFLECT(GameEffectGoldExplode, Component) { FIELDS(coins); }
REFLECT(GameEffectExplodeFlash, Component) {}
REFLECT(GameEffectGoldEruptionFall, Component) { FIELDS(coins, fromPos, destPos); }
}
