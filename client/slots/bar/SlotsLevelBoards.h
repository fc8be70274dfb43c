#pragma once

#include "client/models/SlotsLevelModel.h"
#include "engine/scene/Component.h"

namespace NS_SLOTS {
// Shows the player's slots level. A tap anywhere closes the board.
class SlotsLevelBoard : public Component {
public:
	void OnBtnHideBoard();
	// The level bar has its place by what else stands beside it.
	void PlaceBelow(const Node &levelBar);

	Ref<Animator> anim;
};

// Shows the requirement of the next level and its reward.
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

// The small board of a new level.
class SlotsLevelUpReward : public Component {
public:
	void InitReward(const LevelUp &levelUp);

	Ref<LabelBase> levelUpReward, diamonds;
	Ref<Animator> anim;
};
}
