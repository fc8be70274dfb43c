/*
 * Copies the server's messages into the state of the two games, from which boards and scripts
 * read. A message with a whole game or board also makes that game the current one, while a fall
 * only updates what a ball can change. Rewards from filled prizes add up beside the games until a
 * window takes them or Release drops them.
 */
#include "Ballinko.h"

#include "client/player/Me.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
void Ballinko::ApplyGame(const BallinkoInfo &msg)
{
	ballinkoType = Normal;
	normal.type = msg.gameType;
	normal.balls = msg.ballNum;
	normal.coins = msg.chipNum;
	normal.buckets = SharedList<int64_t>(msg.bucketPool);
	ApplyOffer(msg);
}

void Ballinko::ApplyOffer(const BallinkoInfo &msg) { offer = GoldenBallsOffer{.price = msg.price, .productId = msg.product_id}; }

void Ballinko::ApplyProGame(const BallinkoProInfo &msg)
{
	// The board comes first, then what a refresh after a free game leaves alone: the offer, the
	// type and the reconnect flag.
	ApplyProBoard(msg);
	ApplyOffer(msg);
	pro.type = msg.gameType;
	isSocketReconnect = false;
}

void Ballinko::ApplyProBoard(const BallinkoProInfo &msg)
{
	ballinkoType = Pro;
	pro.balls = msg.ballNum;
	pro.coins = msg.chipNum;
	pro.buckets = SharedList<int64_t>(msg.bucketPool);
	// The order must match PRIZE_A to PRIZE_C, which serve as indexes here.
	pro.prizes = {
		BallinkoPrize{.hits = msg.ballAHit, .maxHits = msg.ballAMaxHit, .reward = msg.rewardA},
		BallinkoPrize{.hits = msg.ballBHit, .maxHits = msg.ballBMaxHit, .reward = msg.rewardB},
		BallinkoPrize{.hits = msg.ballCHit, .maxHits = msg.ballCMaxHit, .reward = nullptr},
	};
}

void Ballinko::ApplyFall(const MsgBallinkoReward &fall)
{
	normal.beginBucket = fall.startPos;
	normal.endBucket = fall.endPos;
	normal.balls = fall.ballNum;
	normal.coins = fall.totalChip;
}

void Ballinko::ApplyProFall(const MsgBallinkoProReward &fall)
{
	pro.beginBucket = fall.startPos;
	pro.endBucket = fall.endPos;
	pro.balls = fall.ballNum;
	pro.coins = fall.totalChip;
	// Only the hits change. The limits and rewards stay as ApplyProBoard has set them.
	pro.prizes[BallinkoProGame::PRIZE_A].hits = fall.ballAHit;
	pro.prizes[BallinkoProGame::PRIZE_B].hits = fall.ballBHit;
	pro.prizes[BallinkoProGame::PRIZE_C].hits = fall.ballCHit;
	lastProFall = BallinkoProFall{
		.coins = fall.chipNum,
		.isRewardA = bool(fall.rewardA),
		.isRewardB = bool(fall.rewardB),
		.ballCPath = fall.ballCPath,
		.ballCReward = fall.ballCReward,
		.ballCStart = fall.ballCStart,
		.ballCEnd = fall.ballCEnd,
	};

	// A prize that this ball has not filled comes as null and is skipped. Amounts of the same item
	// add up: 200 and 300 of one id make 500.
	for(const auto &prizes : {fall.rewardA, fall.rewardB}) {
		if(prizes) {
			for(const Obj<MsgCommonItem> &prize : prizes)
				filledPrizes[prize->itemId] += prize->itemCount;
		}
	}
}

void Ballinko::BeginVisit()
{
	// Takes the present total as the mark: with 300 coins on arrival and 450 later, 150 are new.
	if(ballinkoType == Pro)
		pro.toldCoins = pro.coins;
	else
		normal.toldCoins = normal.coins;
}

void Ballinko::Release()
{
	// The offer, the reconnect flag, the player's wish and the choice of the current game outlast
	// this.
	normal = BallinkoGame();
	pro = BallinkoProGame();
	lastProFall = BallinkoProFall();
	filledPrizes.clear();
}

const BallinkoGame &Ballinko::CurrentGame()
{
	// Callers get the Pro game as its base, so they reach the common fields but not the prizes.
	if(ballinkoType == Pro)
		return pro;
	return normal;
}

bool Ballinko::CanAffordProBalls() { return Me::conch() >= offer.price; }

REFLECT(Ballinko, Shared)
{
	STATICS(isSocketReconnect, Release);
	// Scripts see flat names, which lead to members of the structs: ballNumPro is pro.balls.
	STATIC_AS(proPrice, offer, price);
	STATIC_AS(proProductId, offer, productId);

	STATIC_AS(gameType, normal, type);
	STATIC_AS(ballNum, normal, balls);
	STATIC_AS(chipNum, normal, coins);
	STATICS_OF(normal, buckets, beginBucket, endBucket);

	STATIC_AS(gameTypePro, pro, type);
	STATIC_AS(ballNumPro, pro, balls);
	STATIC_AS(chipNumPro, pro, coins);
	STATIC_AS(bucketsPro, pro, buckets);
	STATIC_AS(beginBucketPro, pro, beginBucket);
	STATIC_AS(endBucketPro, pro, endBucket);
	STATIC_AS(ballAHit, pro, prizes[BallinkoProGame::PRIZE_A].hits);
	STATIC_AS(ballBHit, pro, prizes[BallinkoProGame::PRIZE_B].hits);
	STATIC_AS(ballCHit, pro, prizes[BallinkoProGame::PRIZE_C].hits);
	STATIC_AS(ballAMaxHit, pro, prizes[BallinkoProGame::PRIZE_A].maxHits);
	STATIC_AS(ballBMaxHit, pro, prizes[BallinkoProGame::PRIZE_B].maxHits);
	STATIC_AS(ballCMaxHit, pro, prizes[BallinkoProGame::PRIZE_C].maxHits);

	STATIC_AS(rewardChipPro, lastProFall, coins);
	STATICS_OF(lastProFall, isRewardA, isRewardB, ballCPath, ballCReward, ballCStart, ballCEnd);
}
}
