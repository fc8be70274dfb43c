/*
 * Sets up content, language, tables and sound, then creates the node that outlives scene changes
 * and updates messages, events and actions in each frame.
 */
#include "Shell.h"

#include "Deployment.h"
#include "Global.h"
#include "HandlerPlayerProperty.h"
#include "Look.h"
#include "NetCenter.h"
#include "RenderOrder.h"
#include "Utils.h"
#include "View.h"

namespace Rivu {
void Shell::Start()
{
	App::SetScenes([](const Text &name) { return Asset::Find("scenes", name); });
	// The node of an earlier start shows that the rest is done, so a repeated call only sets the
	// scene lookup again.
	if(FindByName("Global"))
		return;
	Look::Open(CONTENT, CONTENT "../build/cache");
	Asset::folder = CONTENT;
	// A server address that is already set keeps this file from being read.
	if(Global::srvUrl.empty())
		Deployment::Read(CONTENT "../deployment.yaml");
	Utils::InitLang();
	Config::Init();
	Audio::InitAudio();

	Ref<Node> shell = NewNode("Global");
	KeepAcrossScenes(shell);
	shell->Add<Shell>();
	shell->Add<HandlerPlayerProperty>();
	shell->Add<SortingNodeManager>();
}

// Messages first, then the events that were posted, then what they have set in motion.
void Shell::OnFrame()
{
	NetCenter::Update();
	EventCenter::Update();
	GActionManager::Update();
}

REFLECT(Shell, Component) {}
}
