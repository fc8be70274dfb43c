#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// New items and their number, in the place of the ring's time.
class competitionDropCntHint : public Component {
public:
	void updateCnt(const Text &picture, int count);
	void onAnimPlayOver() { Destroy(node); }

	Ref<Image> icon;
	Ref<Label> cntObj;
	Ref<Animator> numAnimator;
};

// Shows such numbers one after the other.
class PearlAddNum : public Component {
public:
	void AddNum(const Text &picture, int count);
	bool IsAdding() const { return IsPending(&PearlAddNum::PlayAnim); }

private:
	void PlayAnim();

	struct NewItems {
		Text picture;
		int count;
	};

	std::deque<NewItems> listAdd;
};
}
