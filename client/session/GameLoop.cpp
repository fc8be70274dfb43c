#include "GameLoop.h"

#include "NetMonitor.h"
#include "client/View.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/ui/questions/MessageBox.h"

namespace Rivu {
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
		Me::SignOut();
}

REFLECT(GameLoop, Component)
{
	ON_EVENT("login_out_ret", OnSDKLogout);
	ON_EVENT("evt_show_error", OnShowError);
	ON_EVENT("sdk_login_failed", OnSdkLoginFailed);
}
}
