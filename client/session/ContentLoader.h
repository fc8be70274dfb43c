// Loads the content, and updates the services that every scene needs.
#pragma once

#include "Component.h"
#include "Files.h"

namespace Rivu {
// Reloads content after a download or a change of language.
class ContentLoader : public Component {
public:
	// Call this once, at the start of the program.
	static void Start();
	// The folder with the bundles that come with the game, or with their sources.
	static inline Text content = Paths::Root() + "content/";
	void OnFrame() override;

	// Loads the tables. The halls retry when that has failed at the start.
	static void LoadConfig();
	static void ReloadConfig();
	// Scripts start with the first hall.
	static void LoadLua(const Text &abName = "");
	static void ReloadLua(const Text &abName = "");
	void OnScene(int);
	// Loads a font, or all fonts without a name.
	static void LoadFnt(const Text &abName = "");
	static void ReloadFnt(const Text &abName = "");

	void OnResSyncSuccess(Args args);
	// Error messages of lower layers; and failed logins, which close the connection.
	void OnShowError(Args args);
	void OnSdkLoginFailed(Args);
	// The platform has logged the player out, in any scene.
	void OnSDKLogout(Args);

private:
	static inline bool loadLuaFlag = false;
};
}
