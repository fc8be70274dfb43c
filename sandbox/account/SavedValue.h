#pragma once

#include "engine/core/JsonFields.h"

namespace Rivu {
// A value that the server saves for the player. It has a name in the account's file, a type, and a default for accounts without it.
//
//     const SavedValue<int> COINS_GIVEN{"coinsGiven"};
//     account.Write(COINS_GIVEN, account.Read(COINS_GIVEN) + 1);
//
// The name says the same as the constant, and is the value's only one: walks give it, `given coinsGiven 5`, and data files read it,
// "$coinsGiven". Members of structs are saved under their own names. Who finds a better word changes both, and adds the former name to
// FormerNames.cpp, for players who have it in their accounts.
//
// Names that come from elsewhere stay as they are: things that are counted ("user:chip", "item:13101"), ids, and parts of messages that
// are saved as they come, such as lists of rewards.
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

template <class T> void ReadSavedMember(const Json &in, std::string_view name, T &member) { ReadMember(in, name, member); }

template <class T> void ReadSavedMember(const Json &in, std::string_view name, std::optional<T> &member)
{
	T value = member.value_or(T());
	ReadMember(in, name, value);
	member = value == T() ? std::nullopt : std::optional(value);
}

// Calls `use` with each member and its name. `names` are as a macro spells its arguments: "week, day".
template <class F, class... T> void EachSavedMember(std::string_view names, F use, T &...members)
{
	auto next = [&] {
		std::string_view name = names.substr(0, names.find(','));
		names.remove_prefix(std::min(names.size(), name.size() + 2));
		return name;
	};
	(use(next(), members), ...);
}
}

// The members of a struct that are saved, under their own names:
//
//     struct Card { int endDay = 0, giftDay = 0; SAVED(endDay, giftDay); };
//     const SavedValue<Card> CARD{"card"};
//
// A member may be an optional: the account then has 0 for none.
#define SAVED(...) \
	void Read(const Json &in) \
	{ \
		auto read = [&in](auto name, auto &member) { ::Rivu::ReadSavedMember(in, name, member); }; \
		::Rivu::EachSavedMember(#__VA_ARGS__, read, __VA_ARGS__); \
	} \
	Json Write() const \
	{ \
		Json saved = Json::Object(); \
		auto write = [&saved](auto name, auto &member) { saved.Set(name, ::Rivu::ToSaved(member)); }; \
		::Rivu::EachSavedMember(#__VA_ARGS__, write, __VA_ARGS__); \
		return saved; \
	}
