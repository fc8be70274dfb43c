#pragma once

#include "Component.h"

namespace Rivu {
class TaskGauge;

// How many have just come, over the button that they fly to: it rises and goes.
class competitionDropCntHint : public Component {
public:
	void updateCnt(int count);
	void onAnimPlayOver() { Destroy(node); }

	Ref<Label> cntObj;
	Ref<Animator> numAnimator;
};

// One such number after the other.
class PearlAddNum : public Component {
public:
	void AddNum(int count);

private:
	void PlayAnim();

	std::deque<int> listAdd;
};

// A ring at the edge of the screen. What fish and spins drop flies there and fills it, up to the next reward. Where a bet is
// too low for that it is locked. The contest's cup and the pearls are such rings.
class DropRing : public Component {
public:
	Ref<TaskGauge> gauge;
	Ref<Image> icon, propIcon, rewardIcon;
	Ref<Label> showPercent;
	// Shines while the reward can be taken.
	Ref<Node> goldFrame;
	Ref<Animator> lockA, tipsAni;
	Ref<Label> tipsLabel;
	Ref<PearlAddNum> showAddNumText;

protected:
	// How many there are, of how many, and the name of what they bring; none when there is nothing more to have.
	void ShowTask(float has, float needs, const Text &reward, bool canTake);
	void SetLocked(bool on, const Text &why);
	// A word beside the ring, for a few seconds.
	void Tell(const Text &words);
	// Where it is on that layer, and where the fish is that has dropped something; the middle when it has gone, and at a machine.
	Vec2 PlaceOn(Ref<Node> layer) const;
	static Vec2 PlaceOfFish(int fishId);

	bool isLocked = false;
};
}
