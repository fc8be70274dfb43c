#pragma once

#include "client/messages/paid/MsgGiftItem.h"
#include "client/models/SlotsLevelModel.h"
#include "client/ui/windows/WindowBase.h"

namespace NS_SLOTS {
// The window for a level that unlocks more than others.
class SlotsLevelUpSpecial : public WindowBase {
public:
	// Opens the red or the blue window. "evt_level_up_end" follows when it closes, or at once if it can't open.
	static void Open(const LevelUp &levelUp);
	void InitLevelUpView(const LevelUp &levelUp);
	void OnBtnCollect() { Collect(); }

	Ref<LabelBase> level, gold;
	// Shown for coins alone.
	Ref<Node> reward1;
	// Shown for coins and diamonds.
	Ref<Node> reward2;
	Ref<LabelBase> bet_text1, free_text1, bet_text2, free_text2, diamond_text;
	Ref<Button> btnCollect;
	Ref<Node> novice_level_20;
	// The diamonds, beside the coins.
	Ref<Node> diamonds;

protected:
	void OnHide() override;

private:
	void Collect();

	Rewards paid;
};
}
