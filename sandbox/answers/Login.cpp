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
	void Greet(Books &books, double now)
	{
		int64_t today = ServerDay::Number(now), last = 0;
		int32_t exp = 10;
		READ(books.notes, exp);
		ReadMember(books.notes, "lastVisit", last);
		bool isGreeted = books.notes.Has("newcomer");
		// The first day is repeated when the clock stood ahead on it.
		bool isFirstAhead = last > today && Timetable::Day(books, double(last * ServerDay::DAY)) == 1;
		if(isGreeted && (last ? isFirstAhead : !Timetable::Day(books, now)))
			Timetable::SetDay(books, now, 1);
		// Newcomers find the notice board in the menu: their first days have enough windows.
		books.notes.Set("hallNotice", int(!Timetable::Day(books, now)));
		if(isGreeted && !last)
			Mailbox::Write(books, now, Mailbox::SYSTEM, "System", "string_letter_welcome", Books::Rewards({{Books::COINS, 5000}}));
		books.notes.Set("exp", exp);
		books.notes.Set("fishFirst", int(isGreeted && last && last != today));
		books.notes.Set("lastVisit", today);
	}
}

PREPARE("game_data")
{
	Json &notes = server.books.notes;
	if(notes.Has("newcomer"))
		for(const char *what : {"popups", "store_deal"})
			notes.Set(what, int(Timetable::IsOpen(server.books, server.Now(), what)));
	notes.Set("checkIn", int(!(notes.Has("newcomer") || notes.Has("festival")) || !MonthlySignIn::IsDue(server.books, server.Now())));
}

// After login the client gets all data.
ANSWER("bind_user")
{
	int64_t coins = books.Coins(), toppedUp = Relics::Greet(books, Now(), Worth::Shot(books));
	Worth::Measure(server);
	MonthCard::Greet(server);
	Greet(books, Now());
	books.notes.Set("lastlogin", std::to_string(ReadNote<int64_t>(books, "login")));
	books.notes.Set("login", int64_t(Now()));
	Vip::Greet(server);
	books.notes.Set(Inbox::GREETED, 0);
	SlotsDice::Greet(books, Now());
	Novice::Greet(books);
	for(const char *file : {"user_info", "game_data", "room_list", "game_new_activity"})
		SayFile(file);
	if(toppedUp)
		Say("vip", {{"action", "addChipTo"}, {"toNum", toppedUp}, {"artifactToNum", toppedUp - coins}, {"vipToNum", 0}});
}

// The player may have stayed over midnight.
ANSWER("user_info")
{
	MonthCard::Greet(server);
	SayFile("user_info");
}
}
