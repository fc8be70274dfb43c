#pragma once

#include "TouchEngine.h"

namespace Rivu {
// Lasers and bombs fold out of one button, beside the other skills. A touch on the table closes them, and fires all the same; so does the back key, and a show of his own.
class UI_WeaponPanel : public Component {
public:
	void OnStart() override;
	void OnLateFrame() override;
	void OnDestroy() override;
	void OnClick();
	void OnWeaponReady(Args) { Fold(); }
	// Who has never looked into it and has something there is shown where.
	void ShowHand(Args);

	Ref<Node> root, hand;

private:
	void ShowWeapon();
	void Fold();
	void SetOpen(bool on);

	bool isOpen = false;
	double opened = 0;
	Obj<TouchListener> listener;
};
}
