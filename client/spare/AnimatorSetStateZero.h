#pragma once

#include "engine/anim/Animator.h"

namespace Rivu {
// Resets the number that has started a clip.
class AnimatorSetStateZero : public StateBehaviour {
public:
	void OnLeave(Ref<Animator> animator) override { animator->SetInt("state", 0); }
};
}
