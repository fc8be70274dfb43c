// Reads the members of a JSON document into fields of the same names.
#pragma once

#include "Json.h"
#include "RunGuarded.h"

namespace Engine {
// READ leaves a field as it is when its member is missing, null or invalid: a bad member costs only its own field.
// READ_REQUIRED throws in these cases: a message read with zeros in place of such a member does harm.
//
//     int32_t reason = 0;
//     std::vector<Player> players;
//     void Read(const Json &in) { READ(in, reason); READ_REQUIRED(in, players); }
#define READ(from, ...) ::Engine::ReadMembers(from, false, #__VA_ARGS__, __VA_ARGS__)
#define READ_REQUIRED(from, ...) ::Engine::ReadMembers(from, true, #__VA_ARGS__, __VA_ARGS__)

// Lenient: a text that should be a number and is none counts as 0.
void ReadValue(const Json &value, int32_t &field);
void ReadValue(const Json &value, int64_t &field);
void ReadValue(const Json &value, float &field);
void ReadValue(const Json &value, double &field);
void ReadValue(const Json &value, bool &field);
void ReadValue(const Json &value, Text &field);
inline void ReadValue(const Json &value, Json &field) { field = value; }

template <class E> requires std::is_enum_v<E> void ReadValue(const Json &value, E &field)
{
	using Number = std::conditional_t<sizeof(E) == 8, int64_t, int32_t>;
	Number number = Number(field);
	ReadValue(value, number);
	field = E(number);
}

template <class T> requires requires(T t, const Json &in) { t.Read(in); } void ReadValue(const Json &value, T &field)
{
	if(!value.IsObject())
		throw CastError("no object: " + value.Dump());
	field.Read(value);
}

template <class T> void ReadValue(const Json &value, std::vector<T> &field)
{
	field.clear();
	for(const Json &item : value.Items())
		ReadValue(item, field.emplace_back());
}

template <class T> void ReadValue(const Json &value, SharedList<T> &field)
{
	field = SharedList<T>();
	for(const Json &item : value.Items()) {
		T read{};
		ReadValue(item, read);
		field.Add(std::move(read));
	}
}

template <class T> void ReadValue(const Json &value, Obj<T> &field)
{
	field = New<T>();
	ReadValue(value, *field);
}

template <class T> void ReadRequiredMember(const Json &from, std::string_view name, T &field)
{
	const Json *value = from.Find(name);
	if(!value || !*value)
		throw KeyError("no member " + Text(name));
	ReadValue(*value, field);
}

template <class T> void ReadMember(const Json &from, std::string_view name, T &field)
{
	if(const Json *value = from.Find(name); value && *value) {
		RunGuarded(Text(name).c_str(), [&] {
			T read = field;
			ReadValue(*value, read);
			field = std::move(read);
		});
	}
}

template <class... T> void ReadMembers(const Json &from, bool required, std::string_view names, T &...fields)
{
	auto next = [&] {
		size_t end = std::min(names.find(','), names.size());
		std::string_view name = names.substr(0, end);
		names.remove_prefix(std::min(names.size(), end + 2));
		return name;
	};
	((required ? ReadRequiredMember(from, next(), fields) : ReadMember(from, next(), fields)), ...);
}
}
