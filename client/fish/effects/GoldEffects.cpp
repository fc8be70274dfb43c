#include "GoldEffects.h"

#include "FlyingCoins.h"
#include "Game.h"
#include "Numbers.h"
#include "OthersWins.h"
#include "Position.h"
#include "Random.h"
#include "View.h"
#include "WinPanelPlaces.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float COIN_SIZE = 56, COIN_SPEED = 600, PIE_SPEED = 800;

	constexpr Vec2 PIE[] = {{-103, 168}, {-2, 184}, {103, 146}, {-68, 122}, {36, 123}, {-149, 69}, {-87, 41}, {6, 67}, {149, 87},
		{-166, -26}, {-105, -25}, {-39, -2}, {28, 36}, {100, 27}, {146, 3}, {-122, -111}, {16, -60}, {125, -69}, {-29, -127}, {59, -142}};

	Vec2 Stray(float x, float y) { return {Random::Range(-x, x), Random::Range(-y, y)}; }

	// Down, up, down, a little up within `last` seconds, then home.
	vector<FlyingCoins::Leg> Bounce(Vec2 at, float last, Vec2 home, float flight)
	{
		constexpr float DOWN = 1.f / 6, STEP = 4.f / 15;
		return {{DOWN, at - Vec2{0, 60}}, {STEP, at + Vec2{0, 5}, EaseType::SineInOut}, {STEP, at - Vec2{0, 40}, EaseType::SineInOut},
			{last, at - Vec2{0, 20}}, {flight, home, EaseType::QuadIn, 0.8f}};
	}

	constexpr float BOUNCE = 1.f / 6 + 8.f / 15;
}

int GameEffectGoldFly::GetGoldFlyCount(float fishValue)
{
	int coins = 1;
	for(float more : {3, 6, 9, 12, 20, 50, 150})
		coins += fishValue > more;
	return fishValue > 250 ? 10 : coins;
}

void GameEffectGoldFly::Init()
{
	Vec2 half = Position::SizeUI() * 0.5f;
	if(!isRecovery)
		ptTo = Position::GetBossScorePanelPositionUI(seatId);
	int count = GetGoldFlyCount(float(fishValue)), perRow = count > 5 ? (count + 1) / 2 : count;
	float left = clamp(ptFrom.x - float(perRow - 1) * COIN_SIZE / 2, COIN_SIZE - half.x, half.x - float(perRow) * COIN_SIZE);
	float top = clamp(ptFrom.y + (count > 6 ? COIN_SIZE / 2 : COIN_SIZE), COIN_SIZE - half.y, half.x + COIN_SIZE * 3);
	float flight = (ptTo - ptFrom).Length() / COIN_SPEED;
	coins->size *= OthersWins::ScaleFor(seatId);

	for(int i = 0; i < count; ++i) {
		int row = i / perRow, column = i % perRow;
		Vec2 at{left + float(column) * COIN_SIZE + (row && count % 2 ? COIN_SIZE / 2 : 0), top - float(row) * COIN_SIZE + 20};
		// The second row comes later, but leaves with the first.
		float late = row ? float(perRow) / 30 : 0;
		coins->Add(late + float(2 * column + 5) / 30, at, Bounce(at, 1.f / 3 - late, ptTo, flight));
	}
	if(gold > 0)
		ShowAmount(gold, {ptFrom.x, top + (count > 5 ? COIN_SIZE : COIN_SIZE / 2)}, fishType > 1);
	CallIn(&GameEffectGoldFly::Land, 5.f / 30 + BOUNCE + 1.f / 3 + flight);
	CallIn(&GameEffectGoldFly::End, flight + 3.5f + goldDelayTime);
}

