// Offers with a window of their own: the packs for the first purchase in lobby and slots hall, and the growth fund.
#include "Offers.h"

#include "Answer.h"
#include "Cashier.h"
#include "GameRules.h"
#include "Products.h"
#include "ReadNote.h"
#include "RedDots.h"
#include "Weapons.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *FIRST = "QX28TEXP000610102";
	constexpr int FIRST_DIAMONDS = 30;

	// The coins that the shelf has for that price.
	int64_t ShelfCoins(const Account &account, const Text &prodId)
	{
		return Worth::PurchaseCoins(account, llround(Worth::AmountForCoupons(Config::ConfigShop::COINS, double(Cashier::PriceOf(prodId)))));
	}

	// The window promises two and a half times the shelf's coins.
	int64_t FirstCoins(const Account &account) { return ShelfCoins(account, FIRST) * 5 / 2; }

	bool Has(const Account &account, const char *note) { return account.notes.Has(note); }

	// The reward for all players, and the one for owners of the fund.
	struct Step {
		int weapon;
		const char *thing, *fundThing;
		int count, fundCount;
	};
	constexpr Step LADDER[] = {{2105, Account::COINS, Account::DIAMONDS, 5'000, 50}, {2110, Account::NBOMB, Account::COINS, 10, 300'000},
		{2114, Account::DIAMONDS, Account::DIAMONDS, 20, 100}, {2118, Account::DIAMONDS, Account::LASER1, 30, 5},
		{2121, Account::DIAMONDS, Account::COINS, 35, 700'000}, {2124, Account::DIAMONDS, Account::DIAMONDS, 40, 200},
		{2127, Account::DIAMONDS, Account::COINS, 45, 1'000'000}, {2130, Account::DIAMONDS, Account::DIAMONDS, 50, 300},
		{2133, Account::DIAMONDS, Account::COINS, 55, 1'200'000}, {2136, Account::DIAMONDS, Account::LASER1, 60, 20},
		{2140, Account::WING_ROYAL, Account::DIAMONDS, 999'999, 500}, {2144, Account::LASER3, Account::COINS, 3, 1'700'000}};

	// Coins of the fund grow with the player until they are taken.
	const char *ThingOf(const Step &step, int type) { return type == 1 ? step.thing : step.fundThing; }

	int64_t CountOf(const Account &account, const Step &step, int type)
	{
		return type == 1 ? step.count
			: step.fundThing == Text(Account::COINS)
			? Worth::PurchaseCoins(account, step.fundCount)
			: step.fundCount;
	}

	Json InFund(const Account &account)
	{
		Json all = Json::Array();
		for(const char *thing : {Account::COINS, Account::DIAMONDS, Account::LASER1}) {
			int64_t sum = 0;
			for(const Step &step : LADDER)
				sum += step.fundThing == Text(thing) ? CountOf(account, step, 2) : 0;
			all.Append({{"name", thing}, {"count", sum}});
		}
		return all;
	}

	optional<Goods> Sell(Sandbox &server, const Text &prodId)
	{
		Json &notes = server.account.notes;
		auto once = [&notes, price = Cashier::PriceOf(prodId)](const char *note, const Json &content) {
			return notes.Has(note)
				? nullopt
				: optional(Goods{.price = price, .content = content, .onDelivery = [&notes, note] { notes.Set(note, 1); }});
		};
		if(prodId == FIRST) {
			optional<Goods> goods = once("firstPurchase",
				{{"chip", FirstCoins(server.account)}, {Account::DIAMONDS, FIRST_DIAMONDS}, {Account::LASER1, 1}, {Account::TREASURE, 1}});
			if(goods)
				goods->onDelivery = [&account = server.account, &notes, content = goods->content] {
					notes.Set("firstPurchase", 1);
					Worth::MarkBoughtCards(account, content);
					notes.Set("penny", 1);
				};
			return goods;
		}
		if(Config::DeliveryOf(prodId) == "slots_gift") {
			optional<Goods> goods = once("slotsPurchase", {{"chip", ShelfCoins(server.account, prodId) * 2}, {"diamond", 60}});
			if(goods)
				goods->onDelivery = [&notes] {
					notes.Set("slotsPurchase", 1);
					notes.Set("slots_first_blood", 0);
				};
			return goods;
		}
		if(prodId != "QX28TEXGUF0198001")
			return {};
		optional<Goods> fund = once("fund", Json::Object());
		if(fund)
			fund->laterRewards = InFund(server.account);
		return fund;
	}

	SELLER(Sell);

	Text Mark(const Step &step, int type) { return to_string(step.weapon) + "." + to_string(type); }

	int StateOf(const Account &account, const Step &step, int type)
	{
		int64_t gun = 0;
		ReadMember(account.notes, "gunLevel", gun);
		if(account.notes.Has("fundTaken") && account.notes.At("fundTaken").Has(Mark(step, type)))
			return 2;
		return gun >= step.weapon && (type == 1 || Has(account, "fund"));
	}

	Json Ladder(const Account &account, int type)
	{
		Json steps = Json::Array();
		// The fund's messages name items by number alone.
		auto listed = [](const Text &thing) { return thing.starts_with("item:") ? thing.substr(5) : thing; };
		for(const Step &step : LADDER)
			steps.Append({{"wpId", to_string(step.weapon)}, {"item", listed(ThingOf(step, type))}, {"count", CountOf(account, step, type)},
				{"state", StateOf(account, step, type)}});
		return steps;
	}

	Json Fund(const Account &account, const char *action)
	{
		return {{"action", action}, {"userId", Account::USER}, {"code", 0}, {"gunLevel", account.notes.At("gunLevel")},
			{"isUnlock", int(Has(account, "fund"))}, {"indexFlg", 1}, {"gunUpReward", Ladder(account, 1)},
			{"growUpFundReward", Ladder(account, 2)}};
	}

	// Takes one reward, or all that are ready.
	Json ClaimStep(Account &account, const Json &params)
	{
		Text drawType, growRewardType, wpId;
		READ(params, drawType, growRewardType, wpId);
		Json taken = ReadNote(account, "fundTaken", Json::Object());
		map<Text, int64_t> all;
		for(const Step &step : LADDER)
			for(int type : {1, 2})
				if(StateOf(account, step, type) == 1 &&
					(drawType == "2" || (to_string(type) == growRewardType && to_string(step.weapon) == wpId))) {
					all[ThingOf(step, type)] += CountOf(account, step, type);
					if(type == 2)
						Worth::MarkBoughtCards(account, {{ThingOf(step, type), CountOf(account, step, type)}});
					taken.Set(Mark(step, type), 1);
				}
		account.notes.Set("fundTaken", taken);
		Json rewards = Account::Rewards(all);
		account.AddRewards(rewards);
		Json answer = Fund(account, "grow_up_fund_get_reward");
		answer.Set("rewardList", rewards);
		return answer;
	}
}

Json FirstPurchase(const Account &account)
{
	bool isSold = account.notes.Has("firstPurchase");
	return {{"productId", FIRST}, {"pic", "store_pack_1"}, {"desc", "string_firstcharge"}, {"limit_type", "life"},
		{"tips", {{"key", ""}, {"type", 0}}}, {"price", Cashier::PriceOf(FIRST) / 10.}, {"chip_count", FirstCoins(account)},
		{"addition_chip", 0}, {"all_count", 1}, {"bought_count", int(isSold)}, {"soldOut", int(isSold)}, {"buy_type", "conch"},
		{"countdown", 0},
		{"items",
			Json::Array({{{"itemId", Account::DIAMONDS}, {"count", FIRST_DIAMONDS}, {"special", 0}},
				{{"itemId", Account::LASER1}, {"count", 1}, {"special", 0}}})}};
}

RED_DOT("grow_up_fund")
{
	return int(ranges::count_if(LADDER,
		[&](const Step &step) { return StateOf(account, step, 1) == 1 || StateOf(account, step, 2) == 1; }));
}

// Tables get the answer under the lobby's name.
ANSWER("game_grow_up_fund_list") { Send("game", Fund(account, "grow_up_fund_list")); }
ANSWER("table_call2_grow_up_fund_list") { Send("game", Fund(account, "grow_up_fund_list")); }
ANSWER("game_grow_up_fund_get_reward") { Send("game", ClaimStep(account, params)); }
ANSWER("table_call2_grow_up_fund_get_reward") { Send("game", ClaimStep(account, params)); }
}
