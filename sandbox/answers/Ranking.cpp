// The slots hall's ranking by coins, levels and lasers, with the player's place.
#include "Answer.h"
#include "ItemId.h"
#include "Levels.h"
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

	Ranked OwnEntry(const Account &account)
	{
		Ranked player{
			Account::USER, account.Read(Notes::NAME), Levels::LevelOf(account), account.Read(Notes::VIP).level, account.Coins(), 0};
		for(int laser = ItemId::LASER1; laser <= ItemId::LASER4; ++laser)
			player.lasers += account.Count(Account::Item(laser));
		return player;
	}

	// The neighbours of the last table are in the list with the coins that they had there.
	void AddNeighbours(const TableServer &table, vector<Ranked> &players)
	{
		constexpr int64_t MAX_LASERS = 8;
		if(!table.Room())
			return;
		for(int seat = 1; seat <= TableSeats::SEATS; ++seat) {
			if(seat == table.seats.OwnSeat())
				continue;
			const Json player = table.seats.PlayerAt(seat);
			const int64_t id = table.seats.UserIdOf(seat);
			players.push_back({id, player.At("nm").ToText(), player.At("uLv").As<int>(), player.At("vipLv").As<int>(),
				player.At("chip").As<int64_t>(), id % (MAX_LASERS + 1)});
		}
	}

	vector<Ranked> AllPlayers(Sandbox &server)
	{
		const Account &account = server.account;
		vector<Ranked> players{OwnEntry(account)};
		for(const auto &other : OtherPlayers::RANKED) {
			int64_t id = OtherPlayers::UserIdAt(other.seat, other.robot);
			players.push_back({id, OtherPlayers::NameOf(account, id), other.level, OtherPlayers::VipLevelOf(id), other.coins,
				other.lasers});
		}
		AddNeighbours(server.Feature<TableServer>(), players);
		return players;
	}

	Json RankingBy(const char *name, vector<Ranked> players, function<int64_t(const Ranked &)> value)
	{
		ranges::stable_sort(players, greater(), value);
		Json rows = Json::Array();
		for(const Ranked &player : players) {
			rows.Append({
				{"userId", player.id},
				{"name", player.name},
				{"user_level", player.level},
				{"vip_level", player.vip},
				{"rankValue", value(player)},
				{"headUrl", ""},
			});
		}
		return {{"name", name}, {"rankDatas", rows}};
	}
}

ANSWER("custom_rank_query")
{
	const vector<Ranked> players = AllPlayers(server);
	const Json tabs = Json::Array({
		RankingBy("user_chip", players, &Ranked::coins),
		RankingBy("user_level", players, &Ranked::level),
		RankingBy("laser_num", players, &Ranked::lasers),
	});
	Send("custom_rank", {{"gameId", HALL_GAME}, {"userId", USER}, {"tabs", tabs}});
}
}
