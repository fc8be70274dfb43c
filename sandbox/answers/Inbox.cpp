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

	int64_t Coins(const Books &books) { return Relics::Reward(books, Worth::Grown(books, 10'000)); }
	Text Note(int64_t day) { return "mail" + std::to_string(day); }

	// The letters of the last days. Their ids are numbers of days.
	Json Box(const Books &books, double now)
	{
		Json list = Json::Array();
		for(int64_t today = ServerDay::Number(now), day = today; day > today - KEPT; --day) {
			int his = Timetable::Day(books, now) - int(today - day);
			if(his < 1 || !Timetable::IsOpen(books, now - double((today - day) * ServerDay::DAY), "inbox") ||
				(day != today && books.notes.Has(Note(day))))
				continue;
			bool isTaken = books.notes.Has(Note(day));
			list.Append({{"id", day}, {"gameid", FISH_GAME}, {"from", "System"}, {"text", std::to_string(Coins(books))},
				{"slot_mail_type", 1}, {"isReceived", int(isTaken)},
				{"time", DateTime::FromUnix(double(day * ServerDay::DAY)).Format("yyyy-MM-dd HH:mm:ss")}});
		}
		return {{"readid", 0}, {"msgCnt", list.Size()}, {"recvCnt", list.Size()}, {"list", list}};
	}
	Json Info(const Books &books, double now) { return {{"recharge_double_bonus", false}, {"mail_box_info", Box(books, now)}}; }
}

bool Inbox::IsDue(const Books &books, double now)
{
	return !ReadNote<int>(books, GREETED) && Timetable::Day(books, now) && Timetable::IsOpen(books, now, "inbox") &&
		!ServerDay::Has(books, now, "inboxTold") && !books.notes.Has(Note(ServerDay::Number(now)));
}

void Inbox::Greet(Sandbox &server)
{
	if(!IsDue(server.books, server.Now()))
		return;
	server.books.notes.Set("inboxTold", ServerDay::Number(server.Now()));
	server.books.notes.Set(GREETED, 1);
	server.Say("slot_inbox", {{"action", "get_info"}, {"userId", Books::USER}, {"info", Info(server.books, server.Now())}});
}

ANSWER("slot_inbox_get_info") { Reply({{"userId", USER}, {"info", Info(books, Now())}}); }
// Accepts letters from messages/, too.
ANSWER("slot_inbox_receive")
{
	Json id = params.At("msgid"), told = server.Message("slot_inbox_get_info").At("result").At("info").At("mail_box_info");
	for(const Json &box : {Box(books, Now()), told})
		for(const Json &mail : box.At("list").Items())
			if(Text note = Note(mail.At("id").As<int64_t>()); mail.At("id").ToText() == id.ToText() && !books.notes.Has(note)) {
				books.notes.Set(note, 1);
				books.Add(Books::COINS, mail.At("text").As<int64_t>());
				return Reply(Json::Object());
			}
	Reply({{"code", 1}});
}
}
