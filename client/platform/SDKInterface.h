// Interface to the phone's platform: logins, payments, reports to other services, customer service. Answers arrive as events.
#pragma once

#include "client/player/LoginSettings.h"
#include "engine/core/Json.h"
#include "engine/core/Vec.h"
#include "engine/system/Http.h"

namespace Rivu {
// The base class talks to the account server over HTTP; a phone's class overrides what its platform does by itself. Inst() is the
// current platform.
class SDKInterface : public Shared {
public:
	// In ZWAndroidInterface.cpp.
	static SDKInterface &Inst();
	static void Use(Obj<SDKInterface> platform) { inst = std::move(platform); }

	struct DeviceInfo {
		Text idfa, uuid, phoneType, mac;
	};
	DeviceInfo deviceInfo;

	virtual void initSdk();
	// Hands a command to the platform as it is.
	virtual void CallNativeCommand(const Text &) {}
	// Ids of the device for the account server and for advertising; empty where the platform has none.
	virtual Text GetOriginalDeviceId() { return ""; }
	virtual Text GetOaid() { return ""; }
	virtual Text GetAdTraceNamespace() { return ""; }
	virtual Text GetAdTraceAid() { return ""; }

	// Each login ends with the event "login_success_ret" or "login_failed_ret".
	virtual void loginByType(const Text &typeName);
	virtual void loginByGuest();
	virtual void loginByToken(const Text &token);
	virtual void loginByToken(const Text &, const Text &token) { loginByToken(token); }
	virtual void fblogin(const Text &snsId, const Text &snsToken);
	virtual void appleLogin() {}
	virtual bool CanAppleLogin() { return false; }
	virtual void ResetGuest() {}
	// Binds the account to a phone number, with the code that was sent there.
	virtual void binbSnid(const Text &mobile, const Text &vcode, const Text &userId);
	// Asks for the player's account at that social network.
	virtual void getSnsInfo(const Text &) {}
	// Opens the platform's own question before the game ends.
	virtual void sdkExit(const Text &) {}

	virtual void payDiamond(const Text &diamondId, const Text &diamondCount, const Text &diamondName, const Text &diamondPrice,
		const Text &appInfo, const Text &prodOrderId, int typeExt, int64_t userId);
	// Opens the page where real money is paid.
	virtual void GoVX() {}

	virtual bool checkPushEnabled() { return true; }
	virtual void openPush() {}
	virtual void submitPushToken() {}
	virtual void setFirebaseUserId() {}
	virtual void setAppsFlyerCustomerUId() {}
	virtual void firebaseReport(const Text &, const Text &, const Text &, const Text &) {}
	virtual void appsflyerReport(const Text &, const Text &, const Text &, const Text &) {}
	virtual Text getAppsFlyerDevId() { return ""; }
	// For scripts; no platform does anything here.
	virtual void SetRangerAppLog(int) {}
	// Reports an event of this player to both services.
	void Report(const Text &attribution, const Text &analytics, const Text &revenue = "", const Text &currency = "USD");

	virtual void fbShare(const Text &, const Text &) {}
	virtual Text ReadClipboard();
	virtual void WriteClipboard(const Text &text);
	virtual void RatePraise() {}
	virtual void openUrl(const Text &) {}
	// Opens the view of the customer service.
	virtual void ShowElva(const Text &showConversationFlag, int vip);

	// Another company's service, which takes the same form of commands as the platform.
	static void CallCustomerService(const Json &command);

	// A file of the application's package, empty when there is none.
	virtual Text readAssetFile(const Text &) { return ""; }
	// Packaged files are not encoded, so this changes nothing.
	virtual void DecodeBytes(Text &) {}
	virtual Vec2 GetDisplayMetrics() { return {}; }

	// The scene shows the error.
	void ShowError(const Text &text);
	// Calls back with Http::OK when the game server answers, else with the reason.
	void checkNetwork(const Callback<void(int)> &action);
	// The random number that follows `randseed`.
	static uint32_t qxrand(uint32_t randseed) { return (randseed * 1103515245 + 12345) >> 16 & 0x7fff; }

protected:
	// For the next start.
	static void SaveLoginType(const Text &type);

private:
	using Params = std::map<Text, Text>;
	void SendRequest(const Text &path, Params params, void (SDKInterface::*onAnswer)(int, Text));
	void FailLogin(int code, const Text &text);
	void OnGuest(int code, Text text);
	void OnToken(int code, Text text);
	void OnSocialLogin(int code, Text text);
	void OnBound(int code, Text text);

	static inline Obj<SDKInterface> inst;
};

// For a platform with nothing of its own.
class IOSInterface : public SDKInterface {};
}
