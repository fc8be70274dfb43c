#pragma once

#include "ScopedValue.h"
#include "sandbox/Sandbox.h"

namespace Rivu {
// A server whose tables are newer than the game's, as after a maintenance while the content host says nothing.
struct NewerServer : Sandbox {
	using Sandbox::Sandbox;

	// The server's prices hold while it works.
	void OnRequest(const Json &request) override
	{
		std::list<ScopedValue<int>> newer;
		for(const auto &[place, price] : prices)
			newer.emplace_back(*place, price);
		Sandbox::OnRequest(request);
	}

	// By the places that these prices have in the game's tables.
	std::map<int *, int> prices;
};
}
