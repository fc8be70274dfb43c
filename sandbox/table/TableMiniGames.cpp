#include "TableMiniGames.h"

#include "ReadNote.h"
#include "Staging.h"
#include "Time.h"
#include "UnpaidWins.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int COINS = 12, HEARTS = 2, CHEST_COINS[] = {30, 40, 80, 100, 150};
	// The factors on the wheel's fields.
	constexpr int FACTORS[] = {2, 3, 4, 5, 6, 10};
	// How many shots' worth of fish bring one card.
	constexpr double SHOTS_PER_CARD = 2500;
	// The average coin in the mermaid's game, in stakes.
	constexpr int MEAN_COIN = 25;
	constexpr double MEAN_FACTOR = 3.6;
	constexpr const char *OWED = "cards", *STAKES = "cardStakes";
	constexpr double ROBOT_GAME_SECONDS = 22, ROBOT_WAIT_SECONDS = 8;
}

[[maybe_unused]] static const bool isRegistered = TableServer::AddCatchListener([](Sandbox &server, TableServer::Caught &caught) {
	constexpr int CARD = 4;
	if(server.Feature<TableMiniGames>().DropsCard(caught))
		caught.items.Append({{"itemId", CARD}, {"count", 1}});
});

void TableMiniGames::SendCards()
{
	server.account.notes.Set("cards", cards);
	server.Send("miniGame_info", {{"level", 1}, {"cardNum", cards}, {"multi", multi}, {"roomId", Table().Room()}});
}

// A game that was open is over; UnpaidWins pays the rest.
void TableMiniGames::Begin()
{
	cards = ReadNote<int>(server.account, "cards");
	game = 0;
	others.clear();
	if(cards)
		SendCards();
}

void TableMiniGames::Update()
{
	if(!Table().IsSeated())
		return;
	double now = Time::RealTime();
	for(auto &[seatId, since] : map(others))
		if(since > 0 && now >= since) {
			server.Send("mini_game_start",
				{{"seatId", seatId}, {"reason", 0}, {"cardId", int(MERMAID)}, {"multi", 1}, {"reward", Json::Array()}});
			others[seatId] = -now - ROBOT_GAME_SECONDS;
		}
		else if(since < 0 && now >= -since) {
			server.Send("miniGame",
				{{"action", "draw"}, {"seatId", seatId}, {"reason", 0}, {"reward", 3}, {"win", 0}, {"totalWin", 5000}, {"isEnd", 1},
					{"loc", 0}});
			others.erase(seatId);
		}
}

bool TableMiniGames::DropsCard(const TableServer::Caught &caught)
{
	int seatId = caught.seatId;
	if(Table().isQuiet || !Table().dice.IsOneIn(SHOTS_PER_CARD / ConfigTables::MeanMultiple(caught.kind)))
		return false;
	if(seatId == Table().seats.OwnSeat()) {
		server.account.notes.Set("cards", ++cards);
		vector<int64_t> stakes = ReadNote<vector<int64_t>>(server.account, STAKES);
		stakes.push_back(caught.shot.Cost());
		server.account.notes.Set(STAKES, stakes);
	}
	else
		others.try_emplace(seatId, Time::RealTime() + ROBOT_WAIT_SECONDS);
	return true;
}

int64_t TableMiniGames::PayPrize(int64_t coins)
{
	total += coins;
	if(coins)
		Table().seats.PayWin(Table().seats.OwnSeat(), coins, "cards");
	return coins;
}

