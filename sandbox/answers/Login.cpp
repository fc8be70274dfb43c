#include "Answer.h"
#include "Festival.h"
#include "Inbox.h"
#include "Mailbox.h"
#include "MonthCard.h"
#include "Novice.h"
#include "Relics.h"
#include "ServerDay.h"
#include "Sign.h"
#include "SlotsDice.h"
#include "Timetable.h"
#include "Vip.h"
#include "Worth.h"

namespace Rivu {
namespace {
	// The day of the last visit.
	const Note<int64_t> LAST_VISIT{"lastVisit"};
	// The time of the last login.
	const Note<int64_t> LAST_LOGIN{"login"};
	// The time of the login before that, as a text for clients.
	const Note<Text> LOGIN_BEFORE{"lastlogin"};
	// 1 while windows with offers are shown.
	const Note<int> OFFERS_SHOWN{"popups"};
	// 1 when the lobby opens with the notice board.
	const Note<int> BOARD_DUE{"hallNotice"};
	// 1 when it greets a player who comes back.
	const Note<int> COMES_BACK{"fishFirst"};
	// 1 when this day was signed.
	const Note<int> IS_SIGNED{"checkIn"};

	// Notes which windows the lobby opens by itself. Players who did not begin here as newcomers get none.
	void ChooseWindows(Account &account, double now)
	{
		constexpr int USUAL_SHOTS = 10;
		const int64_t today = ServerDay::DayNumber(now);
		const int64_t last = account.Read(LAST_VISIT);
		const bool isNewcomer = account.IsNewcomer();

		// The first day is repeated when the clock stood ahead on it.
		const bool isFirstAhead = last > today && Timetable::PlayerDay(account, double(last * ServerDay::DAY_SECONDS)) == 1;
		if(isNewcomer && (last ? isFirstAhead : !Timetable::AppliesTo(account)))
			Timetable::SetDay(account, now, 1);

		// Newcomers find the notice board in the menu: their first days have enough windows.
		account.Write(BOARD_DUE, !Timetable::AppliesTo(account));
		if(isNewcomer && !last) {
			Mailbox::WriteLetter(account, now, Mailbox::SYSTEM, "System", "string_letter_welcome",
				Account::Rewards({{Account::COINS, 5000}}));
		}

		// Who has been here for a while has fired before.
		if(!account.Has(Notes::SHOTS))
			account.Write(Notes::SHOTS, USUAL_SHOTS);

		account.Write(COMES_BACK, isNewcomer && last && last != today);
		account.Write(LAST_VISIT, today);
	}
}

PREPARE("game_data")
{
	Account &account = server.account;
	// The timetable has these under the same names.
	if(account.IsNewcomer()) {
		for(const Note<int> *offer : {&OFFERS_SHOWN, &Notes::WHEEL_OFFERED})
			account.Write(*offer, Timetable::IsOpen(account, server.Now(), offer->name));
	}
	const bool hasCalendar = account.IsNewcomer() || Festival::HasOwn(account);
	account.Write(IS_SIGNED, !hasCalendar || !MonthlySignIn::IsDue(account, server.Now()));
}

// After login the client gets all data.
ANSWER("bind_user")
{
	const int64_t coins = account.Coins();
	const std::optional<int64_t> refilled = Relics::RefillCoins(account, Now(), Worth::ShotCost(account));

	Worth::UpdateRates(server);
	MonthCard::OnLogin(server);
	ChooseWindows(account, Now());
	account.Write(LOGIN_BEFORE, std::to_string(account.Read(LAST_LOGIN)));
	account.Write(LAST_LOGIN, int64_t(Now()));
	Vip::OnLogin(server);
	account.Write(Inbox::GREETED, 0);
	SlotsDice::OnLogin(account, Now());
	Novice::WriteGuide(account);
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

// The player may have stayed over midnight.
ANSWER("user_info")
{
	MonthCard::OnLogin(server);
	SendAnswerFile("user_info");
}
}
