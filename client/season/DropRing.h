#pragma once

#include "Component.h"

namespace Rivu {
class TaskProgress;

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

// A ring at the edge of the screen. What fish and spins drop flies there and fills it, up to the next reward. At a machine it is
// locked while the bet is too low for that. The contest's cup and the pearls are such rings.
class DropRing : public Component {
public:
	void OnStart() override { OnEventBetPowerChanged({}); }
	void OnEventBetPowerChanged(Args);
	void OnEventStatusChanged(Args);

	Ref<TaskProgress> gauge;
	Ref<Image> icon, propIcon, rewardIcon;
	Ref<Label> showPercent;
	// Shines while the reward can be taken.
	Ref<Node> goldFrame;
	Ref<Animator> lockA, tipsAni;
	Ref<Label> tipsLabel;
	Ref<PearlAddNum> showAddNumText;

protected:
	// From that fish, 0 from a spin: those wait until the reels stand.
	void Drop(int fishId, int count);
	virtual void Fly(Vec2, int) {}
	virtual int64_t LeastBet() const { return 0; }
	virtual Text WhyLocked() const { return ""; }

	// How many there are, of how many, and the name of what they bring; none when there is nothing more to have.
	void ShowTask(float has, float needs, const Text &reward, bool canTake);
	// A word that nobody has asked for.
	static void Hint(const Text &words, std::function<bool()> isStillSo);
	// The answer to a tap: a word beside the ring, for a few seconds.
	void Tell(const Text &words);
	// Where such things fly: a machine has no layer for effects. And the ring's place there.
	static Ref<Node> Layer();
	Vec2 PlaceThere() const;
	Vec2 BesideReels() const;

	bool isLocked = false;

private:
	void SetLocked(bool on);

	int waiting = 0;
	// What has been earned can be taken whatever he bets.
	bool isReached = false;
};
}
