// The treasure on its way to the winner's cannon. The code that creates a flight fills in its fields.
#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
class FlyingCoins;

// Ten coins in two rows, and their amount.
class TreasureGoldFly : public Component {
public:
	void OnStart() override;

	Ref<FlyingCoins> coin;
	Ref<LabelBase> gold_text;
	Ref<Node> plate;
	Vec2 ptFrom, ptTo;
	int seatId = 0;
	int64_t gold = 0;
	// How long the node stays after the flight, besides the usual time.
	float goldDelayTime = 1;

private:
	void Land() { Audio::PlayEffect("gold_fly"); }
};

// Up to forty diamonds in two rows, and their number.
class TreasureDiamondFly : public Component {
public:
	void OnStart() override;

	Ref<Node> diamondGo;
	Ref<LabelBase> text;
	Vec2 ptFrom, ptTo;
	int seatId = 0, count = 0;
	// How long the node stays after the flight, besides the usual time.
	float goldDelayTime = 1;
};
}
