// The golden pinball: its balls are a reward, or sold for coupons. Hits on the prizes of its board count over several games.
#include "PinballGame.h"
#include "client/core/GameRules.h"
#include "engine/core/Encodings.h"
#include "sandbox/Answer.h"
#include "sandbox/shared/Cashier.h"

using namespace std;

namespace Rivu {
namespace {
	using BallKind = PinballGame::BallKind;
	using enum PinballGame::BallKind;

	// What the golden balls have brought since the game began.
	const SavedValue<int64_t> GOLDEN_COINS{"goldenCoins"};
	// The prizes on the board. Hits add up over several games until a prize is full: A and B pay, the third releases extra balls.
	enum { PRIZE_A, PRIZE_B, EXTRA_BALLS };
	const SavedValue<int> GOLDEN_HITS[PinballFall::PRIZES]{{"goldenHitsA"}, {"goldenHitsB"}, {"goldenHitsC"}};
	constexpr int FULL_HITS[] = {4, 4, 8}, EXTRA_BALL_SLOTS[] = {0, 2, 4};

	Json DiamondPrize() { return Account::Rewards({{CurrencyId::DIAMONDS, 20}}); }
	Json FuryPrize() { return Account::Rewards({{ItemId::FURY, 1}}); }

	Json HitsToJson(const Account &account)
	{
		return {
			{"collision_a", account.Read(GOLDEN_HITS[PRIZE_A])},
			{"collision_b", account.Read(GOLDEN_HITS[PRIZE_B])},
			{"collision_c", account.Read(GOLDEN_HITS[EXTRA_BALLS])},
		};
	}

	Json GoldenGameToJson(const Account &account, int64_t balls, BallKind kind, bool isReconnect = false)
	{
		Json game = PinballGame::ToJson(account, balls, account.Read(GOLDEN_COINS), kind);
		// Without balls the client shows the prizes of bought ones.
		if(!balls)
			game.Set("bucket_list", PinballGame::BucketsToJson(account, BOUGHT));

		game.Merge(HitsToJson(account));
		game.Merge({
			{"isReconnect", isReconnect},
			{"max_collision_a", FULL_HITS[PRIZE_A]},
			{"max_collision_b", FULL_HITS[PRIZE_B]},
			{"max_collision_c", FULL_HITS[EXTRA_BALLS]},
			{"reward_a", DiamondPrize()},
			{"reward_b", FuryPrize()},
			{"reward_c", size(EXTRA_BALL_SLOTS)},
		});
		return game;
	}

	void CountHits(Account &account, const PinballFall &fall)
	{
		for(int prize = 0; prize < PinballFall::PRIZES; ++prize)
			account.Increase(GOLDEN_HITS[prize], fall.Hits(prize));
	}

	// Lets the extra balls fall, adds them to the answer, and returns their coins.
	int64_t DropExtraBalls(Account &account, BallKind kind, Json &answer)
	{
		Json paths = Json::Array();
		Json coins = Json::Array();
		Json places = Json::Array();
		int64_t sum = 0;
		for(int slot : EXTRA_BALL_SLOTS) {
			const PinballFall fall(slot, PinballFall::Board::GOLDEN);
			const int64_t coinsOfBall = PinballGame::CoinsOf(account, kind, fall.Bucket());
			paths.Append(Encodings::Base64(fall.Record()));
			coins.Append(coinsOfBall);
			places.Append(Json::Array({slot, fall.Bucket()}));
			sum += coinsOfBall;
			CountHits(account, fall);
		}

		answer.Set("reward_c", {{"path_data_list", paths}, {"chip_count_list", coins}, {"pos_pair_list", places}});
		return sum;
	}

	void PayFullPrize(Account &account, int prize, const char *name, const Json &reward, Json &answer)
	{
		if(account.Read(GOLDEN_HITS[prize]) < FULL_HITS[prize])
			return;
		account.Write(GOLDEN_HITS[prize], 0);
		account.AddRewards(reward);
		answer.Set(name, reward);
	}

	optional<Goods> DescribeGoods(Sandbox &server, const Text &prodId)
	{
		if(prodId != PinballGame::PRODUCT_ID)
			return {};
		auto deliver = [&server] {
			server.account.Increase(Saved::BOUGHT_BALLS, GameRules::GOLDEN_BALLS_PER_PURCHASE);
			server.Send("game", {{"action", "pinball_v1_buy_result"}, {"remain_count", server.account.Read(Saved::BOUGHT_BALLS)}});
		};
		return Goods{.price = PinballGame::PRICE, .onDelivery = deliver};
	}

	SELLER(DescribeGoods);
}

ANSWER("game_get_pinball_v1_info")
{
	bool isReconnect = false;
	READ(params, isReconnect);
	if(const int bought = account.Read(Saved::BOUGHT_BALLS))
		Reply(GoldenGameToJson(account, bought, BOUGHT, isReconnect));
	else
		Reply(GoldenGameToJson(account, account.Count(ItemId::GANGZHU), FREE, isReconnect));
}

// After the plain game the client shows the golden one.
ANSWER("game_pinball_v1_refresh_nofree_game") { Reply(GoldenGameToJson(account, 0, BOUGHT)); }

ANSWER("game_get_pinball_v1_path")
{
	int b_pos = -1;
	READ(params, b_pos);

	const BallKind kind = account.Read(Saved::BOUGHT_BALLS) ? BOUGHT : FREE;
	if(b_pos < 0 || b_pos >= PinballFall::SLOTS || (kind == FREE && !account.Spend(ItemId::GANGZHU, 1)))
		return Refuse();
	if(kind == BOUGHT)
		account.Increase(Saved::BOUGHT_BALLS, -1);

	const PinballFall fall(b_pos, PinballFall::Board::GOLDEN);
	const int64_t coins = PinballGame::CoinsOf(account, kind, fall.Bucket());
	const int64_t ballsLeft = kind == BOUGHT ? account.Read(Saved::BOUGHT_BALLS) : account.Count(ItemId::GANGZHU);
	Json result{
		{"b_pos", b_pos},
		{"s_pos", fall.Bucket()},
		{"remain_count", ballsLeft},
		{"chip_count", coins},
		{"path", Encodings::Base64(fall.Record())},
	};

	CountHits(account, fall);
	int64_t sum = coins;
	if(account.Read(GOLDEN_HITS[EXTRA_BALLS]) >= FULL_HITS[EXTRA_BALLS]) {
		account.Write(GOLDEN_HITS[EXTRA_BALLS], 0);
		sum += DropExtraBalls(account, kind, result);
		// Extra balls do not bring extra balls again.
		account.Write(GOLDEN_HITS[EXTRA_BALLS], min(account.Read(GOLDEN_HITS[EXTRA_BALLS]), FULL_HITS[EXTRA_BALLS] - 1));
	}

	PayFullPrize(account, PRIZE_A, "reward_a", DiamondPrize(), result);
	PayFullPrize(account, PRIZE_B, "reward_b", FuryPrize(), result);

	account.Add(CurrencyId::COINS, sum);
	account.Increase(GOLDEN_COINS, sum);
	result.Set("total_chip_count", account.Read(GOLDEN_COINS));
	if(!ballsLeft)
		account.Write(GOLDEN_COINS, 0);
	result.Merge(HitsToJson(account));
	Reply(result);
}
}
