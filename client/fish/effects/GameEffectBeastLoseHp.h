#pragma once

#include "client/ui/widgets/CountUp.h"
#include "engine/scene/Component.h"

namespace Rivu {
// "-120", the life that a beast has lost.
class GameEffectBeastLoseHp : public Component {
public:
	void Play(Vec2 at, int64_t loseHp, bool isOwnHit);
	// Counts up as long as hits come: one number for the player, and one for all others. False if the hit is for the other one.
	bool Add(int64_t loseHp, bool isOwnHit);
	void OnFrame() override;
	void DestroySelf() { Destroy(node); }

	Ref<LabelBase> hp;
	Ref<Animator> ani;
	// Says that the damage is the player's.
	Ref<Node> ownPlate;

private:
	CountUp lostHp;
	bool isOwn = false;
};
}