// Adds up amounts that appear close together, those of a weapon's catches, and those without room beside the fish. Another player's
// amounts are small, silver and short.
void GameEffectGoldFly::ShowAmount(int64_t amount, Vec2 at, bool isBig)
{
	constexpr float HURRY = 1.5f;
	const bool isOwn = seatId == Game::seatId;
	auto joins = [this](auto join) {
		for(Ref<GameEffectGoldFly> other : node->Parent()->FindAll<GameEffectGoldFly>())
			if(other->seatId == seatId && other->isRecovery == isRecovery && join(*other))
				return true;
		return false;
	};
	if(isCounted || (!isStruck && !isBig && joins([&](GameEffectGoldFly &other) { return other.AddTo(amount, at); })))
		return;
	isGreat = isBig || isStruck;
	// One sum at a time is large.
	const bool isBeside = WinPanelPlaces::IsOwnWheelShown() || !WinPanelPlaces::IsMiddleFree();
	gold_text->fontSize = !isOwn ? isRecovery ? 26 : 22 : isBeside ? 30 : isGreat ? 60 : 46;
	gold_text->color.a = isOwn ? 1 : isRecovery ? 0.9f : 0.7f;
	// Coins of a boss's round stay gold, but pale.
	if(!isOwn && isRecovery)
		OthersWins::MakeSilver(gold_text);
	isGathering = isStruck || !Write(amount, at, true);
	if(isGathering) {
		if(!isRecovery || joins([&](GameEffectGoldFly &other) { return other.Gather(amount); }))
			return;
		Write(amount, at);
	}
	toldSince = Time::GameTime();
	Ref<Animator> animator = node->Get<Animator>();
	animator->Play(isOwn && isGreat ? "high" : "low");
	animator->speed = isOwn ? 1 : HURRY;
}

bool GameEffectGoldFly::AddTo(int64_t amount, Vec2 at)
{
	// Too short for the player to have read the amount.
	constexpr double UNSEEN = 0.2;
	constexpr Vec2 CLOSE{220, 110};
	Vec2 way = at - toldAt;
	if(isGreat || Time::GameTime() > toldSince + UNSEEN || abs(way.x) > CLOSE.x || abs(way.y) > CLOSE.y)
		return false;
	Write(told + amount, toldAt);
	return true;
}

bool GameEffectGoldFly::Gather(int64_t amount)
{
	constexpr double WHILE = 1.5;
	constexpr float COINS_LAND = 5;
	if(!isGathering || !isRead || Time::GameTime() > toldSince + WHILE)
		return false;
	// The sum stays as long as the weapon strikes.
	if(isStruck) {
		toldSince = Time::GameTime();
		Cancel(&GameEffectGoldFly::End);
		CallIn(&GameEffectGoldFly::End, COINS_LAND);
	}
	Vec3 at = gold_text->node->localPos;
	Write(told + amount, {at.x, at.y});
	node->Get<Animator>()->Play("more");
	return true;
}

// False when `isNear` is set and there is no room near `at`.
bool GameEffectGoldFly::Write(int64_t amount, Vec2 at, bool isNear)
{
	constexpr float GROWS = 1.2f, READ = 2.4f;
	Text before = exchange(gold_text->text, Numbers::Format(amount));
	const Vec2 size = Vec2{gold_text->PreferredWidth(), gold_text->fontSize} * GROWS;
	const bool isOwn = seatId == Game::seatId;
	optional<Vec2> place = isNear ? WinPanelPlaces::PlacePassingNear(node, at, size, READ, isOwn)
								  : WinPanelPlaces::PlacePassing(node, at, size, READ, isOwn);
	isRead = bool(place);
	if(!place) {
		gold_text->text = before;
		return false;
	}
	if(isOwn && isGreat && !isStruck)
		WinPanelPlaces::catchReadUntil = Time::GameTime() + double(READ);
	told = amount;
	toldAt = at;
	gold_text->node->localPos = *place;
	return true;
}

void GameEffectGoldFly::OnFrame()
{
	// A weapon's sum does not make way for a show while it grows.
	constexpr double GROWS = 0.7;
	const bool isGrowing = isStruck && Time::GameTime() < toldSince + GROWS;
	if(!isRead || (!WinPanelPlaces::IsOvertaken(node) && (isGrowing || !WinPanelPlaces::IsOver(node))))
		return;
	isRead = false;
	Hide();
}

void GameEffectGoldFly::Hide() { RunAction(gold_text->node, GAction::FadeTo(0.15f, 0)); }

void GameEffectGoldFly::Land()
{
	if(seatId == Game::seatId)
		Audio::PlayEffect("gold_fly");
	if(evtId)
		EventCenter::Trigger("event_add_property", {evtId});
}

void GameEffectGoldFlyFake::Init()
{
	int64_t share = exchange(gold, 0);
	GameEffectGoldFly::Init();
	if(isRoundGain && share)
		EventCenter::Trigger("fake_gold", {share, bossId});
}

