// The player's profile, and the windows that change it.
#pragma once

#include "ProfileEvents.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
class UserInfo : public WindowBase {
public:
	void OnStart() override;
	void OnBtnHead();
	void OnBtnChangeName();
	void OnBoy(bool on);
	void OnGirl(bool on);
	void ShowHead();
	void OnRenamed(const NameChanged &changed);
	// The answer says whether the next change of name is free. After any other answer the window says nothing of the price.
	void OnRenamingPrice(int price);

	Ref<Image> head;
	Ref<LabelBase> textName, textLevel, textProgress, textId, textVip, gunLevel, textMember;
	Ref<Slider> slider;
	Ref<Toggle> boyTog, girlTog;

private:
	void ShowLevel();
};

// The choice of profile pictures.
class UserInfoHead : public WindowBase {
public:
	void OnBtnHead(const Text &name);
};

class ChangeName : public WindowBase {
public:
	void OnStart() override;
	void SetIsFree(bool isFree);
	void OnBtnRandom();
	void OnBtnConfirm();

	Ref<InputField> userName;
	Ref<LabelBase> textTip;

private:
	// The price that the player has read, in diamonds.
	int price = 0;
};
}
