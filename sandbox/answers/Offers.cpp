// Offers with a window of their own: the packs for the first purchase in lobby and slots hall, and the growth fund.
#include "Offers.h"

#include "Answer.h"
#include "Cashier.h"
#include "Products.h"
#include "RedDots.h"
#include "Weapons.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *FIRST_PACK_ID = "QX28TEXP000610102", *FUND_ID = "QX28TEXGUF0198001";
	constexpr int FIRST_PACK_DIAMONDS = 30;

	// 1 for what was bought: each is sold once.
	const Note<int> FIRST_PACK{"firstPurchase"}, SLOTS_PACK{"slotsPurchase"}, FUND{"fund"};
	// For clients: 1 once the First Purchase Pack was bought.
	const Note<int> HIDES_FIRST_PACK{"penny"};
	// For clients: 1 while the slots hall still sells its own.
	const Note<int> SHOWS_SLOTS_PACK{"slots_first_blood"};

	// The coins that the shelf has for that price.
	int64_t ShelfCoins(const Account &account, const Text &prodId)
	{
		return Worth::PurchaseCoins(account, llround(Worth::AmountForCoupons(Config::ConfigShop::COINS, double(Cashier::PriceOf(prodId)))));
	}

	// The window promises two and a half times the shelf's coins.
	int64_t FirstPackCoins(const Account &account) { return ShelfCoins(account, FIRST_PACK_ID) * 5 / 2; }

	// The growth fund's reward for all players, and the one for owners of the fund.
	enum Row { FREE = 1, PAID };
	struct Step {
		int weapon;
		const char *itemName, *fundItemName;
		int count, fundCount;
	};
	constexpr Step LADDER[] = {
		{2105, Account::COINS, Account::DIAMONDS, 5'000, 50},
		{2110, Account::NBOMB, Account::COINS, 10, 300'000},
		{2114, Account::DIAMONDS, Account::DIAMONDS, 20, 100},
		{2118, Account::DIAMONDS, Account::LASER1, 30, 5},
		{2121, Account::DIAMONDS, Account::COINS, 35, 700'000},
		{2124, Account::DIAMONDS, Account::DIAMONDS, 40, 200},
		{2127, Account::DIAMONDS, Account::COINS, 45, 1'000'000},
		{2130, Account::DIAMONDS, Account::DIAMONDS, 50, 300},
		{2133, Account::DIAMONDS, Account::COINS, 55, 1'200'000},
		{2136, Account::DIAMONDS, Account::LASER1, 60, 20},
		{2140, Account::WING_ROYAL, Account::DIAMONDS, 999'999, 500},
		{2144, Account::LASER3, Account::COINS, 3, 1'700'000},
	};

	// The taken rewards, {"2105.1": 1} for the free one of the first step.
	const Note<Json> TAKEN_REWARDS{"fundTaken", Json::Object()};
	Text KeyOf(const Step &step, Row row) { return to_string(step.weapon) + "." + to_string(row); }

	const char *ItemNameOf(const Step &step, Row row) { return row == FREE ? step.itemName : step.fundItemName; }

	// Coins of the fund grow with the player until they are taken.
	int64_t CountOf(const Account &account, const Step &step, Row row)
	{
		if(row == FREE)
			return step.count;
		return step.fundItemName == Text(Account::COINS) ? Worth::PurchaseCoins(account, step.fundCount) : step.fundCount;
	}

	// All that the fund pays in the end.
	Json FundRewards(const Account &account)
	{
		Json rewards = Json::Array();
		for(const char *itemName : {Account::COINS, Account::DIAMONDS, Account::LASER1}) {
			int64_t sum = 0;
			for(const Step &step : LADDER)
				sum += step.fundItemName == Text(itemName) ? CountOf(account, step, PAID) : 0;
			rewards.Append({{"name", itemName}, {"count", sum}});
		}
		return rewards;
	}

	Goods FirstPackGoods(Account &account)
	{
		const Json content{
			{"chip", FirstPackCoins(account)},
			{Account::DIAMONDS, FIRST_PACK_DIAMONDS},
			{Account::LASER1, 1},
			{Account::TREASURE, 1},
		};
		auto deliver = [&account, content] {
			account.Write(FIRST_PACK, 1);
			account.Write(HIDES_FIRST_PACK, 1);
			Worth::MarkBoughtCards(account, content);
		};
		return {.price = Cashier::PriceOf(FIRST_PACK_ID), .content = content, .onDelivery = deliver};
	}

	Goods SlotsPackGoods(Account &account, const Text &prodId)
	{
		auto deliver = [&account] {
			account.Write(SLOTS_PACK, 1);
			account.Write(SHOWS_SLOTS_PACK, 0);
		};
		return {.price = Cashier::PriceOf(prodId),
			.content = {{"chip", ShelfCoins(account, prodId) * 2}, {"diamond", 60}},
			.onDelivery = deliver};
	}

	Goods FundGoods(Account &account)
	{
		return {
			.price = Cashier::PriceOf(FUND_ID), .onDelivery = [&account] { account.Write(FUND, 1); }, .laterRewards = FundRewards(account)};
	}

	optional<Goods> Sell(Sandbox &server, const Text &prodId)
	{
		Account &account = server.account;
		if(prodId == FIRST_PACK_ID && !account.Has(FIRST_PACK))
			return FirstPackGoods(account);
		if(Config::DeliveryOf(prodId) == "slots_gift" && !account.Has(SLOTS_PACK))
			return SlotsPackGoods(account, prodId);
		if(prodId == FUND_ID && !account.Has(FUND))
			return FundGoods(account);
		return {};
	}

	SELLER(Sell);

	// The states of a step, by the numbers that clients know.
	enum State { CLOSED, READY, TAKEN };

	State StateOf(const Account &account, const Step &step, Row row)
	{
		if(account.Read(TAKEN_REWARDS).Has(KeyOf(step, row)))
			return TAKEN;
		const bool isOpen = row == FREE || account.Has(FUND);
		return isOpen && account.Read(Notes::BEST_CANNON) >= step.weapon ? READY : CLOSED;
	}

	Json LadderToJson(const Account &account, Row row)
	{
		Json steps = Json::Array();
		// The fund's messages name items by number alone.
		auto nameOf = [](const Text &itemName) { return itemName.starts_with("item:") ? itemName.substr(5) : itemName; };
		for(const Step &step : LADDER) {
			steps.Append({
				{"wpId", to_string(step.weapon)},
				{"item", nameOf(ItemNameOf(step, row))},
				{"count", CountOf(account, step, row)},
				{"state", StateOf(account, step, row)},
			});
		}
		return steps;
	}

	Json FundToJson(const Account &account, const char *action)
	{
		return {
			{"action", action},
			{"userId", Account::USER},
			{"code", 0},
			{"gunLevel", account.Read(Notes::BEST_CANNON)},
			{"isUnlock", int(account.Has(FUND))},
			{"indexFlg", 1},
			{"gunUpReward", LadderToJson(account, FREE)},
			{"growUpFundReward", LadderToJson(account, PAID)},
		};
	}

	// Takes one reward, or all that are ready.
	Json ClaimRewards(Account &account, const Json &params)
	{
		constexpr const char *ALL = "2";
		Text drawType, growRewardType, wpId;
		READ(params, drawType, growRewardType, wpId);

		Json taken = account.Read(TAKEN_REWARDS);
		map<Text, int64_t> itemCounts;
		for(const Step &step : LADDER) {
			for(Row row : {FREE, PAID}) {
				const bool isWanted = drawType == ALL || (to_string(row) == growRewardType && to_string(step.weapon) == wpId);
				if(!isWanted || StateOf(account, step, row) != READY)
					continue;
				const int64_t count = CountOf(account, step, row);
				itemCounts[ItemNameOf(step, row)] += count;
				if(row == PAID)
					Worth::MarkBoughtCards(account, {{ItemNameOf(step, row), count}});
				taken.Set(KeyOf(step, row), 1);
			}
		}

		account.Write(TAKEN_REWARDS, taken);
		Json rewards = Account::Rewards(itemCounts);
		account.AddRewards(rewards);

		Json answer = FundToJson(account, "grow_up_fund_get_reward");
		answer.Set("rewardList", rewards);
		return answer;
	}
}

Json Offers::FirstPurchase(const Account &account)
{
	const int isSold = account.Has(FIRST_PACK);

	return {
		{"productId", FIRST_PACK_ID},
		{"pic", "store_pack_1"},
		{"desc", "string_firstcharge"},
		{"limit_type", "life"},
		{"tips", {{"key", ""}, {"type", 0}}},
		{"price", double(Cashier::PriceOf(FIRST_PACK_ID)) / GameRules::COUPONS_PER_DOLLAR},
		{"chip_count", FirstPackCoins(account)},
		{"addition_chip", 0},
		{"all_count", 1},
		{"bought_count", isSold},
		{"soldOut", isSold},
		{"buy_type", "conch"},
		{"countdown", 0},
		{"items",
			Json::Array({{{"itemId", Account::DIAMONDS}, {"count", FIRST_PACK_DIAMONDS}, {"special", 0}},
				{{"itemId", Account::LASER1}, {"count", 1}, {"special", 0}}})},
	};
}

RED_DOT("grow_up_fund")
{
	return int(ranges::count_if(LADDER,
		[&](const Step &step) { return StateOf(account, step, FREE) == READY || StateOf(account, step, PAID) == READY; }));
}

// Tables get the answer under the lobby's name.
ANSWER("game_grow_up_fund_list") { Send("game", FundToJson(account, "grow_up_fund_list")); }
ANSWER("table_call2_grow_up_fund_list") { Send("game", FundToJson(account, "grow_up_fund_list")); }
ANSWER("game_grow_up_fund_get_reward") { Send("game", ClaimRewards(account, params)); }
ANSWER("table_call2_grow_up_fund_get_reward") { Send("game", ClaimRewards(account, params)); }
}
