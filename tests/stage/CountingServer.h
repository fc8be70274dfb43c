#pragma once

#include "client/net/MessageNames.h"
#include "sandbox/Sandbox.h"

namespace Rivu {
// A sandbox that counts requests by their names, such as "table_call_skill_use", and loses some of them.
struct CountingServer : Sandbox {
	void OnRequest(const Json &request) override
	{
		Text name = MessageNames::Of(request);
		if(const Json params = request.At("params"); params.IsObject() && params.Has("subAction"))
			name += "_" + params.At("subAction").ToText();
		++requests[name];
		if(!lost.contains(name))
			Sandbox::OnRequest(request);
	}

	int Count(const Text &request) const
	{
		const auto found = requests.find(request);
		return found == requests.end() ? 0 : found->second;
	}

	// Requests that get lost on their way to the sandbox.
	std::set<Text> lost;

private:
	std::map<Text, int> requests;
};
}
