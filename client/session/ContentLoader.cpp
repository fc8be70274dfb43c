/*
 * Loads tables, scripts and fonts at their first use, and replaces them when a newer bundle
 * arrives. The Load methods for tables and scripts are guarded by flags, so the scene handler may
 * call them in every hall. The Reload methods release the old bundle first and then load again;
 * OnResSyncSuccess picks the one that fits the downloaded bundle.
 */
#include "ContentLoader.h"

#include "client/View.h"
#include "client/core/Global.h"
#include "client/player/Where.h"
#include "client/script/LuaUtils.h"

using namespace std;

namespace Rivu {
namespace {
	const Text FONTS[] = {"fnt", "slots_fnt", "viro_fnt", "zivezarevod_fnt"};
}

void ContentLoader::LoadConfig()
{
	// The flag takes the result of Init, so a failed attempt leaves it false and the next call
	// tries again.
	if(!Global::loadConfigFlag())
		Global::SetConfigLoaded(Config::Init());
}

void ContentLoader::ReloadConfig()
{
	// Without this, LoadConfig would take the tables as loaded and return at once.
	Global::SetConfigLoaded(false);
	Asset::Release("config");
	LoadConfig();
}

void ContentLoader::LoadLua(const Text &bundleName)
{
	// The flag is set with the first call, so LuaUtils is added to the global node only once.
	if(exchange(isLuaLoaded, true))
		return;
	LuaUtils::InitBundle(bundleName);
	Global::PersistentNode()->Add<LuaUtils>();
}

// Scripts that have already run stay as they are.
void ContentLoader::ReloadLua(const Text &bundleName)
{
	for(const char *name : {"lua_tolua", "lua_app"}) {
		if(bundleName.empty() || bundleName == name)
			Asset::Release(name);
	}
	LuaUtils::InitBundle(bundleName);
}

void ContentLoader::LoadFnt(const Text &bundleName)
{
	for(const Text &font : FONTS) {
		if(bundleName.empty() || bundleName == font)
			Asset::Preload(font);
	}
}

void ContentLoader::ReloadFnt(const Text &bundleName)
{
	for(const Text &font : FONTS) {
		if(bundleName.empty() || bundleName == font)
			Asset::Release(font);
	}
	LoadFnt(bundleName);
}

void ContentLoader::OnScene(int)
{
	if(!Where::IsInHall())
		return;
	LoadConfig();
	LoadLua();
}

void ContentLoader::OnResSyncSuccess(const Text &name)
{
	if(name == "config")
		ReloadConfig();
	else if(name == "audio_fmod") {
		// The old bundle has to go before the audio starts again, or it would start with the old
		// sounds.
		Asset::Release(name);
		Audio::InitAudio();
	}
	else if(name == "lua_app" || name == "lua_tolua")
		ReloadLua(name);
	else if(ranges::find(FONTS, name) != end(FONTS))
		ReloadFnt(name);
}

REFLECT(ContentLoader, Component) { ON_EVENT("res_sync_success", OnResSyncSuccess); }
}
