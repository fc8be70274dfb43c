#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// The number of new items, which rises over the button and fades.
class competitionDropCntHint : public Component {
public:
	void updateCnt(int count);
	void onAnimPlayOver() { Destroy(node); }

	Ref<Label> cntObj;
	Ref<Animator> numAnimator;
};

// Shows such numbers one after the other.
class PearlAddNum : public Component {
public:
	void AddNum(int count);

private:
	void PlayAnim();

	std::deque<int> listAdd;
};
}
