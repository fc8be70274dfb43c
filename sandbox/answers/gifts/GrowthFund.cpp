// The growth fund: each step of the way to strong cannons has a reward for all players, and one for owners of the fund.
#include "client/core/CannonLevel.h"
#include "client/core/RewardState.h"
#include "sandbox/Answer.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/RedDots.h"
#include "sandbox/shared/WeaponCards.h"
#include "sandbox/shared/Wings.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *FUND_ID = "QX28TEXGUF0198001";
	const SavedValue<bool> HAS_GROWTH_FUND{"hasGrowthFund"};

	// One stage of the fund, with its two rewards, which are claimed separately.
	struct Step {
		// The cannon that reaches the step.
		int cannon;
		Account::Reward free, paid;
	};
	// The cannon's number is part of the saved keys and of the messages to clients. If the number
	// of a step changes, its claimed rewards count as unclaimed again.
	const Step STEPS[] = {
		{CannonLevel::X50, {CurrencyId::COINS, 5000}, {CurrencyId::DIAMONDS, 50}},
		{CannonLevel::X100, {ItemId::NBOMB, 10}, {CurrencyId::COINS, 300'000}},
		{CannonLevel::X300, {CurrencyId::DIAMONDS, 20}, {CurrencyId::DIAMONDS, 100}},
		{CannonLevel::X700, {CurrencyId::DIAMONDS, 30}, {ItemId::LASER1, 5}},
		{CannonLevel::X1000, {CurrencyId::DIAMONDS, 35}, {CurrencyId::COINS, 700'000}},
		{CannonLevel::X1800, {CurrencyId::DIAMONDS, 40}, {CurrencyId::DIAMONDS, 200}},
		{CannonLevel::X3000, {CurrencyId::DIAMONDS, 45}, {CurrencyId::COINS, 1'000'000}},
		{CannonLevel::X5000, {CurrencyId::DIAMONDS, 50}, {CurrencyId::DIAMONDS, 300}},
		{CannonLevel::X8000, {CurrencyId::DIAMONDS, 55}, {CurrencyId::COINS, 1'200'000}},
		{CannonLevel::X10000, {CurrencyId::DIAMONDS, 60}, {ItemId::LASER1, 20}},
		{CannonLevel::X18000, {ItemId::WING_ROYAL, Wings::PERMANENT_HOURS}, {CurrencyId::DIAMONDS, 500}},
		{CannonLevel::X35000, {ItemId::LASER3, 3}, {CurrencyId::COINS, 1'700'000}},
	};

	// The two rewards of a step, by the numbers that clients know.
	enum Row { FREE = 1, PAID };

	// The claimed rewards, {"2105.1": 1} for the free one of the first step.
	const SavedValue<Json> CLAIMED_FUND_REWARDS{"claimedFundRewards", Json::Object()};
	// The key holds the numeric value of the row, so FREE and PAID have to keep their numbers for
	// saved claims to stay valid.
	Text KeyOf(const Step &step, Row row) { return to_string(step.cannon) + "." + to_string(row); }

	// Coins of the fund grow with the player until they are claimed.
	Account::Reward RewardOf(const Account &account, const Step &step, Row row)
	{
		// Free rewards are paid just as the table has them, coins too: the 5000 of the first step
		// do not grow.
		if(row == FREE)
			return step.free;
		return {step.paid.itemId, step.paid.IsCoins() ? Economy::PurchaseCoins(account, step.paid.count) : step.paid.count};
	}

	// The sums that the fund pays when all steps are reached.
	Json FundRewards(const Account &account)
	{
		Json rewards = Json::Array();
		// Paid rewards of other items would be missing from this list, so a new kind in STEPS
		// needs its id here as well. As the table stands, the sums are 1150 diamonds and 25 of
		// LASER1, and the coins depend on the account.
		for(int itemId : {CurrencyId::COINS, CurrencyId::DIAMONDS, ItemId::LASER1}) {
			int64_t sum = 0;
			for(const Step &step : STEPS)
				sum += step.paid.itemId == itemId ? RewardOf(account, step, PAID).count : 0;
			rewards.Append(Account::Reward{itemId, sum});
		}
		return rewards;
	}

	// Offers the fund to accounts that do not own it yet. An owner gets no goods here, just as for
	// a product of another seller.
	optional<Goods> DescribeGoods(Sandbox &server, const Text &prodId)
	{
		Account &account = server.account;
		if(prodId != FUND_ID || account.Has(HAS_GROWTH_FUND))
			return {};
		// Delivery sets no more than the flag of ownership. The rewards are claimed step by step
		// later, and their coins are then calculated anew, so they can differ from the sums listed
		// here.
		return Goods{
			.price = Cashier::PriceOf(FUND_ID),
			.onDelivery = [&account] { account.Write(HAS_GROWTH_FUND, true); },
			.laterRewards = FundRewards(account),
		};
	}

	SELLER(DescribeGoods);

	using enum RewardState;

	// A claim outranks the other states. Steps that were reached before the purchase become READY
	// as soon as the fund is owned, because the best cannon is compared anew at each call.
	RewardState StateOf(const Account &account, const Step &step, Row row)
	{
		if(account.Read(CLAIMED_FUND_REWARDS).Has(KeyOf(step, row)))
			return CLAIMED;
		const bool isOpen = row == FREE || account.Has(HAS_GROWTH_FUND);
		// BEST_CANNON and the step both hold cannon numbers, not multiples, so this relies on
		// stronger cannons having higher numbers.
		return isOpen && account.Read(Saved::BEST_CANNON) >= step.cannon ? READY : CLOSED;
	}

	// Lists one row of rewards in the order of STEPS. The wpId is what a client sends back to
	// claim that step.
	Json StepsToJson(const Account &account, Row row)
	{
		Json steps = Json::Array();
		for(const Step &step : STEPS) {
			const auto [itemId, count] = RewardOf(account, step, row);
			// The fund's messages name items by number alone.
			steps.Append({
				{"wpId", to_string(step.cannon)},
				{"item", ItemId::IsItem(itemId) ? ItemId::ServerText(itemId) : Account::NameOf(itemId)},
				{"count", count},
				{"state", StateOf(account, step, row)},
			});
		}

		return steps;
	}

	// The answers to listing and claiming share this form and differ in their action, so a client
	// gets the new states along with its rewards.
	Json FundToJson(const Account &account, const char *action)
	{
		return {
			{"action", action},
			{"userId", Account::USER_ID},
			{"code", 0},
			{"gunLevel", account.Read(Saved::BEST_CANNON)},
			{"isUnlock", int(account.Has(HAS_GROWTH_FUND))},
			{"indexFlg", 1},
			{"gunUpReward", StepsToJson(account, FREE)},
			{"growUpFundReward", StepsToJson(account, PAID)},
		};
	}

	// Takes one reward, or all that are ready.
	Json ClaimRewards(Account &account, const Json &params)
	{
		// With this drawType, the other two parameters do not matter. Otherwise they pick one
		// reward: growRewardType "2" with wpId "2105" means the paid reward of the first step.
		constexpr const char *ALL_REWARDS = "2";
		Text drawType, growRewardType, wpId;
		READ(params, drawType, growRewardType, wpId);

		// New claims gather here and are saved once after the loop. StateOf still reads the saved
		// ones meanwhile, which does no harm, as the loop visits each pair of step and row once.
		Json claimed = account.Read(CLAIMED_FUND_REWARDS);
		Account::Counts itemCounts;
		for(const Step &step : STEPS) {
			for(Row row : {FREE, PAID}) {
				const bool isChosen = to_string(row) == growRewardType && to_string(step.cannon) == wpId;
				const bool isWanted = drawType == ALL_REWARDS || isChosen;
				// Rewards that are closed or claimed are passed over without a refusal. If nothing
				// is left, the answer has the code 0 and the fund as it was.
				if(!isWanted || StateOf(account, step, row) != READY)
					continue;

				const auto [itemId, count] = RewardOf(account, step, row);
				// Equal items are summed: the free rewards of X300 and X700, claimed together,
				// make one entry of 20 + 30 = 50 diamonds.
				itemCounts[itemId] += count;
				// Free rewards are not marked as bought, even if they are lasers.
				if(row == PAID)
					WeaponCards::MarkBought(account, {{itemId, count}});
				claimed.Set(KeyOf(step, row), 1);
			}
		}

		account.Write(CLAIMED_FUND_REWARDS, claimed);
		Json rewards = Account::Rewards(itemCounts);
		account.AddRewards(rewards);

		// This has to follow the saving of the claims, because the states are read from the
		// account: before it, the rewards just taken would still be sent as READY.
		Json answer = FundToJson(account, "grow_up_fund_get_reward");
		answer.Set("rewardList", rewards);
		return answer;
	}
}

RED_DOT("grow_up_fund", const Account &account, double)
{
	// For players without the fund, paid rewards are CLOSED and light no dot.
	return ranges::any_of(STEPS,
		[&](const Step &step) { return StateOf(account, step, FREE) == READY || StateOf(account, step, PAID) == READY; });
}

// Tables get the answer under the lobby's name.
ANSWER("game_grow_up_fund_list") { Send("game", FundToJson(account, "grow_up_fund_list")); }
ANSWER("table_call2_grow_up_fund_list") { Send("game", FundToJson(account, "grow_up_fund_list")); }
ANSWER("game_grow_up_fund_get_reward") { Send("game", ClaimRewards(account, params)); }
ANSWER("table_call2_grow_up_fund_get_reward") { Send("game", ClaimRewards(account, params)); }
}
