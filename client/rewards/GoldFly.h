#pragma once

#include "MsgGiftItem.h"

namespace NS_SLOTS {
// Coins that fly in a trail, in both games, from one place to another, where the amount then grows. Whoever makes it sets both
// places and the time of a flight. Its first child is the coin: what flies, then what is seen where it lands.
class SlotsEffectGoldFly : public Component {
public:
	// From there to the coins in the bar; these have what was paid when the first ones arrive.
	static void ToWallet(Ref<Node> from, const Rivu::Rewards &paid, float flyTime = 1.2f, bool isShort = false);
	void OnStart() override;
	void OnFrame() override;

	// A dozen at once, for what does not ask for a long look.
	void BeShort();

	Vec3 ptFrom, ptTo;
	// What they bring, beside a purse that does not say so itself.
	Ref<Lettering> told;
	float flyTime = 0.6f;
	// How many there are, and how long one comes after the other.
	int number = 30;
	float apart = 0.1f;
	// The coins in the bar above the halls.
	static inline Vec3 hallCoinPos;
	// How far the way bends, in parts of it.
	float pt1XPer = 0.3f, pt1YPer = 0.8f, pt2XPer = 0.3f, pt2YPer = 0.8f;

private:
	void Tell(int64_t sum);
	Vec3 OnTheWay(float t) const;
	float StartOf(int coin) const;
	void Place(Ref<Node> coin, float since) const;

	std::vector<Ref<Node>> coins;
	float time = 0;
	int landed = 0;
};

// A sparkle where something has arrived.
class SlotsEffectGoldFlyEnd : public Component {
public:
	void OnStart() override;

	Vec3 ptEnd;
	float delayTime = 0, playTime = 1;

private:
	void Show();
};

// Sparks under a finger that comes down.
class UITouchEffect : public Component {
public:
	void OnFrame() override;
};
}
