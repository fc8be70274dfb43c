// The pinball. The server decides each fall and sends it as a track; the game only plays it.
#pragma once

#include "MsgBase.h"
#include "MsgGiftItem.h"

namespace Rivu {
struct BallinkoInfo {
	int32_t code = 0, ballNum = 0;
	int64_t chipNum = 0;
	// 1 is the paid game.
	int32_t gameType = -1;
	bool is_buy_exchange = false;
	// What each bucket pays.
	std::vector<int64_t> bucketPool;
	// The offer of more balls, in coupons.
	int32_t price = 0;
	Text product_id;
	void Read(const Json &in);
};
using MsgBallinkoInfo = Result<BallinkoInfo>;

// With three more kinds of balls: hits fill them, and each pays when it is full.
struct BallinkoProInfo : BallinkoInfo {
	bool isReconnect = false;
	int32_t ballAHit = 0, ballBHit = 0, ballCHit = 0, ballAMaxHit = 0, ballBMaxHit = 0, ballCMaxHit = 0, rewardC = 0;
	Obj<MsgCommonItem> rewardA, rewardB;
	void Read(const Json &in);
};
using MsgBallinkoProInfo = Result<BallinkoProInfo>;

// Goes on as it is to the board that plays it.
struct MsgBallinkoReward : Shared {
	int32_t code = 0, startPos = 0, endPos = 0, ballNum = 0;
	// What this ball has won, and the whole game.
	int64_t chipNum = 0, totalChip = 0;
	// The track's bytes.
	Text path;
	virtual void Read(const Json &msg);
};

struct MsgBallinkoProReward : MsgBallinkoReward {
	int32_t ballAHit = 0, ballBHit = 0, ballCHit = 0;
	// None where that ball is not full.
	List<Obj<MsgCommonItem>> rewardA = nullptr, rewardB = nullptr;
	// One for each of the balls that a full C lets fall: its track, what it wins, its slot and its bucket.
	List<Text> ballCPath;
	List<int64_t> ballCReward;
	List<int32_t> ballCStart, ballCEnd;
	void Read(const Json &msg) override;
};

struct BallinkoProBuyResult {
	int32_t remain_count = 0;
	void Read(const Json &in) { DEMAND(in, remain_count); }
};
using MsgBallinkoProBuyResult = Result<BallinkoProBuyResult>;
}
