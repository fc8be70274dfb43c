#pragma once

#include "engine/core/JsonFields.h"

namespace Rivu {
// A value that the server remembers for the player. It has a name in the account's file, a type, and a default for accounts without it.
//
//     const Note<int> COINS_GIVEN{"coinsGiven"};
//     account.Write(COINS_GIVEN, account.Read(COINS_GIVEN) + 1);
//
// The name in the file may differ from the constant's: players' accounts, walks, data files and clients know the note by it, so it stays
// when the code finds a better word.
//
// What belongs together is a struct with NOTED. A Note<Json> is for values by id, and for parts of messages that data files send.
//
// Notes of a single feature are in its source. Notes that others or tests use, too, are in its header, or in Notes.h.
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

template <class T> T ReadNote(const Json &notes, const Note<T> &note)
{
	T value = note.otherwise;
	ReadMember(notes, note.name, value);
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

// A member of a struct with its name in the account's file: {"until", endDay}.
struct MemberToRead {
	template <class T> MemberToRead(const char *name, T &member) : read([name, &member](const Json &in) { ReadMember(in, name, member); })
	{}
	std::function<void(const Json &in)> read;
};

struct MemberToWrite {
	template <class T> MemberToWrite(const char *name, const T &member) : name(name), value(ToNote(member)) {}
	const char *name;
	Json value;
};

inline void ReadNamedMembers(const Json &in, std::initializer_list<MemberToRead> members)
{
	for(const MemberToRead &member : members)
		member.read(in);
}

inline Json WriteNamedMembers(std::initializer_list<MemberToWrite> members)
{
	Json note = Json::Object();
	for(const MemberToWrite &member : members)
		note.Set(member.name, member.value);
	return note;
}
}

// The members of a struct that a note keeps, under their own names:
//
//     struct Card { int endDay = 0, giftDay = 0; NOTED(endDay, giftDay); };
//     const Note<Card> CARD{"card"};
#define NOTED(...) \
	void Read(const Json &in) { ::Engine::ReadMembers(in, false, #__VA_ARGS__, __VA_ARGS__); } \
	Json Write() const { return ::Rivu::WriteMembers(#__VA_ARGS__, __VA_ARGS__); }
// Like NOTED, where the players' accounts have other names than the members:
//
//     NOTED_AS({"until", endDay}, {"taken", giftDay});
#define NOTED_AS(...) \
	void Read(const Json &in) { ::Rivu::ReadNamedMembers(in, {__VA_ARGS__}); } \
	Json Write() const { return ::Rivu::WriteNamedMembers({__VA_ARGS__}); }
