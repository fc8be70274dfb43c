// The server's messages about the tasks of new players. A `code` other than 0 is a refusal.
#pragma once

#include "client/messages/paid/MsgGiftItem.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// The current task of a new player.
struct NewUserTask {
	struct Info {
		int missionId = 0, isFinish = 0, isRewarded = 0;
		float number = 0, progress = 0;
		// The key of the task's name.
		Text target;
		// The names of the pictures.
		Text target_icon, reward_icon;
		Rewards reward;

		void Read(const Json &in)
		{
			READ(in, missionId, isFinish, isRewarded, number, progress, target, target_icon, reward_icon);
			reward = ReadRewards(in.At("reward"));
		}
	};

	int code = 0;
	bool new_user_task_can_show = false;
	Info new_user_task_info;

	void Read(const Json &in)
	{
		READ(in, code, new_user_task_can_show);
		READ_REQUIRED(in, new_user_task_info);
	}
};
using MsgNewUserTask = Result<NewUserTask>;

struct NewUserTaskReward {
	int code = 0;
	Json reward;
	void Read(const Json &in) { READ(in, code, reward); }
};
using MsgNewUserTaskReward = Result<NewUserTaskReward>;
}