void GameEffectGoldPie::OnStart()
{
	float longest = 0, first = 100;
	for(Vec2 place : PIE) {
		Vec2 at = ptFrom + place + Stray(20, 20);
		if(isShaken)
			at = WinPanelPlaces::BesideBoss(at, ptTo);
		float flight = (ptTo - at).Length() / PIE_SPEED;
		longest = max(longest, flight);
		first = min(first, flight);
		coins->Add(runDelayTime, at, Bounce(at, 1.f / 6, ptTo, flight));
	}
	coins->size *= OthersWins::ScaleFor(seatId);
	light->localPos = ptFrom;
	light->SetActive(seatId == Game::seatId && !isShaken && WinPanelPlaces::IsStageFree());
	constexpr float HEAD = 130, RIM = 110;
	if(gold > 0)
		ShowAmount(gold, isShaken ? Vec2{ptFrom.x, min(ptFrom.y + HEAD, Position::SizeUI().y / 2 - RIM)} : ptFrom, !isShaken);
	CallIn(&GameEffectGoldPie::Land, runDelayTime + BOUNCE + 1.f / 6 + first);
	CallIn(&GameEffectGoldPie::End, longest + 3 + goldDelayTime);
}

void GameEffectGoldPie::Hide()
{
	GameEffectGoldFly::Hide();
	light->GetOrAdd<CanvasGroup>();
	RunAction(light, GAction::CanvasGroupAlphaFadeTo(0.3f, 0));
}

void GameEffectGoldNum::OnStart()
{
	Ref<Node> label = gold_text->node;
	gold_text->text = "+" + Numbers::Format(gold);
	gold_text->fontSize = seatId == Game::seatId ? 46 : 26;
	if(seatId != Game::seatId)
		OthersWins::MakeSilver(gold_text);
	label->localPos = pt;
	label->localScale = {0.1f, 0.1f, 1};
	RunAction(label,
		Sequence({
			Spawn({GAction::MoveBy(1, {0, 40}),
				Sequence({ScaleTo(0.12f, 1.5f, 1.5f, 1), ScaleTo(0.12f, 0.9f, 0.9f, 1), ScaleTo(0.12f, 1, 1, 1)})}),
			Spawn({GAction::MoveBy(0.5f, {0, 10}), GAction::FadeTo(0.25f, 0)}),
		}));
	Destroy(node, 2.2f);
}

void GameEffectGoldExplode::OnStart()
{
	node->localPos = pt;
	for(int i = 0; i < 50; ++i)
		coins->Add(Random::Range(0.f, 1.f), {}, {{1.5f, Vec2{1300, 0}.Rotated(Random::Range(0.f, 360.f)), EaseType::Linear, 3}});
	Destroy(node, 4);
}

void GameEffectExplodeFlash::OnStart()
{
	node->localPos = pt;
	RunAction(node,
		Sequence({ScaleTo(0.1f, 1.5f, 1.5f, 1), Spawn({ScaleTo(1.f / 6, 0.1f, 0.1f, 1), GAction::FadeTo(1.f / 6, 0)}),
			GAction::RemoveSelf()}));
}

void GameEffectGoldEruptionFall::OnStart()
{
	for(int i = 0; i < 40; ++i) {
		float side = Random::Range(-1.f, 1.f) > 0 ? 1 : -1;
		Vec2 p0 = fromPos + Vec2{0, -40}, p1 = p0 + Vec2{20 * side, -20}, p2 = p1 + Vec2{10 * side, 20}, p3 = p2 + Vec2{0, 70},
			 p4 = p3 + Vec2{-20 * side, 0};
		coins->Add(float(i) / 30, fromPos,
			{{0.2f, p0 + Stray(0, 40)}, {0.2f, p1 + Stray(10, 10)}, {0.2f, p2 + Stray(10, 10)}, {0.2f, p3 + Stray(20, 40)},
				{0.3f, p4 + Stray(10, 20)}, {0.4f, destPos, EaseType::QuadIn}});
	}
	Destroy(node, 5);
}

REFLECT(GameEffectGoldFly, Component) { FIELDS(coins, gold_text); }
REFLECT(GameEffectGoldFlyFake, GameEffectGoldFly) {}
REFLECT(GameEffectGoldPie, GameEffectGoldFly) { FIELDS(light); }
REFLECT(GameEffectGoldNum, Component) { FIELDS(gold_text); }
REFLECT(GameEffectGoldExplode, Component) { FIELDS(coins); }
REFLECT(GameEffectExplodeFlash, Component) {}
REFLECT(GameEffectGoldEruptionFall, Component) { FIELDS(coins, fromPos, destPos); }
}
