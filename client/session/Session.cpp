/*
 * Ends sessions and brings the player back to the login, whether the cause is a lost connection,
 * the player, the platform or the server. End stops the network monitor and the table before it
 * touches the login; ReturnToLogin adds the change of scene, and FailLogin a message before that.
 * The listeners at the end map events to these steps.
 */
#include "Session.h"

#include "LossMessage.h"
#include "NetMonitor.h"
#include "client/core/Listen.h"
#include "client/downloads/Res.h"
#include "client/fish/table/Game.h"
#include "client/messages/PlayerMessages.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/tables/Config.h"
#include "client/ui/scenes/SceneLoading.h"
#include "engine/core/Log.h"
#include "engine/scene/App.h"

using namespace std;

namespace Rivu {
void Session::End(SavedLogin savedLogin)
{
	NetMonitor::Inst()->Close();
	Game::Release();
	if(savedLogin == SavedLogin::KEPT)
		Me::MarkOffline();
	else if(Me::userId())
		Me::ForceLogout();
}

void Session::ReturnToLogin(SavedLogin savedLogin)
{
	End(savedLogin);
	SceneLoading::LoadScene("slotsLogin");
}

void Session::FailLogin(const Text &message)
{
	// Stored before the scene changes, so that the login scene can fetch it with TakeFailure,
	// which also empties it.
	failure = Config::Str(message);
	ReturnToLogin(SavedLogin::KEPT);
}

void Session::OnSDKLogout()
{
	if(Me::userId())
		Me::SignOut();
}

LISTEN_TO(const ConnectionGivenUp &given) { Session::FailLogin(given.reason); }

LISTEN("user_logout") { Session::ReturnToLogin(Session::SavedLogin::DELETED); }

LISTEN("login_out_ret") { Session::OnSDKLogout(); }

// Starts again with a release that leads further.
LISTEN("evt_release_failed")
{
	Res::UsePackagedContent();
	Session::End(Session::SavedLogin::KEPT);
	::LoadScene("");
}

HANDLE("logout", const MsgLogout &msg)
{
	Log::Warning("OnMsgLogout reason=" + msg.reason);
	NetMonitor::Inst()->Close();
	Me::ForceLogout();
	// The server's own text comes first; the general one about an expired login stands in when it
	// is empty.
	LossMessage::Open(msg.error.info.empty() ? "string_loginstatusexpire" : msg.error.info, [] {
		// The next player may have logged in while the box was open.
		if(!Me::userId())
			Session::ReturnToLogin(Session::SavedLogin::DELETED);
	});
}
}
