/*
 * Turns the calls of SDKInterface into commands for the phone and adds some that the base class
 * does not have. Commands with further members go through Send(), bare ones directly through
 * callSDKFunction(), and both end in CallNativeCommand(). Calls that are not overridden here, such
 * as fblogin() and binbSnid(), still go to the account server over HTTP.
 */
#pragma once

#include "SDKInterface.h"

namespace Rivu {
// Passes all calls on to the platform as commands, which are documents of texts.
class ZWAndroidInterface : public SDKInterface {
public:
	ZWAndroidInterface();

	// There is no id to store: this class keeps the empty GetOriginalDeviceId() of the base class.
	void initSdk() override {}
	void CallNativeCommand(const Text &command) override;
	void loginByType(const Text &typeName) override;
	// The same command as in loginByType(), but the saved login type stays as it is.
	void loginByGuest() override { Send({{"cmd", "loginByType"}, {"loginType", LoginTypes::GUEST}}); }
	using SDKInterface::loginByToken;
	// Would hide the form with one argument without the using-declaration above. That form still
	// asks the account server.
	void loginByToken(const Text &loginType, const Text &token) override;
	void getSnsInfo(const Text &typeName) override { Send({{"cmd", "getSnsInfo"}, {"typeName", typeName}}); }
	void sdkExit(const Text &sdkName) override { Send({{"cmd", "ask_sdk_exit_ornot"}, {"sdk", sdkName}}); }
	void payDiamond(const Text &diamondId, const Text &diamondCount, const Text &diamondName, const Text &diamondPrice, const Text &appInfo,
		const Text &prodOrderId, int typeExt, int64_t userId) override;
	void GoVX() override;
	bool checkPushEnabled() override;
	void openPush() override { callSDKFunction({{"cmd", "openPush"}}); }
	void setFirebaseUserId() override;
	void setAppsFlyerCustomerUId() override;
	void firebaseReport(const Text &eventName, const Text &userId, const Text &revenue, const Text &currency) override;
	void appsflyerReport(const Text &eventName, const Text &userId, const Text &revenue, const Text &currency) override;
	Text getAppsFlyerDevId() override;
	void fbShare(const Text &shareUrl, const Text &message) override;
	Text readAssetFile(const Text &path) override;
	Vec2 GetDisplayMetrics() override;

	void callSDKFunction(const Json &command) { CallNativeCommand(command.DumpIndented()); }
	void login() { callSDKFunction({{"cmd", "login"}}); }
	void logoutAccountDefaultSDK(const Text &) { callSDKFunction({{"cmd", "logoutAccountDefaultSDK"}}); }
	void getUserInfo() { callSDKFunction({{"cmd", "getUserInfo"}}); }
	void postLifePic() { callSDKFunction({{"cmd", "postLifePic"}}); }
	void bindBySnsId(const Text &uid) { Send({{"cmd", "bindBySnsId"}, {"uid", uid}}); }
	void setPreHead(const Text &head) { Send({{"cmd", "setPreHead"}, {"url", head}}); }
	void setUserInfo(const Text &name, const Text &address, const Text &trueName, const Text &phoneNumber, const Text &idCardNo,
		const Text &sex, const Text &sdk);
	void buy(const Text &productId, const Text &productName, const Text &orderId, const Text &extraParam);
	Text getTypeName(const Text &typeName);
	void sdkShare(const Text &, const Text &) {}
	void clickStat(const Text &, const Text &) {}

private:
	// The list must contain "cmd" itself, since nothing adds it.
	void Send(std::initializer_list<std::pair<const char *, Text>> members);
};
}
