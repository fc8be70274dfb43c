#pragma once

#include "Component.h"

namespace NS_SLOTS {
// Shows the player's slots level. A tap anywhere closes the board.
class SlotsLevelBoard : public Component {
public:
	void OnBtnHideBoard();

	Ref<Animator> anim;

private:
	void Remove() { Destroy(node); }
};

// What the next level requires, and what it pays.
class SlotsLevelDetail : public SlotsLevelBoard {
public:
	void OnStart() override;

	Ref<LabelBase> needExp, nextLevelReward;
};

// The board for players at the highest level.
class SlotsLevelMax : public SlotsLevelBoard {
public:
	void OnStart() override;

	Ref<LabelBase> maxLevelExp;
};
}
