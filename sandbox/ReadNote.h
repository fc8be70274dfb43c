#pragma once

#include "Account.h"

namespace Rivu {
// A note in the account: a number, or something that can Read itself. `otherwise` when there is none. A document is a copy:
// to change the note, Set it again.
template <class T> T ReadNote(const Account &account, const Text &name, T otherwise = {})
{
	ReadMember(account.notes, name, otherwise);
	if constexpr(std::same_as<T, Json>)
		return otherwise.Clone();
	else
		return otherwise;
}

// `names` as a macro spells its arguments: "week, day".
template <class... T> Json WriteMembers(std::string_view names, const T &...members)
{
	auto write = [](const auto &member) -> Json {
		if constexpr(requires { member.Write(); })
			return member.Write();
		else
			return member;
	};
	Json note = Json::Object();
	auto next = [&] {
		std::string_view name = names.substr(0, names.find(','));
		names.remove_prefix(std::min(names.size(), name.size() + 2));
		return name;
	};
	(note.Set(next(), write(members)), ...);
	return note;
}
}

// The members of a struct that a note keeps, under their own names:
//
//     struct Card { int until = 0, taken = 0; NOTED(until, taken); };
//     Card card = ReadNote<Card>(account, "card");
//     account.notes.Set("card", card.Write());
#define NOTED(...) \
	void Read(const Json &in) { READ(in, __VA_ARGS__); } \
	Json Write() const { return ::Rivu::WriteMembers(#__VA_ARGS__, __VA_ARGS__); }
