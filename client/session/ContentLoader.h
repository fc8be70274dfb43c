#pragma once

#include "client/core/Owned.h"
#include "engine/scene/Component.h"
#include "engine/system/Paths.h"

namespace Rivu {
// Loads the tables, scripts and fonts, and loads them anew after a download or a change of language.
class ContentLoader : public Component {
public:
	// The folder with the bundles that come with the game, or with their sources.
	static inline Owned<Text, ContentLoader> content = Paths::Root() + "content/";
	static void UseFolder(const Text &folder) { content = folder; }

	// Loads the tables. The halls retry when that has failed at the start.
	static void LoadConfig();
	static void ReloadConfig();
	// Scripts start with the first hall.
	static void LoadLua(const Text &bundleName = "");
	static void ReloadLua(const Text &bundleName = "");
	// Loads a font, or all fonts without a name.
	static void LoadFnt(const Text &bundleName = "");
	static void ReloadFnt(const Text &bundleName = "");

	void OnScene(int);
	void OnResSyncSuccess(const Text &name);

private:
	static inline bool isLuaLoaded = false;
};
}
