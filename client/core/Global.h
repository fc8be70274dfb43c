#pragma once

#include "GameId.h"
#include "Owned.h"
#include "engine/scene/Node.h"

namespace Rivu {
class Deployment;
struct GameStart;
class SDKInterface;

// Data of this installation and of the running game.
class Global : public Shared {
public:
	// A node that outlives scenes, for components that have to do so, too.
	static Ref<Node> PersistentNode();

	// The language and the version of the content are parts of paths and addresses: any other than the expected ones throws, wherever it
	// comes from.
	static void SetLang(const Text &newLang) { lang = Checked(newLang, IsLanguage(newLang)); }
	static void SetCdnVer(const Text &newVersion) { cdnVer = Checked(newVersion, IsVersion(newVersion)); }
	static bool IsLanguage(const Text &lang) { return lang == "EN" || lang == "CN" || lang == "TW"; }
	static bool IsVersion(const Text &version);
	static inline Owned<Text, Global> lang = "EN", cdnVer = "1.33";
	// The setting that keeps the player's choice.
	static constexpr const char *LANGUAGE_SETTING = "lang";

	// Settings of the build, which only scripts change.
	static constexpr int gameId = HALL_GAME, fishGameId = FISH_GAME, sdkGameID = 20481, cloudId = 94;
	static inline const Text platform = "android", bundleId = "com.rivu.fish";
	static inline Owned<Text, Global> displayVersion = "1.33";
	// A build for payment on the web.
	static inline Owned<bool, Global> forVX = false;
	// Whether content is downloaded from the host, by its version. Folders of older versions are removed.
	static inline Owned<bool, Global> download = true;
	static inline const SharedList<Text> oldVersions{"1.132", "1.12c", "1.11"};
	// The platform's own exit dialog, if it has one.
	static inline Owned<Text, Global> exitSdk;
	static inline Owned<bool, Global> disableCSGroup = false, disableCSButton = false;

	// The scene on display, by the name that scripts know. `Where` tells what place it is.
	static const Text &currentScene();
	static void SetConfigLoaded(bool isLoaded) { loadConfigFlag = isLoaded; }
	static inline Owned<bool, Global> loadConfigFlag = false;

	// What the device tells at the start.
	static inline Owned<Text, GameStart> SystemLanguage = "English";
	static inline Owned<Text, SDKInterface> originalDeviceId;

	// From the installation's file, or for a server's address.
	static inline Owned<Text, Deployment> clientId = "Android_5.33_qxGuest,facebook.googleplay.0-hall28.googleplay.my";
	static inline Owned<Text, Deployment> sdkUrl, srvUrl, cdnUrl1, cdnUrl2;
	static inline Owned<Text, Deployment> privacyUrl, protocolUrl, fanPageUrl;

	// The shop that the game came from, as the client id tells it.
	static Text channelType();
	static Text IPV4Address();

private:
	static const Text &Checked(const Text &text, bool isGood);
};
}
