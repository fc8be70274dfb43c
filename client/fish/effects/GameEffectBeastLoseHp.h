#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// "-120", the life that a beast has lost.
class GameEffectBeastLoseHp : public Component {
public:
	// The lost life stands below the Sea Beast's bar, where no wins are shown.
	void Play(Vec2 fishPos, int64_t loseHp, bool isOwnHit);
	// Hits within a moment are added up: one number for the player, one for all others. False if this number does not take the hit.
	bool Add(int64_t loseHp, bool isOwnHit);
	void DestroySelf() { Destroy(node); }

	Ref<LabelBase> hp;

private:
	static constexpr float SHOWN_SECONDS = 1.2f, FADE_SECONDS = 0.2f;

	int64_t lostHp = 0;
	// Whether the player's hits are added up here, or those of all others.
	bool isOwn = false;
	double appearTime = 0;
};
}
