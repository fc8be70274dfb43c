// What the side buttons of the lobby do, beyond opening a window.
#pragma once

#include "Component.h"

namespace Rivu {
// A room of its own.
class RoomButton : public Component {
public:
	void OnClick();
	int32_t roomId = 0;
};

class BtnHelp : public Component {
public:
	void OnBtnHelp();
};

// Leads into the shop, to the packs.
class BtnCharge : public Component {
public:
	void OnBtnCharge();
};

// The window comes with the answer.
class AchievementBtn : public Component {
public:
	void OnBtnAchievement();
};

// Opens the achievements when they have come, and closes them.
class AchievementView : public Component {
public:
	void OnShow(Args);
	void OnHide(Args);

private:
	Ref<Node> view;
};

// Coins for those who have none, once the time has come.
class BenefitLobby : public Component {
public:
	void OnBtnGetBenefit();
};
}
