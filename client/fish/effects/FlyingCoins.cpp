/*
 * Draws coins that fly along a chain of legs, all from one component. Add stores a coin with its
 * start time, and each draw works out the pose of each coin from the clock alone, so no state
 * moves from frame to frame. Coins that have landed stay in the list and are skipped.
 */
#include "FlyingCoins.h"

#include "engine/render/Painter.h"
#include "engine/render/Sprites.h"

using namespace std;

namespace Rivu {
void FlyingCoins::Add(float wait, Vec2 from, vector<Leg> legs)
{
	// Start times count from the creation of the component, the same zero that OnDraw subtracts.
	coins.push_back({float(Time::GameTime() - startTime) + wait, from, std::move(legs)});
}

void FlyingCoins::OnDraw(Painter &painter)
{
	// Coins spin about their vertical axis, each a little ahead of the last. Both are angles in radians.
	constexpr float SPIN_PER_SECOND = 6.3f, LEAD_PER_COIN = 1.07f;
	// Coins are never seen from the edge.
	constexpr float MIN_WIDTH_RATIO = 0.2f;
	const Sprite *picture = Sprites::Find(sprite);
	if(!picture || coins.empty())
		return;

	const Painter::SavedState saved(painter);
	ApplyLook(painter);
	const Region &region = picture->RegionFor(size * painter.Scale());
	const float now = float(Time::GameTime() - startTime);

	for(size_t i = 0; i < coins.size(); ++i) {
		optional<Pose> pose = PoseOf(coins[i], now);
		if(!pose)
			continue;
		const Vec2 at = pose->at;
		const float halfHeight = size * pose->scale / 2;
		// The index sets the phase: at time 0 coin 0 is seen in full width and coin 1 at
		// cos(1.07), about 0.48 of it.
		const float halfWidth = max(abs(cos(now * SPIN_PER_SECOND + float(i) * LEAD_PER_COIN)), MIN_WIDTH_RATIO) * halfHeight;

		const Painter::Corner corners[] = {
			{at.x - halfWidth, at.y - halfHeight, 0, 1, color},
			{at.x - halfWidth, at.y + halfHeight, 0, 0, color},
			{at.x + halfWidth, at.y + halfHeight, 1, 0, color},
			{at.x + halfWidth, at.y - halfHeight, 1, 1, color},
		};
		painter.DrawShape(region, corners, 4);
	}
}

optional<FlyingCoins::Pose> FlyingCoins::PoseOf(const Coin &coin, float now)
{
	// With legs of 0.5 and 1 seconds, a coin that started 0.7 seconds ago is 0.2 seconds into its
	// second leg, and the end of the first leg is its starting pose.
	float seconds = now - coin.startsAt;
	Pose from{coin.from, 1};
	for(const Leg &leg : coin.legs) {
		if(seconds < 0)
			return nullopt;
		// A leg of 0 seconds is passed over here, before anything is divided by its length.
		if(seconds < leg.seconds) {
			const float fraction = ApplyEase(leg.ease, seconds / leg.seconds);
			return Pose{from.at + (leg.to - from.at) * fraction, from.scale + (leg.scale - from.scale) * fraction};
		}
		seconds -= leg.seconds;
		from = {leg.to, leg.scale};
	}

	return nullopt;
}

REFLECT(FlyingCoins, Graphic) { FIELDS(sprite, size); }
}
