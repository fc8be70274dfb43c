// The prizes on the advanced board of the pinball, and in the offer of its golden balls: each fills up with every hit.
#pragma once

#include "Component.h"

namespace Rivu {
class BallinkoBall : public Component {
public:
	// Fills it to that many hits.
	void ShowPro(int count, float duration);
	// How full it is then.
	float GetEndValue(int count) const;
	virtual int32_t Most() const { return 0; }

	Ref<Image> fill;
	// A lamp for each hit. The number tells it when there are too few.
	List<Ref<Image>> proTips;
	Ref<Label> count;
	// A flash with each hit.
	Ref<Node> eff;

private:
	int shown = -1;
};

class BallinkoBall1 : public BallinkoBall { public: int32_t Most() const override; };
class BallinkoBall2 : public BallinkoBall { public: int32_t Most() const override; };
class BallinkoBall3 : public BallinkoBall { public: int32_t Most() const override; };
class BallinkoBall1Unclock : public BallinkoBall1 {};
class BallinkoBall2Unclock : public BallinkoBall2 {};
class BallinkoBall3Unclock : public BallinkoBall3 {};

// What happens when one is full, each on a layer of its own.
class BallinkoProCenter : public Component {
public:
	void PlayBallEffect(const Text &effectName, int layer);

	Ref<Animator> animator;
};
}
