#pragma once

#include "TouchEngine.h"

namespace Rivu {
// Lasers and bombs fold out of one button, beside the other skills. It shows one that he has: what has come last, or the strongest. A touch on the table closes them, and fires all the same; so does the back key, and a show of his own.
class UI_WeaponPanel : public Component {
public:
	void OnStart() override;
	void OnLateFrame() override;
	void OnDestroy() override;
	void OnClick();
	void OnWeaponReady(Args) { Fold(); }
	void ShowCards(Args);

	Ref<Node> root, hand, count;
	Ref<Image> icon;
	Ref<Lettering> numText;

private:
	void ShowWeapon();
	void Fold();
	void SetOpen(bool on);
	// Who has never looked into it and has something there is shown where; others for a moment, when more has come.
	void Point();

	bool isOpen = false;
	double opened = 0;
	std::map<int, int64_t> cards;
	int shownItem = 0;
	float pointed = 0;
	Obj<TouchListener> listener;
};
}
