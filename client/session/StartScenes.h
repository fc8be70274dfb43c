// From the player's tap on the icon to the login.
#pragma once

#include "Component.h"

namespace Rivu {
class Loading;

// The very first scene: brings the content up to date, and goes on with what there is when that fails.
class ScenePreload : public Component {
public:
	void OnStart() override;

	Ref<Loading> loading;

private:
	void OnManifest(bool success);
	void OnBundles(bool success);
	void Enter();
};

// Asks whether the application itself is new enough. A check that cannot be made holds up nobody.
class SceneBoot : public Component {
public:
	static constexpr const char *SCENE_BOOT = "boot";
	// Seconds.
	static constexpr int PATIENCE = 5;

	void OnCreate() override;
	void OnStart() override;
	void CheckUpdate();
	void GotoLogin();

private:
	void OnVersion(int code, Text text);
	void OnForced();
	void OnAccepted();
	void OpenStore();

	Text appStoreUrl;
};

// Lets the platform ask before the back key ends the game. Without its question the key does nothing.
class SceneExit : public Component {
public:
	void OnFrame() override;
	void OnUserClickExitInSDK(Args);
};
}
