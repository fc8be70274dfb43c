// The scenes from the start of the program to the login, and what they have in common: the logo and the back key.
#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
class Loading;

// The first scene: updates the content, and continues with the local files when that fails.
class ScenePreload : public Component {
public:
	void OnStart() override;

	Ref<Loading> loading;

private:
	void OnManifest(bool success);
	void OnBundles(bool success);
	void Enter();
};

// Checks whether the application needs an update. A failed check does not stop the player.
class SceneBoot : public Component {
public:
	static constexpr const char *SCENE_BOOT = "boot";

	void OnCreate() override;
	void OnStart() override;
	void CheckUpdate();
	void GotoLogin();

private:
	void OnVersion(int code, Text text);
	void OnMandatoryAccepted();
	void OnOptionalAccepted();
	void OpenStore();

	Text appStoreUrl;
};

// The game's name on the first screens. It stays away while a window would cover most of it.
class StartLogo : public Component {
public:
	void OnFrame() override;

	// A window of the same template, which is on no list of views.
	Ref<Node> ownWindow;
};

// The back key opens the platform's question whether to quit. On platforms without one, the key does nothing.
class SceneExit : public Component {
public:
	void OnFrame() override;
	void OnUserClickExitInSDK();
};
}
