// The slots hall's ranking by coins, levels and lasers, with the player's place.
#include "Answer.h"
#include "ItemId.h"
#include "OtherPlayers.h"
#include "TableServer.h"

using namespace std;

namespace Rivu {
namespace {
	struct Ranked {
		int64_t id;
		Text name;
		int level, vip;
		int64_t coins, lasers;
	};

	Ranked Player(const Account &account)
	{
		Ranked player{Account::USER, account.notes.At("name").ToText(), account.notes.At("slotsLevel").At("user_level").As<int>(),
			account.notes.At("vipInfo").At("level").As<int>(), account.Coins(), 0};
		for(int laser = ItemId::LASER1; laser <= ItemId::LASER4; ++laser)
			player.lasers += account.Count(Account::Item(laser));
		return player;
	}

	vector<Ranked> All(Sandbox &server)
	{
		const Account &account = server.account;
		vector<Ranked> all{Player(account)};
		for(const auto &other : OtherPlayers::RANKED) {
			int64_t id = OtherPlayers::UserIdAt(other.seat, other.robot);
			all.push_back({id, OtherPlayers::NameOf(account, id), other.level, OtherPlayers::VipLevelOf(id), other.coins, other.lasers});
		}
		// The neighbours of the last table are in the list with the coins that they had there.
		const TableServer &table = server.Feature<TableServer>();
		for(int seat = 1; table.Room() && seat <= 4; ++seat)
			if(Json his = table.seats.PlayerAt(seat); seat != table.seats.OwnSeat())
				all.push_back({table.seats.UserIdOf(seat), his.At("nm").ToText(), his.At("uLv").As<int>(), his.At("vipLv").As<int>(),
					his.At("chip").As<int64_t>(), table.seats.UserIdOf(seat) % 9});
		return all;
	}

	Json Tab(const char *name, vector<Ranked> all, function<int64_t(const Ranked &)> value)
	{
		ranges::stable_sort(all, greater(), value);
		Json rows = Json::Array();
		for(const Ranked &one : all)
			rows.Append({{"userId", one.id}, {"name", one.name}, {"user_level", one.level}, {"vip_level", one.vip},
				{"rankValue", value(one)}, {"headUrl", ""}});
		return {{"name", name}, {"rankDatas", rows}};
	}
}

ANSWER("custom_rank_query")
{
	const vector<Ranked> all = All(server);
	Send("custom_rank",
		{{"gameId", HALL_GAME}, {"userId", USER},
			{"tabs",
				Json::Array({Tab("user_chip", all, &Ranked::coins), Tab("user_level", all, &Ranked::level),
					Tab("laser_num", all, &Ranked::lasers)})}});
}
}
