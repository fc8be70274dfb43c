// What the side buttons of the lobby do, beyond opening a window.
#pragma once

#include "WindowBase.h"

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

// How to reach those who help, as the server has told it last.
class BtnAssistant : public Component {
public:
	void OnStart() override;
	void OnBtnAssistant();
};

// Leads into the shop, to the packs. It goes with the first purchase.
class BtnCharge : public Component {
public:
	void OnBtnCharge();
	void OnBought(Args) { Destroy(node); }
};

class BtnLuckyStrike : public Component {
public:
	void OnBtnLuckyStrike();
};

// A code that is worth a gift.
class CodeView : public WindowBase {
public:
	void OnBtnHuanqu();
	void OnBtnCancel() { CloseWindow(); }
	// A wrong one can be mended.
	void OnTaken(Args) { CloseWindow(); }

	Ref<InputField> input;
};

// The window comes with the answer.
class AchievementBtn : public Component {
public:
	void OnBtnAchievement();
};

// Coins for those who have none, once the time has come.
class BenefitLobby : public Component {
public:
	void OnBtnGetBenefit();
};
}

// Ignores a second tap that comes too soon.
class BanMistakeTouchBtn : public Button {
public:
	void OnCreate() override;
	void OnClick();

	float recoverTime = 2;

private:
	void Recover() { interactable = true; }
};

namespace Rivu {
// A word on a reward that the next press beside it closes.
class customeRewardInfoTip : public Component {
public:
	void OnFrame() override;

	Ref<Node> bg, bg1, bg2;
	bool autoHide = false;
};
}

namespace NS_SLOTS {
using namespace Rivu;

// The buttons beside the coins: into the store, and while there is an offer for him, to that.
class LobbyMiddleBtnMgr : public Component {
public:
	void OnStart() override;
	void RefreshBtnState(Args);
	void OnBtnBuy();
	void OnBtnLeft() { OnBtnBuy(); }
	void OnBtnRight();

	Ref<Node> smallBuyBtn, bigBuyBtn, tagGift;
	Ref<Label> text_big, text_left, text_right;
};
}
