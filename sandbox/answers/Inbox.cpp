// Daily letters with coins for players of the slot machines, shown in the hall.
#include "Inbox.h"

#include "Answer.h"
#include "DateTime.h"
#include "ReadNote.h"
#include "Relics.h"
#include "ServerDay.h"
#include "Timetable.h"
#include "Worth.h"

namespace Rivu {
namespace {
	constexpr int KEPT = 3;

	// This sum is written into the letter as its text, and receiving reads it back from there.
	int64_t Coins(const Account &account) { return Relics::WithRewardBonus(account, Worth::ScaledGift(account, 10'000)); }
	Text Note(int64_t day) { return "mail" + std::to_string(day); }

	// The letters of the last days. Their ids are numbers of days.
	Json Variant(const Account &account, double now)
	{
		Json list = Json::Array();
		// Runs from today back over KEPT days. For a player on his second day the values of his
		// are 2, 1 and 0, so the third letter is left out as older than his start.
		for(int64_t today = ServerDay::DayNumber(now), day = today; day > today - KEPT; --day) {
			int his = Timetable::PlayerDay(account, now) - int(today - day);
			// The timetable is asked about the letter's own day, by moving the time back whole
			// days. An older letter vanishes once taken, while today's stays in the list, marked
			// as received.
			if(his < 1 || !Timetable::IsOpen(account, now - double((today - day) * ServerDay::DAY), "inbox") ||
				(day != today && account.notes.Has(Note(day))))
				continue;
			bool isTaken = account.notes.Has(Note(day));
			list.Append({{"id", day}, {"gameid", FISH_GAME}, {"from", "System"}, {"text", std::to_string(Coins(account))},
				{"slot_mail_type", 1}, {"isReceived", int(isTaken)},
				{"time", DateTime::FromUnix(double(day * ServerDay::DAY)).Format("yyyy-MM-dd HH:mm:ss")}});
		}
		return {{"readid", 0}, {"msgCnt", list.Size()}, {"recvCnt", list.Size()}, {"list", list}};
	}

	Json Info(const Account &account, double now) { return {{"recharge_double_bonus", false}, {"mail_box_info", Variant(account, now)}}; }
}

bool Inbox::IsDue(const Account &account, double now)
{
	// GREETED holds back the letter when another window has already opened in this visit; the
	// other notes hold it back when it was shown or taken today.
	return !ReadNote<int>(account, GREETED) && Timetable::PlayerDay(account, now) && Timetable::IsOpen(account, now, "inbox") &&
		!ServerDay::WasDoneToday(account, now, "inboxTold") && !account.notes.Has(Note(ServerDay::DayNumber(now)));
}

void Inbox::OnLogin(Sandbox &server)
{
	if(!IsDue(server.account, server.Now()))
		return;
	server.account.notes.Set("inboxTold", ServerDay::DayNumber(server.Now()));
	// Claims the single window of this visit, so that no second one opens over the letter.
	server.account.notes.Set(GREETED, 1);
	server.Send("slot_inbox", {{"action", "get_info"}, {"userId", Account::USER}, {"info", Info(server.account, server.Now())}});
}

ANSWER("slot_inbox_get_info") { Reply({{"userId", USER}, {"info", Info(account, Now())}}); }

// Accepts letters from messages/, too.
ANSWER("slot_inbox_receive")
{
	Json id = params.At("msgid"), told = server.ReadMessageFile("slot_inbox_get_info").At("result").At("info").At("mail_box_info");
	// The letters made here are searched before those of the message file. Both use the same note
	// for the same id, so a letter found in both pays once.
	for(const Json &box : {Variant(account, Now()), told})
		for(const Json &mail : box.At("list").Items())
			if(Text note = Note(mail.At("id").As<int64_t>()); mail.At("id").ToText() == id.ToText() && !account.notes.Has(note)) {
				// Set together with the payment: a repeated request finds the note, passes the
				// letter by and ends at code 1.
				account.notes.Set(note, 1);
				account.Add(Account::COINS, mail.At("text").As<int64_t>());
				return Reply(Json::Object());
			}
	Reply({{"code", 1}});
}
}
