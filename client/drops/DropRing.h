#pragma once

#include "PearlAddNum.h"

namespace Rivu {
class TaskProgress;

// A progress ring at the edge of the screen, filled by the items that fish and spins drop. At a machine it is
// locked while the bet is too low. The season's button and the pearls' are such rings.
class DropRing : public Component {
public:
	void OnStart() override { UpdateLock(); }
	void UpdateLock();
	void OnEventStatusChanged();
	// The picture of a reward, by its name in messages.
	static Text RewardPicture(const Text &name);

	Ref<TaskProgress> gauge;
	Ref<Image> icon, propIcon, rewardIcon;
	Ref<Label> showPercent;
	// Shines while the reward can be claimed.
	Ref<Node> goldFrame;
	Ref<Animator> lockAnimator, tipsAni;
	Ref<Label> tipsLabel;
	Ref<PearlAddNum> showAddNumText;

protected:
	// Lets items fly from that fish, or from the reels at a machine.
	void DropItems(int fishId, int count);
	virtual void FlyItems(Vec2 /*from*/, int /*count*/) {}
	// Whether the reward of a finished task waits: it can be claimed with any bet.
	virtual bool IsClaimable() const { return false; }
	virtual int64_t MinBet() const { return 0; }
	virtual Text LockReason() const { return ""; }

	struct RingTask {
		float collected = 0, needed = 0;
		// The name of the next reward; empty after the last one.
		Text reward;
	};

	void ShowTask(const RingTask &task);
	// Shows a toast without a tap, as soon as there is room for it.
	static void Announce(const Text &text, std::function<bool()> isStillTrue);
	// Answers a tap: shows a text beside the ring for a few seconds.
	void ShowBubble(const Text &text);
	// The layer for flying items, as machines have no layer for effects.
	static Ref<Node> FlightLayer();
	// The ring's position in that layer.
	Vec2 PositionInFlightLayer() const;

	bool isLocked = false;

private:
	Vec2 BesideReels() const;
	// After the reels have stopped.
	void DropFromReels(int count);
	void SetLocked(bool on);

	// Items that fly when the reels have stopped.
	int waitingItems = 0;
};
}
