/*
 * Logs the player in at the account server over HTTP and turns the answers into events.
 * SendRequest() adds the device's parameters to those of the request and passes the answer to one
 * of the private methods at the end, which read it with ResultOf() and CodeOf(). A guest login
 * takes two requests: the first brings a token, and loginByToken() exchanges it for the login.
 * initSdk() stores an id that the requests send, so it belongs before the first of them.
 */
#include "SDKInterface.h"

#include "Utils.h"
#include "client/core/EventCenter.h"
#include "client/core/Global.h"
#include "client/core/ServerFailure.h"
#include "client/core/SignedRequests.h"
#include "client/player/Me.h"
#include "engine/core/Clock.h"
#include "engine/core/JsonFields.h"
#include "engine/core/Log.h"
#include "engine/system/Device.h"
#include "engine/system/Sdk.h"
#include "engine/system/Settings.h"

using namespace std;

namespace Rivu {
namespace {
	// The "result" of the account server's answer; none when the answer is malformed.
	Json ResultOf(int code, const Text &text)
	{
		// Stays empty when `code` is not 0, as the text is not parsed then. Callers therefore need
		// to test only the result.
		Json result;
		if(!code)
			RunGuarded(("account server " + Global::sdkUrl()).c_str(), [&] { result = Json::ParseObject(text).At("result"); });
		// A "result" that is a text or a number counts as none, so callers can read members from
		// what they get.
		return result.IsObject() ? result : Json();
	}

	int CodeOf(const Json &result)
	{
		// Starts as a refusal, so that only a 0 that was really read counts as success.
		int code = -1;
		RunGuarded("account", [&] { READ(result, code); });
		return code;
	}

