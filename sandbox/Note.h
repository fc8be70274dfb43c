#pragma once

#include "Json.h"

namespace Rivu {
// Something that the server remembers of the player: its name in the account's file, its type, and what holds before it is noted.
//
//     const Note<int> COINS_GIVEN{"coinsGiven"};
//     account.Write(COINS_GIVEN, account.Read(COINS_GIVEN) + 1);
//
// Notes of a single feature stand in its source, those of several in Notes.h.
template <class T> struct Note {
	Text name;
	T otherwise{};
};

// The form in the file: a struct lists its members with NOTED.
template <class T> Json ToNote(const T &value)
{
	if constexpr(requires { value.Write(); })
		return value.Write();
	else if constexpr(requires { value.begin()->Write(); }) {
		Json list = Json::Array();
		for(const auto &item : value)
			list.Append(item.Write());
		return list;
	}
	else
		return value;
}

// A document is a copy: to change the note, write it again.
template <class T> T ReadNote(const Json &notes, const Note<T> &note)
{
	T value = note.otherwise;
	ReadMember(notes, note.name, value);
	if constexpr(std::same_as<T, Json>)
		return value.Clone();
	else
		return value;
}

// `names` as a macro spells its arguments: "week, day".
template <class... T> Json WriteMembers(std::string_view names, const T &...members)
{
	Json note = Json::Object();
	auto next = [&] {
		std::string_view name = names.substr(0, names.find(','));
		names.remove_prefix(std::min(names.size(), name.size() + 2));
		return name;
	};
	(note.Set(next(), ToNote(members)), ...);
	return note;
}
}

// The members of a struct that a note keeps, under their own names:
//
//     struct Card { int until = 0, taken = 0; NOTED(until, taken); };
//     const Note<Card> CARD{"card"};
#define NOTED(...) NOTED_AS(#__VA_ARGS__, __VA_ARGS__)
// Like NOTED, where the players' accounts have other names than the members.
#define NOTED_AS(names, ...) \
	void Read(const Json &in) { ::Engine::ReadMembers(in, false, names, __VA_ARGS__); } \
	Json Write() const { return ::Rivu::WriteMembers(names, __VA_ARGS__); }
