#pragma once

#include "Json.h"
#include "Node.h"
#include "Restricted.h"

namespace Rivu {
// Data of this installation and of the running game.
class Global : public Shared {
public:
	// A node that outlives scenes, for components that have to do so, too.
	static Ref<Node> PersistentNode();

	static bool IsLanguage(const Text &lang) { return lang == "EN" || lang == "CN" || lang == "TW"; }
	static bool IsVersion(const Text &version);
	static inline Restricted<&IsLanguage> lang = "EN";
	// The setting that keeps the player's choice.
	static constexpr const char *LANGUAGE_SETTING = "lang";
	static inline Text SystemLanguage = "English";
	static inline Text clientId = "Android_5.33_qxGuest,facebook.googleplay.0-hall28.googleplay.my";
	static inline Text originalDeviceId;
	static inline Text bundleId = "com.rivu.fish";
	static inline Text displayVersion = "1.33";
	static inline Text currentScene;
	// A build for payment on the web.
	static inline bool forVX = false;

	static constexpr int32_t gameId = 9999, fishGameId = 28, sdkGameID = 20481;
	static inline int32_t cloudId = 94;

	// Whether content is downloaded from the host, by its version. Folders of older versions are removed.
	static inline bool download = true;
	static inline Restricted<&IsVersion> cdnVer = "1.33";
	static inline const Text platform = "android";
	static inline List<Text> oldVersions{"1.132", "1.12c", "1.11"};
	static inline bool loadConfigFlag = false;

	// Further data from the platform's login; see Me.
	static inline Text userPwd;
	static inline Json userList;

	// The platform's own exit dialog, if it has one.
	static inline Text exitSdk;
	static inline bool disableCSGroup = false, disableCSButton = false;

	// Deployment sets these, from the installation's file or for a server's address.
	static inline Text sdkUrl, srvUrl, cdnUrl1, cdnUrl2;
	static inline Text privacyUrl, protocolUrl, fanPageUrl;

	// The shop that the game came from, as the client id tells it.
	static Text channelType();
	static Text IPV4Address();
};
}
