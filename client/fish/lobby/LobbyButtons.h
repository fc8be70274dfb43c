// Lobby side buttons that do more than open a window.
#pragma once

#include "WindowBase.h"

namespace Rivu {
// Enters one fixed room.
class RoomButton : public Component {
public:
	void OnClick();

	int32_t roomId = 0;
};

// Opens the customer service chat.
class BtnHelp : public Component {
public:
	void OnBtnHelp();
};

// Shows the customer service contact from the server.
class BtnAssistant : public Component {
public:
	void OnStart() override;
	void OnBtnAssistant();
};

// Opens the shop at the packs. Disappears with the first purchase.
class BtnCharge : public Component {
public:
	void OnBtnCharge();
	void OnBought(Args) { Destroy(node); }
};

// Leads to the page of that activity.
class BtnLuckyStrike : public Component {
public:
	void OnBtnLuckyStrike();
};

// The window opens when the answer arrives.
class AchievementBtn : public Component {
public:
	void OnBtnAchievement();
};

// Requests the subsidy for players without coins.
class BenefitLobby : public Component {
public:
	void OnBtnGetBenefit();
};
}

namespace NS_SLOTS {
// The buttons beside the coins: the store, and the current offer if there is one.
class LobbyMiddleBtnMgr : public Component {
public:
	void OnStart() override;
	void OnChange(Args) { RefreshBtnState(); }
	void OnBtnBuy() { OpenStore(); }
	void OnBtnLeft() { OpenStore(); }
	void OnBtnRight();

	Ref<Node> smallBuyBtn, bigBuyBtn, tagGift;
	Ref<Label> text_big, text_left, text_right;

private:
	void RefreshBtnState();
	void OpenStore();
};
}
