// Coins for a player who cannot pay the lowest stake: three times a day, each after a wait. Messages call them benefits.
#include "CrabWeapons.h"
#include "LasersAndBombs.h"
#include "UnpaidWins.h"
#include "client/core/CannonLevel.h"
#include "sandbox/Answer.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/Economy.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int TIMES_A_DAY = 3;
	constexpr int WAIT_SECONDS = 5;

	struct BenefitState {
		int day = 0, claimedCount = 0;
		// The wait begins with the first request.
		optional<int64_t> waitStartTime{};
		SAVED(day, claimedCount, waitStartTime);
	};
	const SavedValue<BenefitState> BENEFITS{"benefits"};
	// The last day on which the player asked for one.
	const SavedValue<int64_t> LAST_BENEFIT_DAY{"lastBenefitDay"};

	// The price of these shots with the best cannon. Other gifts may count a shot higher, see Economy::GiftOfShots.
	int64_t CoinsFor(const Account &account, int shots)
	{
		constexpr int64_t MIN_COINS = 5000;
		return max(Economy::ShotCost(account) * shots, MIN_COINS);
	}

	int64_t BenefitCoins(const Account &account) { return CoinsFor(account, 100); }

	// A spin costs more than a shot: away from the tables, a player of slot machines needs the lowest bet.
	bool IsBenefitNeeded(Sandbox &server)
	{
		const int64_t lowestBet = server.Feature<TableServer>().IsSeated() ? 0 : server.account.Read(Saved::LOWEST_BET);
		return server.account.Coins() < max<int64_t>(ConfigTables::WeaponCost(CannonLevel::FIRST), lowestBet);
	}

	BenefitState BenefitAt(const Account &account, int64_t now)
	{
		BenefitState benefit = account.Read(BENEFITS);
		if(int today = ServerDay::DayNumber(double(now)); benefit.day != today)
			benefit = {.day = today};
		// The clock may have stood ahead at that time.
		if(benefit.waitStartTime > now)
			benefit.waitStartTime = now - WAIT_SECONDS;
		if(!benefit.waitStartTime)
			benefit.waitStartTime = now;
		return benefit;
	}

	// Gives a player who comes back on a new day with few coins enough for some shots.
	void PayNewDay(Sandbox &server)
	{
		constexpr int NEW_DAY_SHOTS = 150;
		Account &account = server.account;
		const int64_t today = ServerDay::DayNumber(server.Now());
		const bool isNewDay = account.Has(LAST_BENEFIT_DAY) && account.Read(LAST_BENEFIT_DAY) < today;
		account.Write(LAST_BENEFIT_DAY, today);
		const int64_t gift = CoinsFor(account, NEW_DAY_SHOTS);
		if(!isNewDay || account.Coins() >= gift)
			return;

		account.Add(CurrencyId::COINS, gift);
		server.Send("fish_benefits",
			{
				{"action", "yesterday_send"},
				{"userId", Account::USER_ID},
				{"reason", 0},
				{"chip", gift},
			});
	}

	// Tells when the next benefit can be had, if it is needed.
	void SendNextBenefit(Sandbox &server)
	{
		if(!IsBenefitNeeded(server))
			return;

		const BenefitState benefit = BenefitAt(server.account, server.NowSeconds());
		if(benefit.claimedCount >= TIMES_A_DAY)
			return server.Send("fish_benefits", {{"action", "useup"}});

		server.account.Write(BENEFITS, benefit);
		server.Send("fish_benefits",
			{
				{"action", "countdown"},
				{"userId", Account::USER_ID},
				{"leftTimes", TIMES_A_DAY - benefit.claimedCount},
				{"sendChips", BenefitCoins(server.account)},
				{"senconds", max<int64_t>(*benefit.waitStartTime + WAIT_SECONDS - server.NowSeconds(), 0)},
			});
	}

	void PayBenefit(Sandbox &server)
	{
		PayNewDay(server);
		Account &account = server.account;
		BenefitState benefit = BenefitAt(account, server.NowSeconds());

		const bool isDue = IsBenefitNeeded(server) && benefit.claimedCount < TIMES_A_DAY &&
			server.NowSeconds() >= *benefit.waitStartTime + WAIT_SECONDS;
		const int64_t coins = isDue ? BenefitCoins(account) : 0;
		if(isDue) {
			++benefit.claimedCount;
			benefit.waitStartTime.reset();
			account.Write(BENEFITS, benefit);
			account.Add(CurrencyId::COINS, coins);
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
			SendNextBenefit(server);
		else if(benefit.claimedCount < TIMES_A_DAY)
			server.Send("fish_benefits", {{"action", "timesLeft"}, {"left", TIMES_A_DAY - benefit.claimedCount}});
	}
}

ANSWER("fish_benefits_login")
{
	// Lobby and hall send a gameId: by then the player has left the table,
	// also when the connection was lost. The request of the table has none.
	if(params.Has("gameId")) {
		Feature<TableServer>().EndVisit();
		server.StartAnew<LasersAndBombs>();
		server.StartAnew<CrabWeapons>();
		UnpaidWins::MailToPlayer(server);
	}
	PayNewDay(server);
	SendNextBenefit(server);
}

ANSWER("fish_benefits_get") { PayBenefit(server); }
ANSWER("table_call2_get_benefits") { PayBenefit(server); }
}
