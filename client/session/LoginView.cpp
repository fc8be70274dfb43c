/*
 * Leads the player from the login scene to the lobby through a chain of callbacks and events:
 * consent, manifest, SDK login, the game server's address, content and connection. A step starts
 * the next one when it succeeds; otherwise it shows the login buttons again or hands the failure
 * to NetMonitor. The fields carry state between steps: curLoginType is set before an SDK login
 * starts and saved after it, and server holds the address until the content is ready.
 */
#include "LoginView.h"

#include "client/View.h"
#include "client/core/Global.h"
#include "client/core/SignedRequests.h"
#include "client/downloads/CrashGuard.h"
#include "client/downloads/Res.h"
#include "client/downloads/SyncOne.h"
#include "client/fish/table/Game.h"
#include "client/platform/BI.h"
#include "client/platform/SDKInterface.h"
#include "client/player/LoginSettings.h"
#include "client/player/Me.h"
#include "client/sound/SlotsAudio.h"
#include "client/ui/MessageBox.h"
#include "client/ui/MessageTip.h"
#include "client/ui/Popup.h"
#include "client/ui/SceneLoading.h"
#include "engine/system/Http.h"
#include "engine/system/Settings.h"

using namespace std;

namespace Rivu {
namespace {
	void ReportState(const char *action) { BI::Report(GAME_STATE, {{"action", action}}); }
}

void SlotsSceneLogin::OnStart()
{
	Asset::LoadPrefab(FindByName("Bg"), "slots_loading", "scene_bg");
	Asset::LoadPrefab(node->Find("UIRoot"), "slots_login", "slotsLogin");
	NS_SLOTS::SlotsAudio::StopMusic();
	Audio::StopMusic();
	BI::Report(ENTER_LOGIN_SCENE);
}

void SlotsLoginUI::OnStart()
{
	Settings::EncryptOldSecret(LoginSettings::TOKEN);
	btnCustomer->SetActive(true);
	HideLoginView();
	// A player who comes back from the game is still logged in here, and is logged out before a
	// new login starts.
	if(Me::userId > 0)
		Me::ForceLogout();
	externalVersionText->text = "v " + Global::displayVersion();
	const Text failure = NetMonitor::TakeFailure();
	// After a failure the login waits for the player. An automatic one could run into the same
	// failure again and again.
	needsTap = !failure.empty();
	if(needsTap)
		MessageTip::ShowPlain(failure);

	const bool hasAgreed = Settings::GetInt(LoginSettings::CONSENT) == 1;
	SetCheckBox(hasAgreed);
	privacytipView->SetActive(!hasAgreed);
	if(hasAgreed)
		SyncManifest();
	else {
		PlayMusic();
		// The screen now waits for the player's answer about the privacy terms, for as long as
		// that takes.
		CrashGuard::Suspend();
	}
}

void SlotsLoginUI::OnAgreeBtnClick()
{
	SetConsent(true);
	// The consent is written at once, so that it holds even if the game ends before the login.
	Settings::Save();
	privacytipView->SetActive(false);
	SyncManifest();
}

void SlotsLoginUI::OnDisagreeBtnClick()
{
	SetConsent(false);
	// Closing the question without leaving clears the saved login and shows the buttons, but these
	// do nothing more than ask for consent until the box is ticked.
	MessageBox::Ask(Config::Str("string_shifoutuichuyouxi"), "string_leave", {this, &SlotsLoginUI::ExitGame},
		{this, &SlotsLoginUI::StayWithoutConsent});
}

// For a player who has refused the first question, this tick is the consent. Taking it away only prevents a login in this visit: the next
// start does not ask again.
void SlotsLoginUI::OnPrivateCheckBoxClick()
{
	ReportState("private:ok");
	if(privacyCheckBox)
		SetCheckBox(false);
	else
		SetConsent(true);
}

void SlotsLoginUI::OnUserProtocolBtnClick()
{
	ReportState("protocol");
	App::OpenUrl(Global::protocolUrl());
}

void SlotsLoginUI::OnPrivacyBtnClick()
{
	ReportState("private:click");
	App::OpenUrl(Global::privacyUrl());
}

void SlotsLoginUI::OnCustomerClick() { SDKInterface::Inst().ShowElva("0", Me::vipLevel); }

void SlotsLoginUI::OnBtnSwitchLang()
{
	ReportState("showLanguageView");
	Popup::Show("slots_login", "slotsLanguage");
}

void SlotsLoginUI::OnEvtConnectSuccess(Args) { BI::Report(TCP_CONN_SUCCESS); }

void SlotsLoginUI::OnEvtConnectFailed(Args)
{
	BI::Report(TCP_CONN_FAILED);
	Log::Warning("socket connect failed");
	NetMonitor::Inst()->FailLogin("string_networkconnfail");
}

void SlotsLoginUI::OnEvtLoginFinish(Args)
{
	// The lobby needs the player's data, so the event is ignored while that has not arrived.
	if(!NetMonitor::HasPlayerData())
		return;
	ReportState("loginFinish");
	BI::Report(CDN_LOBBY_BEGIN);
	Game::Release();
	// The guard begins before the lobby loads, so that a crash during the loading falls into its
	// watch.
	CrashGuard::Begin();
	SceneLoading::LoadScene("lobby");
	loginCircle->SetActive(false);
}

void SlotsLoginUI::OnSdkLoginSuccess(Args args)
{
	Me::Login login;
	login.Read(args.At(0).As<Json>());
	// User ids start at 1. An answer with a lower one is treated like a refusal and clears the
	// saved login.
	if(login.userId < 1)
		return EndLogin(Failure::REFUSED);

	ReportState("loginSuccess");
	Me::LogIn(login);
	// This stores the id and token from Me, so it has to follow LogIn.
	SaveUserInfo(curLoginType);
	BI::Report(SDK_LOGIN_SUCCESS);
	SDKInterface::Inst().Report("login", "login");
	LoginGameServer();
}

// The event has arguments only when the account server has refused the login.
void SlotsLoginUI::OnSdkLoginFailed(Args args) { EndLogin(args.Size() ? Failure::REFUSED : Failure::NO_ANSWER); }

void SlotsLoginUI::ClearUserInfo() { LoginSettings::Clear(); }

void SlotsLoginUI::StayWithoutConsent()
{
	ClearUserInfo();
	ShowLoginView();
}

void SlotsLoginUI::SyncManifest() { Res::SyncManifest({this, &SlotsLoginUI::OnSyncManifest}); }

void SlotsLoginUI::OnSyncManifest(bool success)
{
	// Whatever comes next, it waits for the player or the platform.
	CrashGuard::Suspend();
	// The game tries again, however the player closes the box.
	if(!success && !Res::CanPlayWithout({"lobby"})) {
		if(Ref<MessageBox> box = MessageBox::Inst()) {
			box->ShowWithDestroy(nullptr, Config::Str(SyncOne::IsDiskFull() ? "string_devicefull" : "string_serverconnfail"),
				{this, &SlotsLoginUI::OnErrorClosed});
		}
		return;
	}

	// The manifest is still fetched after a failure, but the login itself is left to the player.
	if(needsTap)
		return ShowLoginView();
	const Text lastType = Settings::GetText(LoginSettings::TYPE);
	const Text nextType = Settings::GetText(LoginSettings::NEXT_TYPE);
	// Other saved types, or none, skip the automatic login by token.
	const bool isKnown = lastType == LoginTypes::GUEST || lastType == LoginTypes::APPLE || lastType == LoginTypes::FACEBOOK;
	// The saved login comes first, then the type noted for the next login, and the buttons only
	// when neither is there.
	if(isKnown && TryLoginAsBefore(lastType))
		return;
	if(!nextType.empty())
		ReLoginInGame(nextType);
	else
		ShowLoginView();
}

void SlotsLoginUI::OnErrorClosed()
{
	constexpr float RETRY_SECONDS = 1;
	// The scene may be gone by the time the box closes; then nothing is left to retry. Otherwise
	// the manifest is requested again after a second, which also keeps a lasting failure from
	// looping without a pause.
	if(node)
		CallIn(&SlotsLoginUI::SyncManifest, RETRY_SECONDS);
}

void SlotsLoginUI::ReLoginInGame(const Text &type)
{
	// The note is used up before the login starts, so that a failed attempt is not repeated by
	// itself at the next start.
	Settings::SetText(LoginSettings::NEXT_TYPE, "");
	GotoSDKLoginBytype(type == LoginTypes::APPLE || type == LoginTypes::GUEST ? type : LoginTypes::FACEBOOK);
}

// False when no login of this type is saved.
bool SlotsLoginUI::TryLoginAsBefore(const Text &type)
{
	const Text token = Settings::GetSecret(LoginSettings::TOKEN);
	// The type is compared because a button can ask for another one than the saved: a guest's
	// token must not be used for a Facebook login. An id below 1 or an empty token also means that
	// nothing usable is saved.
	if(type != Settings::GetText(LoginSettings::TYPE) || Settings::GetInt(LoginSettings::USER_ID) < 1 || token.empty())
		return false;
	curLoginType = type;
	loginCircle->SetActive(true);
	SDKInterface::Inst().loginByToken(type, token);
	return true;
}

void SlotsLoginUI::GotoSDKLoginBytype(const Text &type)
{
	BI::Report(GAME_STATE, {{"action", "login"}, {"type", type}});
	curLoginType = type;
	// The order counts: without consent, not even the saved login is tried. When TryLoginAsBefore
	// returns true, it has already started the login, and a second one must not follow.
	if(!RequireConsent() || TryLoginAsBefore(type))
		return;
	loginCircle->SetActive(true);
	SDKInterface::Inst().loginByType(type);
}

void SlotsLoginUI::EndLogin(Failure failure)
{
	ReportState("loginFailed");
	BI::Report(SDK_LOGIN_FAILED);
	Log::Warning("sdk login error");
	// Without an answer, the saved login may still be valid.
	if(failure == Failure::REFUSED) {
		// Only a player who had a saved login hears that it has expired. The token is tested
		// before ClearUserInfo removes it.
		if(!Settings::GetSecret(LoginSettings::TOKEN).empty())
			MessageTip::ShowPlain(Config::Str("string_loginstatusexpire"));
		ClearUserInfo();
	}
	ShowLoginView();
}

void SlotsLoginUI::LoginGameServer()
{
	ReportState("loginGameServer");
	// An automatic login gets here without passing GotoSDKLoginBytype, so the consent is checked
	// here too.
	if(!RequireConsent())
		return;

	// The game starts afresh, without the former player's state.
	EventCenter::Trigger("evt_other_player");
	SDKInterface &sdk = SDKInterface::Inst();
	sdk.setFirebaseUserId();
	sdk.setAppsFlyerCustomerUId();
	BI::Report(AF_REPORT);
	sdk.Report("af_login", "gameLogin");
	BI::Report(GET_CONN_BEGIN);
	Http::Get(NetMonitor::AddressUrl(), NetMonitor::ADDRESS_TIMEOUT_SECONDS, {this, &SlotsLoginUI::OnGetConnResponse});
}

void SlotsLoginUI::OnGetConnResponse(int code, Text text)
{
	int32_t refusal = 0;
	// The address of an earlier try is dropped first. If this answer brings none, the empty ip
	// below leads to the failure and not to an old server.
	server = {};
	// Only code 0 means that an answer came. With other codes, refusal stays 0 and the saved login
	// is kept.
	if(!code) {
		RunGuarded(("getconn of " + Global::srvUrl()).c_str(), [&] {
			Json answer = Json::ParseObject(text);
			refusal = answer.At("code").As<int32_t>();
			server.Read(answer);
		});
	}

	// A refusal ends the saved login. Without an answer, the player may try again with it.
	if(refusal) {
		Me::ForceLogout();
		return NetMonitor::Inst()->FailLogin("string_loginstatusexpire");
	}
	if(server.ip.empty()) {
		BI::Report(GET_CONN_FAILED);
		Log::Warning("get conn error");
		// FailureText gets both the code and the text, so the message can tell the kinds of
		// failure apart.
		return NetMonitor::Inst()->FailLogin(SignedRequests::FailureText(code, text));
	}

	BI::Report(GET_CONN_SUCCESS);
	Res::SyncForLogin({this, &SlotsLoginUI::OnContent});
}

// The result is ignored: the connection is opened even when the content could not be synced.
void SlotsLoginUI::OnContent(bool)
{
	BI::Report(TCP_CONN_BEGIN);
	// How long the server takes says nothing about the release that has just been chosen.
	CrashGuard::Suspend();
	NetMonitor::Inst()->Connect(server);
	SDKInterface::Inst().submitPushToken();
}

// An automatic login does without this music: it goes straight on to the lobby's.
void SlotsLoginUI::PlayMusic() { Audio::PlayMusic("bg_login"); }

void SlotsLoginUI::ShowLoginView()
{
	ReportState("showLoginView");
	PlayMusic();
	privacytipView->SetActive(false);
	// All parts are hidden first, so the login circle of a failed attempt disappears too. Only the
	// Android view is shown again afterwards, whatever the platform.
	HideLoginView();
	loginViewAndroid->SetActive(true);
	if(privacyRow)
		privacyRow->SetActive(true);
}

void SlotsLoginUI::HideLoginView()
{
	// Parts that a template leaves out are null and are skipped.
	for(Ref<Node> part : {loginCircle, loginViewIOS, loginViewAndroid, privacyRow}) {
		if(part)
			part->SetActive(false);
	}
}

void SlotsLoginUI::SetConsent(bool hasAgreed)
{
	// Stored answer and tick change together here; SetCheckBox alone changes only the tick of this
	// visit.
	Settings::SetInt(LoginSettings::CONSENT, hasAgreed);
	SetCheckBox(hasAgreed);
}

void SlotsLoginUI::SetCheckBox(bool on)
{
	privacyCheckBox = on;
	if(privacyTick)
		privacyTick->SetActive(on);
}

// Asks a player who has not agreed to do so.
bool SlotsLoginUI::RequireConsent()
{
	// The box on the screen decides, not the stored answer, so a player who has taken the tick
	// away is asked again.
	if(!privacyCheckBox)
		MessageBox::ShowText("string_readprotocolandprivacy");
	return privacyCheckBox;
}

void SlotsLoginUI::SaveUserInfo(const Text &type)
{
	// TryLoginAsBefore needs all three values: the id, the token and the type. They are saved
	// together so that they belong to the same login.
	Settings::SetInt(LoginSettings::USER_ID, Me::userId);
	Settings::SetSecret(LoginSettings::TOKEN, Me::token());
	Settings::SetText(LoginSettings::TYPE, type);
	Settings::Save();
}

void SlotsLoginUI::ExitGame() { App::Quit(); }

REFLECT(SlotsSceneLogin, Component) {}

REFLECT(SlotsLoginUI, Component)
{
	FIELDS(loginViewIOS, loginViewAndroid, privacytipView, loginCircle, btnCustomer, privacyRow, privacyTick, externalVersionText);
	METHODS(OnFBLoginBtn, OnAppleLoginBtn, OnLaterLoginBtn, OnAgreeBtnClick, OnDisagreeBtnClick, OnPrivateCheckBoxClick,
		OnUserProtocolBtnClick, OnPrivacyBtnClick, OnCustomerClick, OnBtnSwitchLang);
	// The socket's events and those of the SDK login arrive here, and each continues the chain at
	// its own step.
	ON_EVENT("socket_connect_success", OnEvtConnectSuccess);
	ON_EVENT("socket_connect_failed", OnEvtConnectFailed);
	ON_EVENT("login_finish", OnEvtLoginFinish);
	ON_EVENT("login_success_ret", OnSdkLoginSuccess);
	ON_EVENT("login_failed_ret", OnSdkLoginFailed);
}
}
