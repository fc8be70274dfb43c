#pragma once

#include "PerPlayer.h"
#include "WindowBase.h"

namespace Rivu {
// Where the player looks after his cannon, at a table or not: the forge, the skins, the wings. Whoever wants it open says
// on which page, and asks the server for the skins; the answer opens it.
class Equipment : public WindowBase {
public:
	void ShowView();
	void OnBtnForge();
	void OnBtnChangeGun();
	void OnBtnWing();
	void OnBtnClose();
	void OnEvtDiamond(Args);

	// The forge, for those who may use it.
	static inline PerPlayer<bool> showForge = false;
	// The wings, once, for "翅膀".
	static inline PerPlayer<Text> showTap;

	// Each tab has a look of its own for when it is open.
	Ref<Node> btnForge, btnChangeGun, btnWing;
	Ref<Lettering> textDiamond;
	bool isForgePage = false;

private:
	void Open(Ref<Node> &page, const char *name, Ref<Node> tab);

	// Made when they are first opened.
	Ref<Node> forge, changeGun, wing;
};
}
