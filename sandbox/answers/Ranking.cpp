// The slots hall's ranking: who has the most coins, levels and lasers, and where the player stands among them.
#include "Answer.h"
#include "ItemId.h"
#include "OtherPlayers.h"

using namespace std;

namespace Rivu {
namespace {
	struct Ranked {
		int64_t id;
		Text name;
		int level, vip;
		int64_t coins, lasers;
	};

	Ranked Player(const Books &books)
	{
		Ranked player{Books::USER, books.notes.At("name").ToText(), books.notes.At("slotsLevel").At("user_level").As<int>(), books.notes.At("vipInfo").At("level").As<int>(),
			books.Coins(), 0};
		for(int laser = ItemId::LASER1; laser <= ItemId::LASER4; ++laser)
			player.lasers += books.Count(Books::Item(laser));
		return player;
	}

	vector<Ranked> All(const Books &books)
	{
		constexpr struct { int seat, guest, level, vip; int64_t coins, lasers; } OTHERS[] = {{1, 3, 140, 6, 887'229'855, 600}, {2, 5, 137, 5, 431'748'253, 300},
			{3, 8, 94, 4, 110'702'735, 200}, {4, 2, 71, 3, 53'184'564, 150}, {1, 9, 48, 2, 23'264'602, 70}, {2, 11, 35, 1, 9'450'310, 30}, {3, 14, 22, 1, 3'207'900, 12},
			{4, 6, 14, 0, 830'440, 5}, {1, 16, 6, 0, 96'200, 2}};
		vector<Ranked> all{Player(books)};
		for(const auto &other : OTHERS) {
			int64_t id = OtherPlayers::AtSeat(other.seat, other.guest);
			all.push_back({id, OtherPlayers::Name(books, id), other.level, other.vip, other.coins, other.lasers});
		}
		return all;
	}

	Json Tab(const char *name, vector<Ranked> all, function<int64_t(const Ranked &)> value)
	{
		ranges::stable_sort(all, greater(), value);
		Json rows = Json::Array();
		for(const Ranked &one : all)
			rows.Append({{"userId", one.id}, {"name", one.name}, {"user_level", one.level}, {"vip_level", one.vip}, {"rankValue", value(one)}, {"headUrl", ""}});
		return {{"name", name}, {"rankDatas", rows}};
	}
}

ANSWER("custom_rank_query")
{
	const vector<Ranked> all = All(books);
	Say("custom_rank", {{"gameId", 9999}, {"userId", USER}, {"tabs", Json::Array({Tab("user_chip", all, &Ranked::coins), Tab("user_level", all, &Ranked::level),
		Tab("laser_num", all, &Ranked::lasers)})}});
}
}
