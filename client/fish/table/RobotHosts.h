#pragma once

#include "client/core/PerPlayer.h"
#include "client/player/Me.h"

namespace Rivu {
// Which client plays each robot for the server. The table shows robots like everybody else.
struct RobotHosts {
	// The server may name the host before the robot comes to the table, and choose another one at any time.
	static void Set(int64_t robotId, int64_t hostUserId) { hosts[robotId] = hostUserId; }
	static void Forget(int64_t robotId) { hosts.erase(robotId); }
	static void ForgetAll() { hosts.clear(); }

	static bool IsPlayedHere(int64_t robotId)
	{
		auto host = hosts.find(robotId);
		return host != hosts.end() && host->second == Me::userId();
	}

private:
	// User ids of the clients, by those of their robots.
	static inline PerPlayer<std::map<int64_t, int64_t>> hosts;
};
}
