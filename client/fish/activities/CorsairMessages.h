// The server's messages about the corsair's islands, a board game beside the table. A `code` other than 0 is a refusal.
#pragma once

#include "client/messages/paid/MsgCommonItem.h"
#include "client/net/MessageReading.h"
#include "client/net/MsgBase.h"

namespace Rivu {
using CommonItems = SharedList<Obj<MsgCommonItem>>;

// A pirate who blocks the way until the player has beaten him.
struct CorsairPirate {
	bool isOver = false;
	// The pirate's hit points at the beginning.
	int64_t totalBlood = 0;
	// When the fight began.
	int64_t startTs = 0;
	// The damage so far.
	int64_t hurt = 0;
	int hitTimes = 0, type = 0;
	int round = 0, leftSeconds = 0;
	CommonItems pirateItems;
	void Read(const Json &in);
};

struct CorsairHuntingAttack {
	int code = 0, attackType = 0;
	int64_t leftBlood = 0, hitValue = 0;
	bool isDouble = false;
	CommonItems items;
	void Read(const Json &in);
};
using MsgCorsairHuntingAttack = Result<CorsairHuntingAttack>;

struct CorsairMap {
	static constexpr int NODES = 35;
	static constexpr int LEVELS = 6;
	// The value in `nodes` for a place with a pirate.
	static constexpr int PIRATE = 5;
	int level = 0, mission = 0;
	int pos = 0, leftSeconds = 0;
	float score = 0;
	int64_t totalGain = 0;
	std::vector<int64_t> levelGains;
	std::vector<int> nodes;
	std::optional<CorsairPirate> pirate;
	void Read(const Json &in);
	// Whether the player stands before the pirate.
	bool isPirate() const { return pos >= 0 && size_t(pos) < nodes.size() && nodes[size_t(pos)] == PIRATE; }
};
using MsgCorsairMap = Result<CorsairMap>;

struct CorsairMove {
	// A move that costs no compass.
	static constexpr int FREE = 3;
	int code = 0, nextPos = 0, moveType = 0;
	float dirX = 0, dirY = 0;
	CommonItems items;
	std::optional<CorsairPirate> pirate;
	void Read(const Json &in);
};
using MsgCorsairMove = Result<CorsairMove>;

struct CorsairNotifyDailyReward {
	int totalCount = 0, dayUseCount = 0, leftSeconds = 0;
	bool recvFlag = false;
	CommonItems items;
	void Read(const Json &in);
};
using MsgCorsairNotifyDailyReward = Result<CorsairNotifyDailyReward>;

struct CorsairGetDailyReward {
	int code = 0;
	CommonItems items;
	void Read(const Json &in);
};
using MsgCorsairGetDailyReward = Result<CorsairGetDailyReward>;

// A fish has dropped a compass.
struct CorsairNotifyItem {
	int fishId = 0, itemTotalCount = 0, itemCount = 0;
	bool isShowTip = false;
	void Read(const Json &in);
};
using MsgCorsairNotifyItem = Result<CorsairNotifyItem>;
}
