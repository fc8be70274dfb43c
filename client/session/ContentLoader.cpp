#include "ContentLoader.h"

#include "Deployment.h"
#include "Device.h"
#include "Files.h"
#include "FrameRate.h"
#include "Framework4Engine.h"
#include "Game.h"
#include "GameReward.h"
#include "Global.h"
#include "HandlerPlayerProperty.h"
#include "LuaUtils.h"
#include "Me.h"
#include "MessageBox.h"
#include "MissedRewards.h"
#include "NetCenter.h"
#include "NetMonitor.h"
#include "RenderOrder.h"
#include "SceneLoading.h"
#include "SharedAssets.h"
#include "Utils.h"
#include "View.h"
#include "Where.h"

namespace Rivu {
namespace {
	const Text FONTS[] = {"fnt", "slots_fnt", "viro_fnt", "zivezarevod_fnt"};
}

void ContentLoader::Start()
{
	// The first scene has no name.
	App::SetScenes([](const Text &name) { return Asset::Find("scenes", name.empty() ? "preload" : name); });
	Ref<Node> holder = Global::Holder();
	if(holder->Get<ContentLoader>())
		return;
	App::targetFrameRate = 40;
	Global::SystemLanguage = Device::LanguageName();
	Paths::SetPackaged(content);
	SharedAssets::Open(content, Paths::IsProject() ? Paths::Root() + "build/cache" : Paths::Join(Paths::Persistent(), "cache"));
	// With only a server's address given, the other settings come from the installation.
	if(Deployment::desKey.empty()) {
		Text server = Global::srvUrl;
		Deployment::ReadOwn();
		if(!server.empty())
			Deployment::UseServer(server);
	}
	Utils::InitLang();
	LoadConfig();
	Audio::InitAudio();

	OnSceneLoaded().Add({&*holder->Add<ContentLoader>(), &ContentLoader::OnScene});
	holder->Add<HandlerPlayerProperty>();
	holder->Add<GameReward>();
	holder->Add<MissedRewards>();
	holder->Add<FPS>();
	holder->Add<SortingNodeManager>();
	Framework4Engine::Instance();
}

// The order matters: messages post events, and events start actions.
void ContentLoader::OnFrame()
{
	NetCenter::Update();
	EventCenter::Update();
	GActionManager::Update();
}

void ContentLoader::LoadConfig()
{
	if(!Global::loadConfigFlag)
		Global::loadConfigFlag = Config::Init();
}

void ContentLoader::ReloadConfig()
{
	Global::loadConfigFlag = false;
	Asset::Release("config");
	LoadConfig();
}

void ContentLoader::LoadLua(const Text &abName)
{
	if(std::exchange(loadLuaFlag, true))
		return;
	LuaUtils::InitBundle(abName);
	Global::Holder()->Add<LuaUtils>();
}

// Scripts that have already run stay as they are.
void ContentLoader::ReloadLua(const Text &abName)
{
	for(const char *name : {"lua_tolua", "lua_app"}) {
		if(abName.empty() || abName == name)
			Asset::Release(name);
	}
	LuaUtils::InitBundle(abName);
}

void ContentLoader::OnScene(int)
{
	if(!Where::IsInHall())
		return;
	LoadConfig();
	LoadLua();
}

void ContentLoader::LoadFnt(const Text &abName)
{
	for(const Text &font : FONTS) {
		if(abName.empty() || abName == font)
			Asset::Preload(font);
	}
}

void ContentLoader::ReloadFnt(const Text &abName)
{
	for(const Text &font : FONTS) {
		if(abName.empty() || abName == font)
			Asset::Release(font);
	}
	LoadFnt(abName);
}

void ContentLoader::OnResSyncSuccess(Args args)
{
	Text name = args.At(0).As<Text>();
	if(name == "config")
		ReloadConfig();
	else if(name == "audio_fmod") {
		Asset::Release(name);
		Audio::InitAudio();
	}
	else if(name == "lua_app" || name == "lua_tolua")
		ReloadLua(name);
	else if(std::ranges::find(FONTS, name) != std::end(FONTS))
		ReloadFnt(name);
}

void ContentLoader::OnShowError(Args args)
{
	if(Ref<MessageBox> box = MessageBox::Inst())
		box->Show(Config::Str(args.At(0).As<Text>()));
}

void ContentLoader::OnSdkLoginFailed(Args) { NetMonitor::Inst()->Close(); }

void ContentLoader::OnSDKLogout(Args)
{
	if(!Me::userId)
		return;
	Game::Release();
	NetMonitor::Inst()->Close();
	Me::ForceLogout();
	SceneLoading::LoadScene("slotsLogin");
}

REFLECT(ContentLoader, Component)
{
	ON_EVENT("login_out_ret", OnSDKLogout);
	ON_EVENT("res_sync_success", OnResSyncSuccess);
	ON_EVENT("evt_show_error", OnShowError);
	ON_EVENT("sdk_login_failed", OnSdkLoginFailed);
}
}
