// What all rooms know of this installation and of the moment.
#pragma once

#include "Texts.h"

namespace Rivu {
class Global {
public:
	// "CN", "TW" or "EN".
	static inline Text lang = "EN";
	static inline Text SystemLanguage = "English";
	static inline Text clientId = "Android_5.33_qxGuest,facebook.googleplay.0-hall28.googleplay.my";
	static inline Text displayVersion = "1.33";
	// Made for paying on the web.
	static inline bool forVX = false;
	static constexpr int32_t sdkGameID = 20481;

	// These come with the installation, see Deployment.
	static inline Text sdkUrl;
	static inline Text srvUrl;
	static inline Text cdnUrl1;
	static inline Text cdnUrl2;
	static inline Text privacyUrl;
	static inline Text protocolUrl;

	// The shop that the game came from, as the client id tells it.
	static Text channelType();
	static Text IPV4Address();
};
}
