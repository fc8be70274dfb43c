#pragma once

#include "client/core/Owned.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "engine/scene/Component.h"

namespace NS_SLOTS {
// A trail of coins that flies to a balance, which then grows. The first child is the coin: its own first child flies, the second one shows
// where it lands.
class SlotsEffectGoldFly : public Component {
public:
	enum TrailLength { FULL_TRAIL, SHORT_TRAIL };
	// Flies to the wallet of the topmost window, or in the top bar, whose balance grows as the coins arrive.
	static void ToWallet(Ref<Node> from, const Rivu::Rewards &paid, float flyTime = 1.2f, TrailLength trail = FULL_TRAIL);
	// Flies from one point of the world to another, for show alone. Null without a template.
	static Ref<SlotsEffectGoldFly> Fly(Ref<Node> layer, Vec3 from, Vec3 to, float seconds, TrailLength trail = FULL_TRAIL);
	// Where the bar above a hall shows the coins.
	static void SetWalletPosition(Vec3 position) { hallCoinPos = position; }
	void OnStart() override;
	void OnFrame() override;
	void OnDestroy() override;

	// Where the coins start and where they land, from the parent.
	Vec3 ptFrom, ptTo;
	// The amount, shown in place of the balance inside a window; it disappears with the trail.
	Ref<LabelBase> sumLabel;
	float flyTime = 0.6f;
	// See SetWalletPosition.
	static inline Rivu::Owned<Vec3, SlotsEffectGoldFly> hallCoinPos;
	// The bends of the curve, as parts of its length.
	float pt1XPer = 0.3f, pt1YPer = 0.8f;
	float pt2XPer = 0.3f, pt2YPer = 0.8f;

private:
	// Fewer and faster coins, for small rewards.
	void UseFewCoins();
	void ShowSumOver(int64_t sum, Ref<Node> walletIcon);
	Vec3 PointOnPath(float t) const;
	float StartTimeOf(int coin) const;
	void MoveAlongPath(Ref<Node> coin, float flownSeconds);

	// The number of flying coins.
	int number = 30;
	// The seconds from one coin to the next.
	float interval = 0.1f;
	std::vector<Ref<Node>> coins;
	// Seconds since the first coin has started.
	float seconds = 0;
	int landedCoins = 0;
	Ref<LabelBase> balanceLabel;
};

// A sparkle at the target of a flight.
class SlotsEffectGoldFlyEnd : public Component {
public:
	void OnStart() override;

	Vec3 ptEnd;
	float delayTime = 0, playTime = 1;

private:
	void Show();
};
}
