#include "Answer.h"
#include "Inbox.h"
#include "Mailbox.h"
#include "MonthCard.h"
#include "Novice.h"
#include "ReadNote.h"
#include "Relics.h"
#include "ServerDay.h"
#include "Sign.h"
#include "SlotsDice.h"
#include "Timetable.h"
#include "Vip.h"
#include "Worth.h"

namespace Rivu {
namespace {
	// Notes which windows the lobby opens by itself. Players who did not begin here as newcomers get none.
	void ChooseWindows(Account &account, double now)
	{
		int64_t today = ServerDay::DayNumber(now), last = 0;
		int32_t exp = 10;
		READ(account.notes, exp);
		ReadMember(account.notes, "lastVisit", last);
		bool isGreeted = account.notes.Has("newcomer");
		// The first day is repeated when the clock stood ahead on it.
		bool isFirstAhead = last > today && Timetable::PlayerDay(account, double(last * ServerDay::DAY)) == 1;
		if(isGreeted && (last ? isFirstAhead : !Timetable::PlayerDay(account, now)))
			Timetable::SetDay(account, now, 1);
		// Newcomers find the notice board in the menu: their first days have enough windows.
		account.notes.Set("hallNotice", int(!Timetable::PlayerDay(account, now)));
		if(isGreeted && !last)
			Mailbox::WriteLetter(account, now, Mailbox::SYSTEM, "System", "string_letter_welcome",
				Account::Rewards({{Account::COINS, 5000}}));
		account.notes.Set("exp", exp);
		account.notes.Set("fishFirst", int(isGreeted && last && last != today));
		account.notes.Set("lastVisit", today);
	}
}

PREPARE("game_data")
{
	Json &notes = server.account.notes;
	if(notes.Has("newcomer"))
		for(const char *what : {"popups", "store_deal"})
			notes.Set(what, int(Timetable::IsOpen(server.account, server.Now(), what)));
	notes.Set("checkIn", int(!(notes.Has("newcomer") || notes.Has("festival")) || !MonthlySignIn::IsDue(server.account, server.Now())));
}

// After login the client gets all data.
ANSWER("bind_user")
{
	int64_t coins = account.Coins(), toppedUp = Relics::RefillCoins(account, Now(), Worth::ShotCost(account));
	Worth::UpdateMeasure(server);
	MonthCard::OnLogin(server);
	ChooseWindows(account, Now());
	account.notes.Set("lastlogin", std::to_string(ReadNote<int64_t>(account, "login")));
	account.notes.Set("login", int64_t(Now()));
	Vip::OnLogin(server);
	account.notes.Set(Inbox::GREETED, 0);
	SlotsDice::OnLogin(account, Now());
	Novice::OnLogin(account);
	for(const char *file : {"user_info", "game_data", "room_list", "game_new_activity"})
		SendAnswerFile(file);
	if(toppedUp)
		Send("vip", {{"action", "addChipTo"}, {"toNum", toppedUp}, {"artifactToNum", toppedUp - coins}, {"vipToNum", 0}});
}

// The player may have stayed over midnight.
ANSWER("user_info")
{
	MonthCard::OnLogin(server);
	SendAnswerFile("user_info");
}
}
