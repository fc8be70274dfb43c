// Coins for a player who cannot pay the lowest stake: three times a day, each after a wait.
#include "Answer.h"
#include "ConfigTables.h"
#include "GameRules.h"
#include "ReadNote.h"
#include "ServerDay.h"
#include "SpecialWeapons.h"

namespace Rivu {
namespace {
	constexpr int TIMES = 3, LEAST = 5000, SHOTS = 100, WAIT = 5;

	// When the next ones can be had; it begins with the first question.
	struct Relief {
		int day = 0, taken = 0;
		double since = 0;
		void Read(const Json &in) { READ(in, day, taken, since); }
		Json Write() const { return {{"day", day}, {"taken", taken}, {"since", since}}; }
	};
	// Some shots of his best cannon.
	int Gift(const Books &books) { return std::max(ConfigTables::Cost(ReadNote<int>(books, "gunLevel")) * SHOTS, LEAST); }
	// A spin costs more than a shot: who has played at a machine needs so much, unless he sits at a table.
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
		// It may have begun while the clock stood ahead.
		if(relief.since > now)
			relief.since = now - WAIT;
		if(relief.since <= 0)
			relief.since = now;
		return relief;
	}
}

// Whoever comes on a new day with few shots left, or none, finds enough to play with.
static void PayYesterday(Sandbox &server)
{
	constexpr int ENOUGH = 150;
	Books &books = server.books;
	const int64_t today = ServerDay::Number(server.Now()), last = ReadNote(books, "lastRelief", today);
	books.notes.Set("lastRelief", today);
	const int64_t gift = std::max(int64_t(ConfigTables::Cost(ReadNote<int>(books, "gunLevel"))) * ENOUGH, int64_t(LEAST));
	if(last >= today || books.Coins() >= gift)
		return;
	books.Add(Books::COINS, gift);
	server.Say("fish_benefits", {{"action", "yesterday_send"}, {"userId", Books::USER}, {"reason", 0}, {"chip", gift}});
}

// What he had won and not played out when he left.
static void PayLeft(Sandbox &server)
{
	server.At<TableServer>().StandUp();
	server.Open<SpecialWeapons>();
	UnpaidWins::Pay(server);
}

// When he can have the next, if he needs it.
static void TellNext(Sandbox &server)
{
	if(!IsNeeded(server))
		return;
	Relief relief = Today(server.books, server.Now());
	if(relief.taken >= TIMES)
		return server.Say("fish_benefits", {{"action", "useup"}});
	server.books.notes.Set("relief", relief.Write());
	server.Say("fish_benefits", {{"action", "countdown"}, {"userId", Books::USER}, {"leftTimes", TIMES - relief.taken}, {"sendChips", Gift(server.books)},
		{"senconds", int(std::max(relief.since + WAIT - server.Now(), 0.))}});
}

ANSWER("fish_benefits_login")
{
	// Lobby and hall ask when he comes, and by then he has left his table, also when only his line was cut. The table that
	// asks for him names no game.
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
	bool isDue = IsNeeded(server) && relief.taken < TIMES && server.Now() >= relief.since + WAIT;
	if(isDue) {
		books.notes.Set("relief", Relief{relief.day, ++relief.taken, 0}.Write());
		books.Add(Books::COINS, gift);
	}
	server.Say("fish_benefits", {{"action", "get"}, {"reason", isDue ? 0 : 1}, {"userId", Books::USER}, {"chip", isDue ? gift : 0}});
	// That there is none left is told when he asks for it.
	if(!isDue)
		TellNext(server);
	else if(relief.taken < TIMES)
		server.Say("fish_benefits", {{"action", "timesLeft"}, {"left", TIMES - relief.taken}});
}

ANSWER("fish_benefits_get") { Pay(server); }
ANSWER("table_call2_get_benefits") { Pay(server); }
}
