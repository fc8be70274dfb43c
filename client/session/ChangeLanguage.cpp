/*
 * Lets the player pick a language, then brings the content and the login in line with it. Choose
 * stores the language before GotoLogin runs, since the content loaded afterwards depends on it. On
 * the first start only the tables are read again before the login scene loads; later, all content
 * is reloaded and the player is signed out.
 */
#include "ChangeLanguage.h"

#include "ContentLoader.h"
#include "SceneTranslators.h"
#include "SlotsLoginUI.h"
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
void ChangeLanguage::OnStart()
{
	firstInstall = Utils::JudgePopUpChooseLangUI();
	// The first choice can't be cancelled.
	if(firstInstall) {
		DelBackKey();
		btnClose->SetActive(false);
	}
	ShowSprite(title, "atlas_slots_language", "select_language_title_" + Texts::Lower(Utils::GetLang()));

	// English stays marked for each language that is neither simplified nor traditional Chinese.
	Ref<Image> chosen = btnEN;
	if(Language::IsSimplified())
		chosen = btnCN;
	else if(Language::IsTraditional())
		chosen = btnTW;
	ShowSprite(chosen, "atlas_slots_language", "select_language_btn_blue");
}

void ChangeLanguage::Choose(const Text &lang)
{
	// On the first start, even the current language has to go through GotoLogin, as closing the
	// window would not lead to the login.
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
	// The login scene reads this type when it can't log in with the saved login, and then starts a
	// login of that type by itself.
	Settings::SetText(LoginSettings::NEXT_TYPE, type);
	Settings::Save();
	Log::Info("GotoLogin,type is:" + type);

	ReloadContent();
	Me::SignOut();
}

void ChangeLanguage::ReloadContent()
{
	SlotMachinesModel::Inst().ForgetDownloads();
	// Everything is released before the reloads below, which would otherwise find the old
	// language's bundles still loaded.
	Asset::ReleaseAll();
	ContentLoader::ReloadFnt();
	ContentLoader::ReloadConfig();
	ContentLoader::ReloadLua();
	Audio::InitAudio();
}

REFLECT(ChangeLanguage, WindowBase)
{
	FIELDS(title, btnCN, btnTW, btnEN, btnClose);
	METHODS(OnBtnCN, OnBtnTW, OnBtnEN, OnBtnHide);
}
}
