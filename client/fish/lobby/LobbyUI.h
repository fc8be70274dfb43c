#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
class GameRedDot;
class LobbyMenu;
class CountUpLabel;

// The lobby's main view: the player's profile and balances, and all buttons.
class LobbyUI : public Component {
public:
	void OnStart() override;

	void OnBtnQuickStart();
	void OnBtnBack();
	void OnBtnHead();
	void OnBtnPack();
	void OnBtnMedal();
	void OnBtnMemberWeek();
	void OnBtnShare();
	void OnBtnGun();
	void OnBtnGold();
	void OnBtnConch();
	void OnBtnMenu();
	void OnBtnHelp();

	void OnEventUserChgPurl() { ShowHead(); }
	void OnEventGoldChange();
	void OnEventConchChange() { ShowCoupons(); }
	void ShowDiamonds();
	void OnEvtPopupMailView();
	void OnEvtChangeName() { ShowName(); }
	void OnEvtUserInfo() { ShowPlayer(); }
	void OnEvtMenuList();
	// Tells that a window which does not exist yet is coming soon.
	void OnPopupMissing();
	void OnBtnRewardDone();
	void ShowForgeButton();

	Ref<Image> head;
	Ref<Label> textName, textVIP, textID;
	// The balances. Coupons are conches in the server's words.
	Ref<CountUpLabel> textGold;
	Ref<Label> textDiamond, textConch;
	Ref<LobbyMenu> menu;
	Ref<GameRedDot> noticeMenu, noticeActivity;
	Ref<Node> forgeTip;
	// The button's label names the window that it opens: the cannons or the forge.
	Ref<Node> btnCannon;

private:
	void ShowPlayer();
	void ShowName();
	void ShowHead();
	void ShowCoupons();
	void GotoLogin();
	void ShowForgeTip();

	// Whether the drawer with the menu is open.
	bool isShowMenu() const;
};
}
