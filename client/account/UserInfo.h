// Who the player is, and what he may change about it.
#pragma once

#include "WindowBase.h"

namespace Rivu {
class UserInfo : public WindowBase {
public:
	void OnStart() override;
	void OnBtnHead();
	void OnBtnChangeName();
	void OnBoy(bool on);
	void OnGirl(bool on);
	void OnUserChgPurl(Args);
	void OnUserChgName(Args args);
	// Tells whether the next name costs anything.
	void OnFreeChgName(Args args);

	Ref<Image> head;
	Ref<Lettering> textName, textLevel, textProgress, textId, textVip, gunLevel, textMember;
	Ref<Slider> slider;
	Ref<Toggle> boyTog, girlTog;

private:
	bool isShown = false;
};

// The pictures that he may choose from.
class UserInfoHead : public WindowBase {
public:
	void OnBtnHead(const Text &name);
	void OnUserChgPurl(Args) { CloseWindow(); }
};

class ChangeName : public WindowBase {
public:
	void OnStart() override;
	void SetIsFree(bool isFree);
	void OnBtnRandom();
	void OnBtnConfirm();
	void OnUserChgName(Args args);

	Ref<InputField> userName;
	Ref<Lettering> textTip;
};
}
