#pragma once

#include "Books.h"

namespace Rivu {
// What is written to the player, beside the letters that everybody gets.
struct Letters {
	enum From { SYSTEM = 1, PLAYER = 4 };
	// `gifts` are as other rewards, [{"name": "user:chip", "count": 1000}].
	static void Write(Books &books, double now, From kind, const Text &from, const Text &text, const Json &gifts = Json::Array());
	// What he had earned and not collected when its time was over; nothing when there is none.
	static void WriteLeft(Books &books, double now, const Text &from, const std::map<Text, int64_t> &things, const Text &text);
};
}
