// Effects of flying coins. Each belongs to a template: the caller fills in the fields, and the effect plays by itself.
#pragma once

#include "client/tables/FishTables.h"
#include "engine/scene/Component.h"

namespace Rivu {
class FlyingCoins;

// How the window of a big win shows its sum.
enum class SumStyle {
	COUNTS_UP,
	// All at once: the player has already seen the sum grow.
	WHOLE,
};

// The place where the coins of a catch are shown as a number.
enum class AmountPlace {
	BESIDE_FISH,
	// In one sum with the other fish that a weapon catches at once.
	IN_SUM,
	// In the total of a show, of a wheel, or of a weapon's title.
	IN_TOTAL,
};

// The coins of one catch, and their amount. The coins jump out of the fish in rows, bounce, and fly to the seat.
class GameEffectGoldFly : public Component {
public:
	virtual void Init();
	static int GetGoldFlyCount(float fishValue);

	Ref<FlyingCoins> coins;
	Ref<LabelBase> gold_text;
	Vec2 ptFrom, ptTo;
	int seatId = 0;
	Config::Fish::Type fishType = Config::Fish::SMALL;
	// From the fish table: the more valuable the fish, the more coins.
	int fishValue = 0;
	int64_t gold = 0;
	// How much longer the amount is shown.
	float goldDelayTime = 1;
	// Whether the coins fly to the seat, or to the counter of a show.
	bool isRecovery = true;
	AmountPlace amountPlace = AmountPlace::BESIDE_FISH;
	// Id of the held-back amount to release when the coins land.
	int evtId = 0;

protected:
	void Land();
	void DestroySelf() { Destroy(node); }
	// Adds up amounts that appear close together, those of a weapon's catches, and those without room beside the fish.
	void ShowAmount(int64_t amount, Vec2 at, bool isValuable);
	virtual void Hide();

private:
	enum Reach { ANYWHERE, NEARBY };

	void OnFrame() override;
	bool IsAreaCatch() const { return amountPlace == AmountPlace::IN_SUM; }
	void StyleText();
	void ShrinkBesideWheel();
	// Whether the text is an amount that has only just appeared near `at`, and can still grow.
	bool IsNewAmountNear(Vec2 at) const;
	// Whether the text is a sum that is still on display, and can grow.
	bool IsGrowingSum() const;
	void AddToSum(int64_t amount);
	// Shows the amount at `at`, or at the next free place. False if there is none, or none nearby.
	bool PlaceText(int64_t amount, Vec2 at, Reach reach = ANYWHERE);

	// The amount that the text says.
	struct ShownAmount {
		int64_t coins = 0;
		// The point at which the text was meant to appear. It may have moved to a free place.
		Vec2 wantedPoint;
		// When the text appeared, or grew last.
		double appearTime = 0;
		// The text adds up several catches.
		bool isSum = false;
	};

	// None before the text has found room, and after it has made way for a show.
	std::optional<ShownAmount> shown;
	// The text is large: for a valuable fish, or for all that a weapon catches.
	bool isLarge = false;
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
