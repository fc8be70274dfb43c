/*
 * Hands logins, payments, reports and sharing to the phone's platform, and makes this class the
 * platform when none has been chosen. A command is built from pairs of names and texts, which
 * Send() turns into an object and passes through callSDKFunction() to CallNativeCommand(). Nothing
 * is returned for a command. Questions that need a value at once, such as the size of the display,
 * use Sdk::Call() with a name of their own.
 */
#include "ZWAndroidInterface.h"

#include "Utils.h"
#include "client/core/Deployment.h"
#include "client/core/Global.h"
#include "client/core/SignedRequests.h"
#include "client/player/Me.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/system/Program.h"
#include "engine/system/Sdk.h"

using namespace std;

namespace Rivu {
// A phone is the platform unless another one is chosen.
SDKInterface &SDKInterface::Inst()
{
	// Created on first use, so a platform given to Use() beforehand keeps this class, whose
	// constructor already calls the phone, from being built at all.
	if(!inst)
		inst = New<ZWAndroidInterface>();
	return *inst;
}

// Without a valid platform configuration the device's own id is used.
ZWAndroidInterface::ZWAndroidInterface()
{
	deviceInfo.uuid = Utils::GetDeviceUUID();
	if(Variant config = Sdk::Call("getGameConfig"); !config.IsNone()) {
		RunGuarded("device", [&] {
			Json device = Json::ParseObject(config.As<Text>());
			Text id = device.At("device_id").ToText();
			// The new value is complete before it is assigned, so a document that cannot be parsed
			// leaves the id from above in place.
			deviceInfo = {.idfa = "", .uuid = id, .phoneType = device.At("phone_model").ToText(), .mac = id};
		});
	}

	// ShowElva() needs a finished object, so its commands for this platform come after this one.
	CallCustomerService({
		{"cmd", "elvaInit"},
		{"appKey", Deployment::elvaKey()},
		{"domain", Deployment::elvaDomain()},
		{"platformId", Deployment::elvaPlatform()},
	});
}

void ZWAndroidInterface::CallNativeCommand(const Text &command) { Sdk::Call("callSDKFunction", command); }

void ZWAndroidInterface::loginByType(const Text &typeName)
{
	SaveLoginType(typeName);
	Log::Info("************  call sdk loginByType " + typeName);
	Send({{"cmd", "loginByType"}, {"loginType", typeName}});
}

void ZWAndroidInterface::loginByToken(const Text &loginType, const Text &token)
{
	Send({{"cmd", "loginByToken"}, {"loginType", loginType}, {"token", token}});
}

void ZWAndroidInterface::payDiamond(const Text &diamondId, const Text &diamondCount, const Text &diamondName, const Text &diamondPrice,
	const Text &, const Text &prodOrderId, int, int64_t userId)
{
	// Numbers go out as texts because Send() takes nothing else. The unnamed parameters are not
	// passed on.
	Send({
		{"cmd", "payDiamond"},
		{"cpOrderid", prodOrderId},
		{"price", diamondPrice},
		{"diamondId", diamondId},
		{"diamondName", diamondName},
		{"diamondCount", diamondCount},
		{"userId", to_string(userId)},
		{"gameId", to_string(Global::sdkGameID)},
		{"extraParam", ""},
	});
}

void ZWAndroidInterface::GoVX()
{
	// The payment page has its own spelling of the languages: "TW" is "zh-tw" here but "zh_TW" in
	// ShowElva(). Others get "en".
	static const map<Text, Text> languages{{"CN", "zh-cn"}, {"TW", "zh-tw"}};
	auto language = languages.find(Utils::GetLang());
	// The name may stand anywhere in the client id, so "game_xiaomi_2" would match as well.
	const Text page = Texts::Contains(Global::clientId(), "xiaomi") ? Deployment::payUrlXiaomi() : Deployment::payUrl();
	Log::Info("vx,url is:" + page);

	const Text params = SignedRequests::GetUrlParams({
		{"uuid", deviceInfo.uuid},
		{"langCode", language == languages.end() ? "en" : language->second},
		{"userId", to_string(Me::userId())},
		{"appId", to_string(Global::sdkGameID)},
		{"gameId", to_string(Global::sdkGameID)},
		{"merchantId", "10051"},
		{"clientId", Global::clientId()},
		{"time", to_string(Clock::UnixSeconds())},
	});
	// The "imei" is a fixed text outside the list above, so GetUrlParams() does not see it.
	Program::OpenUrl(page + "?imei=null&" + params);
}

bool ZWAndroidInterface::checkPushEnabled() { return Sdk::Call("checkPushEnabled").As<bool>(); }

void ZWAndroidInterface::setFirebaseUserId()
{
	// Firebase gets neither the user id nor reports while forVX() holds. The AppsFlyer commands
	// have no such condition.
	if(!Global::forVX())
		Send({{"cmd", "firebaseSetUserId"}, {"userId", to_string(Me::userId())}});
}

void ZWAndroidInterface::setAppsFlyerCustomerUId() { Send({{"cmd", "appsflyerSetCustomerUId"}, {"userId", to_string(Me::userId())}}); }

void ZWAndroidInterface::firebaseReport(const Text &eventName, const Text &userId, const Text &revenue, const Text &)
{
	if(Global::forVX())
		return;
	// An event without revenue leaves out the amount and the currency, instead of sending an empty
	// amount.
	if(revenue.empty())
		return Send({{"cmd", "firebaseReport"}, {"event", eventName}, {"userId", userId}});
	Send({
		{"cmd", "firebaseReport"},
		{"event", eventName},
		{"userId", userId},
		{"fb_revenue", revenue},
		{"fb_currency", "USD"},
	});
}

void ZWAndroidInterface::appsflyerReport(const Text &eventName, const Text &userId, const Text &revenue, const Text &currency)
{
	// The same two forms as in firebaseReport(), but the currency is the one that the caller
	// gives.
	if(revenue.empty())
		return Send({{"cmd", "appsflyerReport"}, {"event", eventName}, {"af_param_1", userId}});
	Send({
		{"cmd", "appsflyerReport"},
		{"event", eventName},
		{"af_param_1", userId},
		{"af_revenue", revenue},
		{"af_currency", currency},
	});
}

Text ZWAndroidInterface::getAppsFlyerDevId() { return Sdk::Call("getAppsFlyerDevID").As<Text>(); }

void ZWAndroidInterface::fbShare(const Text &shareUrl, const Text &message)
{
	Log::Info("Android fbShare......");
	Send({{"cmd", "shareFacebookUrl"}, {"message", message}, {"shareUrl", shareUrl}});
}

Text ZWAndroidInterface::readAssetFile(const Text &path)
{
	// None becomes an empty text, so callers cannot tell a file that does not exist from an empty
	// one.
	Variant bytes = Sdk::Call("getFileData", path);
	return bytes.IsNone() ? "" : bytes.As<Text>();
}

Vec2 ZWAndroidInterface::GetDisplayMetrics()
{
	return {Sdk::Call("getDisplayWidth").As<float>(), Sdk::Call("getDisplayHeight").As<float>()};
}

void ZWAndroidInterface::setUserInfo(const Text &name, const Text &address, const Text &trueName, const Text &phoneNumber,
	const Text &idCardNo, const Text &sex, const Text &sdk)
{
	Send({
		{"cmd", "setUserInfo"},
		{"name", name},
		{"address", address},
		{"phoneNumber", phoneNumber},
		{"idCardNo", idCardNo},
		{"sex", sex},
		{"trueName", trueName},
		{"sdk", sdk},
	});
}

void ZWAndroidInterface::buy(const Text &productId, const Text &productName, const Text &orderId, const Text &extraParam)
{
	Send({
		{"cmd", "buy"},
		{"productId", productId},
		{"productName", productName},
		{"orderId", orderId},
		{"extraParam", extraParam},
	});
}

Text ZWAndroidInterface::getTypeName(const Text &typeName) { return Sdk::Call("getTypeName", typeName).As<Text>(); }

void ZWAndroidInterface::Send(initializer_list<pair<const char *, Text>> members)
{
	Json command = Json::Object();
	// Empty values are added too. A member that should be left out must not be in the list, which
	// is why the reports build two different ones.
	for(const auto &[name, value] : members)
		command.Add(name, value);
	callSDKFunction(command);
}
}
