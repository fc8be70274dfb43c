#pragma once

#include "MsgGiftItem.h"
#include "SlotsLevelModel.h"

namespace NS_SLOTS {
using namespace Rivu;

// The level bar above the hall and the machines. Stakes fill it at once; a new level shows after the spin.
class SlotsGameLevel : public Component {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnDestroy() override;
	void OnBtnExp();
	void OnLevelInfo(Args) { ShowPresentLevel(); }
	void OnUpdateLevelProgress(Args args);
	void OnLevelUp(Args);
	// The queue has reached the new level.
	void OnPlayLevelUpAnim(Args);
	void OnLevelUpEnd(Args);

	Ref<Label> fntLevel, fntProgress;
	// The fill of the bar, by its width.
	Ref<Node> progress, lvMax;
	Ref<Node> staticEffect, refreshEffect, effectHead;

private:
	// Shows the level and its progress at once, without a movement of the bar.
	void ShowPresentLevel();
	// Fills the bar to this part.
	void ShowProgress(double part);
	// Shows the new level in the queue of windows.
	void ShowInTurn();
	void ShowNext();
	void ShowLevelUp(const LevelUp &up);
	void QueueLevelUp(const LevelUp &up);
	void ShowLevel();

	// The displayed progress, and the real one.
	double shownPart = 0, targetPart = 0;
	bool isQueueWaiting = false, isWindowOpen = false;
	// Their words wait until there is room for them.
	std::vector<LevelUp> unread;
};

// The small board of a new level.
class SlotsLevelUpReward : public Component {
public:
	void InitReward(const LevelUp &up);

	Ref<LabelBase> levelUpReward, diamonds;
	Ref<Animator> anim;
};
}
