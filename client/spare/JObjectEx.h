// Parts of a document that may be missing. The game itself reads messages with READ.
#pragma once

#include "engine/core/Json.h"

namespace Ex::JObjectEx {
// Whether the object has the member, even as null.
inline bool HasKey(const Json &obj, const Text &keyString) { return obj.Has(keyString); }

// True for a missing value and for an empty object or array; false for null and for an empty text.
inline bool IsNull(const Json &token)
{
	return token.GetKind() == Json::NONE || ((token.IsObject() || token.IsArray()) && token.IsEmpty());
}

// A missing value stays missing; any other kind than an object throws.
Json AsJObject(const Json &token);
Json AsJArray(const Json &token);
inline bool AsBoolean(const Json &token) { return token.As<bool>(); }
inline int AsInteger(const Json &token) { return token.As<int>(); }
inline int64_t AsLong(const Json &token) { return token.As<int64_t>(); }
Text AsString(const Json &token);
}
