#pragma once

#include "BallinkoMessages.h"
#include "Intent.h"
#include "PerPlayer.h"

namespace Rivu {
// The two pinball games, as the server last sent them: the plain one, and "Pro", which is played with golden balls. The server
// credits winnings at once; the board holds them back from the displayed balance until the ball has landed.
struct Ballinko : Shared {
	enum BallinkoType { Normal, Pro };
	enum GameType : int32_t { NO_GAME = -1, FREE_GAME, PAID_GAME };
	static constexpr const char *BUNDLE = "ui_ballinko_heat";
	// The values of "evt_ballinko_show".
	static constexpr const char *PLAIN_BOARD = "notPro";
	static constexpr const char *PRO_BOARD = "Pro";

	// The plain game.
	static void Apply(const BallinkoInfo &msg);
	// The price of golden balls comes with both games.
	static void ApplyOffer(const BallinkoInfo &msg);
	// The whole Pro game, when the player comes to it.
	static void ApplyProGame(const BallinkoProInfo &msg);
	// Only the Pro game's board, after a free game.
	static void ApplyProBoard(const BallinkoProInfo &msg);
	static void ApplyFall(const MsgBallinkoReward &fall);
	static void ApplyProFall(const MsgBallinkoProReward &fall);
	static void SetProBalls(int32_t count) { ballNumPro = count; }

	// Golden balls are only offered to players with enough coupons.
	static bool CanAffordProBalls();

	// The player asks for a game, and is told when there are no balls.
	static void ExpectGame() { intent = Intent::Begin(); }
	static bool IsGameExpected() { return intent.IsCurrent(); }
	// Tells once whether the player has asked for the game that comes now.
	static bool TakeGameExpected() { return std::exchange(intent, Intent()).IsCurrent(); }
	// Golden balls were bought.
	static void StartPaidGame() { gameTypePro = PAID_GAME; }
	static void SetHits(int32_t a, int32_t b, int32_t c);
	// The rewards from filled prizes in this game, by item id: a window shows them once.
	static std::map<int32_t, int64_t> TakeFilledPrizes() { return std::exchange(filledPrizes, std::map<int32_t, int64_t>()); }
	// After a reconnect the game resumes, unless the paid game has no balls left.
	static void KeepForReconnect() { isSocketReconnect = gameTypePro != PAID_GAME || ballNumPro > 0; }
	// The player goes on, or has declined to: nothing is left to resume.
	static void ForgetReconnect() { isSocketReconnect = false; }
	// Whether the window of a resumed game has to offer golden balls. Tells so once.
	static bool TakeOfferDue() { return std::exchange<bool>(isOfferDue, false); }
	// Called when the window closes.
	static void Release();
	static Text IconOf(int32_t itemId);

	// Which of the two games the server has sent last.
	static inline PerPlayer<BallinkoType> ballinkoType = Normal;

	// The plain game: free, paid, or none.
	static inline PerPlayer<GameType> gameType = NO_GAME;
	// Its balls that are left.
	static inline PerPlayer<int32_t> ballNum = 0;
	// Its coins so far.
	static inline PerPlayer<int64_t> chipNum = 0;
	// The prizes of its buckets.
	static inline PerPlayer<List<int64_t>> buckets;
	// The buckets in which its last ball has started and landed.
	static inline PerPlayer<int32_t> beginBucket = 0, endBucket = 0;

	// The Pro game: free, paid, or none.
	static inline PerPlayer<GameType> gameTypePro = NO_GAME;
	// Its balls that are left.
	static inline PerPlayer<int32_t> ballNumPro = 0;
	// The buckets in which its last ball has started and landed.
	static inline PerPlayer<int32_t> beginBucketPro = 0, endBucketPro = 0;
	// Its coins so far.
	static inline PerPlayer<int64_t> chipNumPro = 0;
	// The coins of its last ball.
	static inline PerPlayer<int64_t> rewardChipPro = 0;
	// The prizes of its buckets.
	static inline PerPlayer<List<int64_t>> bucketsPro;
	// The hits of the three prizes so far.
	static inline PerPlayer<int32_t> ballAHit = 0, ballBHit = 0, ballCHit = 0;
	// The hits that fill each prize.
	static inline PerPlayer<int32_t> ballAMaxHit = 0, ballBMaxHit = 0, ballCMaxHit = 0;
	// What filling A and B pays.
	static inline PerPlayer<Obj<MsgCommonItem>> rewardA, rewardB;
	// Whether the last fall has filled them.
	static inline PerPlayer<bool> isRewardA = false, isRewardB = false;
	// The recorded falls of the extra balls that a full C releases.
	static inline PerPlayer<List<Text>> ballCPath;
	// The coins of each extra ball.
	static inline PerPlayer<List<int64_t>> ballCReward;
	// Where each extra ball starts and lands.
	static inline PerPlayer<List<int32_t>> ballCStart, ballCEnd;
	// The paid game's price in coupons.
	static inline PerPlayer<int32_t> proPrice = 0;
	static inline PerPlayer<Text> proProductId;
	// The game was open when the connection was lost.
	static inline PerPlayer<bool> isSocketReconnect = false;

private:
	// The player's wish for a game.
	static inline PerPlayer<Intent> intent;
	// The resumed free game has no balls left.
	static inline PerPlayer<bool> isOfferDue = false;
	// Total rewards from filled prizes in this game, by item id.
	static inline PerPlayer<std::map<int32_t, int64_t>> filledPrizes;
};
}
