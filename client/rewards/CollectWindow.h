#pragma once

#include "RewardWindow.h"

namespace Rivu {
// A reward that the player collects, or that is collected by itself after some time, see WindowBehaviour.
class CollectWindow : public RewardWindow {
public:
	void OnStart() override;
	void OnBtnCollect() { Collect(); }
	// A tap beside the button.
	void OnBtnMask();
	void CloseEarly() override;

	Ref<Animator> anim;
	Ref<LabelBase> countdown;
	Ref<Node> btnCollect;
	// Takes the taps beside the window.
	Ref<Node> mask;
	Ref<Node> rays;
	// The celebration of a large purchase.
	Ref<Node> celebration;
	Ref<LabelBase> cause;
	Ref<LabelBase> relic;

protected:
	WindowBehaviour Behaviour() const { return BehaviourOn(content.occasion); }
	// Tells the game that no further reward window follows.
	static void TriggerEnd();
	virtual void FlyCoins() {}
	// After this time the coins fly by themselves.
	virtual float ReadingSeconds() const { return Behaviour().readingSeconds; }
	void FlyFrom(Ref<Node> from, int64_t count, int holdId);
	// How wide the rewards are together; 0 when they fit on any card.
	virtual float ContentWidth() const { return 0; }
	virtual bool IsSingle() const { return true; }
	// Leaves the screen to whoever stands on the stage: the reward is a plate at his feet.
	void ShowOnStage();

private:
	bool HasButton() const { return Behaviour().countdownSeconds > 0; }
	void ShowTexts();
	void CountDown();
	void PlaceParts();
	void ShowAsCard();
	void Collect();

	// Empty when the title tells the cause.
	Text causeBelowTitle;
	// Seconds since the countdown began.
	int countedSeconds = 0;
	// How long the countdown waits for a window that covers this one.
	int secondsToWaitCovered = 20;
	bool isCollected = false;
	const double openTime = Time::GameTime();
};
}
