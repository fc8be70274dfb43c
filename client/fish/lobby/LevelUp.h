#pragma once

#include "ClipPlayer.h"
#include "Component.h"
#include "MsgGiftItem.h"

namespace Rivu {
// At a fish table: the player's new level, and what came with it. That flies to his seat when he takes it.
class LevelUp : public Component {
public:
	// Items by their ids. Another level that comes before this one was taken is added to it.
	void Init(int32_t level, int32_t gold, int32_t diamond, const Json &items);
	void OnStart() override;
	void OnFrame() override;
	void OnBtnGet();
	// They need the room.
	void OnWeaponsUnfold(Args) { OnBtnGet(); }

	Ref<ClipPlayer> anim;
	// Each count stands in a group that flies.
	Ref<Lettering> textLevel, count1, count2, count3;
	Ref<Image> icon1, icon2, icon3;
	float recoveryTime = 1;

	bool IsTaken() const { return isTaken; }

private:
	std::array<int32_t, 3> won = {};
	Rewards brought;
	bool isTaken = false;
};

// Tells of them at the own seat.
class LevelUpView : public Component {
public:
	void OnLevelUp(Args args);

private:
	Ref<LevelUp> panel;
};
}
