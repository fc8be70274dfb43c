// The settings of the slots hall: the window, its rows, and the question before a logout.
#pragma once

#include "client/core/Namespaces.h"
#include "client/player/LoginSettings.h"
#include "client/ui/windows/WindowBase.h"

namespace NS_SLOTS {
class SettingMain : public WindowBase {
public:
	void OnStart() override;
	void OnBtnClose() { CloseWindow(); }
	void OnBtnFbSignIn() { SignIn(LoginTypes::FACEBOOK); }
	void OnBtnAppleSignIn() { SignIn(LoginTypes::APPLE); }
	void OnBtnFbSignOut() { AskToSignOut(); }
	void OnBtnAppleSignOut() { AskToSignOut(); }
	void OnBtnPrivacy();
	void OnBtnService();
	// Does the same as the buttons in the rows below.
	void OnBtnContactUS();
	void OnBtnGotoFanPage();
	void OnBtnChangeLanguage();

	Ref<ScrollView> scrollRect;
	Ref<Image> userHead;
	Ref<Label> userName, userId;

private:
	void SignIn(const Text &type);
	void AskToSignOut();
};

// A row with a button that opens something.
class SettingActions : public Component {
public:
	void OnBtnContactUS();
	void OnBtnGotoFanPage();
	void OnBtnChangeLanguage();
};

// The question before a logout.
class SettingBox : public WindowBase {
public:
	void OnStart() override;
	void OnBtnSignOut();
	void OnBtnCancle() { CloseWindow(); }

	Ref<Label> text_back, text_cancel;
};

// A row with an on/off switch.
class SettingSwitch : public Component {
public:
	void OnStart() override;
	void OnBtnSwitch();

	Ref<Node> on, off;
	bool isOn = false;

private:
	void UpdateLook();
	virtual bool Load() const = 0;
	virtual void Store() = 0;
};

class SettingMusic : public SettingSwitch {
	bool Load() const override;
	void Store() override;
};

class SettingSound : public SettingSwitch {
	bool Load() const override;
	void Store() override;
};

class SettingVibrate : public SettingSwitch {
public:
	void OnStart() override;

	Ref<Label> VibrateLabel;

private:
	bool Load() const override;
	void Store() override;
};

class SettingNotic : public SettingSwitch {
	bool Load() const override;
	void Store() override;
};
}
