// What may be missing in a document: a member, its value, what is in it.
#pragma once

#include "Json.h"

namespace Ex::JObjectEx {
// Also true for a member that is null.
inline bool HasKey(const Json &obj, const Text &keyString) { return obj.Has(keyString); }
// Nothing there, or nothing in it. A null and an empty text are something.
inline bool IsNull(const Json &token) { return token.GetKind() == Json::NONE || ((token.IsObject() || token.IsArray()) && !token.Size()); }
// None stays none, any other kind throws.
Json AsJObject(const Json &token);
Json AsJArray(const Json &token);
inline bool AsBoolean(const Json &token) { return token.As<bool>(); }
inline int32_t AsInteger(const Json &token) { return token.As<int32_t>(); }
inline int64_t AsLong(const Json &token) { return token.As<int64_t>(); }
Text AsString(const Json &token);
}
