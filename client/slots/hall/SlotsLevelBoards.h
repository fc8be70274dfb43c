#pragma once

#include "Component.h"

namespace NS_SLOTS {
// What the player's level at the machines still takes, and what the next one brings.
class SlotsLevelDetail : public Component {
public:
	void OnStart() override;
	void OnBtnHideBoard();

	Ref<Lettering> needExp, nextLevelReward;
	Ref<Animator> anim;

private:
	void Remove() { Destroy(node); }
};

// For those who have come to the top.
class SlotsLevelMax : public Component {
public:
	void OnStart() override;
	void OnBtnHideBoard();

	Ref<Lettering> maxLevelExp;
	Ref<Animator> anim;

private:
	void Remove() { Destroy(node); }
};
}
