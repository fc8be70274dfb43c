/*
 * Lets a desktop answer the login and payment commands itself: a handler for each one passes it to
 * the account server or to the payment page.
 */
#include "MacInterface.h"

#include "Utils.h"
#include "client/core/EventCenter.h"
#include "engine/system/Sdk.h"

namespace Rivu {
void MacInterface::UseAccountServer()
{
	// Without a platform configuration the device's own id is used.
	Sdk::GetPhone().gameConfig = Variant();

	// Static because the handlers run after this call has returned; a second call replaces the
	// object that they use.
	static Obj<SDKInterface> desktop;
	desktop = New<MacInterface>();
	desktop->initSdk();

	Sdk::On("loginByType", [](const Json &request) {
		if(request.At("loginType").ToText() == LoginTypes::GUEST)
			return desktop->loginByGuest();
		desktop->ShowError("string_login_guests_only");
		EventCenter::Trigger("login_failed_ret");
	});
	Sdk::On("loginByToken", [](const Json &request) { desktop->loginByToken(request.At("token").ToText()); });
	Sdk::On("payDiamond", [](const Json &) { SDKInterface::Inst().GoVX(); });
}

MacInterface::MacInterface()
{
	Text id = Utils::GetDeviceUUID();
	deviceInfo = {.idfa = "", .uuid = id, .phoneType = "3", .mac = id};
}
}
