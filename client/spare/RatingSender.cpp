#include "RatingSender.h"

#include "client/net/NetSender.h"

namespace Rivu::NetSender {
void SendPraise() { SendFishMsg("game", OnceOnly("five_star_praise"), {{"type", 1}}); }

void SendCriticism(const std::vector<int> &reasons, const Text &suggestion)
{
	SendFishMsg("game", OnceOnly("five_star_praise"), {{"type", 2}, {"index", reasons}, {"suggestion", suggestion}});
}
}
