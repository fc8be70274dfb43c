// The slots hall's ranking by coins, levels and lasers, with the player's place.
#include "client/core/ItemId.h"
#include "sandbox/Answer.h"
#include "sandbox/account/VipStatus.h"
#include "sandbox/shared/Levels.h"
#include "sandbox/shared/OtherPlayers.h"
#include "sandbox/table/TableServer.h"

using namespace std;

namespace Rivu {
namespace {
	// One row of the ranking, in the same form for the player, the listed others and the
	// neighbours, so that they can be sorted together.
	struct Contestant {
		int64_t userId;
		Text name;
		int level, vip;
		int64_t coins, lasers;
	};

	Contestant OwnEntry(const Account &account)
	{
		Contestant player{
			.userId = Account::USER_ID,
			.name = account.Read(Saved::NAME),
			.level = Levels::LevelOf(account),
			.vip = VipStatus(account).level,
			.coins = account.Coins(),
			.lasers = 0,
		};
		// Adds up all four kinds of laser. This needs their item ids to follow each other without
		// a gap.
		for(int laser = ItemId::LASER1; laser <= ItemId::LASER4; ++laser)
			player.lasers += account.Count(laser);
		return player;
	}

	// Adds the other players at the last table, with the coins that they had there.
	void AddNeighbours(const TableServer &table, vector<Contestant> &players)
	{
		// The remainder runs from 0 to 8: a neighbour with the id 1000 has 1 laser, since 1000 is
		// 111 times 9 and 1 more.
		constexpr int64_t MAX_LASERS = 8;
		// A room id of 0 means that there is no table to take neighbours from.
		if(!table.CurrentRoomId())
			return;

		for(int seatId = 1; seatId <= GameRules::SEATS; ++seatId) {
			// OwnEntry has already added the player, who would otherwise appear twice.
			if(seatId == table.seats.OwnSeatId())
				continue;
			const TableSeats::Profile profile = table.seats.ProfileAt(seatId);
			const int64_t userId = table.seats.UserIdOf(seatId);
			players.push_back({
				.userId = userId,
				.name = profile.name,
				.level = profile.level,
				.vip = profile.vip,
				.coins = profile.coins,
				// Nobody knows a neighbour's lasers: a number that stays the same for each player.
				.lasers = userId % (MAX_LASERS + 1),
			});
		}
	}

	vector<Contestant> AllPlayers(Sandbox &server)
	{
		const Account &account = server.account;
		// The player comes first in the list, which decides ties in the sorting later.
		vector<Contestant> players{OwnEntry(account)};
		for(const auto &other : OtherPlayers::RANKED) {
			const int64_t userId = other.UserId();
			players.push_back({
				.userId = userId,
				.name = OtherPlayers::NameOf(account, userId),
				.level = other.level,
				.vip = OtherPlayers::VipLevelOf(userId),
				.coins = other.coins,
				.lasers = other.lasers,
			});
		}

		AddNeighbours(server.Feature<TableServer>(), players);
		return players;
	}

	// Takes the list by value, because sorting changes it: each tab orders its own copy. `value`
	// picks the number that is both sorted by and shown as "rankValue".
	Json RankingBy(const char *name, vector<Contestant> players, function<int64_t(const Contestant &)> value)
	{
		// Sorts from high to low. Being stable, it leaves equals in the order of AllPlayers, so
		// the player stands above others with the same number.
		ranges::stable_sort(players, greater(), value);
		Json rows = Json::Array();
		for(const Contestant &player : players) {
			rows.Append({
				{"userId", player.userId},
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
	// Collected once, so that all three tabs show the same players with the same numbers.
	const vector<Contestant> players = AllPlayers(server);
	const Json tabs = Json::Array({
		RankingBy("user_chip", players, &Contestant::coins),
		RankingBy("user_level", players, &Contestant::level),
		RankingBy("laser_num", players, &Contestant::lasers),
	});
	// The ranking goes out as a "custom_rank" message of its own, through Send and not through
	// Reply.
	Send("custom_rank", {{"gameId", HALL_GAME}, {"userId", USER_ID}, {"tabs", tabs}});
}
}
