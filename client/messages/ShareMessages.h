// The game is shared with friends, or rated in the phone's store. A `code` other than 0 is a refusal.
#pragma once

#include "client/messages/paid/MsgGiftItem.h"
#include "client/net/MsgBase.h"

namespace Rivu {
struct GetShareReward {
	int code = 0;
	Rewards giftItems;

	void Read(const Json &in)
	{
		READ(in, code);
		if(!code)
			giftItems = ReadRewards(in.At("reward"));
	}
};
using MsgGetShareReward = Result<GetShareReward>;

// The web addresses of the game in each language, and the key of the words to send with them.
struct ShareUrls {
	struct Urls {
		Text en, cn, tw;
		void Read(const Json &in) { READ(in, en, cn, tw); }
	};
	Urls urls;
	Text message;
	void Read(const Json &in) { READ(in, urls, message); }
};
using MsgShareUrls = Result<ShareUrls>;

// The server wants the player's opinion, on the game's page in the phone's store.
struct EvaluationRequest {
	Text url;
	void Read(const Json &in) { READ(in, url); }
};
using MsgEvaluationRequest = Result<EvaluationRequest>;
}
