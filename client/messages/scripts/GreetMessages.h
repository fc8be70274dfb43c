// Gifts for a new player on the first three days.
#pragma once

#include "ScriptMessage.h"

namespace Rivu {
struct MsgGreetGoods {
	int64_t count = 0;
	Text name;

	void Read(const Json &in)
	{
		READ_REQUIRED(in, count);
		READ(in, name);
	}
};

struct GreetSignIn {
	int sentDays = 0;
	bool isCheckin = false;
	Map<Text, SharedList<MsgGreetGoods>> rwx;

	void Read(const Json &in)
	{
		READ(in, sentDays, isCheckin);
		READ_REQUIRED(in, rwx);
	}
};
using MsgGreetSigin = Result<GreetSignIn>;

struct GreetReward {
	int code = 0;
	std::vector<MsgGreetGoods> rwx;

	void Read(const Json &in)
	{
		READ(in, code);
		READ_REQUIRED(in, rwx);
	}
};
using MsgGreetReward = Result<GreetReward>;
}
