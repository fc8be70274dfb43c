/*
 * Hands on a JSON value of the expected kind or a missing one, and throws CastError for the rest.
 */
#include "JObjectEx.h"

namespace Ex {
namespace {
	const Json &RequireKind(const Json &token, bool isExpectedKind)
	{
		if(!isExpectedKind && token.GetKind() != Json::NONE)
			throw CastError("of another kind: " + token.Dump());
		return token;
	}
}

Json JObjectEx::AsJObject(const Json &token) { return RequireKind(token, token.IsObject()); }
Json JObjectEx::AsJArray(const Json &token) { return RequireKind(token, token.IsArray()); }
// Null and numbers pass too: only an object or array throws.
Text JObjectEx::AsString(const Json &token) { return RequireKind(token, !token.IsObject() && !token.IsArray()).ToText(); }
}
