#include "GameLoop.h"

#include "ContentLoader.h"
#include "NetMonitor.h"
#include "client/View.h"
#include "client/core/Deployment.h"
#include "client/core/Global.h"
#include "client/net/NetCenter.h"
#include "client/placeholders/PlaceholderMaker.h"
#include "client/platform/Framework4Engine.h"
#include "client/platform/Utils.h"
#include "client/player/Me.h"
#include "client/rendering/RenderOrder.h"
#include "client/rewards/GameReward.h"
#include "client/rewards/missed/MissedRewards.h"
#include "client/ui/FPS.h"
#include "client/ui/GameQuality.h"
#include "client/ui/MessageBox.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "engine/assets/SharedAssets.h"
#include "engine/system/Device.h"

namespace Rivu {
void GameLoop::Start()
{
	// The first scene has no name.
	App::SetScenes([](const Text &name) { return Asset::FindTemplate("scenes", name.empty() ? "preload" : name); });
	Ref<Node> holder = Global::PersistentNode();
	if(holder->Get<GameLoop>())
		return;

	GameQuality::UseFrameRate(GameQuality::MEDIUM);
	Global::SystemLanguage = Device::LanguageName();
	const Text &content = ContentLoader::content();
	Paths::SetPackaged(content);
	const Text cache = Paths::IsProject() ? Paths::Root() + "build/cache" : Paths::Join(Paths::Persistent(), "cache");
	SharedAssets::Open(content, cache);
	PlaceholderMaker::Open(content + "/made");

	// With only a server's address given, the other settings come from the installation.
	if(Deployment::desKey().empty()) {
		Text server = Global::srvUrl();
		Deployment::ReadOwn();
		if(!server.empty())
			Deployment::UseServer(server);
	}

	Utils::InitLang();
	ContentLoader::LoadConfig();
	Audio::InitAudio();

	holder->Add<GameLoop>();
	OnSceneLoaded().Add({&*holder->Add<ContentLoader>(), &ContentLoader::OnScene});
	holder->Add<HandlerPlayerProperty>();
	holder->Add<GameReward>();
	holder->Add<MissedRewards>();
	holder->Add<FPS>();
	holder->Add<SortingNodeManager>();
	Framework4Engine::Instance();
}

// The order matters: messages post events, and events start actions.
void GameLoop::OnFrame()
{
	NetCenter::Update();
	EventCenter::Update();
	GActionManager::Update();
}

void GameLoop::OnShowError(Args args)
{
	if(Ref<MessageBox> box = MessageBox::Inst())
		box->Show(Config::Str(args.At(0).As<Text>()));
}

void GameLoop::OnSdkLoginFailed(Args) { NetMonitor::Inst()->Close(); }

void GameLoop::OnSDKLogout(Args)
{
	if(Me::userId)
		Me::ReturnToLogin();
}

REFLECT(GameLoop, Component)
{
	ON_EVENT("login_out_ret", OnSDKLogout);
	ON_EVENT("evt_show_error", OnShowError);
	ON_EVENT("sdk_login_failed", OnSdkLoginFailed);
}
}
