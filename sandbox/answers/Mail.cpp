// Letters to the player. What lies in one is paid once.
#include "Notices.h"

using namespace std;

namespace Rivu {
namespace {
	// A null `thing` means that the letter brings nothing, and `count` is then unused. The id
	// becomes part of the names of the letter's notes, so it must be unique and must not change
	// later.
	struct Letter {
		int id, from;
		const char *time, *text, *thing;
		int64_t count;
	};
	constexpr int SYSTEM = 1, PLAYER = 4;
	const Letter LETTERS[]{
		{1, SYSTEM, "2026-12-01 10:00:00", "Welcome to the bay!", "user:chip", 5000},
		{2, SYSTEM, "2026-11-28 08:30:00", "购买5点券，获得5张点券", nullptr, 0},
		{3, PLAYER, "2026-11-30 19:12:00", "Thanks for the game last night!", nullptr, 0},
	};

	// Note("read", 2) gives "letter2read".
	Text Note(const char *what, int id) { return Text("letter") + to_string(id) + what; }

	Json Box(const Books &books, int from)
	{
		Json msgs = Json::Array();
		int unread = 0;
		for(const Letter &letter : LETTERS) {
			// Deleted letters drop out here, so they count neither as unread nor in msgCnt.
			if(letter.from != from || books.notes.Has(Note("gone", letter.id)))
				continue;
			bool isRead = books.notes.Has(Note("read", letter.id));
			Json msg{{"id", letter.id}, {"time", letter.time}, {"text", letter.text}, {"from", from == SYSTEM ? "System" : "Player2"}, {"gameid", 28}, {"isRead", int(isRead)},
				{"isReceived", int(books.notes.Has(Note("taken", letter.id)))}};
			if(letter.thing)
				msg.Set("attachment", {{"typeid", "1"}, {"eventid", "gift"}, {"eventparam", 0}, {"create_time", 0}, {"assets", Json::Array({Json{{"itemId", letter.thing}, {"count", letter.count}}})}});
			msgs.Append(msg);
			unread += !isRead;
		}
		return {{"typeid", from}, {"recvCnt", unread}, {"msgCnt", msgs.Size()}, {"msgs", msgs}};
	}
}

// For a player without any notes the system box has 2 unread letters and the other one 1, which
// makes 3.
NOTICE("message") { return Box(books, SYSTEM).At("recvCnt").As<int>() + Box(books, PLAYER).At("recvCnt").As<int>(); }
ANSWER("message_list") { Reply(Box(books, params.At("typeid").As<int>())); }

ANSWER("message_read")
{
	int id = params.At("msgid").As<int>();
	// Noted before the box is built, so that its recvCnt no longer includes this letter.
	books.notes.Set(Note("read", id), 1);
	Json box = Box(books, params.At("typeid").As<int>());
	box.Set("readid", id);
	Reply(box);
}

ANSWER("message_receive")
{
	int id = params.At("msgid").As<int>();
	// An unknown id, a letter without a thing and one already taken match nothing here and end at
	// code 1.
	for(const Letter &letter : LETTERS)
		if(letter.id == id && letter.thing && !books.notes.Has(Note("taken", id))) {
			// This note is what makes a second request for the same letter fail.
			books.notes.Set(Note("taken", id), 1);
			books.Add(letter.thing, letter.count);
			return Reply({{"rewards", Json::Array({Json{{"name", letter.thing}, {"count", letter.count}}})}});
		}
	Reply({{"code", 1}});
}

// 0 is all of them.
ANSWER("message_del")
{
	int id = params.At("msgid").As<int>();
	// Deleting only sets a note for each match; the table and the "read" and "taken" notes stay as
	// they are.
	for(const Letter &letter : LETTERS)
		if(letter.from == params.At("typeid").As<int>() && (!id || letter.id == id))
			books.notes.Set(Note("gone", letter.id), 1);
	Reply(Json::Object());
}
}
