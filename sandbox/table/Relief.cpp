// Coins for a player who cannot pay the cheapest shot: three times a day, each after a wait.
#include "Answer.h"
#include "FishBook.h"
#include "Noted.h"
#include "SpecialWeapons.h"

namespace Rivu {
namespace {
	constexpr int TIMES = 3, LEAST = 5000, SHOTS = 20, WAIT = 5;
	constexpr double DAY = 86400;

	// When the next ones can be had; it begins with the first question.
	struct Relief {
		int day = 0, taken = 0;
		double since = 0;
		void Read(const Json &in) { READ(in, day, taken, since); }
		Json Write() const { return {{"day", day}, {"taken", taken}, {"since", since}}; }
	};
	// Some shots of his best cannon.
	int Gift(const Books &books) { return std::max(FishBook::Cost(Noted<int>(books, "gunLevel")) * SHOTS, LEAST); }
	bool IsNeeded(const Books &books) { return books.Coins() < FishBook::Cost(2101); }
	Relief Today(const Books &books, double now)
	{
		Relief relief = Noted<Relief>(books, "relief");
		if(int today = int(now / DAY); relief.day != today)
			relief = {today, 0, 0};
		if(relief.since <= 0)
			relief.since = now;
		return relief;
	}
}

// What he left yesterday, when he went with nothing, waits for him.
static void PayYesterday(Sandbox &server)
{
	Relief relief = Noted<Relief>(server.books, "relief");
	if(relief.day != int(server.Now() / DAY) - 1 || relief.since <= 0 || relief.taken >= TIMES)
		return;
	int gift = Gift(server.books);
	server.books.notes.Remove("relief");
	server.books.Add(Books::COINS, gift);
	server.Say({{"cmd", "fish_benefits"}, {"result", {{"action", "yesterday_send"}, {"userId", Books::USER}, {"reason", 0}, {"chip", gift}}}});
}

// What he had won and not played out when he left.
static void PayLeft(Sandbox &server)
{
	server.At<TableServer>().StandUp();
	server.Open<SpecialWeapons>();
	UnpaidWins::Pay(server);
}

ANSWER("fish_benefits_login")
{
	// Lobby and hall ask when he comes, and by then he has left his table, also when only his line was cut. The table that
	// asks for him names no game.
	if(params.Has("gameId"))
		PayLeft(server);
	PayYesterday(server);
	Relief relief = Today(books, Now());
	if(!IsNeeded(books))
		return;
	if(relief.taken >= TIMES)
		return Say("fish_benefits", {{"action", "useup"}});
	books.notes.Set("relief", relief.Write());
	Say("fish_benefits", {{"action", "countdown"}, {"userId", USER}, {"leftTimes", TIMES - relief.taken}, {"sendChips", Gift(books)},
		{"senconds", int(std::max(relief.since + WAIT - Now(), 0.))}});
}

static void Pay(Sandbox &server)
{
	PayYesterday(server);
	Books &books = server.books;
	Relief relief = Today(books, server.Now());
	int gift = Gift(books);
	bool isDue = IsNeeded(books) && relief.taken < TIMES && server.Now() >= relief.since + WAIT;
	if(isDue) {
		books.notes.Set("relief", Relief{relief.day, ++relief.taken, 0}.Write());
		books.Add(Books::COINS, gift);
	}
	server.Say({{"cmd", "fish_benefits"}, {"result", {{"action", "get"}, {"reason", isDue ? 0 : 1}, {"userId", Books::USER}, {"chip", isDue ? gift : 0}}}});
	// That there is none left is told when he asks for it.
	if(isDue && relief.taken < TIMES)
		server.Say({{"cmd", "fish_benefits"}, {"result", {{"action", "timesLeft"}, {"left", TIMES - relief.taken}}}});
}

ANSWER("fish_benefits_get") { Pay(server); }
ANSWER("table_call2_get_benefits") { Pay(server); }
}
