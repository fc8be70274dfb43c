// Coins that fly, burst and fall. Each belongs to a template; who makes one fills in its fields, and the rest goes by itself.
#pragma once

#include "Component.h"

namespace Rivu {
class FlyingCoins;

// The coins of one catch, and how much they are: they jump out of the fish in rows, bounce, and fly to the seat.
class GameEffectGoldFly : public Component {
public:
	virtual void Init();
	static int GetGoldFlyCount(float fishValue);

	Ref<FlyingCoins> coins;
	Ref<Lettering> gold_text;
	Vec2 ptFrom, ptTo;
	int fishType = 1, fishValue = 0, seatId = 0;
	int64_t gold = 0;
	// What the fish gives at least; more comes with another effect.
	int64_t least = 0;
	float goldDelayTime = 1;
	// To the seat, or to where a boss's show counts.
	bool isRecovery = true;
	// One of many that a weapon takes.
	bool isStruck = false;
	// And told elsewhere.
	bool isCounted = false;
	// What the wallet waits for.
	int evtId = 0;

protected:
	void Land();
	void End() { Destroy(node); }
	void ShowAmount(int64_t amount, Vec2 at, bool isBig);
	virtual void Hide();

private:
	void OnFrame() override;
	// Before anybody has read it.
	bool AddTo(int64_t amount, Vec2 at);
	// While it is read.
	bool Gather(int64_t amount);
	bool Write(int64_t amount, Vec2 at, bool isNear = false);

	int64_t told = 0;
	Vec2 toldAt;
	double toldSince = 0;
	bool isRead = false, isGathering = false, isGreat = false;
};

// Pays nothing. It may carry a share of what a boss's round has brought, which is told where it is counted.
class GameEffectGoldFlyFake : public GameEffectGoldFly {
public:
	void Init() override;

	int bossId = 0;
	bool isRoundGain = false;
};

// Twenty coins at once, for something big.
class GameEffectGoldPie : public GameEffectGoldFly {
public:
	GameEffectGoldPie() { goldDelayTime = 0; }
	void OnStart() override;

	float runDelayTime = 1;
	// Out of a fish that fights on: nothing may hide it, or look as if it were caught.
	bool isShaken = false;
	// Shines where the fish was.
	Ref<Node> light;

protected:
	void Hide() override;
};

// "+500", rising.
class GameEffectGoldNum : public Component {
public:
	void OnStart() override;

	Ref<Lettering> gold_text;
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
