// Effects of flying coins. Each belongs to a template.
#pragma once

#include "AmountLabel.h"

namespace Rivu {
class FlyingCoins;

// The coins of one catch, and their amount. The coins jump out of the fish in loose rows, bounce, and fly to the seat.
class GameEffectGoldFly : public AmountLabel {
public:
	void Init(const Catch &newCatch);
	void OnFrame() override;
	// The more valuable the fish, the more coins.
	static int GetGoldFlyCount(float fishValue);

	Ref<FlyingCoins> coins;

protected:
	// Where the coins fly.
	Vec2 Target() const;
	// All coins fly through the water. Another player's are smaller.
	void StyleCoins();
	void Land();

private:
	// Shots that were on their way at the cut to a show still catch something: the balance tells that when the sea is back.
	Routine PayInSight();

	// Whether the sea was in sight since the catch.
	bool wasSeen = false;
	// Whether the coins need not land to be paid.
	bool isPaidByShow = false;
};

// Coins without a win.
class GameEffectGoldFlyFake : public GameEffectGoldFly {
public:
	void Init(const Catch &newCatch);
};

// Twenty coins at once, for a valuable fish or a task's reward.
class GameEffectGoldPie : public GameEffectGoldFly {
public:
	// The coins appear after `runDelayTime` seconds.
	void Init(const Catch &newCatch, float runDelayTime = 1);

	// The light that shines where the fish was.
	Ref<Node> light;

protected:
	void Hide() override;

private:
	void ShowLight();
};

// An amount such as "+500" that rises from its place.
class GameEffectGoldNum : public Component {
public:
	void Play(int seatId, Vec2 at, int64_t coins);

	Ref<LabelBase> gold_text;
};

// Fifty coins in all directions.
class GameEffectGoldExplode : public Component {
public:
	void OnStart() override;

	Ref<FlyingCoins> coins;
};

// A burst of light that grows for a moment, and goes out.
class GameEffectExplodeFlash : public Component {
public:
	void OnStart() override;
};

// A fountain of coins from one place to another.
class GameEffectGoldEruptionFall : public Component {
public:
	void OnStart() override;

	Ref<FlyingCoins> coins;
	Vec2 fromPos, destPos;
};
}
