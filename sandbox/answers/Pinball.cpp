// The pinball: some balls every second day from the first on, and golden ones as a reward or for coupons. PinballFall computes each fall;
// the prize is booked before the client shows it.
#include "Answer.h"
#include "Bytes.h"
#include "Cashier.h"
#include "GameRules.h"
#include "Numbers.h"
#include "PinballFall.h"
#include "ReadNote.h"
#include "RedDots.h"
#include "ServerDay.h"
#include "Timetable.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *PRODUCT = "QX28TEXPINBALL0060", *GIVEN = "gangzhu";
	constexpr int PRICE = 60, BALLS = 3, EXTRA_BALLS = 3;
	enum Kind { FREE, PAID };

	// Prizes of the buckets, in shots with a least sum of coins: the outer ones pay most, then every second one. Bought balls pay by the
	// price of coins on the shelf.
	constexpr struct {
		double shots;
		int64_t least, bought;
	} PRIZES[] = {{20, 10'000, 120'000}, {8, 4'000, 24'000}, {6, 2'000, 6'000}};

	int64_t PrizeOf(const Account &account, Kind kind, int bucket)
	{
		// The buckets run from 0 to 10. Both ends take the first prize, odd buckets the third and
		// the other even ones the second, so a free ball in bucket 3 gets the one of 6 shots.
		const auto &prize = PRIZES[bucket == 0 || bucket == PinballFall::BUCKETS - 1 ? 0 : bucket % 2 ? 2 : 1];
		return kind == PAID ? Numbers::Round(double(Worth::PurchaseCoins(account, prize.bought)), 2)
							: Worth::GiftOfShots(account, prize.shots, prize.least);
	}

	Json Buckets(const Account &account, Kind kind)
	{
		Json all = Json::Array();
		for(int i = 0; i < PinballFall::BUCKETS; ++i)
			all.Append(PrizeOf(account, kind, i));
		return all;
	}

	struct Game {
		int64_t day = 0;
		int32_t balls = 0;
		int64_t coins = 0;
		NOTED(day, balls, coins);
	};

	// A game that has begun can be ended on the next day, which brings no balls of its own.
	Game Plain(const Account &account, double now)
	{
		Game game = ReadNote<Game>(account, "pinball");
		int day = Timetable::PlayerDay(account, now);
		int64_t today = ServerDay::DayNumber(now);
		// A stored game stays valid on its own day, and on the next one if the player's day is
		// even. A game of day 3 is still played on day 4, and on day 5 a new one replaces it.
		if(game.day == today || (game.day == today - 1 && day % 2 == 0))
			return game;
		// Day 0 and the odd days bring balls; an even day without a game to go on with gets none.
		// The new game is not saved here, but when its first ball is played.
		return {today, !day || day % 2 ? BALLS : 0, 0};
	}

	// Hits add up over several games until a prize is full.
	struct Golden {
		int32_t paid = 0;
		int64_t coins = 0;
		array<int32_t, 3> hits{};
	};
	constexpr const char *HITS[] = {"goldenA", "goldenB", "goldenC"};

	Golden GoldenOf(const Account &account)
	{
		Golden game;
		ReadMember(account.notes, "goldenBalls", game.paid);
		ReadMember(account.notes, "goldenCoins", game.coins);
		for(size_t i = 0; i < game.hits.size(); ++i)
			ReadMember(account.notes, HITS[i], game.hits[i]);
		return game;
	}

	void Save(Account &account, const Golden &game)
	{
		account.notes.Set("goldenBalls", game.paid);
		account.notes.Set("goldenCoins", game.coins);
		for(size_t i = 0; i < game.hits.size(); ++i)
			account.notes.Set(HITS[i], game.hits[i]);
	}

	// The hits that fill each prize, in the order of Golden's hits. The first two pay a reward,
	// the third brings the extra balls.
	constexpr int32_t FULL[] = {4, 4, 8};
	Json RewardA() { return Account::Rewards({{Account::DIAMONDS, 20}}); }
	Json RewardB() { return Account::Rewards({{Account::FURY, 1}}); }
	Json Hits(const Golden &game) { return {{"collision_a", game.hits[0]}, {"collision_b", game.hits[1]}, {"collision_c", game.hits[2]}}; }

	Json State(const Account &account, int64_t balls, int64_t coins, Kind kind, bool isBought)
	{
		return {{"remain_count", balls}, {"total_chip_count", coins}, {"bucket_list", Buckets(account, kind)}, {"game_type", int(kind)},
			{"is_buy_exchange", isBought}, {"buy_exchange", {{"count", PRICE}, {"product_id", PRODUCT}}}};
	}

	Json GoldenState(const Account &account, const Golden &game, int64_t balls, Kind kind, bool isBought, bool isReconnect)
	{
		Json state = State(account, balls, game.coins, kind, isBought);
		// Without balls the client shows the prizes of bought ones.
		if(!balls)
			state.Set("bucket_list", Buckets(account, PAID));
		state.Merge(Hits(game));
		state.Merge({{"isReconnect", isReconnect}, {"max_collision_a", FULL[0]}, {"max_collision_b", FULL[1]}, {"max_collision_c", FULL[2]},
			{"reward_a", RewardA()}, {"reward_b", RewardB()}, {"reward_c", EXTRA_BALLS}});
		return state;
	}

	optional<Goods> Sell(Sandbox &server, const Text &prodId)
	{
		// Another product gets an empty result, so this seller answers for its own product alone.
		if(prodId != PRODUCT)
			return {};
		return Goods{.price = PRICE, .onDelivery = [&server] {
						 // The game is read at delivery and not when the goods are offered, so
						 // balls played and hits made in between are kept. The server is held by
						 // reference and must outlive the goods.
						 Golden game = GoldenOf(server.account);
						 game.paid += GameRules::GOLDEN_BALLS;
						 Save(server.account, game);
						 server.Send("game", {{"action", "pinball_v1_buy_result"}, {"remain_count", game.paid}});
					 }};
	}

	SELLER(Sell);
}

