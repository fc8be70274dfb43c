#include "SlotsSettings.h"

#include "Global.h"
#include "LoginSettings.h"
#include "Me.h"
#include "NetSender.h"
#include "Popup.h"
#include "PushGift.h"
#include "Settings.h"
#include "SlotsEffect.h"
#include "SlotsFbFuncModel.h"
#include "View.h"
#include "VolumeSettings.h"
#include "WebPictures.h"

namespace NS_SLOTS {
void SettingActions::SignIn(const Text &type)
{
	Settings::SetText(LoginSettings::NEXT_TYPE, type);
	Me::ReturnToLogin();
}

void SettingActions::AskToSignOut() { Popup::Show("slots_settings", "SettingBox"); }
void SettingActions::OnBtnContactUS() { SDKInterface::Inst().ShowElva("0", Me::vipLevel); }

// The first visit opens a window with a gift.
void SettingActions::OnBtnGotoFanPage()
{
	if(SlotsFbFuncModel::fanpageState)
		App::OpenUrl(Global::fanPageUrl);
	else
		Popup::Show("slots_evaluation", "fanpage");
}

void SettingActions::OnBtnChangeLanguage() { Popup::Show("slots_login", "slotsLanguage"); }
void SettingActions::OnBtnPrivacy() { App::OpenUrl(Global::privacyUrl); }
void SettingActions::OnBtnService() { App::OpenUrl(Global::protocolUrl); }

void SettingMain::OnStart()
{
	WebPictures::SetHeadSprite(Me::headUrl, userHead);
	userName->ShowPlain(Me::name);
	userId->text = "ID " + std::to_string(Me::userId);
	for(const char *row : {"music", "sound", "vibrate", "notic", "language", "fanpage", "contactus"})
		Asset::LoadPrefab(scrollRect->content, "slots_settings", row);
}

void SettingBox::OnStart()
{
	text_back->text = Config::Str("string_tuichu");
	text_cancel->text = Config::Str("string_quxiao");
}

void SettingBox::OnBtnSignOut()
{
	CloseWindow();
	Me::ReturnToLogin();
}

void SettingSwitch::OnStart()
{
	isOn = Load();
	Show();
}

void SettingSwitch::OnBtnSwitch()
{
	isOn = !isOn;
	Show();
	Store();
	Settings::Save();
}

void SettingSwitch::Show()
{
	on->SetActive(isOn);
	off->SetActive(!isOn);
}

bool SettingMusic::Load() const { return VolumeSettings::music.IsOn(); }
void SettingMusic::Store() { VolumeSettings::music.SetOn(isOn); }

bool SettingSound::Load() const { return VolumeSettings::effects.IsOn(); }
void SettingSound::Store() { VolumeSettings::effects.SetOn(isOn); }

void SettingVibrate::OnStart()
{
	SettingSwitch::OnStart();
	VibrateLabel->text = Config::Str("string_vibrate");
}

bool SettingVibrate::Load() const { return SlotsVibrateEffect::IsOn(); }
void SettingVibrate::Store() { SlotsVibrateEffect::SetOn(isOn); }

bool SettingNotic::Load() const { return PushGift::pushFlag; }

void SettingNotic::Store()
{
	NetSender::SendPushState(isOn);
	PushGift::SetWanted(isOn);
	if(isOn && !PushGift::nativeFlag())
		SDKInterface::Inst().openPush();
}

REFLECT(SettingActions, WindowBase)
{
	METHODS(OnBtnFbSignIn, OnBtnAppleSignIn, OnBtnFbSignOut, OnBtnAppleSignOut, OnBtnContactUS, OnBtnGotoFanPage, OnBtnChangeLanguage,
		OnBtnPrivacy, OnBtnService);
}

REFLECT(SettingMain, SettingActions)
{
	FIELDS(scrollRect, userHead, userName, userId);
	METHODS(OnBtnClose);
}

REFLECT(SettingBox, WindowBase)
{
	FIELDS(text_back, text_cancel);
	METHODS(OnBtnSignOut, OnBtnCancle);
}

REFLECT(SettingSwitch, Component)
{
	FIELDS(on, off, isOn);
	METHODS(OnBtnSwitch);
}

REFLECT(SettingMusic, SettingSwitch) {}
REFLECT(SettingSound, SettingSwitch) {}
REFLECT(SettingVibrate, SettingSwitch) { FIELDS(VibrateLabel); }
REFLECT(SettingNotic, SettingSwitch) {}
}
