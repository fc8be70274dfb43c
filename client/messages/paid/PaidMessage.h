#pragma once

#include "MsgArtifactAddition.h"
#include "MsgGiftItem.h"

namespace Rivu {
// Base of messages that pay: daily rewards for members, gift codes, the content of mails, and sign-in rewards. A refusal has none.
struct PaidMessage {
	int code = 0;
	Rewards items;
	std::optional<MsgArtifactAddition> artifactAddition;

protected:
	void ReadPaid(const Json &in, const char *member);
};
}
