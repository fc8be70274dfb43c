/*
 * Sends both opinions as the same five_star_praise request: type is 1 for praise and 2 for
 * criticism, which alone adds reasons and a text.
 */
#include "RatingSender.h"

#include "client/net/NetSender.h"

namespace Rivu::NetSender {
namespace {
	enum Opinion { PRAISE = 1, CRITICISM = 2 };

	void SendOpinion(Opinion type, Params details = {})
	{
		JObjectWrapper request = WrapFishMsg("game", OnceOnly("five_star_praise"));
		request.SetParam("type", int(type));
		Send(request, details);
	}
}

void SendPraise() { SendOpinion(PRAISE); }

void SendCriticism(const std::vector<int> &reasons, const Text &suggestion)
{
	SendOpinion(CRITICISM, {{"index", reasons}, {"suggestion", suggestion}});
}
}
