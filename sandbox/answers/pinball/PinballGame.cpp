#include "PinballGame.h"

#include "client/core/Numbers.h"
#include "sandbox/shared/Economy.h"

using namespace std;

namespace Rivu {
namespace {
	// The payment of a bucket for a ball: balls that were given bring the worth of some shots, but no less than `minCoins`. Bought ones
	// pay by the price of coins on the shelf.
	struct BucketPayout {
		double shots;
		int64_t minCoins;
		int64_t coinsForBought;
	};

	// The outer buckets pay most, then every second one.
	const BucketPayout &PayoutOf(int bucket)
	{
		static constexpr BucketPayout OUTER{.shots = 20, .minCoins = 10'000, .coinsForBought = 120'000};
		static constexpr BucketPayout EVEN{.shots = 8, .minCoins = 4000, .coinsForBought = 24'000};
		static constexpr BucketPayout ODD{.shots = 6, .minCoins = 2000, .coinsForBought = 6000};
		if(bucket == 0 || bucket == PinballFall::BUCKETS - 1)
			return OUTER;
		return bucket % 2 ? ODD : EVEN;
	}
}

int64_t PinballGame::CoinsOf(const Account &account, BallKind kind, int bucket)
{
	const BucketPayout &payout = PayoutOf(bucket);
	if(kind == BOUGHT)
		return Numbers::RoundToSignificant(double(Economy::PurchaseCoins(account, payout.coinsForBought)), 2);
	return Economy::GiftOfShots(account, payout.shots, payout.minCoins);
}

Json PinballGame::BucketsToJson(const Account &account, BallKind kind)
{
	Json buckets = Json::Array();
	for(int i = 0; i < PinballFall::BUCKETS; ++i)
		buckets.Append(CoinsOf(account, kind, i));
	return buckets;
}

Json PinballGame::ToJson(const Account &account, int64_t balls, int64_t coins, BallKind kind)
{
	return {
		{"remain_count", balls},
		{"total_chip_count", coins},
		{"bucket_list", BucketsToJson(account, kind)},
		{"game_type", int(kind)},
		{"is_buy_exchange", kind == BOUGHT && balls > 0},
		{"buy_exchange", {{"count", PRICE}, {"product_id", PRODUCT_ID}}},
	};
}
}
