// Prizes that fill up with every hit: on the board of the Pro game and in the offer of golden balls.
#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
class BallinkoBall : public Component {
public:
	static constexpr float FILL_SECONDS = 0.25f;

	// Fills the ball as far as that many hits do.
	void ShowPro(int hits, float duration = FILL_SECONDS);
	int ShownHits() const { return shownHits; }
	// The number of hits that fills the ball.
	virtual int MaxHits() const { return 0; }

	Ref<Image> fill;
	// One lamp per hit. If there are not enough lamps, a number shows the hits.
	SharedList<Ref<Image>> proTips;
	Ref<Label> count;
	// A flash with each hit.
	Ref<Node> eff;

private:
	// How full the ball is after that many hits, from 0 to 1.
	float GetEndValue(int hits) const;

	int shownHits = 0;
};

// The first prize of the board.
class BallinkoBall1 : public BallinkoBall {
public:
	int MaxHits() const override;
};

// The second prize of the board.
class BallinkoBall2 : public BallinkoBall {
public:
	int MaxHits() const override;
};

// The prize in the middle, which releases extra balls.
class BallinkoBall3 : public BallinkoBall {
public:
	int MaxHits() const override;
};

// The three prizes in the offer of golden balls.
class BallinkoBall1Unclock : public BallinkoBall1 {};
class BallinkoBall2Unclock : public BallinkoBall2 {};
class BallinkoBall3Unclock : public BallinkoBall3 {};

// Effects for filled prizes, one animation layer per prize.
class BallinkoProCenter : public Component {
public:
	void PlayBallEffect(const Text &effectName, int layer);

	Ref<Animator> animator;
};
}
