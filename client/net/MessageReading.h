// Reads special members of messages: objects whose names are keys, {"13101": 5}, and required members.
#pragma once

#include "engine/core/JsonFields.h"
#include "engine/core/Map.h"

// In the namespace of Json, where templates look for functions of this name.
namespace Engine {
// A key that is no number counts as 0; for duplicate keys, the last one wins.
template <class K, class V> void ReadValue(const Json &value, Map<K, V> &field)
{
	field = {};
	for(const auto &[name, member] : value.Members()) {
		K key{};
		V read{};
		ReadValue(Json(name), key);
		if(member)
			ReadValue(member, read);
		field.Set(key, std::move(read));
	}
}

template <class T> void ReadValue(const Json &value, std::optional<T> &field) { ReadValue(value, field.emplace()); }

// Why the server refuses; 0 is success. Where it names no reason but an error code, as for all that has failed there, the reason is none
// that answers know.
template <class R> void ReadReason(const Json &in, R &reason)
{
	constexpr int UNKNOWN_REASON = 1000;
	int code = 0;
	READ(in, reason, code);
	if(code && !in.Has("reason"))
		reason = R(UNKNOWN_REASON);
}

inline Json RequiredMember(const Json &from, std::string_view name)
{
	Json value;
	ReadRequiredMember(from, name, value);
	return value;
}
}
