#pragma once

#include "client/ui/widgets/CountUp.h"
#include "engine/scene/Component.h"

namespace Rivu {
// "-120", the life that a beast has lost.
class GameEffectBeastLoseHp : public Component {
public:
	void Play(Vec2 at, int64_t loseHp, bool isOwnHit);
	// One number at a time counts up as long as hits come: that of the player, or that of all others while he doesn't hit. False if this
	// number makes way for him.
	bool Add(int64_t loseHp, bool isOwnHit);
	void OnFrame() override;
	void DestroySelf() { Destroy(node); }

	Ref<LabelBase> hp;
	Ref<Animator> ani;

private:
	CountUp lostHp;
	bool isOwn = false;
};
}
