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
	int64_t ShelfCoins(const Books &books, const Text &prodId)
	{
		constexpr int COINS = 1;
		return Worth::Bought(books, llround(Worth::OnShelf(COINS, double(Cashier::PriceOf(prodId)))));
	}
	// The window promises two and a half times the shelf's coins.
	int64_t FirstCoins(const Books &books) { return ShelfCoins(books, FIRST) * 5 / 2; }

	bool Has(const Books &books, const char *note) { return books.notes.Has(note); }

	// The reward for all players, and the one for owners of the fund.
	struct Step {
		int weapon;
		const char *thing, *fundThing;
		int count, fundCount;
	};
	constexpr Step LADDER[] = {{2105, Books::COINS, Books::DIAMONDS, 5'000, 50}, {2110, Books::NBOMB, Books::COINS, 10, 300'000},
		{2114, Books::DIAMONDS, Books::DIAMONDS, 20, 100}, {2118, Books::DIAMONDS, Books::LASER1, 30, 5},
		{2121, Books::DIAMONDS, Books::COINS, 35, 700'000}, {2124, Books::DIAMONDS, Books::DIAMONDS, 40, 200},
		{2127, Books::DIAMONDS, Books::COINS, 45, 1'000'000}, {2130, Books::DIAMONDS, Books::DIAMONDS, 50, 300},
		{2133, Books::DIAMONDS, Books::COINS, 55, 1'200'000}, {2136, Books::DIAMONDS, Books::LASER1, 60, 20},
		{2140, Books::WING_ROYAL, Books::DIAMONDS, 999'999, 500}, {2144, Books::LASER3, Books::COINS, 3, 1'700'000}};

	// Coins of the fund grow with the player until they are taken.
	const char *ThingOf(const Step &step, int type) { return type == 1 ? step.thing : step.fundThing; }
	int64_t CountOf(const Books &books, const Step &step, int type)
	{
		return type == 1 ? step.count : step.fundThing == Text(Books::COINS) ? Worth::Bought(books, step.fundCount) : step.fundCount;
	}
	Json InFund(const Books &books)
	{
		Json all = Json::Array();
		for(const char *thing : {Books::COINS, Books::DIAMONDS, Books::LASER1}) {
			int64_t sum = 0;
			for(const Step &step : LADDER)
				sum += step.fundThing == Text(thing) ? CountOf(books, step, 2) : 0;
			all.Append({{"name", thing}, {"count", sum}});
		}
		return all;
	}

	optional<Goods> Sell(Sandbox &server, const Text &prodId)
	{
		Json &notes = server.books.notes;
		auto once = [&notes, price = Cashier::PriceOf(prodId)](const char *note, const Json &content) {
			return notes.Has(note) ? nullopt : optional(Goods{price, false, content, [&notes, note] { notes.Set(note, 1); }});
		};
		if(prodId == FIRST) {
			optional<Goods> goods = once("firstPurchase",
				{{"chip", FirstCoins(server.books)}, {Books::DIAMONDS, FIRST_DIAMONDS}, {Books::LASER1, 1}, {Books::TREASURE, 1}});
			if(goods)
				goods->handOver = [&books = server.books, &notes, content = goods->content] {
					notes.Set("firstPurchase", 1);
					Worth::KeepBought(books, content);
					notes.Set("penny", 1);
				};
			return goods;
		}
		if(Config::DeliveryOf(prodId) == "slots_gift") {
			optional<Goods> goods = once("slotsPurchase", {{"chip", ShelfCoins(server.books, prodId) * 2}, {"diamond", 60}});
			if(goods)
				goods->handOver = [&notes] {
					notes.Set("slotsPurchase", 1);
					notes.Set("slots_first_blood", 0);
				};
			return goods;
		}
		if(prodId != "QX28TEXGUF0198001")
			return {};
		optional<Goods> fund = once("fund", Json::Object());
		if(fund)
			fund->later = InFund(server.books);
		return fund;
	}
	const bool isSeller = Cashier::Know(&Sell);

	Text Mark(const Step &step, int type) { return to_string(step.weapon) + "." + to_string(type); }
	int StateOf(const Books &books, const Step &step, int type)
	{
		int64_t gun = 0;
		ReadMember(books.notes, "gunLevel", gun);
		if(books.notes.Has("fundTaken") && books.notes.At("fundTaken").Has(Mark(step, type)))
			return 2;
		return gun >= step.weapon && (type == 1 || Has(books, "fund"));
	}
	Json Ladder(const Books &books, int type)
	{
		Json steps = Json::Array();
		// The fund's messages name items by number alone.
		auto listed = [](const Text &thing) { return thing.starts_with("item:") ? thing.substr(5) : thing; };
		for(const Step &step : LADDER)
			steps.Append({{"wpId", to_string(step.weapon)}, {"item", listed(ThingOf(step, type))}, {"count", CountOf(books, step, type)},
				{"state", StateOf(books, step, type)}});
		return steps;
	}
	Json Fund(const Books &books, const char *action)
	{
		return {{"action", action}, {"userId", Books::USER}, {"code", 0}, {"gunLevel", books.notes.At("gunLevel")},
			{"isUnlock", int(Has(books, "fund"))}, {"indexFlg", 1}, {"gunUpReward", Ladder(books, 1)},
			{"growUpFundReward", Ladder(books, 2)}};
	}

	// Takes one reward, or all that are ready.
	Json Take(Books &books, const Json &params)
	{
		Text drawType, growRewardType, wpId;
		READ(params, drawType, growRewardType, wpId);
		Json taken = ReadNote(books, "fundTaken", Json::Object());
		map<Text, int64_t> all;
		for(const Step &step : LADDER)
			for(int type : {1, 2})
				if(StateOf(books, step, type) == 1 &&
					(drawType == "2" || (to_string(type) == growRewardType && to_string(step.weapon) == wpId))) {
					all[ThingOf(step, type)] += CountOf(books, step, type);
					if(type == 2)
						Worth::KeepBought(books, {{ThingOf(step, type), CountOf(books, step, type)}});
					taken.Set(Mark(step, type), 1);
				}
		books.notes.Set("fundTaken", taken);
		Json rewards = Books::Rewards(all);
		books.Earn(rewards);
		Json answer = Fund(books, "grow_up_fund_get_reward");
		answer.Set("rewardList", rewards);
		return answer;
	}
}

Json FirstPurchase(const Books &books)
{
	bool isSold = books.notes.Has("firstPurchase");
	return {{"productId", FIRST}, {"pic", "store_pack_1"}, {"desc", "string_firstcharge"}, {"limit_type", "life"},
		{"tips", {{"key", ""}, {"type", 0}}}, {"price", Cashier::PriceOf(FIRST) / 10.}, {"chip_count", FirstCoins(books)},
		{"addition_chip", 0}, {"all_count", 1}, {"bought_count", int(isSold)}, {"soldOut", int(isSold)}, {"buy_type", "conch"},
		{"countdown", 0},
		{"items",
			Json::Array({{{"itemId", Books::DIAMONDS}, {"count", FIRST_DIAMONDS}, {"special", 0}},
				{{"itemId", Books::LASER1}, {"count", 1}, {"special", 0}}})}};
}

RED_DOT("grow_up_fund")
{
	return int(ranges::count_if(LADDER, [&](const Step &step) { return StateOf(books, step, 1) == 1 || StateOf(books, step, 2) == 1; }));
}

// Tables get the answer under the lobby's name.
ANSWER("game_grow_up_fund_list") { Say("game", Fund(books, "grow_up_fund_list")); }
ANSWER("table_call2_grow_up_fund_list") { Say("game", Fund(books, "grow_up_fund_list")); }
ANSWER("game_grow_up_fund_get_reward") { Say("game", Take(books, params)); }
ANSWER("table_call2_grow_up_fund_get_reward") { Say("game", Take(books, params)); }
}
