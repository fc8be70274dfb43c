// The slots hall's ranking by coins, levels and lasers, with the player's place.
#include "Answer.h"
#include "ItemId.h"
#include "Levels.h"
#include "OtherPlayers.h"
#include "TableServer.h"

using namespace std;

namespace Rivu {
namespace {
	struct RankedPlayer {
		int64_t id;
		Text name;
		int level, vip;
		int64_t coins, lasers;
	};

	RankedPlayer OwnEntry(const Account &account)
	{
		RankedPlayer player{
			.id = Account::USER_ID,
			.name = account.Read(Notes::NAME),
			.level = Levels::LevelOf(account),
			.vip = account.Read(Notes::VIP).level,
			.coins = account.Coins(),
			.lasers = 0,
		};
		// Adds up the counts of all laser items. The loop walks through the ids, so those from
		// LASER1 to LASER4 must follow each other without other items between them.
		for(int laser = ItemId::LASER1; laser <= ItemId::LASER4; ++laser)
			player.lasers += account.Count(Account::Item(laser));
		return player;
	}

	// Adds the other players at the last table, with the coins that they had there.
	void AddNeighbours(const TableServer &table, vector<RankedPlayer> &players)
	{
		// The remainder of a division by 9 gives 0 to 8 lasers: an id of 100 gives 1, at every
		// request.
		constexpr int64_t MAX_LASERS = 8;
		if(!table.CurrentRoomId())
			return;

		for(int seatId = 1; seatId <= TableSeats::SEATS; ++seatId) {
			if(seatId == table.seats.OwnSeatId())
				continue;
			const Json player = table.seats.PlayerAt(seatId);
			const int64_t id = table.seats.UserIdOf(seatId);
			players.push_back({
				.id = id,
				.name = player.At("nm").ToText(),
				.level = player.At("uLv").As<int>(),
				.vip = player.At("vipLv").As<int>(),
				.coins = player.At("chip").As<int64_t>(),
				// Nobody knows a neighbour's lasers: a number that stays the same for each player.
				.lasers = id % (MAX_LASERS + 1),
			});
		}
	}

	// Collects the player first, then the ranked others and last the neighbours. The order matters
	// for ties, as the sorting is stable: with equal values the player stands above the rest.
	vector<RankedPlayer> AllPlayers(Sandbox &server)
	{
		const Account &account = server.account;
		vector<RankedPlayer> players{OwnEntry(account)};
		for(const auto &other : OtherPlayers::RANKED) {
			int64_t id = OtherPlayers::UserIdAt(other.seatId, other.robot);
			players.push_back({
				.id = id,
				.name = OtherPlayers::NameOf(account, id),
				.level = other.level,
				.vip = OtherPlayers::VipLevelOf(id),
				.coins = other.coins,
				.lasers = other.lasers,
			});
		}

		AddNeighbours(server.Feature<TableServer>(), players);
		return players;
	}

	// The list is taken by value because each ranking sorts its own copy. The given function
	// supplies both the key for sorting and the number shown as rankValue, so the two cannot
	// differ.
	Json RankingBy(const char *name, vector<RankedPlayer> players, function<int64_t(const RankedPlayer &)> value)
	{
		// With greater the highest value comes first.
		ranges::stable_sort(players, greater(), value);
		Json rows = Json::Array();
		for(const RankedPlayer &player : players) {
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
	// Collected once for the three tabs, so they show the same players with the same numbers and
	// differ only in their order.
	const vector<RankedPlayer> players = AllPlayers(server);
	const Json tabs = Json::Array({
		RankingBy("user_chip", players, &RankedPlayer::coins),
		RankingBy("user_level", players, &RankedPlayer::level),
		RankingBy("laser_num", players, &RankedPlayer::lasers),
	});
	Send("custom_rank", {{"gameId", HALL_GAME}, {"userId", USER_ID}, {"tabs", tabs}});
}
}
