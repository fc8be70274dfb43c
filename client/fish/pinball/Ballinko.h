// The state of the pinball, which code and messages call "Ballinko".
#pragma once

#include "BallinkoMessages.h"
#include "client/core/PerPlayer.h"
#include "client/net/Intent.h"

namespace Rivu {
// A pinball game, as the server last sent it.
struct BallinkoGame {
	BallinkoInfo::GameType type = BallinkoInfo::NONE;
	// The balls that are left.
	int balls = 0;
	// The coins that the game has won so far.
	int64_t coins = 0;
	// The part of them that was told before the player came back to the game.
	int64_t toldCoins = 0;
	// The prize of each bucket.
	SharedList<int64_t> buckets;
	// Where the last ball has started, and the bucket in which it has landed.
	int beginBucket = 0, endBucket = 0;
};

// A prize on the board of the Pro game, which hits fill up.
struct BallinkoPrize {
	int hits = 0;
	// How many hits fill the prize.
	int maxHits = 0;
	// What it pays then. The last prize has none: it releases extra balls.
	Obj<MsgCommonItem> reward;
};

// "Pro", which is played with golden balls, and has three prizes more.
struct BallinkoProGame : BallinkoGame {
	enum { PRIZE_A, PRIZE_B, PRIZE_C, PRIZE_COUNT };

	std::array<BallinkoPrize, PRIZE_COUNT> prizes;
};

// Golden balls, which are sold after a game.
struct GoldenBallsOffer {
	// In coupons.
	int price = 0;
	Text productId;
};

// The last ball of the Pro game, for scripts.
struct BallinkoProFall {
	int64_t coins = 0;
	// Whether it has filled the first two prizes.
	bool isRewardA = false, isRewardB = false;
	// One entry for each extra ball: its recorded fall, its coins, where it starts and lands.
	SharedList<Text> ballCPath;
	SharedList<int64_t> ballCReward;
	SharedList<int> ballCStart, ballCEnd;
};

// The two pinball games. The server credits winnings at once; the board holds them back from the displayed balance until the ball has
// landed.
struct Ballinko : Shared {
	enum BallinkoType { Normal, Pro };
	static constexpr const char *BUNDLE = "ui_ballinko_heat";
	// The values of "evt_ballinko_show".
	static constexpr const char *NORMAL_BOARD = "notPro";
	static constexpr const char *PRO_BOARD = "Pro";

	// The normal game.
	static void ApplyGame(const BallinkoInfo &msg);
	// The whole Pro game, when the player comes to it.
	static void ApplyProGame(const BallinkoProInfo &msg);
	// Only the Pro game's board, after a free game.
	static void ApplyProBoard(const BallinkoProInfo &msg);
	static void ApplyFall(const MsgBallinkoReward &fall);
	static void ApplyProFall(const MsgBallinkoProReward &fall);
	static void SetProBalls(int count) { pro.balls = count; }
	// The player comes to the game that the server has sent last.
	static void BeginVisit();
	// Forgets both games. Called when the window closes.
	static void Release();

	// The game that the server has sent last.
	static const BallinkoGame &CurrentGame();
	// Golden balls are only offered to players with enough coupons.
	static bool CanAffordProBalls();

	// The player asks for a game, and is told when there are no balls.
	static void ExpectGame() { intent = Intent::Begin(); }
	static bool IsGameExpected() { return intent.IsCurrent(); }
	// Tells once whether the player has asked for the game that comes now.
	static bool TakeGameExpected() { return std::exchange(intent, Intent()).IsCurrent(); }
	// The rewards from filled prizes in this game, by item id: a window shows them once.
	static std::map<int, int64_t> TakeFilledPrizes() { return std::exchange(filledPrizes, std::map<int, int64_t>()); }

	// After a reconnect the game resumes, unless the paid game has no balls left.
	static void KeepForReconnect() { isSocketReconnect = pro.type != BallinkoInfo::PAID || pro.balls > 0; }
	// The player goes on, or has declined to: nothing is left to resume.
	static void ForgetReconnect() { isSocketReconnect = false; }

	static inline PerPlayer<BallinkoGame, Ballinko> normal;
	static inline PerPlayer<BallinkoProGame, Ballinko> pro;
	static inline PerPlayer<BallinkoProFall, Ballinko> lastProFall;
	// Which of the two games the server has sent last.
	static inline PerPlayer<BallinkoType, Ballinko> ballinkoType = Normal;
	static inline PerPlayer<GoldenBallsOffer, Ballinko> offer;
	// The game was open when the connection was lost.
	static inline PerPlayer<bool, Ballinko> isSocketReconnect = false;

private:
	// The price of golden balls comes with both games.
	static void ApplyOffer(const BallinkoInfo &msg);

	// The player's wish for a game.
	static inline PerPlayer<Intent> intent;
	// Total rewards from filled prizes in this game, by item id.
	static inline PerPlayer<std::map<int, int64_t>> filledPrizes;
};
}
