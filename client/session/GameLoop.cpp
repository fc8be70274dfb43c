#include "GameLoop.h"

#include "client/View.h"
#include "client/net/NetCenter.h"

namespace Rivu {
// The order matters: messages post events, and events start actions.
void GameLoop::OnFrame()
{
	NetCenter::Update();
	EventCenter::Update();
	GActionManager::Update();
}

REFLECT(GameLoop, Component) {}
}
