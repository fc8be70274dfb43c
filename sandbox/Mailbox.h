#pragma once

#include "Sandbox.h"

namespace Rivu {
// What is written to the player, beside the letters that everybody gets.
struct Mailbox {
	enum From { SYSTEM = 1, PLAYER = 4 };
	// `gifts` are as other rewards, [{"name": "user:chip", "count": 1000}]. It is kept for so many days, else for as long as there is room.
	static void Write(Books &books, double now, From kind, const Text &from, const Text &text, const Json &gifts = Json::Array(), int days = 0);
	// One that he need not open: what lies in it is his at once, and he is told.
	static void HandOver(Sandbox &server, const Text &from, const Text &text, const Json &gifts);
	// What he had earned and not collected when its time was over; nothing when there is none.
	static void WriteLeft(Books &books, double now, const Text &from, const std::map<Text, int64_t> &things, const Text &text);

	// Whoever keeps what can be left over says under which note, and writes it when he is asked:
	//
	//     LEFT_OVER("journey") { EndDay(server); }
	//
	// That is when he comes, when his day changes, and when he opens his mail.
	using Writer = void (*)(Sandbox &server);
	static bool Know(const char *note, Writer writer);
	static void WriteAllLeft(Sandbox &server);
};
}

#define LEFT_OVER(note) TASK_FOR(::Rivu::Mailbox::Know, note)