void TableMiniGames::Start()
{
	int seatId = Table().seats.OwnSeat();
	if(cards < 1) {
		server.Send("mini_game_start", {{"seatId", seatId}, {"reason", 1}});
		return SendCards();
	}
	game = last = Staging::CardGame(server.account).value_or(last == CHIEF ? MERMAID : CHIEF);
	// The stake is the shot that has won the card; for a card that was a gift, the player's present shot.
	vector<int64_t> stakes = ReadNote<vector<int64_t>>(server.account, STAKES);
	multi = max<int64_t>((stakes.empty() ? ConfigTables::WeaponCost(Table().seats[seatId].weaponId) : stakes.front()) / 10, 1);
	total = witches = 0;
	drawn.clear();
	Json start{{"seatId", seatId}, {"reason", 0}, {"cardId", game}, {"multi", multi}};
	Json chests = Json::Array();
	for(int worth : CHEST_COINS)
		chests.Append(worth);
	start.Set(game == MERMAID ? "reward" : "reward1", chests);
	if(game == CHIEF)
		start.Set("reward2", int(size(FACTORS)));
	server.Send("mini_game_start", start);
}

void TableMiniGames::SpendCard()
{
	server.account.notes.Set("cards", --cards);
	vector<int64_t> stakes = ReadNote<vector<int64_t>>(server.account, STAKES);
	if(!stakes.empty())
		stakes.erase(stakes.begin());
	server.account.notes.Set(STAKES, stakes);
}

// The player chooses the place; the server draws what is there.
void TableMiniGames::DrawCard(int loc)
{
	enum { FOUND_MERMAID = 1, FOUND_GOLD, FOUND_WITCH };
	if(auto before = drawn.find(loc); last == MERMAID && before != drawn.end())
		return server.Send("miniGame", before->second);
	if(!game || loc < 0 || loc >= (game == MERMAID ? COINS : int(size(CHEST_COINS))) || (game == CHIEF && !drawn.empty()))
		return Refuse("draw");
	// The card is spent with the first draw.
	if(drawn.empty())
		SpendCard();
	Json &answer = drawn[loc];
	int reward = 0, isEnd = 1;
	int64_t win = 0;
	if(game == CHIEF) {
		reward = CHEST_COINS[Table().dice(int(size(CHEST_COINS)))];
		win = PayPrize(reward * multi);
		UnpaidWins::Set(server.account, OWED, {{Account::COINS, llround(double(total) * (MEAN_FACTOR - 1))}});
	}
	else {
		// The witch lies under as many coins as there are hearts, and never under the first.
		int left = COINS - int(drawn.size()) + 1;
		bool isWitch = Staging::IsLucky(server.account) ? drawn.size() % 4 == 0 : drawn.size() > 1 && Table().dice(left) < HEARTS - witches;
		reward = isWitch ? FOUND_WITCH : Table().dice(3) ? FOUND_GOLD : FOUND_MERMAID;
		win = isWitch ? 0 : PayPrize(multi * (reward == FOUND_MERMAID ? 30 + 10 * Table().dice(4) : 10 + 5 * Table().dice(3)));
		witches += isWitch;
		isEnd = witches == HEARTS || int(drawn.size()) == COINS;
		if(isEnd)
			game = 0;
		// The average number of coins before the last witch.
		int hearts = HEARTS - witches;
		int64_t more = isEnd ? 0 : (left - 1 - hearts) * hearts / (hearts + 1);
		UnpaidWins::Set(server.account, OWED,
			more ? UnpaidWins::ItemCounts{{Account::COINS, more * MEAN_COIN * multi}} : UnpaidWins::ItemCounts());
	}
	answer = {{"action", "draw"}, {"seatId", Table().seats.OwnSeat()}, {"reason", 0}, {"reward", reward}, {"win", win}, {"totalWin", total},
		{"isEnd", isEnd}, {"loc", loc}};
	server.Send("miniGame", answer);
}

void TableMiniGames::Spin()
{
	if(game != CHIEF || drawn.empty())
		return Refuse("spin");
	// Higher factors are rarer.
	int slot = min(Table().dice(int(size(FACTORS))), Table().dice(int(size(FACTORS))));
	int64_t win = PayPrize(total * (FACTORS[slot] - 1));
	game = 0;
	UnpaidWins::Set(server.account, OWED);
	server.Send("miniGame",
		{{"action", "spin"}, {"seatId", Table().seats.OwnSeat()}, {"reason", 0}, {"reward", slot}, {"win", win}, {"totalWin", total}});
}
}
