#pragma once

#include "client/core/PerPlayer.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/slots/messages/SlotsDataParser.h"

namespace Rivu {
struct GameData;
}

namespace NS_SLOTS {
// A prize of the draw for VIPs.
struct ChipLotteryItem {
	// The cell in the ring of prizes.
	int idx = 0;
	int itemId = 0;
	// Sent, but not shown: all prizes look alike.
	int showType = 0;
	int64_t itemCount = 0;
	Text itemDesc, itemName;
	void Read(const Json &in);
	void ReadItem(const Json &item);
};

// A player who has won a great prize.
struct LuckyStar {
	int64_t userId = 0, itemCount = 0;
	Text userName, headUrl, itemName;
	int vipLevel = 0;
	void Read(const Json &in);
};

// Who may draw, and when.
struct ChipLotteryAccess {
	bool IsOpen() const { return open_flag == 1; }

	// 1 while the draw is open.
	int open_flag = 0;
	// The VIP level that the draw requires.
	int vip_limit = 1;
};

// What the server offers for a bet.
struct ChipLotteryOffer {
	std::vector<ChipLotteryItem> prizes;
	// The last winners of great prizes.
	std::vector<LuckyStar> winners;
	// The bets to choose from, and the chosen one.
	std::vector<int64_t> betScope;
	int64_t bet = 0;
	// Today's draws, and how many there are a day.
	int drawsToday = 0, drawsADay = 0;

	int DrawsLeft() const { return std::max(drawsADay - drawsToday, 0); }
};

// The result of the last draw.
struct ChipLotteryResult {
	ChipLotteryItem prize;
	Rewards rewards;
};

// The draw for VIPs.
struct SlotsChipLotteryModel : SlotsDataParser {
	static void Apply(const GameData &msg);
	static void ParseChipLotteryInfo(const Json &info);
	// Books the prize, and raises "evt_chiplottery_get_reward".
	static void ParseChipLotteryDoLotery(const Json &result);
	// The server has refused a draw, because today's are used up.
	static void MarkUsedUp();

	// The player's VIP level allows to draw.
	static bool IsVipHighEnough();
	// The next bet, and the one before. They wrap around.
	static void SetBetPowerUp() { SetBetPower(1); }
	static void SetBetPowerDown() { SetBetPower(-1); }

	static inline PerPlayer<ChipLotteryAccess, SlotsChipLotteryModel> access;
	static inline PerPlayer<ChipLotteryOffer, SlotsChipLotteryModel> offer;
	static inline PerPlayer<ChipLotteryResult, SlotsChipLotteryModel> drawn;

private:
	// Chooses the bet so many steps higher.
	static void SetBetPower(int steps);
	// Chooses the bet `bet`, or the first one if there is none of that height.
	static void SetBetChipIndex(int64_t bet);
};
}
