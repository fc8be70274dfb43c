#pragma once

#include "client/net/LocalServer.h"
#include "client/net/MessageNames.h"

namespace Rivu {
// A server that answers nothing, and notes the name of each request: "game_get_magicbox_info".
struct RequestRecorder : LocalServer {
	void OnRequest(const Json &request) override
	{
		requests.push_back(MessageNames::Of(request));
		latest = request;
	}

	std::vector<Text> requests;
	Json latest;
};
}
