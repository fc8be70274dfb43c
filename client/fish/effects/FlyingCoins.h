#pragma once

#include "Ease.h"
#include "Graphic.h"

namespace Rivu {
// Coins on their ways, any number of them drawn as one thing: thousands cost nothing but their pictures.
class FlyingCoins : public Graphic {
public:
	struct Leg {
		float seconds;
		Vec2 to;
		EaseType ease = EaseType::Linear;
		// How large it is at its end.
		float scale = 1;
	};

	FlyingCoins() { takesTouches = false; }
	// It appears there after the wait, goes leg by leg, and is gone at the end of the last one.
	void Add(float wait, Vec2 from, std::vector<Leg> legs);
	void OnCreate() override { since = Time::GameTime(); }
	void OnDraw(Painter &painter) override;
	int Count() const { return int(coins.size()); }

	Text sprite = "coin";
	float size = 48;

private:
	struct Coin {
		float wait;
		Vec2 from;
		std::vector<Leg> legs;
	};

	std::vector<Coin> coins;
	double since = 0;
};
}
