#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Requests the prizes of the magic box before opening its window.
class MagicBoxButton : public Component {
public:
	// The answer opens the window.
	static void Request();
	void OnBtnClick() { Request(); }
	void OnRewardsList();
	void OnRefresh();

private:
	void Open();
};

// Opens the magic box from another window, and hides while the box is closed.
class MagicBoxShortcut : public Component {
public:
	void OnEnable() override;
	void OnBtnClick() { MagicBoxButton::Request(); }
};
}
