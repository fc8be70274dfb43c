#pragma once

#include "TouchEngine.h"

namespace Rivu {
// Slides out at the table's edge, and back when the table is touched.
class GameUIMenu : public Component {
public:
	void OnStart() override;
	void OnDestroy() override;
	void OnBtnShowMenu();
	void OnBtnLeave();

	Ref<Node> btnShowMenu, frame;
	float panelShowX = 0, panelHideX = -290;

private:
	bool OnTouch(Vec2);
	void Slide(float x);
	void Leave();

	bool menuVisible = false;
	Obj<TouchListener> listener;
};
}
