// The pinball. The server decides each fall and sends the ball's track; the game only plays it. A `code` other than 0 is a refusal.
#pragma once

#include "client/messages/paid/MsgCommonItem.h"
#include "client/net/MsgBase.h"

namespace Rivu {
struct BallinkoInfo {
	// Which balls the game is played with.
	enum GameType : int { NONE = -1, FREE, PAID };
	int code = 0, ballNum = 0;
	int64_t chipNum = 0;
	GameType gameType = NONE;
	bool is_buy_exchange = false;
	// Win of each bucket.
	std::vector<int64_t> bucketPool;
	// Price of more balls, in coupons.
	int price = 0;
	Text product_id;
	void Read(const Json &in);
};
using MsgBallinkoInfo = Result<BallinkoInfo>;

// The game with three more kinds of balls: hits fill them, and a full ball pays.
struct BallinkoProInfo : BallinkoInfo {
	bool isReconnect = false;
	int ballAHit = 0, ballBHit = 0, ballCHit = 0;
	int ballAMaxHit = 0, ballBMaxHit = 0, ballCMaxHit = 0;
	Obj<MsgCommonItem> rewardA, rewardB;
	void Read(const Json &in);
};
using MsgBallinkoProInfo = Result<BallinkoProInfo>;

// Passed on unchanged to the board that plays the track.
struct MsgBallinkoReward : Shared {
	int code = 0;
	int startPos = 0, endPos = 0, ballNum = 0;
	// Coins that this ball has won.
	int64_t chipNum = 0;
	// Coins that the whole game has won.
	int64_t totalChip = 0;
	// The bytes of the track.
	Text path;
	virtual void Read(const Json &msg);
};

struct MsgBallinkoProReward : MsgBallinkoReward {
	int ballAHit = 0, ballBHit = 0, ballCHit = 0;
	// None unless the ball is full.
	SharedList<Obj<MsgCommonItem>> rewardA = nullptr, rewardB = nullptr;
	// One entry for each ball that a full ball C drops: its track, its win, its slot and its bucket.
	SharedList<Text> ballCPath;
	SharedList<int64_t> ballCReward;
	SharedList<int> ballCStart, ballCEnd;
	void Read(const Json &msg) override;
};

struct BallinkoProBuyResult {
	int remain_count = 0;
	void Read(const Json &in) { READ_REQUIRED(in, remain_count); }
};
using MsgBallinkoProBuyResult = Result<BallinkoProBuyResult>;
}
