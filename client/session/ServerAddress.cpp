/*
 * Asks the platform over HTTP for the player's game server, and hands the raw answer to the
 * callback.
 */
#include "ServerAddress.h"

#include "client/core/Global.h"
#include "client/core/SignedRequests.h"
#include "client/player/Me.h"
#include "engine/system/Http.h"

using namespace std;

namespace Rivu {
void ServerAddress::Request(const Callback<void(int, Text)> &onAnswer)
{
	constexpr int TIMEOUT_SECONDS = 5;
	// Token and user id are read now, so the login has to be there before the request.
	const Text player = SignedRequests::GetUrlParams({{"clientId", Global::clientId()}, {"token", Me::login().token},
		{"userId", to_string(Me::userId())}});
	Http::Get(SignedRequests::AdjustUrl(Global::srvUrl()) + "fish3d/getconn?" + player, TIMEOUT_SECONDS, onAnswer);
}
}
