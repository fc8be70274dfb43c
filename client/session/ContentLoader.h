// Stands in every scene: it loads the content, and updates what no scene may miss.
#pragma once

#include "Component.h"
#include "Files.h"

namespace Rivu {
// Loads anew what a content sync or another language has replaced.
class ContentLoader : public Component {
public:
	// Once a run.
	static void Start();
	// The folder of bundles that come with the game, or of their sources.
	static inline Text content = Paths::Root() + "content/";
	void OnFrame() override;

	// Tables. The halls retry where the start has found none.
	static void LoadConfig();
	static void ReloadConfig();
	// Scripts: the first hall starts them.
	static void LoadLua(const Text &abName = "");
	static void ReloadLua(const Text &abName = "");
	void OnScene(int);
	// Faces; without a name all of them.
	static void LoadFnt(const Text &abName = "");
	static void ReloadFnt(const Text &abName = "");

	void OnResSyncSuccess(Args args);
	// What rooms below have to tell the player, and a login that ends the connection to the server.
	void OnShowError(Args args);
	void OnSdkLoginFailed(Args);
	// The platform has logged the player out, wherever he is.
	void OnSDKLogout(Args);

private:
	static inline bool loadLuaFlag = false;
};
}
