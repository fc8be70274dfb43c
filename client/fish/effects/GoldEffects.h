// Effects of flying coins. Each belongs to a template: the caller fills in the fields, and the effect plays by itself.
#pragma once

#include "AmountLabel.h"
#include "client/tables/FishTables.h"

namespace Rivu {
class FlyingCoins;

// How the window of a big win shows its sum.
enum class SumStyle {
	COUNTS_UP,
	// All at once: the player has already seen the sum grow.
	WHOLE,
};

// The coins of one catch, and their amount. The coins jump out of the fish in rows, bounce, and fly to the seat.
class GameEffectGoldFly : public AmountLabel {
public:
	virtual void Init();
	static int GetGoldFlyCount(float fishValue);

	Ref<FlyingCoins> coins;
	Vec2 ptFrom, ptTo;
	Config::Fish::Type fishType = Config::Fish::SMALL;
	// From the fish table: the more valuable the fish, the more coins.
	int fishValue = 0;
	int64_t gold = 0;
	// How much longer the amount is shown.
	float goldDelayTime = 1;
	// Id of the held-back amount to release when the coins land.
	int evtId = 0;

protected:
	void Land();
};

// Coins without a payout. They may carry a share of a boss's round to its counter.
class GameEffectGoldFlyFake : public GameEffectGoldFly {
public:
	void Init() override;

	// The boss whose show counts the coins.
	int bossId = 0;
};

// Twenty coins at once, for a valuable fish or a task's reward.
class GameEffectGoldPie : public GameEffectGoldFly {
public:
	GameEffectGoldPie() { goldDelayTime = 0; }
	void OnStart() override;

	// Seconds until the coins appear.
	float runDelayTime = 1;
	// The fish fights on: coins must not cover it.
	bool isFishAlive = false;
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
	void OnStart() override;

	Ref<LabelBase> gold_text;
	Vec2 pt;
	int seatId = 0;
	int64_t gold = 0;
};

// Fifty coins in all directions.
class GameEffectGoldExplode : public Component {
public:
	void OnStart() override;

	Ref<FlyingCoins> coins;
	Vec2 pt;
};

// A burst of light that grows for a moment, and goes out.
class GameEffectExplodeFlash : public Component {
public:
	void OnStart() override;

	Vec2 pt;
};

// A fountain of coins from one place to another.
class GameEffectGoldEruptionFall : public Component {
public:
	void OnStart() override;

	Ref<FlyingCoins> coins;
	Vec2 fromPos, destPos;
};
}