ANSWER("game_get_pinball_info")
{
	Game game = Plain(account, Now());
	Reply(State(account, game.balls, game.coins, FREE, false));
}

ANSWER("game_get_pinball_path")
{
	int32_t b_pos = -1;
	READ(params, b_pos);
	Game game = Plain(account, Now());
	// Checked before anything is booked. PinballFall would move a wrong slot into the range
	// instead of refusing it, and the count of balls must not fall below 0. The default of -1 is
	// refused as well.
	if(game.balls < 1 || b_pos < 0 || b_pos >= PinballFall::SLOTS)
		return Reply({{"code", 1}});
	PinballFall fall(b_pos, false);
	int64_t coins = PrizeOf(account, FREE, fall.Bucket());
	--game.balls;
	game.coins += coins;
	// Stores the day together with the balls that are left, so the next call of Plain finds this
	// game and does not hand out the day's balls again.
	account.notes.Set("pinball", game.Write());
	account.Add(Account::COINS, coins);
	Reply({{"b_pos", b_pos}, {"s_pos", fall.Bucket()}, {"remain_count", game.balls}, {"total_chip_count", game.coins},
		{"chip_count", coins}, {"path", Bytes::Base64(fall.Record())}});
}

ANSWER("game_get_pinball_v1_info")
{
	bool isReconnect = false;
	READ(params, isReconnect);
	Golden game = GoldenOf(account);
	// Bought balls come first: while there are some, their count and their prizes are shown, and
	// otherwise the given balls with the free prizes. The path request picks the kind in the same
	// way.
	Reply(GoldenState(account, game, game.paid ? game.paid : account.Count(GIVEN), game.paid ? PAID : FREE, game.paid, isReconnect));
}

// After the free game the client shows the golden one.
ANSWER("game_pinball_v1_refresh_nofree_game") { Reply(GoldenState(account, GoldenOf(account), 0, PAID, false, false)); }

ANSWER("game_get_pinball_v1_path")
{
	int32_t b_pos = -1;
	READ(params, b_pos);
	Golden game = GoldenOf(account);
	Kind kind = game.paid ? PAID : FREE;
	// A given ball is charged only when no bought one is left. The charge stands last in the
	// condition, so a wrong slot costs nothing.
	if(b_pos < 0 || b_pos >= PinballFall::SLOTS || (kind == FREE && !account.Charge(GIVEN, 1)))
		return Reply({{"code", 1}});
	if(kind == PAID)
		--game.paid;
	PinballFall fall(b_pos, true);
	int64_t coins = PrizeOf(account, kind, fall.Bucket()), all = coins;
	// Read after the ball was taken, so it is what remains of this kind. At 0 the sum of coins
	// starts afresh below.
	int64_t left = kind == PAID ? int64_t(game.paid) : account.Count(GIVEN);
	Json result{
		{"b_pos", b_pos}, {"s_pos", fall.Bucket()}, {"remain_count", left}, {"chip_count", coins}, {"path", Bytes::Base64(fall.Record())}};
	// Hits of this fall are added to those of earlier games, as the prizes fill over several
	// games.
	for(size_t i = 0; i < game.hits.size(); ++i)
		game.hits[i] += fall.Hits(int(i));
	if(game.hits[2] >= FULL[2]) {
		// Emptied before the extra balls fall, so their hits count towards the next filling.
		// Surplus is dropped: 6 old hits and 3 new ones make 9, bring the extra balls and leave 0.
		game.hits[2] = 0;
		Json paths = Json::Array(), chips = Json::Array(), places = Json::Array();
		for(int slot : {0, 2, 4}) {
			PinballFall extra(slot, true);
			paths.Append(Bytes::Base64(extra.Record()));
			chips.Append(PrizeOf(account, kind, extra.Bucket()));
			places.Append(Json::Array({slot, extra.Bucket()}));
			// The reply's chip_count holds the first ball alone and the extra ones have their own
			// list, while this sum takes in all four balls and is what gets booked.
			all += PrizeOf(account, kind, extra.Bucket());
			for(size_t i = 0; i < game.hits.size(); ++i)
				game.hits[i] += extra.Hits(int(i));
		}
		// Extra balls do not bring extra balls again.
		game.hits[2] = min(game.hits[2], FULL[2] - 1);
		result.Set("reward_c", {{"path_data_list", paths}, {"chip_count_list", chips}, {"pos_pair_list", places}});
	}
	// Looked at after the extra balls, so their hits can fill these prizes too. A full prize pays
	// once and drops the surplus: 3 old hits and 2 new ones pay one reward and leave 0.
	for(auto [i, name, reward] : {tuple{0, "reward_a", RewardA()}, {1, "reward_b", RewardB()}})
		if(game.hits[size_t(i)] >= FULL[i]) {
			game.hits[size_t(i)] = 0;
			account.AddRewards(reward);
			result.Set(name, reward);
		}
	game.coins += all;
	account.Add(Account::COINS, all);
	// Set before the sum may be cleared, so the reply to the last ball still shows the whole
	// total.
	result.Set("total_chip_count", game.coins);
	if(!left)
		game.coins = 0;
	// Balls, coins and hits were changed only in the local copy until here, so every change to the
	// game must come before this line.
	Save(account, game);
	result.Merge(Hits(game));
	Reply(result);
}

RED_DOT("pinball") { return Plain(account, now).balls; }
}
