/*
 * Runs the settings window, its rows and the question before a logout. SettingMain shows the
 * player's data and loads the rows as prefabs; its buttons and those of the rows go through the
 * same helper functions, so both behave alike. The switches share SettingSwitch, which handles the
 * tap and the look, and leaves reading and writing the value to its subclasses.
 */
#include "SlotsSettings.h"

#include "client/View.h"
#include "client/account/AccountSender.h"
#include "client/account/SlotsFbFuncModel.h"
#include "client/assets/WebPictures.h"
#include "client/core/Global.h"
#include "client/player/LoginSettings.h"
#include "client/player/Me.h"
#include "client/slots/framework/SlotsVibrateEffect.h"
#include "client/sound/VolumeSettings.h"
#include "client/store/offers/PushGift.h"
#include "client/ui/windows/Popup.h"
#include "engine/system/Settings.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	void OpenSupport() { SDKInterface::Inst().ShowElva("0", Me::vip().level); }
	void OpenLanguages() { Popup::Show("slots_login", "slotsLanguage"); }

	void OpenFanPage()
	{
		if(SlotsFbFuncModel::fanpageState())
			App::OpenUrl(Global::fanPageUrl());
		else {
			// The first visit opens a window with a gift.
			Popup::Show("slots_evaluation", "fanpage");
		}
	}
}

void SettingMain::OnStart()
{
	WebPictures::SetHeadSprite(Me::headUrl(), userHead);
	userName->ShowPlain(Me::name());
	userId->text = "ID " + to_string(Me::userId());
	// The rows are loaded into the scroll view in the order of this list.
	for(const char *row : {"music", "sound", "vibrate", "notic", "language", "fanpage", "contactus"})
		Asset::LoadPrefab(scrollRect->content, "slots_settings", row);
}

void SettingMain::OnBtnPrivacy() { App::OpenUrl(Global::privacyUrl()); }
void SettingMain::OnBtnService() { App::OpenUrl(Global::protocolUrl()); }
void SettingMain::OnBtnContactUS() { OpenSupport(); }
void SettingMain::OnBtnGotoFanPage() { OpenFanPage(); }
void SettingMain::OnBtnChangeLanguage() { OpenLanguages(); }

void SettingMain::SignIn(const Text &type)
{
	// Stored before the logout, so the chosen type is already in the settings when the logout
	// takes effect.
	Settings::SetText(LoginSettings::NEXT_TYPE, type);
	Me::SignOut();
}

// Nobody is logged out yet: that happens in SettingBox::OnBtnSignOut, if the player agrees.
void SettingMain::AskToSignOut() { Popup::Show("slots_settings", "SettingBox"); }

void SettingActions::OnBtnContactUS() { OpenSupport(); }
void SettingActions::OnBtnGotoFanPage() { OpenFanPage(); }
void SettingActions::OnBtnChangeLanguage() { OpenLanguages(); }

void SettingBox::OnStart()
{
	text_back->text = Config::Str("string_tuichu");
	text_cancel->text = Config::Str("string_quxiao");
}

void SettingBox::OnBtnSignOut()
{
	CloseWindow();
	Me::SignOut();
}

void SettingSwitch::OnStart()
{
	// The stored setting replaces whatever value the reflected field had.
	isOn = Load();
	UpdateLook();
}

void SettingSwitch::OnBtnSwitch()
{
	// The flip comes first, as UpdateLook and Store both read isOn. A tap on a music row that is
	// on makes it false, shows `off`, passes false to VolumeSettings and then saves the settings.
	isOn = !isOn;
	UpdateLook();
	Store();
	Settings::Save();
}

void SettingSwitch::UpdateLook()
{
	// Exactly one of the two nodes is active at a time.
	on->SetActive(isOn);
	off->SetActive(!isOn);
}

bool SettingMusic::Load() const { return VolumeSettings::music.IsOn(); }
void SettingMusic::Store() { VolumeSettings::music.SetOn(isOn); }

bool SettingSound::Load() const { return VolumeSettings::effects.IsOn(); }
void SettingSound::Store() { VolumeSettings::effects.SetOn(isOn); }

void SettingVibrate::OnStart()
{
	// The base loads the value and sets the look; without this call the row would not show the
	// stored state.
	SettingSwitch::OnStart();
	VibrateLabel->text = Config::Str("string_vibrate");
}

bool SettingVibrate::Load() const { return SlotsVibrateEffect::IsOn(); }
void SettingVibrate::Store() { SlotsVibrateEffect::SetOn(isOn); }

bool SettingNotic::Load() const { return PushGift::pushFlag(); }

void SettingNotic::Store()
{
	// The server hears of both directions, and the wish is kept in PushGift. The platform is asked
	// only when the switch goes on while nativeFlag is false; switching off leaves the platform
	// alone.
	NetSender::SendPushState(isOn);
	PushGift::SetWanted(isOn);
	if(isOn && !PushGift::nativeFlag())
		SDKInterface::Inst().openPush();
}

REFLECT(SettingMain, WindowBase)
{
	FIELDS(scrollRect, userHead, userName, userId);
	METHODS(OnBtnClose, OnBtnFbSignIn, OnBtnAppleSignIn, OnBtnFbSignOut, OnBtnAppleSignOut, OnBtnPrivacy, OnBtnService, OnBtnContactUS,
		OnBtnGotoFanPage, OnBtnChangeLanguage);
}

REFLECT(SettingActions, Component) { METHODS(OnBtnContactUS, OnBtnGotoFanPage, OnBtnChangeLanguage); }

REFLECT(SettingBox, WindowBase)
{
	FIELDS(text_back, text_cancel);
	METHODS(OnBtnSignOut, OnBtnCancle);
}

// The rows below name this class as their base, so the shared fields and the button's method are
// listed just here.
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
