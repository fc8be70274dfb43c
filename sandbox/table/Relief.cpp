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
		NOTED(day, taken, since);
	};

	// Some shots of the player's best cannon.
	int Gift(const Account &account)
	{
		return std::max(ConfigTables::WeaponCost(ReadNote<int>(account, "gunLevel")) * GIFT_SHOTS, MIN_COINS);
	}

	// A spin costs more than a shot: away from the tables, a player of slot machines needs the lowest bet.
	bool IsNeeded(Sandbox &server)
	{
		int lowestBet = server.Feature<TableServer>().IsSeated() ? 0 : ReadNote<int>(server.account, "lowestBet");
		return server.account.Coins() < std::max(ConfigTables::WeaponCost(GameRules::FIRST_CANNON), lowestBet);
	}

	Relief Today(const Account &account, double now)
	{
		Relief relief = ReadNote<Relief>(account, "relief");
		if(int today = int(ServerDay::DayNumber(now)); relief.day != today)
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
	Account &account = server.account;
	const int64_t today = ServerDay::DayNumber(server.Now()), last = ReadNote(account, "lastRelief", today);
	account.notes.Set("lastRelief", today);
	const int64_t gift = std::max(int64_t(ConfigTables::WeaponCost(ReadNote<int>(account, "gunLevel"))) * NEW_DAY_SHOTS,
		int64_t(MIN_COINS));
	if(last >= today || account.Coins() >= gift)
		return;
	account.Add(Account::COINS, gift);
	server.Send("fish_benefits", {{"action", "yesterday_send"}, {"userId", Account::USER}, {"reason", 0}, {"chip", gift}});
}

// Pays what was won at a table and not yet paid when the player left.
static void PayLeft(Sandbox &server)
{
	server.Feature<TableServer>().StandUp();
	server.Open<SpecialWeapons>();
	UnpaidWins::MailToPlayer(server);
}

// Tells when the next relief can be had, if it is needed.
static void SendNext(Sandbox &server)
{
	if(!IsNeeded(server))
		return;
	Relief relief = Today(server.account, server.Now());
	if(relief.taken >= TIMES_A_DAY)
		return server.Send("fish_benefits", {{"action", "useup"}});
	server.account.notes.Set("relief", relief.Write());
	server.Send("fish_benefits",
		{{"action", "countdown"}, {"userId", Account::USER}, {"leftTimes", TIMES_A_DAY - relief.taken}, {"sendChips", Gift(server.account)},
			{"senconds", int(std::max(relief.since + WAIT_SECONDS - server.Now(), 0.))}});
}

ANSWER("fish_benefits_login")
{
	// Lobby and hall send a gameId: by then the player has left the table, also when the connection was lost. The request of the table
	// has none.
	if(params.Has("gameId"))
		PayLeft(server);
	PayYesterday(server);
	SendNext(server);
}

static void Pay(Sandbox &server)
{
	PayYesterday(server);
	Account &account = server.account;
	Relief relief = Today(account, server.Now());
	int gift = Gift(account);
	bool isDue = IsNeeded(server) && relief.taken < TIMES_A_DAY && server.Now() >= relief.since + WAIT_SECONDS;
	if(isDue) {
		account.notes.Set("relief", Relief{relief.day, ++relief.taken, 0}.Write());
		account.Add(Account::COINS, gift);
	}
	server.Send("fish_benefits", {{"action", "get"}, {"reason", isDue ? 0 : 1}, {"userId", Account::USER}, {"chip", isDue ? gift : 0}});
	// A client that asks too often hears that none is left.
	if(!isDue)
		SendNext(server);
	else if(relief.taken < TIMES_A_DAY)
		server.Send("fish_benefits", {{"action", "timesLeft"}, {"left", TIMES_A_DAY - relief.taken}});
}

ANSWER("fish_benefits_get") { Pay(server); }
ANSWER("table_call2_get_benefits") { Pay(server); }
}
