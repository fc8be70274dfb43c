#pragma once

#include "engine/anim/Ease.h"
#include "engine/ui/Image.h"

namespace Rivu {
// Draws any number of flying coins without a node for each.
class FlyingCoins : public Graphic {
public:
	struct Leg {
		float seconds;
		Vec2 to;
		EaseType ease = EaseType::Linear;
		// Scale of the coin at the end of the leg.
		float scale = 1;
	};

	FlyingCoins() { takesTouches = false; }
	// The coin appears after `wait` seconds, and disappears at the end of its last leg.
	void Add(float wait, Vec2 from, std::vector<Leg> legs);
	void OnCreate() override { startTime = Time::GameTime(); }
	void OnDraw(Painter &painter) override;
	int Count() const { return int(coins.size()); }

	Text sprite = "coin";
	float size = 48;

private:
	struct Coin {
		// In seconds since the component was created.
		float startsAt;
		Vec2 from;
		std::vector<Leg> legs;
	};

	// Where a coin is at a moment of its flight.
	struct Pose {
		Vec2 at;
		float scale;
	};

	static std::optional<Pose> PoseOf(const Coin &coin, float now);

	std::vector<Coin> coins;
	double startTime = 0;
};
}
