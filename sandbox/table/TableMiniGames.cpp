#include "TableMiniGames.h"

#include "ReadNote.h"
#include "Staging.h"
#include "Time.h"
#include "UnpaidWins.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int COINS = 12, HEARTS = 2, IN_CHESTS[] = {30, 40, 80, 100, 150};
	// What the wheel makes of it, field by field.
	constexpr int TIMES[] = {2, 3, 4, 5, 6, 10};
	// In shots' worth of fish.
	constexpr double PER_CARD = 2500;
	// What a game of hers brings with each coin that is not the witch, in its stakes.
	constexpr int MEAN_COIN = 25;
	constexpr double MEAN_TIMES = 3.6;
	constexpr const char *OWED = "cards", *STAKES = "cardStakes";
	constexpr double OTHERS_PLAY = 22, OTHERS_WAIT = 8;
}

[[maybe_unused]] static const bool isKnown = TableServer::Tells([](Sandbox &server, TableServer::Caught &caught) {
	constexpr int CARD = 4;
	if(server.At<TableMiniGames>().Drops(caught))
		caught.items.Append({{"itemId", CARD}, {"count", 1}});
});

void TableMiniGames::TellCards()
{
	server.books.notes.Set("cards", cards);
	server.Say("miniGame_info", {{"level", 1}, {"cardNum", cards}, {"multi", multi}, {"roomId", Table().Room()}});
}

// What was under way is over.
void TableMiniGames::Begin()
{
	cards = ReadNote<int>(server.books, "cards");
	game = 0;
	others.clear();
	if(cards)
		TellCards();
}

void TableMiniGames::Update()
{
	if(!Table().IsSeated())
		return;
	double now = Time::RealTime();
	for(auto &[seatId, since] : map(others))
		if(since > 0 && now >= since) {
			server.Say("mini_game_start", {{"seatId", seatId}, {"reason", 0}, {"cardId", int(MERMAID)}, {"multi", 1}, {"reward", Json::Array()}});
			others[seatId] = -now - OTHERS_PLAY;
		}
		else if(since < 0 && now >= -since) {
			server.Say("miniGame", {{"action", "draw"}, {"seatId", seatId}, {"reason", 0}, {"reward", 3}, {"win", 0}, {"totalWin", 5000}, {"isEnd", 1}, {"loc", 0}});
			others.erase(seatId);
		}
}

bool TableMiniGames::Drops(const TableServer::Caught &caught)
{
	int seatId = caught.seatId;
	if(Table().isQuiet || !Table().IsOneIn(PER_CARD / ConfigTables::MeanMultiple(caught.kind)))
		return false;
	if(seatId == Table().OwnSeat()) {
		server.books.notes.Set("cards", ++cards);
		vector<int64_t> stakes = ReadNote<vector<int64_t>>(server.books, STAKES);
		stakes.push_back(caught.shot.Cost());
		server.books.notes.Set(STAKES, stakes);
	}
	else
		others.try_emplace(seatId, Time::RealTime() + OTHERS_WAIT);
	return true;
}

int64_t TableMiniGames::Pay(int64_t coins)
{
	total += coins;
	if(coins)
		Table().Earn(Table().OwnSeat(), coins, "cards");
	return coins;
}

void TableMiniGames::Start()
{
	int seatId = Table().OwnSeat();
	if(cards < 1) {
		server.Say("mini_game_start", {{"seatId", seatId}, {"reason", 1}});
		return TellCards();
	}
	game = last = Staging::CardGame(server.books).value_or(last == CHIEF ? MERMAID : CHIEF);
	// Of the shot that has won it; a card that was given is worth what the player shoots with.
	vector<int64_t> stakes = ReadNote<vector<int64_t>>(server.books, STAKES);
	multi = max<int64_t>((stakes.empty() ? ConfigTables::Cost(Table().WeaponOf(seatId)) : stakes.front()) / 10, 1);
	total = witches = 0;
	drawn.clear();
	Json start{{"seatId", seatId}, {"reason", 0}, {"cardId", game}, {"multi", multi}};
	Json chests = Json::Array();
	for(int worth : IN_CHESTS)
		chests.Append(worth);
	start.Set(game == MERMAID ? "reward" : "reward1", chests);
	if(game == CHIEF)
		start.Set("reward2", int(size(TIMES)));
	server.Say("mini_game_start", start);
}

void TableMiniGames::SpendCard()
{
	server.books.notes.Set("cards", --cards);
	vector<int64_t> stakes = ReadNote<vector<int64_t>>(server.books, STAKES);
	if(!stakes.empty())
		stakes.erase(stakes.begin());
	server.books.notes.Set(STAKES, stakes);
}

// The player chooses the place, the server what lies there.
void TableMiniGames::Draw(int loc)
{
	enum { FOUND_MERMAID = 1, FOUND_GOLD, FOUND_WITCH };
	if(auto before = drawn.find(loc); last == MERMAID && before != drawn.end())
		return server.Say("miniGame", before->second);
	if(!game || loc < 0 || loc >= (game == MERMAID ? COINS : int(size(IN_CHESTS))) || (game == CHIEF && !drawn.empty()))
		return Refuse("draw");
	// Who only looks at it keeps it.
	if(drawn.empty())
		SpendCard();
	Json &answer = drawn[loc];
	int reward = 0, isEnd = 1;
	int64_t win = 0;
	if(game == CHIEF) {
		reward = IN_CHESTS[Table().Dice(int(size(IN_CHESTS)))];
		win = Pay(reward * multi);
		UnpaidWins::Set(server.books, OWED, {{Books::COINS, llround(double(total) * (MEAN_TIMES - 1))}});
	}
	else {
		// She lies under as many coins as he has hearts, and never under the first.
		int left = COINS - int(drawn.size()) + 1;
		bool isWitch = Staging::IsLucky(server.books) ? drawn.size() % 4 == 0 : drawn.size() > 1 && Table().Dice(left) < HEARTS - witches;
		reward = isWitch ? FOUND_WITCH : Table().Dice(3) ? FOUND_GOLD : FOUND_MERMAID;
		win = isWitch ? 0 : Pay(multi * (reward == FOUND_MERMAID ? 30 + 10 * Table().Dice(4) : 10 + 5 * Table().Dice(3)));
		witches += isWitch;
		isEnd = witches == HEARTS || int(drawn.size()) == COINS;
		if(isEnd)
			game = 0;
		// As many as lie before the last witch on average.
		int hearts = HEARTS - witches;
		int64_t more = isEnd ? 0 : (left - 1 - hearts) * hearts / (hearts + 1);
		UnpaidWins::Set(server.books, OWED, more ? UnpaidWins::Things{{Books::COINS, more * MEAN_COIN * multi}} : UnpaidWins::Things());
	}
	answer = {{"action", "draw"}, {"seatId", Table().OwnSeat()}, {"reason", 0}, {"reward", reward}, {"win", win}, {"totalWin", total}, {"isEnd", isEnd}, {"loc", loc}};
	server.Say("miniGame", answer);
}

void TableMiniGames::Spin()
{
	if(game != CHIEF || drawn.empty())
		return Refuse("spin");
	// The great ones are rare.
	int slot = min(Table().Dice(int(size(TIMES))), Table().Dice(int(size(TIMES))));
	int64_t win = Pay(total * (TIMES[slot] - 1));
	game = 0;
	UnpaidWins::Set(server.books, OWED);
	server.Say("miniGame", {{"action", "spin"}, {"seatId", Table().OwnSeat()}, {"reason", 0}, {"reward", slot}, {"win", win}, {"totalWin", total}});
}
}
