// The daily dice of the slots hall: a free throw, and one that is sold. Both pay by the sum of points,
// and by a list for three of a kind, which messages call a leopard.
#include "SlotsDice.h"
#include "client/core/GameRules.h"
#include "client/core/Numbers.h"
#include "engine/core/Random.h"
#include "sandbox/Answer.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/account/VipStatus.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/Relics.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *PRODUCT_ID = "QX28SLOT00001";
	constexpr int PRICE = GameRules::GOLDEN_DICE_PRICE, DICE = 3;

	enum class Payment { FREE, PAID };

	// The coins of a face for three of a kind. A free throw brings that many shots, but not less than `minCoins`; a sold one pays by the
	// price of coins on the shelf.
	struct TriplePrize {
		double shots;
		int64_t minCoins, coinsForSold;
	};
	constexpr TriplePrize TRIPLES[] = {
		{.shots = 60, .minCoins = 20'000, .coinsForSold = 250'000},
		{.shots = 75, .minCoins = 30'000, .coinsForSold = 300'000},
		{.shots = 90, .minCoins = 40'000, .coinsForSold = 400'000},
		{.shots = 120, .minCoins = 60'000, .coinsForSold = 500'000},
		{.shots = 160, .minCoins = 80'000, .coinsForSold = 750'000},
		{.shots = 250, .minCoins = 100'000, .coinsForSold = 1'500'000},
	};

	int64_t CoinsOfTriple(const Account &account, Payment payment, int face)
	{
		const TriplePrize &prize = TRIPLES[face - 1];
		if(payment == Payment::PAID)
			return Economy::PurchaseCoins(account, prize.coinsForSold);
		return Relics::WithRewardBonus(account, Economy::GiftOfShots(account, prize.shots, prize.minCoins));
	}

	// The coins for each point of a throw, unless all three dice are equal.
	int64_t CoinsPerPoint(const Account &account, Payment payment)
	{
		constexpr double GIFT_SHOTS = 1.5;
		if(payment == Payment::PAID)
			return Economy::PurchaseCoins(account, 10'000);
		return Relics::WithRewardBonus(account, Economy::GiftOfShots(account, GIFT_SHOTS, 1000));
	}

	Json AllTriples(const Account &account, Payment payment)
	{
		Json coins = Json::Array();
		for(int face = 1; face <= int(size(TRIPLES)); ++face)
			coins.Append(CoinsOfTriple(account, payment, face));
		return coins;
	}

	// The bonus of a free throw in percent, by days in a row.
	constexpr int BONUS_BY_DAYS[] = {0, 5, 10, 15, 20, 25, 30};
	// The bonus of a free throw in percent, by VIP level.
	constexpr int BONUS_BY_VIP[] = {0, 5, 10, 15, 20, 25, 30, 35, 40, 45};

	int VipBonus(const Account &account) { return BONUS_BY_VIP[clamp(VipStatus(account).level, 0, int(size(BONUS_BY_VIP)) - 1)]; }

	// The index in BONUS_BY_DAYS: on how many days in a row before today the player has claimed the free throw.
	int DaysInRow(const DiceState &dice, int64_t today)
	{
		if(dice.freeThrowDay < today - 1)
			return 0;
		const int daysBefore = dice.freeThrowDay == today ? dice.throwsInRow - 1 : dice.throwsInRow;
		return min(daysBefore, int(size(BONUS_BY_DAYS)) - 1);
	}

	Json PercentsToJson(span<const int> percents)
	{
		Json texts = Json::Array();
		for(int percent : percents)
			texts.Append(to_string(percent) + "%");
		return texts;
	}

	struct Throw {
		vector<int> faces;
		bool IsTriple() const { return ranges::count(faces, faces[0]) == DICE; }
		int64_t Points() const { return accumulate(faces.begin(), faces.end(), 0); }

		int64_t Coins(const Account &account, Payment payment) const
		{
			return IsTriple() ? CoinsOfTriple(account, payment, faces[0]) : CoinsPerPoint(account, payment) * Points();
		}
	};

	Throw ThrowDice(const Account &account)
	{
		const Text staged = account.Find(TestSettings::DICE).value_or("");
		Throw thrown;
		for(size_t i = 0; i < DICE; ++i)
			thrown.faces.push_back(staged.size() == DICE ? clamp(staged[i] - '0', 1, 6) : Random::Range(1, 7));
		return thrown;
	}

	optional<Goods> DescribeGoods(Sandbox &server, const Text &prodId)
	{
		if(prodId != PRODUCT_ID)
			return {};

		auto deliver = [&server] {
			DiceState dice = server.account.Read(Saved::SLOTS_DICE);
			++dice.boughtThrows;
			server.account.Write(Saved::SLOTS_DICE, dice);
			server.Send("slots_login_reward",
				{
					{"action", "charge_update"},
					{"gameId", HALL_GAME},
					{"userId", Account::USER_ID},
					{"charge_flag", 1},
				});
		};
		return Goods{.price = PRICE, .onDelivery = deliver};
	}

	SELLER(DescribeGoods);
}

ANSWER("slots_login_reward_get_info_by_free")
{
	DiceState dice = account.Read(Saved::SLOTS_DICE);
	dice.shownDay = ServerDay::DayNumber(Now());
	account.Write(Saved::SLOTS_DICE, dice);
	account.Write(Saved::HALL_GREETED, true);
	const Json prizes{
		{"base_chip", CoinsPerPoint(account, Payment::FREE)},
		{"continuance_addition_ratio", PercentsToJson(BONUS_BY_DAYS)},
		{"vip_addition_ratio", PercentsToJson(BONUS_BY_VIP)},
		{"leopard_rewards", AllTriples(account, Payment::FREE)},
	};
	Reply({{"info", {{"continuance_idx", DaysInRow(dice, dice.shownDay)}, {"client_show", prizes}}}});
}

ANSWER("slots_login_reward_get_info_by_pay")
{
	DiceState dice = account.Read(Saved::SLOTS_DICE);
	// The offer is shown once a day.
	dice.offeredDay = ServerDay::DayNumber(Now());
	account.Write(Saved::SLOTS_DICE, dice);
	const Json product{
		{"price", double(PRICE) / GameRules::COUPONS_PER_DOLLAR},
		{"priceDiamond", double(PRICE)},
		{"productId", PRODUCT_ID},
		{"vip_point", PRICE / GameRules::COUPONS_PER_DOLLAR},
	};
	const Json prizes{
		{"base_chip", CoinsPerPoint(account, Payment::PAID)},
		{"leopard_rewards", AllTriples(account, Payment::PAID)},
		{"product_info", product},
	};

	Reply({{"info", {{"charge_flag", int(dice.boughtThrows > 0)}, {"client_show", prizes}}}});
}

ANSWER("slots_login_reward_do_lottery_by_free")
{
	constexpr int CLAIMED = -2;
	DiceState dice = account.Read(Saved::SLOTS_DICE);
	const int64_t today = ServerDay::DayNumber(Now());
	if(dice.freeThrowDay == today)
		return Refuse(CLAIMED);

	const int daysInRow = DaysInRow(dice, today);
	dice.throwsInRow = daysInRow + 1;
	dice.freeThrowDay = today;
	account.Write(Saved::SLOTS_DICE, dice);

	const Throw thrown = ThrowDice(account);
	const int64_t coins = thrown.Coins(account, Payment::FREE);
	const int64_t daysBonus = coins * BONUS_BY_DAYS[daysInRow] / 100;
	const int64_t vipBonus = coins * VipBonus(account) / 100;
	const int64_t sum = coins + daysBonus + vipBonus;
	account.Add(CurrencyId::COINS, sum);

	Json answer{
		{"is_leopard", thrown.IsTriple()},
		{"dice_chip", coins},
		{"continuance_chip", daysBonus},
		{"vip_chip", vipBonus},
		{"total_chip", sum},
		{"dices", thrown.faces},
	};
	Relics::AddBonus(account, answer);
	Reply(answer);
}

ANSWER("slots_login_reward_do_lottery_by_pay")
{
	constexpr int NOT_BOUGHT = -3;
	DiceState dice = account.Read(Saved::SLOTS_DICE);
	if(!dice.boughtThrows)
		return Refuse(NOT_BOUGHT);

	--dice.boughtThrows;
	dice.paidThrowDay = ServerDay::DayNumber(Now());
	account.Write(Saved::SLOTS_DICE, dice);

	const Throw thrown = ThrowDice(account);
	const int64_t coins = thrown.Coins(account, Payment::PAID);
	account.Add(CurrencyId::COINS, coins);
	Reply({{"is_leopard", thrown.IsTriple()}, {"total_chip", coins}, {"dices", thrown.faces}});
}
}
