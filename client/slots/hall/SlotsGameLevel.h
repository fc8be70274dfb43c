#pragma once

#include "MsgGiftItem.h"
#include "SlotsLevelModel.h"

namespace NS_SLOTS {
using namespace Rivu;

// The level bar above the hall and the machines. What is staked fills it at once; a new level is shown when the spin has been.
class SlotsGameLevel : public Component {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnBtnExp();
	void OnLevelInfo(Args);
	void OnUpdateLevelProgress(Args args);
	void OnLevelUp(Args);
	// Its turn has come.
	void OnPlayLevelUpAnim(Args);
	void OnLevelUpEnd(Args);

	Ref<Label> fntLevel, fntProgress;
	// The fill; its width is set.
	Ref<Node> progress, lvMax;
	Ref<Node> staticEffect, refreshEffect, effectHead;

private:
	void Show(double part);
	// Among what else opens by itself.
	void ShowInTurn();
	void ShowNext();
	void Tell(const LevelUp &up) const;
	void ShowLevel();

	// What is seen, and where it is going.
	double shown = 0, target = 0;
	// The machine waits for it; a window is open.
	bool isAsked = false, isOpen = false;
};

// The small board of a new level.
class SlotsLevelUpReward : public Component {
public:
	void InitReward(const LevelUp &up);

	Ref<Lettering> levelUpReward, diamonds;
	Ref<Animator> anim;
};
}
