// The buttons that lead to activities, where there is more to it than a window.
#pragma once

#include "Component.h"

namespace Rivu {
// All activities together. At a table the window begins with what suits the player's cannon.
class ActivityDock : public Component {
public:
	void OnBtnClick();
};

// Asks what lies in the magic box before it opens it.
class MagicBoxButton : public Component {
public:
	void OnBtnClick();
	void OnRewardsList(Args);
	void OnRefresh(Args);
	void OnFinish(bool success);
};

// The festival's: its picture follows what is celebrated.
class ThemeBtn : public Component {
public:
	void OnStart() override { OnUpdate({}); }
	void OnUpdate(Args);
	void OnBtn();

	Ref<Image> icon;
};

class DoleBtn : public Component {
public:
	void OnBtnDole();
};
}
