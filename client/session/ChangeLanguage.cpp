#include "ChangeLanguage.h"

#include "ContentLoader.h"
#include "LoginView.h"
#include "client/View.h"
#include "client/core/Language.h"
#include "client/downloads/Res.h"
#include "client/platform/Utils.h"
#include "client/player/LoginSettings.h"
#include "client/player/Me.h"
#include "client/slots/hall/SlotMachinesModel.h"
#include "engine/system/Settings.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	void SetSprite(Ref<Image> image, const Text &atlas, const Text &name)
	{
		if(!image)
			return;
		if(Text sprite = Asset::LoadSprite(atlas, name); !sprite.empty())
			image->sprite = sprite;
	}
}

void ChangeLanguage::OnStart()
{
	firstInstall = Utils::JudgePopUpChooseLangUI();
	// The first choice can't be cancelled.
	if(firstInstall) {
		DelBackKey();
		btnClose->SetActive(false);
	}
	SetSprite(title, "atlas_slots_language", "select_language_title_" + Texts::Lower(Utils::GetLang()));

	Ref<Image> chosen = btnEN;
	if(Language::IsSimplified())
		chosen = btnCN;
	else if(Language::IsTraditional())
		chosen = btnTW;
	SetSprite(chosen, "atlas_slots_language", "select_language_btn_blue");
}

void ChangeLanguage::Choose(const Text &lang)
{
	if(lang == Utils::GetLang() && !firstInstall)
		return Destroy(node);
	Utils::SetLang(lang);
	GotoLogin();
}

void ChangeLanguage::GotoLogin()
{
	// Each language has its own files, local and on the host.
	Res::UsePackagedContent();
	if(firstInstall) {
		ContentLoader::ReloadConfig();
		return ::LoadScene(SlotsSceneLogin::SCENE_LOGIN);
	}

	// The player logs in again in the same way.
	const Text type = Settings::GetText(LoginSettings::TYPE);
	Settings::SetText(LoginSettings::NEXT_TYPE, type);
	Settings::Save();
	Log::Info("GotoLogin,type is:" + type);

	ReloadContent();
	Me::ReturnToLogin();
}

void ChangeLanguage::ReloadContent()
{
	SlotMachinesModel::Inst().ForgetDownloads();
	Asset::ReleaseAll();
	ContentLoader::ReloadFnt();
	ContentLoader::ReloadConfig();
	ContentLoader::ReloadLua();
	Audio::InitAudio();
}

void SlotsLoginUITranslate::OnStart()
{
	Text lang = Texts::Lower(Utils::GetLang());
	const pair<Ref<Image>, const char *> images[] = {
		{acceptImage, "_login_text_read"},
		{agrementImage, "_login_btn_user"},
		{privacyImage, "_login_btn_privacy"},
		{btnFb_androidImage, "_btn_facebook_login"},
		{btnLater_androidImage, "_btn_later_login"},
		{btnAuto_androidImage, "_btn_later_login"},
	};
	for(const auto &[image, name] : images)
		SetSprite(image, "atlas_uhd_slot_login_translate", lang + name);

	const pair<Ref<Label>, const char *> texts[] = {
		{privacy_tip_title, "title"},
		{privacy_tip_content, "content"},
		{privacy_tip_agrement, "agrement"},
		{privacy_tip_privacy, "privacy"},
		{privacy_tip_and, "and"},
		{privacy_tip_agree_tip, "agreetip"},
		{privacy_tip_disagree, "disagree"},
		{privacy_tip_agree, "agree"},
	};
	for(const auto &[text, name] : texts) {
		if(text)
			text->text = Config::Str(Text("string_privacytip") + name);
	}
}

void SlotsSceneBgTranslate::OnStart()
{
	SetSprite(node->Get<Image>(), "atlas_uhd_slot_scene_bg", Texts::Lower(Utils::GetLang()) + "_eff_1_sp_qvd");
}

REFLECT(SlotsSceneBgTranslate, Component) {}

REFLECT(ChangeLanguage, WindowBase)
{
	FIELDS(title, btnCN, btnTW, btnEN, btnClose);
	METHODS(OnBtnCN, OnBtnTW, OnBtnEN, OnBtnHide);
}

REFLECT(SlotsLoginUITranslate, Component)
{
	FIELDS(acceptImage, agrementImage, privacyImage, btnFb_androidImage, btnLater_androidImage, btnAuto_androidImage, privacy_tip_title,
		privacy_tip_content, privacy_tip_agrement, privacy_tip_privacy, privacy_tip_and, privacy_tip_agree_tip, privacy_tip_disagree,
		privacy_tip_agree);
}
}
