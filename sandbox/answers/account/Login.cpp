#include "sandbox/Answer.h"
#include "sandbox/DataFiller.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/answers/store/VipGifts.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/Relics.h"

using namespace std;

namespace Rivu {
namespace {
	const SavedValue<int64_t> LAST_LOGIN_TIME{"lastLoginTime"};
	// The time of the login before the last one, as a text for clients.
	const SavedValue<Text> LOGIN_TIME_BEFORE{"loginTimeBefore"};
	// Whether the lobby greets a player who comes back.
	const SavedValue<bool> COMES_BACK{"comesBack"};

	// Counts the days of a newcomer from the first visit on. If the clock stood ahead then, the first day begins anew.
	void BeginFirstDay(Account &account, double now)
	{
		if(!account.IsNewcomer())
			return;
		const int64_t lastVisit = account.Read(Saved::LAST_VISIT_DAY);
		const bool isFirstVisit = !lastVisit && !Timetable::AppliesTo(account);
		const bool wasAhead = lastVisit > ServerDay::DayNumber(now) &&
			Timetable::PlayerDay(account, double(lastVisit * ServerDay::DAY_SECONDS)) == 1;
		if(isFirstVisit || wasAhead)
			Timetable::SetDay(account, now, 1);
	}

	void WelcomeNewcomer(Account &account, double now)
	{
		constexpr int64_t WELCOME_COINS = 5000;
		if(account.IsNewcomer() && !account.Has(Saved::LAST_VISIT_DAY)) {
			Mailbox::WriteMail(account, now, Mailbox::SYSTEM, "System", "string_letter_welcome",
				Account::Rewards({{CurrencyId::COINS, WELCOME_COINS}}));
		}
	}

	void BeginVisit(Account &account, double now)
	{
		constexpr int USUAL_SHOTS = 10;
		BeginFirstDay(account, now);
		WelcomeNewcomer(account, now);

		const int64_t lastVisit = account.Read(Saved::LAST_VISIT_DAY);
		account.Write(COMES_BACK, account.IsNewcomer() && lastVisit && lastVisit != ServerDay::DayNumber(now));
		// Only newcomers begin with a count of shots, 0. All other players have fired before.
		if(!account.Has(Saved::SHOTS))
			account.Write(Saved::SHOTS, USUAL_SHOTS);
		account.Write(Saved::LAST_VISIT_DAY, ServerDay::DayNumber(now));
	}
}

// Whether windows with offers open by themselves.
DATA_VALUE("popups", const Account &account, double now)
{
	return account.IsNewcomer() ? Timetable::IsOpen(account, now, "popups") : account.Read(TestSettings::OFFERS_OPEN);
}

// After login the client gets all data.
ANSWER("bind_user")
{
	const int64_t coins = account.Coins();
	const optional<int64_t> refilled = Relics::RefillCoins(account, Now(), Economy::ShotCost(account));

	Economy::UpdateRates(server);
	BeginVisit(account, Now());
	account.Write(LOGIN_TIME_BEFORE, to_string(account.Read(LAST_LOGIN_TIME)));
	account.Write(LAST_LOGIN_TIME, NowSeconds());
	VipGifts::PayNewLevels(server);
	account.Write(Saved::HALL_GREETED, false);
	for(const char *file : {"user_info", "game_data", "room_list", "game_new_activity"})
		SendAnswerFile(file);

	if(refilled) {
		Send("vip",
			{
				{"action", "addChipTo"},
				{"toNum", *refilled},
				{"artifactToNum", *refilled - coins},
				{"vipToNum", 0},
			});
	}
}
}
