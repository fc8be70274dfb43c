// Cards for lasers, which some bosses and fish bring.
#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
struct LaserCards {
	// The kind of laser.
	int itemId = 0;
	int count = 0;
	// Id of the held-back cards to release, 0 for none.
	int holdId = 0;
};

// Cards for lasers burst out of the fish and fly to the seat, where a wheel shows what they are.
class GameEffectDropLaser : public Component {
public:
	void Play(int seatId, const LaserCards &cards, Vec2 fishPosUI);
	void DestroySelf() { Destroy(node); }

	Ref<Node> wheel, item;
	Ref<Animator> animator;
	Ref<Image> icon;
	Ref<LabelBase> name;

private:
	// Shows the wheel with the laser over the seat.
	void ShowWheel(int seatId, int itemId);
	// The cards burst out where the fish was, and fly to the seat.
	void ThrowCards(int seatId, int count, Vec2 from);
	void Land();

	int evtId = 0;
};

// The player's big win of coins and laser cards.
class GameEffectLaserDrop : public Component {
public:
	// `coinsHoldId` is the id of the held-back coins.
	void Play(int64_t gain, int coinsHoldId, const LaserCards &cards);
	void OnDestroy() override;

	Ref<Node> bigWinGo;
	Ref<LabelBase> gainText, itemCountText;
	Ref<Image> bigWinIcon;
};
}
