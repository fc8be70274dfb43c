#pragma once

#include "engine/core/JsonFields.h"

namespace Rivu {
// A value that the server saves for the player. It has a name in the account's file, a type, and a default for accounts without it.
//
//     const SavedValue<int> COINS_GIVEN{"coinsGiven"};
//     account.Write(COINS_GIVEN, account.Read(COINS_GIVEN) + 1);
//
// The name in the file may differ from the constant's: players' accounts, walks, data files and clients know the value by it, so it stays
// when the code finds a better word.
//
// What belongs together is a struct with SAVED. A SavedValue<Json> is for values by id, and for parts of messages that data files send.
//
// Values of a single feature are in its source. Those that others or tests use, too, are in its header, or in Saved.h.
template <class T> struct SavedValue {
	Text name;
	T defaultValue{};
};

// The form in the file: a struct lists its members with SAVED.
template <class T> Json ToSaved(const T &value)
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

template <class T> Json ToSaved(const std::optional<T> &number) { return number.value_or(T()); }

template <class T> T ReadSaved(const Json &saved, const SavedValue<T> &wanted)
{
	T value = wanted.defaultValue;
	ReadMember(saved, wanted.name, value);
	return value;
}

// `names` as a macro spells its arguments: "week, day".
template <class... T> Json WriteMembers(std::string_view names, const T &...members)
{
	Json saved = Json::Object();
	auto next = [&] {
		std::string_view name = names.substr(0, names.find(','));
		names.remove_prefix(std::min(names.size(), name.size() + 2));
		return name;
	};
	(saved.Set(next(), ToSaved(members)), ...);
	return saved;
}

// A member of a struct with its name in the account's file: {"until", endDay}.
struct MemberToRead {
	template <class T> MemberToRead(const char *name, T &member) : read([name, &member](const Json &in) { ReadMember(in, name, member); })
	{}
	template <class T> MemberToRead(const char *name, std::optional<T> &member)
		: read([name, &member](const Json &in) {
			  T value = member.value_or(T());
			  ReadMember(in, name, value);
			  member = value == T() ? std::nullopt : std::optional(value);
		  })
	{}
	std::function<void(const Json &in)> read;
};

struct MemberToWrite {
	template <class T> MemberToWrite(const char *name, const T &member) : name(name), value(ToSaved(member)) {}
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
	Json saved = Json::Object();
	for(const MemberToWrite &member : members)
		saved.Set(member.name, member.value);
	return saved;
}
}

// The members of a struct that are saved, under their own names:
//
//     struct Card { int endDay = 0, giftDay = 0; SAVED(endDay, giftDay); };
//     const SavedValue<Card> CARD{"card"};
#define SAVED(...) \
	void Read(const Json &in) { ::Engine::ReadMembers(in, false, #__VA_ARGS__, __VA_ARGS__); } \
	Json Write() const { return ::Rivu::WriteMembers(#__VA_ARGS__, __VA_ARGS__); }
// Like SAVED, where the players' accounts have other names than the members:
//
//     SAVED_AS({"until", endDay}, {"taken", giftDay});
//
// A member may be an optional: the account then has 0 for none.
#define SAVED_AS(...) \
	void Read(const Json &in) { ::Rivu::ReadNamedMembers(in, {__VA_ARGS__}); } \
	Json Write() const { return ::Rivu::WriteNamedMembers({__VA_ARGS__}); }
