// Coins for a player who cannot pay the lowest stake: three times a day, each after a wait.
#include "Answer.h"
#include "ConfigTables.h"
#include "GameRules.h"
#include "ReadNote.h"
#include "ServerDay.h"
#include "SpecialWeapons.h"

namespace Rivu {
namespace {
	constexpr int TIMES_A_DAY = 3, MIN_COINS = 5000, GIFT_SHOTS = 100, WAIT_SECONDS = 5;

	// `since` is when the wait has begun: with the first request.
	struct Relief {
		int day = 0, taken = 0;
		double since = 0;
		void Read(const Json &in) { READ(in, day, taken, since); }
		Json Write() const { return {{"day", day}, {"taken", taken}, {"since", since}}; }
	};
	// Some shots of the player's best cannon.
	int Gift(const Books &books) { return std::max(ConfigTables::Cost(ReadNote<int>(books, "gunLevel")) * GIFT_SHOTS, MIN_COINS); }
	// A spin costs more than a shot: away from the tables, a player of slot machines needs the lowest bet.
	bool IsNeeded(Sandbox &server)
	{
		int lowestBet = server.At<TableServer>().IsSeated() ? 0 : ReadNote<int>(server.books, "lowestBet");
		return server.books.Coins() < std::max(ConfigTables::Cost(GameRules::FIRST_CANNON), lowestBet);
	}
	Relief Today(const Books &books, double now)
	{
		Relief relief = ReadNote<Relief>(books, "relief");
		if(int today = int(ServerDay::Number(now)); relief.day != today)
			relief = {today, 0, 0};
		// The clock may have stood ahead at that time.
		if(relief.since > now)
			relief.since = now - WAIT_SECONDS;
		if(relief.since <= 0)
			relief.since = now;
		return relief;
	}
}

// A player who comes on a new day with too few coins gets enough for some shots.
static void PayYesterday(Sandbox &server)
{
	constexpr int NEW_DAY_SHOTS = 150;
	Books &books = server.books;
	const int64_t today = ServerDay::Number(server.Now()), last = ReadNote(books, "lastRelief", today);
	books.notes.Set("lastRelief", today);
	const int64_t gift = std::max(int64_t(ConfigTables::Cost(ReadNote<int>(books, "gunLevel"))) * NEW_DAY_SHOTS, int64_t(MIN_COINS));
	if(last >= today || books.Coins() >= gift)
		return;
	books.Add(Books::COINS, gift);
	server.Say("fish_benefits", {{"action", "yesterday_send"}, {"userId", Books::USER}, {"reason", 0}, {"chip", gift}});
}

// Pays what was won at a table and not yet paid when the player left.
static void PayLeft(Sandbox &server)
{
	server.At<TableServer>().StandUp();
	server.Open<SpecialWeapons>();
	UnpaidWins::Pay(server);
}

// Tells when the next relief can be had, if it is needed.
static void TellNext(Sandbox &server)
{
	if(!IsNeeded(server))
		return;
	Relief relief = Today(server.books, server.Now());
	if(relief.taken >= TIMES_A_DAY)
		return server.Say("fish_benefits", {{"action", "useup"}});
	server.books.notes.Set("relief", relief.Write());
	server.Say("fish_benefits",
		{{"action", "countdown"}, {"userId", Books::USER}, {"leftTimes", TIMES_A_DAY - relief.taken}, {"sendChips", Gift(server.books)},
			{"senconds", int(std::max(relief.since + WAIT_SECONDS - server.Now(), 0.))}});
}

ANSWER("fish_benefits_login")
{
	// Lobby and hall send a gameId: by then the player has left the table, also when the connection was lost. The request of the table
	// has none.
	if(params.Has("gameId"))
		PayLeft(server);
	PayYesterday(server);
	TellNext(server);
}

static void Pay(Sandbox &server)
{
	PayYesterday(server);
	Books &books = server.books;
	Relief relief = Today(books, server.Now());
	int gift = Gift(books);
	bool isDue = IsNeeded(server) && relief.taken < TIMES_A_DAY && server.Now() >= relief.since + WAIT_SECONDS;
	if(isDue) {
		books.notes.Set("relief", Relief{relief.day, ++relief.taken, 0}.Write());
		books.Add(Books::COINS, gift);
	}
	server.Say("fish_benefits", {{"action", "get"}, {"reason", isDue ? 0 : 1}, {"userId", Books::USER}, {"chip", isDue ? gift : 0}});
	// A client that asks too often hears that none is left.
	if(!isDue)
		TellNext(server);
	else if(relief.taken < TIMES_A_DAY)
		server.Say("fish_benefits", {{"action", "timesLeft"}, {"left", TIMES_A_DAY - relief.taken}});
}

ANSWER("fish_benefits_get") { Pay(server); }
ANSWER("table_call2_get_benefits") { Pay(server); }
}