	// The names under which the device keeps the platform's last login.
	constexpr const char *LOGIN_TYPE = "lastLoginType";
	constexpr const char *LOGIN_TOKEN = "lastLoginToken";
}

void SDKInterface::initSdk() { Global::originalDeviceId = GetOriginalDeviceId(); }

void SDKInterface::loginByType(const Text &typeName)
{
	SaveLoginType(typeName);
	if(typeName == LoginTypes::GUEST)
		loginByGuest();
}

void SDKInterface::loginByGuest()
{
	// Holds only until the token arrives: loginByToken() then saves ACCOUNT in place of GUEST.
	SaveLoginType(LoginTypes::GUEST);
	SendRequest("open/v4/user/ios/creategt?", {}, &SDKInterface::OnGuest);
}

void SDKInterface::loginByToken(const Text &token)
{
	SaveLoginType(LoginTypes::ACCOUNT);
	SendRequest("open/v4/user/ios/lbtoken?", {{"token", token}}, &SDKInterface::OnToken);
}

void SDKInterface::fblogin(const Text &snsId, const Text &snsToken)
{
	SendRequest("open/v3/user/ios/psid?", {{"snsId", snsId}, {"snsToken", snsToken}}, &SDKInterface::OnSocialLogin);
}

void SDKInterface::binbSnid(const Text &mobile, const Text &vcode, const Text &userId)
{
	// The phone number is sent as an id with a prefix: 5550100 becomes "mobile:5550100".
	SendRequest("open/v6/user/ios/dobbsnid?",
		{{"snsId", "mobile:" + mobile}, {"vcode", vcode}, {"passwd", Me::login().userPwd}, {"userId", userId}}, &SDKInterface::OnBound);
}

void SDKInterface::payDiamond(const Text &diamondId, const Text &, const Text &, const Text &, const Text &, const Text &prodOrderId, int,
	int64_t)
{
	Log::Info("diamondId=" + diamondId + " prodOrderId=" + prodOrderId);
}

void SDKInterface::Report(const Text &attribution, const Text &analytics, const Text &revenue, const Text &currency)
{
	appsflyerReport(attribution, to_string(Me::userId()), revenue, currency);
	firebaseReport(analytics, to_string(Me::userId()), revenue, currency);
}

Text SDKInterface::ReadClipboard() { return Device::Paste(); }
void SDKInterface::WriteClipboard(const Text &text) { Device::Copy(text); }

void SDKInterface::ShowElva(const Text &showConversationFlag, int vip)
{
	static const map<Text, Text> languages{
		{"CN", "zh_CN"},
		{"TW", "zh_TW"},
		{"EN", "en"},
		{"JP", "ja"},
		{"AR", "ar"},
	};
	// A language that is not in the table falls back to English: "TW" gives "zh_TW", but "DE"
	// gives "en".
	auto language = languages.find(Utils::GetLang());
	CallCustomerService({{"cmd", "elvaLanguage"}, {"language", language == languages.end() ? "en" : language->second}});

	Json tags = Json::Array({"vip" + to_string(vip)});
	// Without a login the user id is 0, and the uid is sent as an empty text instead of "0".
	CallCustomerService({
		{"cmd", "elvaShow"},
		{"playerName", Me::name()},
		{"playerUid", Me::userId() > 0 ? to_string(Me::userId()) : ""},
		{"serverId", ""},
		{"showConversationFlag", showConversationFlag},
		{"config", {{"elva-custom-metadata", {{"elva-tags", tags}}}}},
	});
}

void SDKInterface::ShowError(const Text &text) { EventCenter::Trigger("evt_show_error", {text}); }

void SDKInterface::checkNetwork(const Callback<void(int)> &action)
{
	constexpr int TIMEOUT_SECONDS = 5;
	const Text params = SignedRequests::GetUrlParamsWithCode({
		{"clientId", Global::clientId()},
		{"userId", to_string(Me::userId())},
		{"time", to_string(Clock::UnixSeconds())},
		{"token", Me::login().token},
	});

	// Only the code matters here, so the text is dropped. `action` is copied because the answer
	// can come after this call has returned, and it may be empty.
	auto report = [action](int code, Text) {
		if(action)
			action(code);
	};
	Http::Get(SignedRequests::AdjustUrl(Global::srvUrl()) + "fish3d/sales/getUserInfo?" + params, TIMEOUT_SECONDS, {this, report});
}

void SDKInterface::SaveLoginType(const Text &type)
{
	// A token belongs to the login that it came with, so a new type must not find the old one.
	Settings::Remove(LOGIN_TOKEN);
	Settings::SetText(LOGIN_TYPE, type);
}

void SDKInterface::CallCustomerService(const Json &command) { Sdk::Call("callSDKFunction", command.DumpIndented()); }

void SDKInterface::SendRequest(const Text &path, Params params, void (SDKInterface::*onAnswer)(int, Text))
{
	constexpr int TIMEOUT_SECONDS = 20;
	// merge() keeps entries that exist already, so a value given by the caller wins over the one
	// listed here.
	params.merge(Params{
		{"appId", to_string(Global::sdkGameID)},
		{"clientId", Global::clientId()},
		{"idfa", deviceInfo.idfa},
		{"uuid", deviceInfo.uuid},
		{"uuid_v4", deviceInfo.uuid},
		{"phoneType", deviceInfo.phoneType},
		{"mac", deviceInfo.mac},
		{"original_deviceid", Global::originalDeviceId()},
		{"adTraceNamespace", GetAdTraceNamespace()},
		{"adTraceAid", GetAdTraceAid()},
	});

	const Text address = SignedRequests::AdjustUrl(Global::sdkUrl()) + path + SignedRequests::GetUrlParams(params);
	Http::Get(address, TIMEOUT_SECONDS, {this, onAnswer});
}

// The event has no arguments here: they mark a refused login, which is forgotten.
void SDKInterface::FailLogin(int code, const Text &text)
{
	ShowError(ServerFailure::TextFor(code, text));
	EventCenter::Trigger("login_failed_ret");
}

void SDKInterface::OnGuest(int code, Text text)
{
	// No success is reported yet, because the login is complete only when OnToken() has its
	// answer.
	if(Json result = ResultOf(code, text); result && !CodeOf(result))
		loginByToken(result.At("token").ToText());
	else
		FailLogin(code, text);
}

void SDKInterface::OnToken(int code, Text text)
{
	Json result = ResultOf(code, text);
	// Without a usable answer nothing is known about the token, so the saved login type stays.
	// Only a refusal by the server removes it below.
	if(!result)
		return FailLogin(code, text);
	if(!CodeOf(result))
		return EventCenter::Trigger("login_success_ret", {result});
	// The owner of the connection to the game server closes it on this event.
	EventCenter::Trigger("sdk_login_failed");
	// Removed before the last event, so that its handlers no longer find the refused login.
	Settings::Remove(LOGIN_TYPE);
	Settings::Remove(LOGIN_TOKEN);
	EventCenter::Trigger("login_failed_ret", {result});
}

void SDKInterface::OnSocialLogin(int code, Text text)
{
	Json result = ResultOf(code, text);
	if(result && !CodeOf(result))
		EventCenter::Trigger("login_success_ret", {result});
	else
		FailLogin(code, text);
}

void SDKInterface::OnBound(int code, Text text)
{
	constexpr int ALREADY_BOUND = 3;
	Json result = ResultOf(code, text);
	if(!result)
		return ShowError("网络连接失败，请重试");
	// Codes 0 and 3 both go on to the event, so binding a number twice ends like binding it once.
	// A 2, or the -1 of an answer without a code, ends with the error.
	if(int refusal = CodeOf(result); refusal && refusal != ALREADY_BOUND)
		return ShowError(result.At("info").ToText());
	EventCenter::Trigger("bind_sns_id_succ", {result.At("token").ToText()});
}
}
