/*
 * Leads from the start of the program to the login scene. ScenePreload syncs the manifest, the
 * basic bundles and the lobby's files, where each step starts the next through its callback, and
 * then loads the boot scene. SceneBoot loads fonts and tables and asks the server about a newer
 * version; each outcome except a mandatory update leads on to GotoLogin. StartLogo and SceneExit
 * check in each frame whether to hide the logo or ask about quitting.
 */
#include "StartScenes.h"

#include "ContentLoader.h"
#include "ForceUpdate.h"
#include "SlotsLoginUI.h"
#include "client/View.h"
#include "client/core/Global.h"
#include "client/core/SignedRequests.h"
#include "client/downloads/CrashGuard.h"
#include "client/downloads/Res.h"
#include "client/platform/BI.h"
#include "client/platform/SDKInterface.h"
#include "client/platform/Utils.h"
#include "client/ui/scenes/Loading.h"
#include "client/ui/windows/Popup.h"
#include "engine/system/Input.h"

using namespace std;

namespace Rivu {
void ScenePreload::OnStart()
{
	Log::Warning("begin to sync manifest");
	// A loading view that the scene has already set is used as it is.
	if(!loading)
		loading = Asset::LoadPrefab<Loading>(node, "ui_base", "loading");
	loading->LoadBg("login", "");
	Res::SyncManifest({this, &ScenePreload::OnManifest}, {&*loading, &Loading::Show});
}

void ScenePreload::OnManifest(bool success)
{
	// The result is only logged: the bundles are synced either way, so a failure does not end the
	// start.
	Log::Warning(Text("sync manifest return ") + (success ? "True" : "False"));
	Res::SyncAssetBundle(nullptr, {this, &ScenePreload::OnBundles}, {"config", "atlas_common", "atlas_loading", "ui_base"});
}

void ScenePreload::OnBundles(bool)
{
	// The login works without these files, and the way to the lobby retries.
	loading->Sync({this, &ScenePreload::Enter}, {"lobby"}, Loading::DISPENSABLE);
}

void ScenePreload::Enter()
{
	Res::CleanOldResource();
	::LoadScene(SceneBoot::SCENE_BOOT);
}

void SceneBoot::OnCreate()
{
	BI::Report(GAME_STATE, {{"action", "boot"}});
	Utils::InitLang();
}

void SceneBoot::OnStart()
{
	ContentLoader::LoadFnt();
	ContentLoader::ReloadConfig();
	CheckUpdate();
	BI::Report(ENTER_BOOT_SCENE);
}

void SceneBoot::CheckUpdate()
{
	constexpr int TIMEOUT_SECONDS = 5;
	const bool isSent = RunGuarded("version", [&] {
		Text url = SignedRequests::AdjustUrl(Global::srvUrl()) + "fish3d/api/hall/u3d_app_store?";
		url += SignedRequests::GetUrlParams({{"clientId", Global::clientId()}});
		Http::Get(url, TIMEOUT_SECONDS, {this, &SceneBoot::OnVersion});
	});
	// If the request was not sent, OnVersion will not be called, and the start would stop here.
	if(!isSent)
		GotoLogin();
}

void SceneBoot::GotoLogin()
{
	if(Utils::JudgePopUpChooseLangUI()) {
		BI::Report(GAME_STATE, {{"action", "showLanguageView"}});
		// If the window cannot open, the code goes on to the login below instead of waiting for a
		// choice.
		if(Popup::Show("slots_login", "slotsLanguage"))
			return CrashGuard::Suspend();
	}
	BI::Report(GAME_STATE, {{"action", "toLogin"}});
	::LoadScene(SlotsSceneLogin::SCENE_LOGIN);
}

void SceneBoot::OnVersion(int code, Text text)
{
	bool isGotoAppStore = false, isForce = false;
	// The check can run again, and the address from an earlier answer must not outlast a failed
	// one.
	appStoreUrl.clear();
	if(!code) {
		RunGuarded(("version check of " + Global::srvUrl()).c_str(), [&] {
			Json answer = Json::ParseObject(text);
			// The fields are read only if the answer's own code is 0. In other cases both flags
			// stay false, which leads to the login.
			if(!answer.At("code").As<int>())
				READ(answer, isGotoAppStore, isForce, appStoreUrl);
		});
	}

	// An update without a store address is ignored: with isGotoAppStore true and an empty
	// appStoreUrl, the player goes to the login.
	Ref<ForceUpdate> box = isGotoAppStore && !appStoreUrl.empty() ? ForceUpdate::Inst() : nullptr;
	if(!box)
		return GotoLogin();

	CrashGuard::Suspend();
	if(isForce)
		box->Show({this, &SceneBoot::OnMandatoryAccepted});
	else
		box->Show({this, &SceneBoot::OnOptionalAccepted}, {this, &SceneBoot::GotoLogin});
}

// Repeats the check, as the update is mandatory.
void SceneBoot::OnMandatoryAccepted()
{
	constexpr float REPEAT_SECONDS = 0.5f;
	// Half a second later the server is asked again, so the box comes back for as long as the
	// answer demands the update.
	CallIn(&SceneBoot::CheckUpdate, REPEAT_SECONDS);
	OpenStore();
}

void SceneBoot::OnOptionalAccepted()
{
	// The store opens in front of the game, and the login behind it.
	constexpr float STORE_SECONDS = 0.1f;
	CallIn(&SceneBoot::GotoLogin, STORE_SECONDS);
	OpenStore();
}

void SceneBoot::OpenStore()
{
	RunGuarded("store", [&] { App::OpenUrl(appStoreUrl); });
}

void StartLogo::OnFrame()
{
	const bool isCovered = Popup::IsAnyOpen() || (ownWindow && ownWindow->IsActive());
	// Checked in each frame, so the logo returns by itself when the window is gone.
	node->Get<Image>()->SetEnabled(!isCovered);
}

void SceneExit::OnFrame()
{
	if(Input::WasBackPressed() && !Global::exitSdk().empty())
		SDKInterface::Inst().sdkExit(Global::exitSdk());
}

void SceneExit::OnUserClickExitInSDK() { App::Quit(); }

REFLECT(ScenePreload, Component) { FIELDS(loading); }
REFLECT(SceneBoot, Component) {}
REFLECT(StartLogo, Component) { FIELDS(ownWindow); }

REFLECT(SceneExit, Component)
{
	// Both events end the program in the same way.
	ON_EVENT("user_click_exit_in_sdk", OnUserClickExitInSDK);
	ON_EVENT("user_click_orvik_exit_in_sdk", OnUserClickExitInSDK);
}
}
