#pragma once

#include "TouchEngine.h"

namespace Rivu {
// Slides out at the table's edge, and back when its button is pressed again or the table is touched.
class GameUIMenu : public Component {
public:
	void OnStart() override;
	void OnDestroy() override;
	void OnBtnShowMenu();
	void OnBtnChangeWeapon();
	void OnBtnFishBook();
	void OnBtnSetting();
	void OnBtnLeave();

	Ref<Node> frame;
	float panelShowX = 78, panelHideX = -290;

private:
	bool OnTouch(Vec2);
	// By the back key.
	void GoBack();
	void Slide(float x);
	void Leave();

	bool menuVisible = false;
	Obj<TouchListener> listener;
};

// All that the player has, to the last coin; for trying things out.
class GameUITestChip : public Component {
public:
	void OnEnable() override { Show({}); }
	void Show(Args);

	Ref<Lettering> textChip, textDiamond;
};
}
