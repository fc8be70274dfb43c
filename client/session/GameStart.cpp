/*
 * Prepares the program before its first scene: it opens the content, reads the deployment,
 * language and tables, and then adds the components that live on the global node through all
 * scenes. The content's folder has to be known first, as the assets, the cache and the
 * placeholders are opened from it.
 */
#include "GameStart.h"

#include "ContentLoader.h"
#include "GameLoop.h"
#include "client/View.h"
#include "client/core/Deployment.h"
#include "client/core/Global.h"
#include "client/placeholders/PlaceholderMaker.h"
#include "client/platform/Framework4Engine.h"
#include "client/platform/Utils.h"
#include "client/rendering/SortingNode.h"
#include "client/rewards/GameReward.h"
#include "client/rewards/missed/MissedRewards.h"
#include "client/ui/scenes/FPS.h"
#include "client/ui/scenes/GameQuality.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "engine/assets/SharedAssets.h"
#include "engine/system/Device.h"

namespace Rivu {
void GameStart::Run()
{
	// The first scene has no name.
	App::SetScenes([](const Text &name) { return Asset::FindTemplate("scenes", name.empty() ? "preload" : name); });
	Ref<Node> holder = Global::PersistentNode();
	// The loop on the global node marks an earlier run. Without this test, a second call would add
	// each shared component twice.
	if(holder->Get<GameLoop>())
		return;

	GameQuality::UseFrameRate(GameQuality::MEDIUM);
	Global::SystemLanguage = Device::LanguageName();
	const Text &content = ContentLoader::content();
	Paths::SetPackaged(content);
	// Run from the project, the cache lies in its build folder; an installed game uses its
	// persistent files.
	const Text cache = Paths::IsProject() ? Paths::Root() + "build/cache" : Paths::PersistentFile("cache");
	SharedAssets::Open(content, cache);
	PlaceholderMaker::Open(content + "/made");

	// With only a server's address given, the other settings come from the installation.
	if(Deployment::desKey().empty()) {
		// The given address is kept aside, because ReadOwn reads the installation's settings, and
		// is put back afterwards.
		Text server = Global::srvUrl();
		Deployment::ReadOwn();
		if(!server.empty())
			Deployment::UseServer(server);
	}

	Utils::InitLang();
	ContentLoader::LoadConfig();
	Audio::InitAudio();

	holder->Add<GameLoop>();
	// From here on, each loaded scene calls OnScene, which loads the scripts in a hall and retries
	// tables that failed above.
	OnSceneLoaded().Add({&*holder->Add<ContentLoader>(), &ContentLoader::OnScene});
	holder->Add<HandlerPlayerProperty>();
	holder->Add<GameReward>();
	holder->Add<MissedRewards>();
	holder->Add<FPS>();
	holder->Add<SortingNodeManager>();
	Framework4Engine::Instance();
}
}
