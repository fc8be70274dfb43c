#pragma once

#include "client/core/Raise.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/scene/Component.h"

namespace Rivu {
struct LevelReached {
	static constexpr const char *EVENT = "lvup_old";
	int level = 0;
	int64_t coins = 0;
	int64_t diamonds = 0;
	// {"3101": 2}: the counts by item id. Scripts raise this event, too.
	Json items;
};

// The level-up panel at a fish table. Its rewards fly to the player's seat when collected.
class LevelUp : public Component {
public:
	// Books the level's reward, and shows it. Levels reached before the player collects are added up.
	void Init(const LevelReached &reached);
	void OnStart() override;
	void OnFrame() override;
	void OnBtnGet() { Collect(); }
	// Once it has been read, a strip with the button is enough.
	void Fold() { anim->PlayOnly("level_up_fold"); }
	void Collect();
	bool IsTaken() const { return isTaken; }

	Ref<ClipPlayer> anim;
	Ref<LabelBase> textLevel;
	// The parent node of each count holds its icon, too.
	Ref<LabelBase> count1, count2, count3;
	Ref<Image> icon1, icon2, icon3;
	float recoveryTime = 1;

private:
	// Shows how many of that item the levels have brought.
	void ShowCount(Ref<LabelBase> label, Ref<Image> icon, int itemId);
	// Lets the icon beside the count fly to that point of the screen.
	void FlyTo(Vec2 target, Ref<LabelBase> count);

	// The rewards as they were paid, those of each level for itself.
	Rewards rewards;
	bool isTaken = false;
};

// Shows level-ups at the player's own seat.
class LevelUpView : public Component {
public:
	void OnLevelUp(const LevelReached &reached);

private:
	Ref<LevelUp> panel;
};
}
