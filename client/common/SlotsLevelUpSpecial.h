#pragma once

#include "MsgGiftItem.h"
#include "SlotsLevelModel.h"
#include "WindowBase.h"

namespace NS_SLOTS {
// A level that opens more than others.
class SlotsLevelUpSpecial : public WindowBase {
public:
	// Red or blue; nothing while one of its kind is open.
	static void Open(const LevelUp &up);
	void InitLevelUpView(const LevelUp &up);
	void OnBtnCollect();

	Ref<Lettering> level, gold;
	// With diamonds it is the second.
	Ref<Node> reward1, reward2;
	Ref<Lettering> bet_text1, free_text1, bet_text2, free_text2, diamond_text;
	Ref<Button> btnCollect;
	Ref<Node> novice_level_20;

protected:
	// However it was closed: the machine waits for it.
	void OnHide() override;

private:
	Rewards paid;
};
}
