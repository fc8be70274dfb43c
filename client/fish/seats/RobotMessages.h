// The server's messages about robots: which of them this client plays, and what they have to do.
#pragma once

#include "client/core/SkillId.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// The robots that a client plays.
struct RobotInfo {
	struct Robot {
		int64_t robot_id = 0;
		int seat_id = 0;
		void Read(const Json &in) { READ(in, robot_id, seat_id); }
	};

	int64_t userId = 0;
	std::vector<Robot> robot_info;

	void Read(const Json &in)
	{
		READ(in, userId);
		READ_REQUIRED(in, robot_info);
	}
};
using MsgRobotInfo = Result<RobotInfo>;

struct RobotOrder {
	int64_t userId = 0;
	int fire_type = 0, fire_interval = 0;
	SkillId::Id skill_type = SkillId::NONE;
	void Read(const Json &in) { READ(in, userId, fire_type, fire_interval, skill_type); }
};
using MsgRobotOrder = Result<RobotOrder>;
}
