#pragma once

#include "TouchEngine.h"

namespace Rivu {
// Lasers and bombs fold out of one button, beside the other skills. A touch on the table closes them, and fires all the same.
class UI_WeaponPanel : public Component {
public:
	void OnStart() override;
	void OnLateFrame() override;
	void OnDestroy() override;
	void OnClick();
	void HideWeaponEvent(Args) { HideWeapon({}); }

	Ref<Node> root;

private:
	void ShowWeapon();
	bool HideWeapon(Vec2);

	bool isOpen = false;
	Obj<TouchListener> listener;
};
}
