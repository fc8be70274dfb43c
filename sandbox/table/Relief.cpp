// Coins for a player who cannot pay the lowest stake: three times a day, each after a wait. Messages call it benefits.
#include "TableServer.h"
#include "client/core/CannonLevel.h"
#include "sandbox/Answer.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int TIMES_A_DAY = 3;
	constexpr int WAIT_SECONDS = 5;

	struct Relief {
		int day = 0, takenCount = 0;
		// When the wait has begun: with the first request. 0 before.
		double waitStartTime = 0;
		NOTED_AS({"day", day}, {"taken", takenCount}, {"since", waitStartTime});
	};
	const Note<Relief> RELIEF{"relief"};
	// The last day on which the player asked for relief.
	const Note<int64_t> LAST_RELIEF{"lastRelief"};

	// The price of these shots with the best cannon. Other gifts may count a shot higher, see Worth::GiftOfShots.
	int64_t CoinsFor(const Account &account, int shots)
	{
		constexpr int64_t MIN_COINS = 5000;
		return max(Worth::ShotCost(account) * shots, MIN_COINS);
	}

	int64_t ReliefCoins(const Account &account) { return CoinsFor(account, 100); }

	// A spin costs more than a shot: away from the tables, a player of slot machines needs the lowest bet.
	bool IsReliefNeeded(Sandbox &server)
	{
		const int64_t lowestBet = server.Feature<TableServer>().IsSeated() ? 0 : server.account.Read(Notes::LOWEST_BET);
		return server.account.Coins() < max<int64_t>(ConfigTables::WeaponCost(CannonLevel::FIRST), lowestBet);
	}

	Relief ReliefAt(const Account &account, double now)
	{
		Relief relief = account.Read(RELIEF);
		if(int today = ServerDay::DayNumber(now); relief.day != today)
			relief = {.day = today};
		// The clock may have stood ahead at that time.
		if(relief.waitStartTime > now)
			relief.waitStartTime = now - WAIT_SECONDS;
		if(relief.waitStartTime <= 0)
			relief.waitStartTime = now;
		return relief;
	}

	// Gives a player who comes back on a new day with few coins enough for some shots.
	void PayNewDay(Sandbox &server)
	{
		constexpr int NEW_DAY_SHOTS = 150;
		Account &account = server.account;
		const int64_t today = ServerDay::DayNumber(server.Now());
		const bool isNewDay = account.Has(LAST_RELIEF) && account.Read(LAST_RELIEF) < today;
		account.Write(LAST_RELIEF, today);
		const int64_t gift = CoinsFor(account, NEW_DAY_SHOTS);
		if(!isNewDay || account.Coins() >= gift)
			return;

		account.Add(Account::COINS, gift);
		server.Send("fish_benefits",
			{
				{"action", "yesterday_send"},
				{"userId", Account::USER_ID},
				{"reason", 0},
				{"chip", gift},
			});
	}

	// Tells when the next relief can be had, if it is needed.
	void SendNextRelief(Sandbox &server)
	{
		if(!IsReliefNeeded(server))
			return;

		const Relief relief = ReliefAt(server.account, server.Now());
		if(relief.takenCount >= TIMES_A_DAY)
			return server.Send("fish_benefits", {{"action", "useup"}});

		server.account.Write(RELIEF, relief);
		server.Send("fish_benefits",
			{
				{"action", "countdown"},
				{"userId", Account::USER_ID},
				{"leftTimes", TIMES_A_DAY - relief.takenCount},
				{"sendChips", ReliefCoins(server.account)},
				{"senconds", int(max(relief.waitStartTime + WAIT_SECONDS - server.Now(), 0.))},
			});
	}

	void PayRelief(Sandbox &server)
	{
		PayNewDay(server);
		Account &account = server.account;
		Relief relief = ReliefAt(account, server.Now());

		const bool isDue = IsReliefNeeded(server) && relief.takenCount < TIMES_A_DAY && server.Now() >= relief.waitStartTime + WAIT_SECONDS;
		const int64_t coins = isDue ? ReliefCoins(account) : 0;
		if(isDue) {
			++relief.takenCount;
			relief.waitStartTime = 0;
			account.Write(RELIEF, relief);
			account.Add(Account::COINS, coins);
		}

		server.Send("fish_benefits",
			{
				{"action", "get"},
				{"reason", Sandbox::ResultCode(isDue)},
				{"userId", Account::USER_ID},
				{"chip", coins},
			});
		// A client that asks too often hears that none is left.
		if(!isDue)
			SendNextRelief(server);
		else if(relief.takenCount < TIMES_A_DAY)
			server.Send("fish_benefits", {{"action", "timesLeft"}, {"left", TIMES_A_DAY - relief.takenCount}});
	}
}

ANSWER("fish_benefits_login")
{
	// Lobby and hall send a gameId: by then the player has left the table,
	// also when the connection was lost. The request of the table has none.
	if(params.Has("gameId"))
		Feature<TableServer>().EndAbandonedVisit();
	PayNewDay(server);
	SendNextRelief(server);
}

ANSWER("fish_benefits_get") { PayRelief(server); }
ANSWER("table_call2_get_benefits") { PayRelief(server); }
}
