/*
 * Builds the flight paths of a boss's coins and hands them to FlyingCoins with staggered start
 * times. Each path is a start point and a list of timed legs, and ends with Land at the panel.
 */
#include "BossCoins.h"

#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
void BossCoins::Send(FlyingCoins &coins, CoinWay way) const
{
	constexpr int COUNT = 32;
	constexpr float STREAM_SECONDS = 1;
	for(int i = 0; i < COUNT; ++i) {
		// Even coins go right and odd ones left. Coin 16 starts half a second after the first.
		const float side = i % 2 ? -1 : 1;
		Flight flight;
		switch(way) {
			case CoinWay::FOUNTAIN: flight = Rise(side); break;
			case CoinWay::RAIN: flight = Fall(side); break;
			case CoinWay::RING: flight = Circle(side); break;
		}
		coins.Add(STREAM_SECONDS * float(i) / COUNT, flight.from, std::move(flight.legs));
	}
}

BossCoins::Flight BossCoins::Rise(float side) const
{
	const Vec2 top{side * Random::Range(110.f, 430.f), Random::Range(80.f, 250.f)};
	return {{}, {{0.45f, top, EaseType::SineOut}, Land(side, 0.5f)}};
}

BossCoins::Flight BossCoins::Fall(float side) const
{
	constexpr float FROM_MIDDLE = 230, FROM_EDGE = 60, HEIGHT = 90;
	// The inner max keeps the range valid on a narrow screen: with corner.x at 280, both ends are
	// 230.
	const float x = side * Random::Range(FROM_MIDDLE, max(corner.x - FROM_EDGE, FROM_MIDDLE));
	const Vec2 ground{x, panel.y + HEIGHT / 2};
	const Vec2 hop{(x + side * FROM_MIDDLE) / 2, panel.y + HEIGHT};
	return {{x, corner.y + FROM_EDGE}, {{0.6f, ground, EaseType::QuadIn}, {0.14f, hop, EaseType::QuadOut}, Land(side, 0.16f)}};
}

BossCoins::Flight BossCoins::Circle(float side) const
{
	constexpr int STEPS = 12;
	constexpr float ROUND_SECONDS = 1.1f, DEGREES = 360.f / STEPS;
	constexpr Vec2 RADIUS{330, 110}, MIDDLE{0, 60};
	// They come out from behind his back.
	auto at = [&](int step) { return MIDDLE + Vec2{0, 1}.Rotated(-side * DEGREES * float(step)) * RADIUS; };
	Flight flight{at(0), {}};
	// Nine steps of 30 degrees make three quarters of the ring. A coin with side 1 passes the
	// right first and ends on the left, hence Land with -side.
	for(int step = 1; step <= STEPS * 3 / 4; ++step)
		flight.legs.push_back({ROUND_SECONDS / STEPS, at(step)});
	flight.legs.push_back(Land(-side, 0.25f));
	return flight;
}

FlyingCoins::Leg BossCoins::Land(float side, float seconds) const
{
	constexpr float LANDING_SCALE = 0.7f;
	return {seconds, panel + Vec2{side * Random::Range(120.f, 200.f), 20}, EaseType::QuadIn, LANDING_SCALE};
}
}
