#pragma once

#include "Component.h"

namespace NS_SLOTS {
// Tells of the player's level at the machines, until he taps anywhere.
class SlotsLevelBoard : public Component {
public:
	void OnBtnHideBoard();

	Ref<Animator> anim;

private:
	void Remove() { Destroy(node); }
};

// What the next one still takes, and what it brings.
class SlotsLevelDetail : public SlotsLevelBoard {
public:
	void OnStart() override;

	Ref<Lettering> needExp, nextLevelReward;
};

// For those who have come to the top.
class SlotsLevelMax : public SlotsLevelBoard {
public:
	void OnStart() override;

	Ref<Lettering> maxLevelExp;
};
}
