#include "FlyingCoins.h"

#include "Painter.h"
#include "Sprites.h"

using namespace std;

namespace Rivu {
void FlyingCoins::Add(float wait, Vec2 from, vector<Leg> legs)
{
	coins.push_back({float(Time::GameTime() - since) + wait, from, std::move(legs)});
}

void FlyingCoins::OnDraw(Painter &painter)
{
	const Sprite *picture = Sprites::Find(sprite);
	if(!picture || coins.empty())
		return;
	Painter::State before = painter.Current();
	Begin(painter);
	const Region &region = picture->RegionFor(size * painter.Scale());
	float now = float(Time::GameTime() - since);
	for(size_t i = 0; i < coins.size(); ++i) {
		const Coin &coin = coins[i];
		float time = now - coin.wait;
		Vec2 at = coin.from;
		float scale = 1;
		auto leg = coin.legs.begin();
		for(; leg != coin.legs.end() && time >= leg->seconds; ++leg) {
			time -= leg->seconds;
			at = leg->to;
			scale = leg->scale;
		}
		if(time < 0 || leg == coin.legs.end())
			continue;
		float part = ApplyEase(leg->ease, time / leg->seconds);
		at = at + (leg->to - at) * part;
		scale += (leg->scale - scale) * part;
		// Coins spin about their vertical axis, each a little ahead of the last.
		float half = size * scale / 2, side = max(abs(cos(now * 6.3f + float(i) * 1.07f)), 0.2f) * half;
		const Painter::Corner corners[] = {{at.x - side, at.y - half, 0, 1, color}, {at.x - side, at.y + half, 0, 0, color},
			{at.x + side, at.y + half, 1, 0, color}, {at.x + side, at.y - half, 1, 1, color}};
		painter.Shape(region, corners, 4);
	}
	painter.Current() = before;
}

REFLECT(FlyingCoins, Graphic) { FIELDS(sprite, size); }
}
